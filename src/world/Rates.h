#pragma once

// The server's two multipliers: how much experience players get, and how much monsters drop. Use
// GetWorld().Of<Rates>(). A server reads the stored values when it starts.
class Rates {
public:
    float Experience() const;  // doubled while the bonus of GlobalEventController runs
    float StoredExperience() const { return _experience; }
    float Drop() const { return _drop; }
    void SetExperience(float rate);  // both setters also write to the database
    void SetDrop(float rate);
    void TakeUp(float experience, float drop) {
        _experience = experience;
        _drop = drop;
    }

private:
    float _experience = 1, _drop = 1;
};

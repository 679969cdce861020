#pragma once

// How quickly everybody on a server learns, and how much its monsters drop: GetWorld().Of<Rates>(). The host
// reads them at its start.
class Rates {
public:
    float Experience() const;  // doubled while the bonus for all runs
    float StoredExperience() const { return _experience; }
    float Drop() const { return _drop; }
    void SetExperience(float rate);  // stored at once, as the other one is
    void SetDrop(float rate);
    void TakeUp(float experience, float drop) {
        _experience = experience;
        _drop = drop;
    }

private:
    float _experience = 1, _drop = 1;
};

#pragma once
#include <unordered_map>

// How long a recovery code may still be used. The code itself is kept with the account; one from before the server's
// start counts from the start.
class RecoveryCodes {
public:
    bool MayMail(int accountId, double now) const;  // one mail a minute, so that nobody can flood a mailbox
    void Mailed(int accountId, double now) { _codes[accountId] = {now, MostTries}; }
    // Counts a try; false: the code is too old, or was guessed at too often.
    bool Try(int accountId, double now);
    // Counts the wrong codes of all accounts; true, once a day, when they are so many that somebody must be guessing.
    bool CountWrong(double now);
    static constexpr int ManyWrong = 200;

private:
    static constexpr int MostTries = 3;
    static constexpr double Life = 30 * 60, BetweenMails = 60;
    struct Code {
        double made = 0;
        int triesLeft = MostTries;
    };
    std::unordered_map<int, Code> _codes;
    int _wrong = 0;
    double _wrongSince = 0;
};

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

private:
    static constexpr int MostTries = 5;
    static constexpr double Life = 30 * 60, BetweenMails = 60;
    struct Code {
        double made = 0;
        int triesLeft = MostTries;
    };
    std::unordered_map<int, Code> _codes;
};

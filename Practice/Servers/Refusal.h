#pragma once

namespace Practice {

// Thrown by a rule to refuse a request: the reply has only this code. The table server_code_language has the
// texts that the player reads.
struct Refusal {
    static constexpr int NoRule = 1000;     // not implemented yet
    static constexpr int NotEnough = 1001;  // of an item
    static constexpr int IsBound = 1002;    // the account is bound already
    static constexpr int WrongPassword = 1003;
    static constexpr int NotSignedIn = 1004;
    static constexpr int NotPossible = 1005;  // everything else
    static constexpr int NotFound = 1006;
    static constexpr int LimitReached = 1007;
    static constexpr int TooEarly = 1008;
    static constexpr int AlreadyTaken = 1009;

    int code;
};

[[noreturn]] inline void Refuse(int code = Refusal::NotPossible) { throw Refusal{code}; }
inline void RefuseUnless(bool condition, int code = Refusal::NotPossible) {
    if (!condition) Refuse(code);
}

}  // namespace Practice

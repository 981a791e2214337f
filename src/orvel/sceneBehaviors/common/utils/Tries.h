#pragma once

namespace orvel {

/// How often a question may be answered: twice with more than two options, else once.
class Tries {
public:
    enum class Verdict { Right, TryAgain, Spent };

    explicit Tries(size_t options = 0) : _allowed(options > 2 ? 2 : 1) {}

    /// Uses one. Once they are spent, the right answer is too late.
    Verdict judge(bool isRight) {
        ++_used;
        if (isRight && _used <= _allowed) return Verdict::Right;
        return _used < _allowed ? Verdict::TryAgain : Verdict::Spent;
    }
    int used() const { return _used; }
    void reset() { _used = 0; }

private:
    int _allowed;
    int _used = 0;
};

}  // namespace orvel

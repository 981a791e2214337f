#pragma once

namespace orvel::segmentTheWord {

/// How a group of letters drives the boxes that it lies in.
class IBox {
public:
    virtual ~IBox() = default;

    virtual void reset() = 0;
    virtual void highlight() = 0;
    virtual void wrong() = 0;
    /// Its letters have landed.
    virtual void full(bool areSilent) = 0;
    virtual void empty() = 0;
};

}  // namespace orvel::segmentTheWord

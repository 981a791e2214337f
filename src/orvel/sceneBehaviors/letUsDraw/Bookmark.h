#pragma once

#include <functional>

namespace orvel::letUsDraw {

/// The step that is under way. Leaving a colouring page cuts it short, and entering the page again
/// runs it from its beginning, so a step must bear being begun twice.
class Bookmark {
public:
    using Step = std::function<void()>;

    void begin(Step step) {
        _step = std::move(step);
        resume();
    }
    void resume() const {
        // A copy, since it may begin the next one.
        if (const Step step = _step) step();
    }
    void clear() { _step = {}; }

private:
    Step _step;
};

}  // namespace orvel::letUsDraw

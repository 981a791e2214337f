/*
 * Places the slots at random in rows no wider than MAX_WIDTH, with a new order at each call.
 */
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/QuestionContainer.h"

#include "orvel/utils/ArrayUtil.h"

namespace orvel::unscrambleTheSentence {

void QuestionContainer::rearrange() {
    // A list of its own, so that shuffling and erasing leave the children alone.
    std::vector<rt::DisplayObject::Ptr> left = children();
    ArrayUtil::shuffle(left);
    double x = 0, y = 0;
    // One that fits no row has a row to itself.
    const auto fits = [&](const auto& slot) { return x == 0 || x + slot->width() <= MAX_WIDTH; };
    while (!left.empty()) {
        // Takes the first slot that fits, not simply the next, so a short one can fill the end of
        // a row.
        const auto slot = std::ranges::find_if(left, fits);
        if (slot == left.end()) {
            // At x 0 anything fits, so the next pass places a slot and the loop comes to an end.
            x = 0;
            y += left.front()->height() + GAP_Y;
            continue;
        }
        (*slot)->setPosition(x, y);
        x += (*slot)->width() + GAP_X;
        left.erase(slot);
    }
}

}  // namespace orvel::unscrambleTheSentence

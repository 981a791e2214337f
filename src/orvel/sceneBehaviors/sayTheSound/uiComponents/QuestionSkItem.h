#pragma once

#include "orvel/sceneBehaviors/sayTheSound/uiComponents/SkBaseItem.h"

namespace orvel::sayTheSound {

/// The card of a letter.
class QuestionSkItem : public SkBaseItem {
public:
    using Ptr = std::shared_ptr<QuestionSkItem>;

    explicit QuestionSkItem(Content content);

    void playSoundAndMovie(std::function<void()> onEnd) override;
    /// Silent, in the pose that it has while another card plays.
    void stopSoundAndMovie2();
    /// Shrunk to nothing, and blank until it plays.
    void reset();
};

}  // namespace orvel::sayTheSound

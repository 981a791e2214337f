#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"

namespace orvel::sayAndTouch {

/// A picture on a white block. A tap plays it with its sound from the start, and silences the card
/// before. Its y is that of its middle.
class SkeletonCardView : public PageView {
public:
    SkeletonCardView(QuestionStemVO::Ptr stem, double side) : _stem(std::move(stem)), _side(side) {}

    void play();
    void stop() { _voice.stop(); }
    bool isPlaying() const { return _voice.isPlaying(); }
    void dispose() override;

protected:
    void onInit() override;

private:
    const QuestionStemVO::Ptr _stem;
    const double _side;
    VoicedPicture _voice;
};

}  // namespace orvel::sayAndTouch

#pragma once

#include "praxo/picMatching/PicMatchingBaseController.h"

// They differ in what the pictures are joined to.
namespace praxo::picMatching {

class PicMatchingPicController : public PicMatchingBaseController {
public:
    explicit PicMatchingPicController(LearningBaseApp& app);

protected:
    void fillPartners(const board::PairItems& partners) override;
    bool animatesPictures() const override { return false; }
};

class PicMatchingWordController : public PicMatchingBaseController {
public:
    explicit PicMatchingWordController(LearningBaseApp& app);

protected:
    void fillPartners(const board::PairItems& partners) override;
};

/// A button sounds when it is picked or a line is dragged from or to it. When the pairs are
/// decided it can still be listened to.
class PicMatchingSoundController : public PicMatchingBaseController {
public:
    explicit PicMatchingSoundController(LearningBaseApp& app);

protected:
    void fillPartners(const board::PairItems& partners) override;
    void onChosen(End end) override;
    void stopSounds() override { _voice.reset(); }

private:
    void playCurtSound(const board::PairItem& button);

    std::optional<PromptPlayer> _voice;
    rt::FingerFollower _lateTaps;
};

}  // namespace praxo::picMatching

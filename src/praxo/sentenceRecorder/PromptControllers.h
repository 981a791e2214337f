/*
 * Gives each kind of prompt its own controller with two overrides. The place and width of the pool
 * come from poolStart, by age group, and buildBoard adds the sound, picture or text of the
 * question to what the base class builds.
 */
#pragma once

#include "praxo/sentenceRecorder/SentenceRecorderBaseController.h"

// They differ in how the sentence is asked for, and in the room that this leaves to the pool.
namespace praxo::sentenceRecorder {

class SentenceRecorderSoundController : public SentenceRecorderBaseController {
public:
    using SentenceRecorderBaseController::SentenceRecorderBaseController;

protected:
    PoolStart poolStart() const override {
        // For the younger pupils the rows begin at x 260 however few words there are, as centring
        // is off; for teens 70 counts only once the words reach the limit of 870.
        return _app.isTeens() ? PoolStart{270, 870, 70} : PoolStart{260, 680, 260, false};
    }
    void buildBoard() override {
        SentenceRecorderBaseController::buildBoard();
        setPromptSounds({question().sound});
    }
};

class SentenceRecorderImageController : public SentenceRecorderBaseController {
public:
    using SentenceRecorderBaseController::SentenceRecorderBaseController;

protected:
    PoolStart poolStart() const override {
        return _app.isTeens() ? PoolStart{320, 930, 70} : PoolStart{260, 660, 340, false};
    }
    void buildBoard() override {
        SentenceRecorderBaseController::buildBoard();
        // Set after the base class has built the board; the start of the pool does not depend on
        // the picture.
        setPromptPicture("imageContainer", question().image);
    }
};

class SentenceRecorderOrderController : public SentenceRecorderBaseController {
public:
    using SentenceRecorderBaseController::SentenceRecorderBaseController;

protected:
    PoolStart poolStart() const override {
        PoolStart start = _app.isTeens() ? PoolStart{270, 930, 70} : PoolStart{310, 925, 75};
        const auto topic = board().getItem<rt::TextField>("topic");
        // The lower edge of the topic's text replaces the default ceiling, so a longer text leaves
        // less room above the pool.
        start.ceiling = topic->y() + topic->textBounds().bottom();
        return start;
    }
    void buildBoard() override {
        // Comes before the base class builds the board, because poolStart measures this text and
        // would otherwise find an earlier one or none.
        setPromptText("topic", question().text);
        SentenceRecorderBaseController::buildBoard();
    }
};

}  // namespace praxo::sentenceRecorder

/*
 * Three letter exercises that share the board, verdict and record of their base class and differ
 * in the prompt: a sound, a picture or a text. Each refreshUI lets the base deal the characters
 * and then sets its own prompt.
 */
#pragma once

#include "praxo/letterRearrange/LetterRearrangeBaseController.h"

// They differ in how the word is asked for.
namespace praxo::letterRearrange {

class LetterRearangeSoundController : public LetterRearrangeBaseController {
public:
    using LetterRearrangeBaseController::LetterRearrangeBaseController;

protected:
    void refreshUI() override {
        LetterRearrangeBaseController::refreshUI();
        // The question's sound wins when both exist; the word's sound stands in when the question
        // has none.
        setPromptSounds({question().sound.isEmpty() ? word().sound : question().sound});
    }
};

class LetterRearrangeImageController : public LetterRearrangeBaseController {
public:
    using LetterRearrangeBaseController::LetterRearrangeBaseController;

protected:
    void refreshUI() override {
        LetterRearrangeBaseController::refreshUI();
        setPromptPicture("imagecontainer", question().image);
    }
};

class LetterRearrangeByOrderController : public LetterRearrangeBaseController {
public:
    using LetterRearrangeBaseController::LetterRearrangeBaseController;

protected:
    void refreshUI() override {
        LetterRearrangeBaseController::refreshUI();
        setPromptText("textbox", question().text);
    }
};

}  // namespace praxo::letterRearrange

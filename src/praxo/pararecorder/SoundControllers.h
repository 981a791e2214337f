/*
 * Gives the ordering exercise its prompt sounds. A refresh runs the base class first and then
 * passes the result of soundList() to the prompt, together with the gap stored in cell 0's
 * question. The first class has one recording of the whole question; the second takes a text and a
 * sound from the components of cell 0, so there the component order is also the right order.
 */
#pragma once

#include "praxo/pararecorder/ParaRecorderBaseController.h"

namespace praxo::pararecorder {

/// The order is heard from the question.
class ParaRecorderSoundController : public ParaRecorderBaseController {
public:
    using ParaRecorderBaseController::ParaRecorderBaseController;

protected:
    virtual QStringList soundList() const { return {exercise().cell(0).question.sound}; }

    void refreshUI() override {
        ParaRecorderBaseController::refreshUI();
        setPromptSounds(soundList(), exercise().cell(0).question.audio_gap);
    }
};

/// Each word is a component with a sound of its own.
class ParaRecorderSoundController2 : public ParaRecorderSoundController {
public:
    using ParaRecorderSoundController::ParaRecorderSoundController;

protected:
    QStringList rightTexts() const override { return ofEachWord(&learning::Component::text); }
    QStringList soundList() const override { return ofEachWord(&learning::Component::sound); }

private:
    // The member pointer picks the field to read. Texts and sounds thus come from the same walk,
    // and entry 2 of one list belongs to entry 2 of the other.
    QStringList ofEachWord(QString learning::Component::*member) const {
        QStringList values;
        for (const learning::Component& word : exercise().cell(0).components)
            values += word.*member;
        return values;
    }
};

}  // namespace praxo::pararecorder

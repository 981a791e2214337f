#pragma once

#include "learning/exercise/VoBase.h"

#include <vector>

namespace learning {

/// When a word is spoken, in seconds into the sound.
struct WordTiming {
    QString word;
    double start = 0;
    double end = 0;
};

/// What a cell asks. Sounds and pictures are references into the exercise's package.
struct Question : VoBase {
    explicit Question(const rt::Value& source = {});

    /// To be read aloud, it may end with "<gap:longest take>" in seconds.
    QString text;
    QString sound;
    QString image;
    QString grammar;
    QString video;
    std::vector<WordTiming> time;
    /// Seconds between sounds that are played one after another; 0 or less: none.
    double audio_gap = 0;
    /// Shown in place of the text, which stays the one that is assessed.
    QString display_text;
};

/// An option, or a part of the answer.
struct Component : VoBase {
    explicit Component(const rt::Value& source = {});

    /// The id as answers name it; 0 when it is no number.
    int cid() const { return rt::Value(id).toInt(); }

    QString id;
    /// The right option; the answer of a blank; in a dialogue, a line of the left speaker.
    bool is_key = false;
    QString text;
    QString grammar;
    QString sound;
    QString image;
    /// Shown in place of the text, which stays the one that is assessed.
    QString display_text;
};

/// One question of an exercise.
struct ExerciseCell : VoBase {
    ExerciseCell() = default;
    /// Throws rt::Error when the source has no question.
    explicit ExerciseCell(const rt::Value& source);

    /// An empty one when there is no component at that position.
    const Component& component(int position) const;
    void setComponents(std::vector<Component> list) { components = std::move(list); }
    void randomComponent();

    std::vector<Component> components;
    int id = 0;
    QString name;  // of the speaker of a dictation
    Question question;
    QString Hint;  // "true": the blanks of a typed question have four underscores
    QString hint;  // minutes for an interpretation
    int replay_times = 0;
};

}  // namespace learning

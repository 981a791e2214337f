/*
 * Gathers the names by which scenes ask for the shared components, items and sounds, so that each
 * is spelled in one place. The values are keys: they have to equal the names in the assets letter
 * for letter, and the compiler cannot notice when they do not. The constants may be renamed freely
 * in code, the values only together with the assets.
 */
#pragma once

#include <QString>

namespace orvel {

/// The names inside the layout that all scenes share.
struct SceneCommonUIConst {
    // As inline variables these are single objects for the whole program, however many files
    // include them.
    static inline const QString COMMON_SCENE_UI_NAME = "SceneCommon";

    // Components.
    static inline const QString CommonSpeakerUI = "CommonSpeakerUI";
    static inline const QString CommonSpeaker2UI = "CommonSpeaker2UI";
    static inline const QString CommonPageIndicatorUI = "CommonPageIndicatorUI";
    static inline const QString CommonReportPageUI = "CommonReportPageUI";

    // Items of the main component.
    static inline const QString CommonRecordUI = "CommonRecordUI";
    static inline const QString CommonPlaybackUI = "CommonPlaybackUI";
    // An item, not to be mixed up with the component CommonSpeakerUI above.
    static inline const QString speakerUI = "speakerUI";
    static inline const QString correct_img = "correct_img";
    static inline const QString correct_small_img = "correct_small_img";
    static inline const QString reset_btn = "reset_btn";
    static inline const QString submit_btn = "submit_btn";
    static inline const QString show_answer_btn = "show_answer_btn";
    static inline const QString white_round_scale9_img = "white_round_scale9_img";
    static inline const QString checkmark_movie = "checkmark_movie";
    static inline const QString checkmark_big_movie = "checkmark_big_movie";
    static inline const QString skip_btn = "skip_btn";
    static inline const QString next_btn = "next_btn";
    static inline const QString ok_btn = "ok_btn";
    // Name and value differ here: the value has no underscore between "book" and "module", so one
    // cannot be derived from the other.
    static inline const QString exit_book_module_btn = "exit_bookmodule_btn";
    static inline const QString exit_panel = "exit_panel";

    // Sounds.
    static inline const QString CORRECT = "correct";
    static inline const QString FINISHED = "finished";
    static inline const QString HINT = "hint";
    static inline const QString SELECT = "select";
    static inline const QString DESELECT = "deselect";
    static inline const QString SHOW_CORRECT = "show_correct";
    static inline const QString TRY_AGAIN = "try_again";
    static inline const QString WRONG = "wrong";
    // This value and "flyUp" are in camel case, unlike "try_again", so a new key has to be copied
    // and not formed by a pattern.
    static inline const QString NEXT_QUESTION = "nextQuestion";
    static inline const QString FLY_UP = "flyUp";
    static inline const QString RESET = "reset";
};

/// For the sounds: Effect::WRONG.
using Effect = SceneCommonUIConst;

}  // namespace orvel

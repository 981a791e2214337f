/*
 * Names the page kinds by the exact text that courseware uses for them. ExerciseParser copies that
 * text into ExerciseVO::module, and SceneModuleMap is keyed by module id, so a value has to match
 * character for character, case included. An identifier can be renamed freely, its value cannot.
 * The constants are inline, so the whole program shares one object for each, and a namespace-scope
 * table in a source file that includes this header is initialised after them.
 */
#pragma once

#include <QString>

namespace orvel {

/// The kinds of page, as courseware names them.
struct SceneModuleNamesConst {
    static inline const QString DEBUG_TEST = "DEBUG_TEST";
    // The value is upper case and lacks the ending of the identifier. It does not equal
    // CourseStyleConst::NONE, which is "none".
    static inline const QString NONE_TEST = "NONE";
    static inline const QString STORY_TIME_V2 = "KJ_QAP_ST_v2";
    static inline const QString ZERO_PAGE = "KJ_Q_ZP_v2";
    static inline const QString LETS_CHANT_ICON = "KJT_QAP_CHANT_v2";
    static inline const QString TRUE_OR_FALSE = "KJTF_Q_TF_v2";
    static inline const QString MATCH_SENTENCE = "KJ_QAP_MS_v2";
    static inline const QString MY_WORLD = "KJ_QAP_RW_v2";
    static inline const QString SING_ALONG_ICON = "KJT_P_SING_v2";
    // This one and the next are spelt like classes, yet they are plain ids like the rest.
    static inline const QString ListenAndMatchBehavior = "KJ_AP_LM2_v2";
    static inline const QString CompletePuzzlesAndMatchBehavior = "KJ_QAP_CPM_v2";
    static inline const QString UNSCRAMBLE_THE_WORD = "KJ_QAP_UW_v2";
    static inline const QString LANGUAGE_STRUCTURES_DISPLAY = "KJ_QA_LSD_v2";
    static inline const QString COMPLETE_THE_SENTENCES = "KJGF_Q_CTS_v2";
    static inline const QString LETS_LEARN_ICON = "KJT_QAP_LEARN_v2";
    static inline const QString LANGUAGE_STRUCTURE_EXAMPLE = "KJ_QAP_LSE_v2";
    static inline const QString UNSCRAMBLE_THE_SENTENCE = "KJ_QAP_US_v2";
    static inline const QString CHOOSE_THE_PICTURE = "KJ_ATP_CP_v2";
    static inline const QString LISTEN_AND_DRAG = "KJ_AP_LD_v2";
    static inline const QString CLICK_AND_CHOOSE = "KJ_QA_CC_v2";
    static inline const QString STUDENT_BOOK_LISTENING_EXERCISE = "KJ_QAP_LP_v2";
    // Differs from LISTEN_AND_COUNT only in the middle part, "AP" here and "QAP" there, so a slip
    // in typing one gives the other kind of page.
    static inline const QString LISTEN_AND_CHOOSE = "KJ_AP_LC_v2";
    static inline const QString LISTEN_AND_NUMBER = "KJ_AP_LN_v2";
    static inline const QString TOTS_TITLE_PAGE = "KJT_QA_TTP_v2";
    static inline const QString ALPHABET = "KJ_AP_A_v2";
    static inline const QString LISTEN_AND_CHOOSE2 = "KJ_AP_LC2_v2";
    // The id with a 2 in place of the 1 is ListenAndMatchBehavior above.
    static inline const QString LISTEN_AND_MATCH_1 = "KJ_AP_LM1_v2";
    static inline const QString UNSCRAMBLE_AND_MATCH = "KJ_QAP_UM_v2";
    static inline const QString LISTEN_AND_CHOOSE_THE_CORRECT_ANSWER = "KJ_QA_LCA_v2";
    static inline const QString PHONICS = "KJ_QAP_PHONICS_v2";
    static inline const QString CHOOSE_AND_MATCH = "KJ_QAP_CM_v2";
    static inline const QString MATCH_THE_SENTENCES_AND_PICTURES = "KJ_QAP_MSP_v2";
    static inline const QString MATCH_THE_WORDS_AND_PICTURES = "KJ_QAP_MWP_v2";
    static inline const QString SAY_AND_TOUCH = "KJ_AP_ST_v2";
    static inline const QString ENE_PAGE = "KJ_Q_EP_v2";
    // MATCH_THE_SENTENCES_AND_PICTURES has the same letters behind "QAP" instead of "AP".
    static inline const QString MATCH_THE_SOUNDS_AND_PICTURES = "KJ_AP_MSP_v2";
    static inline const QString MATCH_THE_SOUND_WITH_SENTENCES = "KJ_QA_MSS_v2";
    static inline const QString CHOOSE_THE_CORRECT_ANSWER = "KJMC_Q_CCA_v2";
    static inline const QString LISTENING_TRUE_OR_FALSE = "KJTF_Q_LTF_v2";
    static inline const QString LISTEN_AND_COUNT = "KJ_QAP_LC_v2";
    // LISTEN_AND_DRAG is the same but for "AP" in the middle.
    static inline const QString LISTEN_AND_DRUM = "KJ_QAP_LD_v2";
    static inline const QString SAY_THE_WORD = "KJ_QAP_SW_v2";
    static inline const QString FIND_AND_MATCH = "KJ_QAP_FM_v2";
    // SAY_THE_WORD is the same but for "QAP" in the middle.
    static inline const QString SEGMENT_THE_WORD = "KJ_QA_SW_v2";
    static inline const QString PULL_APART_WORDS = "KJ_QAP_PAW_v2";
    static inline const QString MAKE_A_WORD = "KJ_QAP_MW_v2";
    static inline const QString PHONICS_POP = "KJ_QA_PP_v2";
    static inline const QString MINIMAL_PAIR_MATCH_UP = "KJ_QA_MPM_v2";
    static inline const QString NONFICTION = "LB_QAP_NF_v2";
    // Only the prefix tells it from STORY_TIME_V2, which begins with "KJ".
    static inline const QString STORY_TIME_RECORD = "LB_QAP_ST_v2";
    static inline const QString MULTIPLE_CHOICE = "LB_QAP_MC_v2";
    // Has no "_v2" at its end. Adding one for uniformity would break the match with the
    // courseware.
    static inline const QString PHOTO_PAGE = "LB_QAP_PP";
    static inline const QString WORD_LIST = "LB_QAP_WL_v2";
    // Used as a layout name too, it makes SceneModuleData::layoutPathOf give
    // "LB_QAP_RBS_v2/LB_QAP_RBS_v2.xml".
    static inline const QString REBUS = "LB_QAP_RBS_v2";
    static inline const QString HOME = "LB_QAP_HOME_v2";
    static inline const QString LB_REPORT_PAGE = "LB_REPORT_PAGE";
    static inline const QString SAY_THE_SOUND = "KJT_AP_SAY_v2";
    static inline const QString LET_US_DRAW = "KJT_AP_DRAW_v2";
    static inline const QString LET_US_DRAW2 = "KJT_AP_DRAW2_v2";
    static inline const QString LET_US_DRAW3 = "KJT_AP_DRAW3_v2";
    static inline const QString LET_US_TALK = "KJT_AP_TALK_v2";
    static inline const QString LET_US_COUNT = "KJT_AP_COUNT_v2";
    static inline const QString LET_US_COUNT2 = "KJT_AP_COUNT2_v2";
    static inline const QString LET_US_COUNT3 = "KJT_AP_COUNT3_v2";
    static inline const QString LET_US_COLOR = "KJT_AP_COLOR_v2";
    static inline const QString ABOUT_YOU = "KJ_QAP_AY_v2";
    static inline const QString MAKE_A_SENTENCE = "KJ_QAP_MAS_v2";
};

}  // namespace orvel

/*
 * Registers seven pages for the same linking play; only the name handed to it differs, conAnswer
 * for two pages and answer_0 for five.
 */
#include "pupil/pages/Linking.h"

namespace ways {
namespace {

const Playing lines({"KJ_QAP_MS_v2", "KJ_AP_LM2_v2"},
                    [](const Reading& page) { playLinking(page, "conAnswer"); });

const Playing cardsAndHorns({"KJ_QAP_MWP_v2", "KJ_QAP_MSP_v2", "KJ_AP_LM1_v2", "KJ_AP_MSP_v2",
                             "KJ_QA_MSS_v2"},
                            [](const Reading& page) { playLinking(page, "answer_0"); });

}  // namespace
}  // namespace ways

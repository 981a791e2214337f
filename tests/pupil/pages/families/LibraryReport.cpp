/*
 * Hears the report out and goes home, which counts as done when the page with index 0 is on show;
 * until then there may be no page.
 */
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void listenAndGoHome(const Reading& page) {
    page.waitToHear("bad");
    page.feedback();
    page.pupil.tap("homePageBtn");
    page.pupil.waitUntil("the first page is on show",
                         [] { return pageOnShow() && pageOnShow()->index == 0; });
}

const Playing report({"LB_REPORT_PAGE"}, listenAndGoHome,
                     {.canBeWrong = false, .inBookOf = "LB_QAP_MC_v2"});

}  // namespace

}  // namespace ways

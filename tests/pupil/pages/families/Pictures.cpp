/*
 * Plays four kinds of picture page that differ in what is tapped but share one way of listening.
 * Each sound is heard from start to end before the next tap, so sounds do not overlap and none is
 * missed.
 */
#include "orvel/sceneBehaviors/sayAndTouch/uiComponents/SkeletonCardView.h"
#include "orvel/sceneBehaviors/totsTitlePage/HintView.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using scripted::Thing;

void hearOut(const Reading& page, const QString& sound) {
    // Without this wait, silence before the sound would pass for its end.
    page.waitToHear(sound);
    page.feedback();
    page.pupil.waitUntil(sound + " is over", [&] { return !page.hears(sound); });
}

const orvel::QuestionStemVO& stemOf(const Reading& page, size_t question = 0) {
    return *page.exercise().questions.at(question)->questionStem;
}

void touchCards(const Reading& page) {
    size_t question = 0;
    // Cards and questions are paired by position, so card 0 must belong to question 0; more cards
    // than questions would make at() throw.
    for (const auto& card : page.pupil.all(Thing::of<orvel::sayAndTouch::SkeletonCardView>())) {
        page.pupil.tap(card);
        hearOut(page, stemOf(page, question++).soundPath);
    }
}

void tapFigures(const Reading& page) {
    const Thing marker = Thing::of<orvel::totsTitlePage::HintView>();
    page.pupil.tap("hideAndShowBtn");
    page.pupil.waitFor(marker);
    page.feedback("hints");
    page.pupil.waitUntilGone(marker);
    for (const auto& figure : page.exercise().questions[0]->questionComponents) {
        // Figures are named from 1, so the component with index 0 is mc-1.
        page.pupil.tap("mc-" + QString::number(figure->index + 1));
        hearOut(page, figure->soundPath);
    }
}

void hearCover(const Reading& page) {
    hearOut(page, stemOf(page).soundPath);
}

void playPicture(const Reading& page) {
    // One tap starts the whole row of sounds, which are then heard in their order.
    page.pupil.tap({512, 384});
    for (const QString& sound : stemOf(page).resources->soundPaths)
        hearOut(page, sound);
}

const Playing sayAndTouch({"KJ_AP_ST_v2"}, touchCards, {.canBeWrong = false});
const Playing titlePage({"KJT_QA_TTP_v2"}, tapFigures, {.canBeWrong = false});
const Playing cover({"KJ_Q_ZP_v2"}, hearCover, {.canBeWrong = false});
const Playing picturePage({"KJ_QAP_RW_v2"}, playPicture, {.canBeWrong = false});

}  // namespace
}  // namespace ways

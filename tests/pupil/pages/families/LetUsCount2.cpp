/*
 * Counts three groups of things aloud and then picks a number for each. Groups, things and cards
 * are matched by the group's index, so their orders must agree.
 */
#include "orvel/sceneBehaviors/letUsCount2/uiComponents/Count2CheckView.h"
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

using namespace orvel::letUsCount2;

void countOrchard(const Reading& page) {
    Pupil& pupil = page.pupil;
    const auto cards = pupil.all(Thing::of<Count2CheckView>());
    const QStringList things{"apple", "bee", "hen"};
    for (const auto& group : page.exercise().questions[0]->questionComponents) {
        const int number = group->text.toInt();
        for (int i = 1; i <= number; ++i) {
            pupil.tap(things[group->index] + QString::number(i));
            // The last thing of a group has its own sound: for group 0 with three things she hears
            // find_01, find_01 and then find_01_final.
            page.waitToHear(
                QString("find_0%1%2").arg(group->index + 1).arg(i == number ? "_final" : ""));
            pupil.wait(500);
        }
        if (group->index == 1 && page.isRight) page.look("counted");
        const auto isHerChoice = [&](const rt::DisplayObject& button) {
            // Comparing the two truths serves both runs: the right one accepts the button equal to
            // the count, the wrong one accepts a button with another number.
            return (static_cast<const TextBtnView&>(button).number() == number) == page.isRight;
        };
        pupil.tap(Thing::of<TextBtnView>()
                      .where("of her choice", isHerChoice)
                      .in(cards.at(size_t(group->index))));
        if (group->index == 0) page.feedback();
        page.waitToHear(group->resources->soundPaths[1]);
    }
    pupil.waitFor("reward_*");
    pupil.waitUntilGone("reward_*");
    page.look("finished");
}

const Playing counting({"KJT_AP_COUNT2_v2"}, countOrchard);

}  // namespace

}  // namespace ways

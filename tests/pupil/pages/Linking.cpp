/*
 * Plays the joining part of a page from the first link to the answers. The views on show are
 * sorted into sets by question, the sets are joined entry by entry, then the links are submitted
 * and the verdict is awaited. Since partners share an index, a mistake is made by swapping two
 * entries of the first set.
 */
#include "pupil/pages/Linking.h"

#include "orvel/sceneBehaviors/cardMatching/cards/BaseCardView.h"
#include "orvel/sceneBehaviors/matching/uiComponents/SpiderObjectBaseView.h"
#include "orvel/sceneBehaviors/pointMatching/uiComponents/BaseItemView.h"

namespace ways {
namespace {

using orvel::cardMatching::BaseCardView;
using orvel::matching::SpiderObjectBaseView;
using orvel::pointMatching::BaseItemView;

template <class View>
std::vector<std::shared_ptr<View>> allOf(const Pupil& pupil) {
    std::vector<std::shared_ptr<View>> views;
    for (const auto& view : pupil.all(Thing::of<View>()))
        views.push_back(std::static_pointer_cast<View>(view));
    return views;
}

}  // namespace

Sets setsOnShow(const Reading& page) {
    Sets sets;
    // Grows the table as views turn up, in whatever order they are found; a question whose view is
    // missing leaves a null entry.
    const auto put = [&](int set, int question, const rt::DisplayObject::Ptr& thing) {
        sets.resize(std::max(sets.size(), size_t(set) + 1));
        sets[size_t(set)].resize(page.exercise().questions.size());
        sets[size_t(set)][size_t(question)] = thing;
    };
    for (const auto& item : allOf<SpiderObjectBaseView>(page.pupil))
        put(item->role, item->data()->index, item);
    for (const auto& card : allOf<BaseCardView>(page.pupil))
        put(card->column, card->index, card);
    for (const auto& item : allOf<BaseItemView>(page.pupil))
        put(item->isSoundItem() ? 0 : 1, item->data().question->index, item);
    return sets;
}

void linkAll(const Reading& page, const Sets& sets, bool mixesUp) {
    for (size_t i = 0; i < sets.front().size(); ++i) {
        // Needs at least two sets, and two questions to mix up: question 0 then takes entry 1,
        // question 1 takes entry 0, and the rest keep their own.
        const auto& first = sets[0][mixesUp && i < 2 ? 1 - i : i];
        if (i % 2 == 0) {
            page.pupil.drag(sets[1][i], first);
        } else {
            page.pupil.tap(first);
            page.pupil.tap(sets[1][i]);
        }
        // The middle card is still chosen.
        if (sets.size() > 2) page.pupil.tap(sets[2][i]);
    }
}

void playLinking(const Reading& page, const Thing& answer) {
    linkAll(page, setsOnShow(page), !page.isRight);
    if (page.isRight) page.look("linked");
    page.pupil.tap("submit_btn");
    page.waitToHear(page.isRight ? "correct" : "wrong");
    page.feedback();
    if (!page.isRight) {
        page.waitToHear("try_again");
        page.pupil.tap("show_answer_btn");
        page.waitToHear("show_correct");
    }
    page.pupil.waitFor(answer);
    // Which reset button the page has is looked up only after the answers have come.
    page.pupil.waitToTouch(page.pupil.sees("imgReset") ? "imgReset" : "reset_btn");
    if (page.isRight) page.look("answers");
}

}  // namespace ways

/*
 * Plays pages on which she chooses, either alone or before linking: gaps, pictures, words, puzzle
 * halves and hidden words. Views are mostly found by predicates on their state, which are tested
 * afresh at each search. The ways chooseAndLink, joinAndLink and findAndLink end in link(), which
 * hands over to playLinking with the answer view to expect. To be wrong she mixes up links there,
 * whatever mistakes came before; findAndLink errs nowhere else.
 */
#include "pupil/pages/Choosing.h"

#include "orvel/sceneBehaviors/chooseAndMatch/uiComponents/ChooseContainer.h"
#include "orvel/sceneBehaviors/chooseThePicture/uiComponents/SkeletonItemView.h"
#include "orvel/sceneBehaviors/clickAndChoose/uiComponents/ClickBlockContainer.h"
#include "orvel/sceneBehaviors/common/utils/BracketedText.h"
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleAnswerItemView.h"
#include "orvel/sceneBehaviors/findAndMatch/uiComponents/FindAndMatchItemViews.h"
#include "orvel/sceneBehaviors/findAndMatch/uiComponents/WordSearchView.h"
#include "pupil/pages/Linking.h"

namespace ways {

using namespace orvel;
using namespace orvel::completePuzzlesAndMatch;

namespace {

template <class View, class Test>
Thing viewWhere(const QString& description, Test test) {
    // The cast comes first, so `test` runs only on a View. It is kept by copy, as the Thing
    // outlives this call; tests passed in must hold what they need by value.
    return {description, [test](const rt::DisplayObject& object) {
                const auto* view = dynamic_cast<const View*>(&object);
                return view && test(*view);
            }};
}

}  // namespace

Thing choiceBox(int question) {
    return viewWhere<clickAndChoose::ClickBlockContainer>(
        QString("box %1").arg(question), [=](auto& box) { return box.questionIndex == question; });
}

Thing listOption(bool isKey) {
    return viewWhere<clickAndChoose::ChooseItem>(
        isKey ? "the right option" : "a wrong option",
        [=](auto& option) { return option.isKey() == isKey && option.touchable(); });
}

std::vector<PuzzleImageItemView::Ptr> puzzleSlots(const Pupil& pupil) {
    std::vector<PuzzleImageItemView::Ptr> found;
    for (const auto& slot : pupil.all(Thing::of<PuzzleImageItemView>()))
        found.push_back(std::static_pointer_cast<PuzzleImageItemView>(slot));
    // Sorted from the top, so that joinAndLink can take a slot by its question's index.
    std::ranges::sort(found, {}, &rt::DisplayObject::y);
    return found;
}

QRectF sideOf(const rt::DisplayObject& slot, Side side) {
    return {slot.localToGlobal({side == LEFT ? 0.0 : 55.0, 0}), QSizeF(55, 110)};
}

void findWord(const Reading& page, size_t k) {
    const auto search = page.pupil.waitFor<findAndMatch::WordSearchView>();
    const findAndMatch::FindWord word = search->grid().hidden().at(k);
    // One tap per cell, in the order the word lists them; a cell's view is matched by its
    // position, not by its letter, which may occur more than once.
    for (const QPoint cell : word.cells)
        page.pupil.tap(viewWhere<findAndMatch::GridView>(
            "a letter of " + word.word, [=](auto& view) { return view.mPosition == cell; }));
}

namespace {

void fillGap(const Reading& page, int question) {
    Pupil& pupil = page.pupil;
    const QString number = QString::number(question + 1);
    pupil.scrollTo(choiceBox(question), "questionContainer");
    pupil.tap(choiceBox(question));
    pupil.wait(500);
    if (page.isRight && question % 3 == 0) page.look(number + "-list");
    // When a choice leaves the box in sight, she chooses again, of the same kind. The page must be
    // free before the box is looked for, or the choice might not have taken effect yet.
    do {
        pupil.tap(listOption(page.isRight));
        if (question == 0) page.feedback();
        page.waitUntilFree();
    } while (pupil.sees(choiceBox(question)));
}

void fillGaps(const Reading& page) {
    page.pupil.waitFor(choiceBox(0));
    for (const QuestionVO::Ptr& question : page.exercise().questions)
        fillGap(page, question->index);
    if (page.isRight) page.look("finished");
}

void choosePicture(const Reading& page) {
    const auto picture = [](bool isKey) {
        return viewWhere<chooseThePicture::SkeletonItemView>(
            isKey ? "the right picture" : "a wrong picture",
            [=](auto& option) { return option.isKey == isKey && option.touchable(); });
    };
    page.pupil.tap(picture(page.isRight));
    page.feedback();
    if (!page.isRight) {
        page.waitToHear("try_again");
        // The second mistake is what brings the solution; after the first she is only asked to try
        // again.
        page.pupil.tap(picture(false));
        page.waitToHear("show_correct");
    }
    page.look("finished");
    page.pupil.tap(picture(true));
    page.waitToHear(page.exercise().questions[0]->questionComponents[0]->soundPath);
}

void link(const Reading& page, const Thing& answer) {
    page.pupil.waitFor("submit_btn");
    page.pupil.wait(1100);
    playLinking(page, answer);
}

void chooseAndLink(const Reading& page) {
    for (const QuestionVO::Ptr& question : page.exercise().questions) {
        // The right word is the bracketed one in the stem; the wrong one is simply the first
        // component's text.
        const QString word = page.isRight ? BracketedText(question->questionStem->text).firstGroup()
                                          : question->questionComponents.front()->text;
        page.pupil.tap(Thing::of<chooseAndMatch::ChooseItem>().showing(word));
        if (question->index == 1) page.feedback("chosen");
    }
    link(page, Thing::of<unscrambleAndMatch::AnswerRow>());
}

/// Always the half that lies on top; to be wrong she first tries the other side of its slot.
void joinAndLink(const Reading& page) {
    Pupil& pupil = page.pupil;
    const auto pictureSlots = puzzleSlots(pupil);
    const auto halves = pupil.all(Thing::of<PuzzleItemView>());
    // Counts down without going below zero: the test sees `left` before it drops, so six halves
    // give 5 to 0.
    for (size_t left = halves.size(); left-- > 0;) {
        const auto half = std::static_pointer_cast<PuzzleItemView>(halves[left]);
        const PuzzleImageItemView& slot = *pictureSlots[size_t(half->data()->index)];
        // Only the first half she takes goes astray; it is then dragged again to its own side.
        if (!page.isRight && left + 1 == halves.size()) {
            pupil.drag(half, sideOf(slot, half->side() == LEFT ? RIGHT : LEFT));
            page.waitToHear("wrong");
        }
        pupil.drag(half, sideOf(slot, half->side()));
        if (page.isRight && left == 3) page.look("joining");
    }
    page.feedback("joined");
    link(page, Thing::of<PuzzleAnswerItemView>());
}

void findAndLink(const Reading& page) {
    for (size_t k = 0; k < page.exercise().questions.size(); ++k) {
        findWord(page, k);
        // Pictures come after every second word: found-2, then found-4.
        if (k % 2 == 1) page.feedback(QString("found-%1").arg(k + 1));
    }
    link(page, Thing::of<findAndMatch::FindAndMatchAnswerItemView>());
}

const Playing cloze({"KJ_QA_CC_v2", "KJMC_Q_CCA_v2"}, fillGaps);
const Playing pictures({"KJ_ATP_CP_v2"}, choosePicture);
const Playing words({"KJ_QAP_CM_v2"}, chooseAndLink);
const Playing puzzles({"KJ_QAP_CPM_v2"}, joinAndLink);
const Playing search({"KJ_QAP_FM_v2"}, findAndLink);

}  // namespace

}  // namespace ways

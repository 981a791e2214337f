/*
 * Answers exercises that go with a passage or a recording: options for blanks, cards for
 * sentences, true or false statements, and words for gaps. Three of the ways look up the question
 * views, choose an item by whether it is the key, and tap it after scrolling the answer list to
 * it. The fourth pages through a stock of words and brings each to its gap, or taps it when the
 * gap is out of view. Which question is missed differs: the first, or for statements the last.
 */
#include "praxo/chooseByListening/ShowItem.h"
#include "praxo/listeningTF/TrueFalsePair.h"
#include "praxo/readAndMath/AnswerBoard.h"
#include "praxo/reading/AnswerBoard.h"
#include "pupil/exercises/Exercises.h"
#include "runtime/controls/Button.h"

// To be wrong she misses one question in every try, and gets the others right.

namespace ways {

namespace {

using praxo::listeningTF::TrueFalsePair;

void tapInList(Pupil& pupil, const Thing& thing) {
    pupil.scrollTo(thing, "answers");
    pupil.tap(thing);
}

/// Also those that have scrolled out of sight.
template <class View>
std::vector<std::shared_ptr<View>> viewsIn(const rt::DisplayObject::Ptr& object) {
    // A match ends the descent, so a view nested in another of its kind is not listed. The order
    // is that of the children, depth first.
    if (const auto view = std::dynamic_pointer_cast<View>(object)) return {view};
    std::vector<std::shared_ptr<View>> views;
    if (const auto* sprite = dynamic_cast<const rt::Sprite*>(object.get()))
        for (const auto& child : sprite->children())
            std::ranges::copy(viewsIn<View>(child), std::back_inserter(views));
    return views;
}

void readPassage(const Sitting& sitting) {
    if (!sitting.isRight() || !sitting.pupil.sees("btnMove")) return;
    sitting.pupil.tap("btnMove");
    sitting.look("aside");
    sitting.pupil.tap("btnMove");
}

void chooseForBlanks(const Sitting& sitting) {
    readPassage(sitting);
    const auto board = sitting.pupil.waitFor<praxo::reading::AnswerBoard>();
    for (const auto& group : board->itemArray()) {
        // On a later try only the groups that are still open get a tap.
        if (!group->isOpen()) continue;
        // The group with id 0 is the one she misses; those with ids 1, 2 and so on get their key.
        // Each group needs an item of the wanted kind, as the result of find is dereferenced.
        const bool takesKey = sitting.isRight() || group->id() > 0;
        tapInList(sitting.pupil,
                  *std::ranges::find(group->items(), takesKey, &praxo::reading::AnswerItem::isKey));
    }
}

void fillGaps(const Sitting& sitting) {
    if (sitting.tryNumber > 1) return;
    // The exchange below gives this value to the first sentence and true to the rest: a wrong
    // sitting with three sentences takes false, true, true.
    bool takesKey = sitting.isRight();
    for (const auto& sentence :
         viewsIn<praxo::chooseByListening::ShowItem>(sitting.controller.moduleSkin()))
        tapInList(sitting.pupil,
                  *std::ranges::find(sentence->cards(), std::exchange(takesKey, true),
                                     &praxo::reading::AnswerItem::isKey));
}

void judge(const Sitting& sitting) {
    readPassage(sitting);
    if (sitting.tryNumber > 1) return;
    const auto pairs = viewsIn<TrueFalsePair>(sitting.controller.moduleSkin());
    for (const auto& pair : pairs) {
        const bool takesKey = sitting.isRight() || pair != pairs.back();
        // Equal values mean "true": a True statement answered rightly, or a False one answered
        // wrongly (false == false).
        const bool saysTrue = (pair->key() == TrueFalsePair::Choice::True) == takesKey;
        tapInList(sitting.pupil, pair->getChildByName(saysTrue ? "true" : "false"));
    }
}

Thing pageTo(Pupil& pupil, const QString& text) {
    const Thing word = Thing("word").where("\"" + text + "\"", [text](const auto& object) {
        return dynamic_cast<const praxo::readAndMath::ChoiceItem&>(object).word() == text;
    });
    // Pages down to the end first and then up, so a word on an earlier page is found too. Each
    // direction stops as soon as the word can be touched, or when its button is gone or disabled.
    for (const char* button : {"down", "up"})
        while (!pupil.canTouch(word) && pupil.sees(button) &&
               pupil.waitFor<rt::Button>(button)->isEnabled()) {
            pupil.tap(button);
            // Word and button are looked at again only after this pause.
            pupil.wait(300);
        }
    return word;
}

// In global coordinates, like the passage area that it is compared with. The blank must have at
// least one box.
QRectF areaOfBlank(const praxo::reading::BlankText& passage, int blank) {
    const std::vector<QRectF> boxes = passage.boxesOf(blank);
    return {passage.localToGlobal(boxes.front().topLeft()),
            passage.localToGlobal(boxes.back().bottomRight())};
}

void dragIntoFirstBlank(const Sitting& sitting, const praxo::reading::BlankText& passage) {
    sitting.pupil.press(pageTo(sitting.pupil, passage.blank(0).correct));
    sitting.pupil.moveTo(passage.localToGlobal(passage.boxesOf(0).front().bottomLeft()));
    sitting.look("dragged");
    sitting.pupil.lift();
}

void putWordsIn(const Sitting& sitting) {
    const auto board = sitting.pupil.waitFor<praxo::readAndMath::AnswerBoard>();
    QStringList words = board->rightVec();
    if (sitting.isRight())
        dragIntoFirstBlank(sitting, board->passage());
    else
        words[0] = sitting.exercise.cell(0).component(0).text;
    // In a right sitting the drag has already filled blank 0, which the check for an empty answer
    // then passes over.
    for (int blank = 0; blank < words.size(); ++blank) {
        if (!board->answer()[blank].isEmpty()) continue;
        const Thing word = pageTo(sitting.pupil, words[blank]);
        const QRectF gap = areaOfBlank(board->passage(), blank);
        // The whole gap must be visible for her to bring the word there; otherwise a tap on the
        // word has to do.
        const bool isInView = sitting.pupil.areaOf("passage").contains(gap);
        isInView ? sitting.pupil.bring(word, gap) : sitting.pupil.tap(word);
    }
}

const Answering blanks({"ReadingBaseController", "ReadingPicController"}, chooseForBlanks);
const Answering gaps({"ChooseByListeningController"}, fillGaps);
const Answering statements({"ListeningBaseController", "ReadingTFController"}, judge);
const Answering matching({"ReadAndMathController"}, putWordsIn);

}  // namespace

}  // namespace ways

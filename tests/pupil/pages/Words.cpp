/*
 * Builds words and sentences by touch: blocks into boxes, cards on a line, letter groups into
 * slots, clouds pushed together or swiped through. Some helpers find views by what they show or by
 * the question they belong to, others turn views into stage points for drags. Things move while
 * she plays, so the loops look up rows, boxes and clouds anew for the next move.
 */
#include "pupil/pages/Words.h"

#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CloudContainerView.h"
#include "orvel/sceneBehaviors/segmentTheWord/WordBoard.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/AnswerItem.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/UMItemViews.h"
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/SentenceCardView.h"

namespace ways::words {

using orvel::unscrambleTheWord::CharBoxView;

std::vector<LetterBoard::Ptr> boards(const Pupil& pupil) {
    std::vector<LetterBoard::Ptr> found;
    for (const auto& board : pupil.all(Thing::of<LetterBoard>()))
        found.push_back(std::static_pointer_cast<LetterBoard>(board));
    return found;
}

QString lettersIn(const orvel::unscrambleTheWord::WordsContainer& row) {
    QString letters;
    for (const CharBoxView::Ptr& box : row.charBoxes())
        letters += box->alphabet();
    return letters;
}

void spell(Pupil& pupil, const LetterBoard& board, const QString& letters) {
    for (const QChar letter : letters) {
        // An empty box reads as a blank too, so a search for a blank would hit a box without a
        // block.
        if (letter == ' ') continue;
        // The position in the string is the box's index, as long as each box yields one character.
        // It is read anew each time: taking "a" from "cat" leaves "c t", and "t" is still found at
        // 2.
        const qsizetype index = lettersIn(board.questionRow()).indexOf(letter);
        if (index < 0) pupil.giveUp(QString("no block has the letter ") + letter);
        pupil.bring(board.questionRow().charBoxes()[index]->block(),
                    rt::shared(board.answerRow().firstEmptyBox()));
    }
}

Thing linkItem(const orvel::QuestionVO::Ptr& question, bool isPicture) {
    using Item = orvel::matching::SpiderObjectBaseView;
    return {(isPicture ? "the picture of " : "the sentence ") + question->questionStem->text,
            [=](const rt::DisplayObject& object) {
                const auto* item = dynamic_cast<const Item*>(&object);
                // Items of the native role are the pictures; an item of any other role counts as a
                // sentence.
                return item && item->data() == question &&
                       (item->role == Item::ROLE_NATIVE) == isPicture;
            }};
}

void matchSentences(const Reading& page) {
    Pupil& pupil = page.pupil;
    const auto& questions = page.exercise().questions;
    const auto link = [&](size_t sentence, size_t picture) {
        pupil.drag(linkItem(questions[sentence], false), linkItem(questions[picture], true));
    };
    for (size_t i = 0; i < questions.size(); ++i)
        link(i, page.isRight || i > 1 ? i : 1 - i);
    // Only the first two links were crossed, so only they are drawn again before the second
    // submit.
    if (!page.isRight) {
        pupil.tap("submit_btn");
        page.feedback("links");
        link(0, 0);
        link(1, 1);
    }
    pupil.tap("submit_btn");
    if (page.isRight) page.feedback("links");
    pupil.tap(Thing("tfText").in(Thing::of<orvel::unscrambleAndMatch::AnswerItem>()));
    if (page.isRight) page.look("answer");
}

Thing card(const QString& text, bool isOnLine) {
    return Thing("SentenceCardView").showing(text).in(isOnLine ? "answerCtn" : "questionCtn");
}

void tapCards(Pupil& pupil, const QStringList& texts) {
    for (const QString& text : texts)
        pupil.tap(card(text));
}

orvel::segmentTheWord::Letter::Ptr letterOf(Pupil& pupil, const QString& text, int nth) {
    for (const auto& group : pupil.waitFor<orvel::segmentTheWord::WordBoard>()->groups())
        if (group->component->text == text && nth-- == 0) return group->letters.front();
    pupil.giveUp("the word has no group " + text);
}

QRectF boxAt(Pupil& pupil, int slot) {
    const auto& row = pupil.waitFor<orvel::segmentTheWord::WordBoard>()->answerBar();
    // Only the corner is converted; the size is taken as stage units.
    return {row.localToGlobal({row.getDesignX().at(slot), 0}), QSizeF(90, 90)};
}

void putGroup(Pupil& pupil, const QString& group, int slot, int nth) {
    const auto letter = letterOf(pupil, group, nth);
    pupil.drag(letter, boxAt(pupil, slot));
    pupil.waitToTouch(letter);
}

QPointF cloudAt(Pupil& pupil, const QString& text) {
    return pupil.areaOf(Thing::text(text)).center();
}

void joinClouds(const Reading& page) {
    const auto& parts = page.exercise().questions[0]->questionComponents;
    // Three parts take two drags. The first part's place is asked for each time, since the drag
    // before may have moved it.
    for (size_t joined = 1; joined < parts.size(); ++joined) {
        const QPointF start = cloudAt(page.pupil, parts[0]->text);
        page.pupil.drag(start, start + QPointF(60, 0));
        if (joined == 1) page.look("joining");
    }
}

void swipeThrough(Pupil& pupil, int boundary, double aside) {
    const auto area = pupil.waitFor<orvel::pullApartWords::CloudContainerView>();
    // The boundary's x serves as a stage x; `aside` shifts the whole swipe, so it stays vertical.
    const double x = area->cutablePoints().at(boundary).x() + aside;
    pupil.press({x, 410});
    pupil.moveTo({x, 640});
}

std::shared_ptr<orvel::phonics::WordView> phonicsWord(Pupil& pupil, const QString& word) {
    using orvel::phonics::WordView;
    return pupil.waitFor<WordView>({"the word " + word, [word](const rt::DisplayObject& object) {
                                        const auto* view = dynamic_cast<const WordView*>(&object);
                                        return view && view->blockManager().output() == word;
                                    }});
}

QPointF letterIn(const orvel::phonics::WordView& word, int index) {
    const rt::NativeText& text = word.textField().textFieldRender()->nativeText();
    // The character box is in the text field's own coordinates and has to exist for `index`.
    return word.textField().localToGlobal(text.characterBox(index).value().center());
}

}  // namespace ways::words

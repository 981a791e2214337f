/*
 * Turns the exercise's questions into a row of words, a row of pictures and a set of answer
 * panels. Each question becomes a record, which gets a word card, a picture card or both; only a
 * full pair gets a panel. For play the rows are shuffled; for the answer the words are hidden and
 * the paired pictures move onto their panels. Touches and clicks share one check that decides
 * whether a word speaks.
 */
#include "orvel/sceneBehaviors/matchTheWordsAndPictures/MatchTheWordsAndPicturesBehaviors.h"

#include "orvel/utils/ArrayUtil.h"
#include "orvel/utils/TextFieldUtil.h"
#include "plumo/TTF.h"

namespace orvel::matchTheWordsAndPictures {

namespace {

using Page = MatchTheWordsAndPicturesBehaviors;

enum RowIndex { WORDS, PICTURES };

constexpr double BLOCK = 150;
constexpr double PANEL_Y = 30;
constexpr double PANEL_HEIGHT = 320;
constexpr double PANEL_MARGIN = 5;
constexpr double WORD_ROOM = 155;
constexpr QSizeF RULER(200, 135);

struct Row {
    double startX, distance, fitX, bgWidth;
    double xOf(int position) const { return startX + distance * position; }
};

// The six-card row starts at 98 and ends at 98 + 165 * 5 = 923. Any count other than 5 or 6 takes
// the last row, so three cards stand at 212, 412 and 612.
Row rowOf(size_t cards) {
    if (cards == 6) return {98, 165, -77, 158};
    if (cards == 5) return {152, 180, -81, 165};
    return {212, 200, -86, 175};
}

template <class Cards>
void deal(Cards& cards, double y) {
    for (int position = 0; const auto& card : ArrayUtil::shuffle(cards))
        card->setPosition(rowOf(cards.size()).xOf(position++), y);
}

}  // namespace

MatchTheWordsAndPicturesVO::MatchTheWordsAndPicturesVO(const QuestionVO& question)
    : text(question.questionStem->text), questionSoundPath(question.questionStem->soundPath) {
    // Only the first component counts; without one both paths stay empty and the record has no
    // picture.
    if (question.questionComponents.empty()) return;
    imagePath = question.questionComponents.front()->imagePath;
    soundPath = question.questionComponents.front()->soundPath;
}

Page::MatchTheWordsAndPicturesBehaviors()
    : CardMatchBehavior(
          {.container = "cardContainer", .dimAlpha = 0.3, .checkmarkPlace = QPointF(300, 200)}) {
    mLinker.onTouchBegan = [this](MatchCardView& card) { sayWordOf(card); };
}

size_t Page::initCards() {
    std::vector<Record> pairs;
    std::vector<rt::TextField::Ptr> words, answers;
    for (int index = 0; const QuestionVO::Ptr& question : exercise().questions) {
        const Record record(*question);
        if (!record.text.isEmpty()) words.push_back(addWord(index, record));
        if (!record.imagePath.isEmpty()) addPicture(index, record);
        // A full record has just added its picture, so back() is that picture. Its place counts
        // pairs, not questions: if question 0 has only a word and question 1 has both, question 1
        // gets place 0.
        if (record.isExist()) {
            mBottomCards.back()->positionIndex = int(pairs.size());
            pairs.push_back(record);
        }
        ++index;
    }
    // The panels wait until both rows are filled, because their width and spacing come from the
    // final count of the shorter row.
    for (int position = 0; const Record& pair : pairs)
        answers.push_back(addPanel(position++, pair));
    TextFieldUtil::shareSmallestSize(words);
    TextFieldUtil::shareSmallestSize(answers);
    return shorterRow();
}

rt::TextField::Ptr Page::addWord(int index, const Record& record) {
    mTopCards.push_back(
        addCard<TopCardView>("MatchCardView", index, WORDS,
                             mSceneHelperPlugin->createCommonBlockTextures(BLOCK, BLOCK, false)));
    return mTopCards.back()->setWord(record.text, record.questionSoundPath);
}

void Page::addPicture(int index, const Record& record) {
    mBottomCards.push_back(addCard<BottomCardView>(
        "MatchCardView", index, PICTURES,
        mSceneHelperPlugin->createCommonBlockTexturesWithAllType(BLOCK, BLOCK)));
    mBottomCards.back()->setImagePath(record.imagePath);
}

rt::TextField::Ptr Page::addPanel(int position, const Record& record) {
    const Row row = rowOf(shorterRow());
    // "Ag" reaches both above and below the small letters, so it gives a line height that does not
    // depend on the word.
    const auto ruler = makeText(RULER.width(), RULER.height(), "Ag", TopCardView::TEXT_SIZE);
    const double line = std::ceil(ruler->textBounds().height()) + plumo::TTF::VERTICAL_GAPPING;
    const auto word =
        makeText(row.bgWidth - 2 * PANEL_MARGIN, line, record.text, TopCardView::TEXT_SIZE);
    word->setHtml(true);
    word->setPosition(PANEL_MARGIN, (WORD_ROOM - line) / 2);
    TextFieldUtil::autoScaleTextField(*word);
    // With four cards the first panel spans 126 to 301 and the next begins at 326.
    addAnswerBg({row.xOf(position) + row.fitX, PANEL_Y, row.bgWidth, PANEL_HEIGHT},
                soundOf(record.soundPath))
        ->addChild(word);
    return word;
}

void Page::dealCards() {
    deal(mTopCards, TopCardView::TOP_Y);
    deal(mBottomCards, BottomCardView::BOTTOM_Y);
}

void Page::initAnswerCards() {
    for (const auto& word : mTopCards)
        word->setVisible(false);
    for (const auto& picture : mBottomCards) {
        picture->setVisible(bool(picture->positionIndex));
        // Tests whether there is a place at all, so place 0 still counts.
        if (!picture->positionIndex) continue;
        picture->hideBg();
        picture->setPosition(rowOf(shorterRow()).xOf(*picture->positionIndex), PANEL_Y + WORD_ROOM);
        picture->setIsPlayAnimation(true);
    }
}

bool Page::sayWordOf(MatchCardView& card) {
    // Whatever sounds is stopped in any case, even when a picture or a silent word is touched. A
    // word then speaks if it is chosen, or if it is fully linked and was not the card clicked
    // last.
    oneSound().stop();
    auto* word = dynamic_cast<TopCardView*>(&card);
    const bool needPlaySound = card.look() == CommonBlock::CHOSEN ||
                               (card.isFullyLinked() && &card != mLinker.lastClickedCard());
    if (!word || !word->hasSound() || !needPlaySound) return false;
    word->play();
    return true;
}

void Page::onCardClickedHandler(MatchCardView& card) {
    // The select effect gives way to the spoken word, so the two do not overlap.
    if (sayWordOf(card)) mSceneHelperPlugin->stopSoundEffect(Effect::SELECT);
    CardMatchBehavior::onCardClickedHandler(card);
}

}  // namespace orvel::matchTheWordsAndPictures

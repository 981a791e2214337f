/*
 * Places horns on the left and sentence blocks on the right, in rows whose spacing depends on the
 * number of questions. makeBlock gathers the text field of each sentence, and onReady uses that
 * list to give them one size.
 */
#include "orvel/sceneBehaviors/matchTheSoundWithSentences/MatchTheSoundWithSentencesBehavior.h"

#include "orvel/sceneBehaviors/matchTheSoundWithSentences/uiComponents/MSSRightAnswerView.h"
#include "orvel/sceneBehaviors/matchTheSoundWithSentences/uiComponents/MSSSentencesView.h"
#include "orvel/sceneBehaviors/matchTheSoundWithSentences/uiComponents/MSSSoundView.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::matchTheSoundWithSentences {

namespace {

using Page = MatchTheSoundWithSentencesBehavior;

constexpr double SOUND_X = 100;
constexpr double SOUND_BELOW_TOP = 13;
constexpr double ITEM_X = 370;
// Centres the horn in the height of an answer row.
constexpr QPointF ANSWER_HORN(50,
                              (MSSRightAnswerView::ItemBgHeight - MSSSoundView::SOUND_WIDTH) / 2);
constexpr QPointF ANSWER_SENTENCE(200, 7);

struct Rows {
    double firstY, gap;
};

// With blocks 80 high, three rows step by 145 and end at 210 + 290 + 80 = 580, while four step by
// 120 and end at 608. Other counts take the tightest rows.
Rows rowsFor(int questions) {
    if (questions == 3) return {210, 65};
    if (questions == 4) return {168, 40};
    return {148, 30};
}

}  // namespace

void Page::onReady() {
    BaseMatchBehavior::onReady();
    // The list must be full by now, as a field added later would keep its own size.
    TextFieldUtil::shareSmallestSize(_sentences, MSSSentencesView::FONT_SIZE);
}

Page::Places Page::placesFor(int questions) const {
    const Rows rows = rowsFor(questions);
    return {.horn = {SOUND_X, rows.firstY + SOUND_BELOW_TOP},
            .block = {ITEM_X, rows.firstY},
            .step = {0, MSSSentencesView::BASE_HEIGHT + rows.gap},
            .answerHorn = ANSWER_HORN,
            .answerBlock = ANSWER_SENTENCE};
}

pointMatching::RightAnswerBgView::Ptr Page::makeBackings(int questions, QPointF step) {
    return makeView<MSSRightAnswerView>(questions, step);
}

Page::Item::Ptr Page::makeHorn(const QuestionStemVO::Ptr& stem) {
    return makeView<MSSSoundView>(stem);
}

Page::Item::Ptr Page::makeBlock(const QuestionStemVO::Ptr& stem) {
    const auto sentence = makeView<MSSSentencesView>(stem);
    _sentences.push_back(sentence->textField());
    return sentence;
}

}  // namespace orvel::matchTheSoundWithSentences

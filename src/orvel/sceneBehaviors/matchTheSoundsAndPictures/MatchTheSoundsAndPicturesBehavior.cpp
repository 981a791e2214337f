/*
 * Places a row of horns above a row of pictures and centres both, with sizes and gaps that shrink
 * as questions increase. placesFor, makeBackings and makeBlock use the same size helpers, so
 * pictures and answer cards fit together only while they go by the same count. _lastTapped carries
 * the playing picture from one tap to the next.
 */
#include "orvel/sceneBehaviors/matchTheSoundsAndPictures/MatchTheSoundsAndPicturesBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/matchTheSoundsAndPictures/uiComponents/MSPImageView.h"
#include "orvel/sceneBehaviors/matchTheSoundsAndPictures/uiComponents/MSPSoundView.h"
#include "plumo/UIHelper.h"

namespace orvel::matchTheSoundsAndPictures {

namespace {

using Page = MatchTheSoundsAndPicturesBehavior;

constexpr double IMAGE_BASE_SIZE = 180;
constexpr double IMAGE_MIN_SIZE = 150;
/// From three pictures on.
constexpr std::array IMAGE_GAPS{120.0, 60.0, 35.0, 12.0};
constexpr double IMAGE_BASE_Y = 455;
constexpr double SOUND_BASE_Y = 191;
constexpr double SHADOW = 6;
constexpr double CARD_Y = 200;
constexpr double CARD_HEIGHT = 400;
constexpr double CARD_MARGINS = 20;
constexpr double IMAGE_ANSWER_Y = 200;
constexpr double SOUND_BASE_T = 50;

double imageSizeFor(int questions) {
    return questions >= 5 ? IMAGE_MIN_SIZE : IMAGE_BASE_SIZE;
}

double cardWidthFor(int questions) {
    // Six cards are 150 wide at a step of 162, so 20 more of margin would make them overlap.
    return imageSizeFor(questions) + (questions == 6 ? 0 : CARD_MARGINS);
}

double centred(double inner, double outer) {
    return plumo::UIHelper::half(outer - inner);
}

}  // namespace

Page::Places Page::placesFor(int questions) const {
    const double size = imageSizeFor(questions), horn = MSPSoundView::SOUND_WIDTH;
    // The clamp keeps the index within the four gaps: three questions or fewer step by 180 + 120 =
    // 300, six or more by 150 + 12 = 162.
    const double step = size + IMAGE_GAPS[size_t(std::clamp(questions - 3, 0, 3))];
    const double card = cardWidthFor(questions);
    // What is left for one picture after the steps: a width of 1000 with three questions leaves
    // 400, so the first picture starts at 110 and the last ends at 890.
    const double room = mAppConfigPlugin->sceneContentWidth - step * (questions - 1);
    const double startX = centred(size, room);
    return {.horn = {startX + centred(horn, size + SHADOW), SOUND_BASE_Y},
            .block = {startX, IMAGE_BASE_Y},
            .step = {step, 0},
            .answerHorn = {centred(horn, card), SOUND_BASE_T},
            .answerBlock = {centred(size + SHADOW, card) + 2, IMAGE_ANSWER_Y}};
}

pointMatching::RightAnswerBgView::Ptr Page::makeBackings(int questions, QPointF step) {
    const double card = cardWidthFor(questions);
    const double x =
        centred(step.x() * (questions - 1) + card, mAppConfigPlugin->sceneContentWidth);
    return makeView<pointMatching::RightAnswerBgView>(questions,
                                                      QRectF(x, CARD_Y, card, CARD_HEIGHT), step);
}

Page::Item::Ptr Page::makeHorn(const QuestionStemVO::Ptr& stem) {
    return makeView<MSPSoundView>(stem);
}

Page::Item::Ptr Page::makeBlock(const QuestionStemVO::Ptr& stem) {
    return makeView<MSPImageView>(stem, imageSizeFor(int(exercise().questions.size())));
}

/// The picture has started by itself; a second tap stops it.
void Page::onBlockTapped(Item& block, Item&) {
    if (_lastTapped) _lastTapped->stop();
    // Another picture takes the place of the stopped one; the same picture is forgotten, so that a
    // third tap counts as a first.
    _lastTapped = _lastTapped == &block ? nullptr : &block;
}

void Page::onReset(const rt::Value& restoreData) {
    BaseMatchBehavior::onReset(restoreData);
    // Otherwise the first tap on the same picture after a reset would count as its second and stop
    // it.
    _lastTapped = nullptr;
}

}  // namespace orvel::matchTheSoundsAndPictures

/*
 * Works out where a card stands for its slot and puts its holder there. A slot gives a pose of
 * edge, position, height and turn, so a fraction between two slots yields the poses of a moving
 * card.
 */
#include "orvel/sceneBehaviors/wordList/uiComponents/WordCard3D.h"

#include "orvel/sceneBehaviors/wordList/uiComponents/TestCard.h"

namespace orvel::wordList {
namespace {

constexpr double CARD_BASE_Y = 85;
constexpr QPointF MIDDLE{512, CARD_BASE_Y + TestCard::HEIGHT / 2};
/// From one slot to the next, cards and the steps between them shrink so.
constexpr double DEFAULT_SCALE = 0.8;
constexpr double FIRST_STEP = TestCard::WIDTH / 3;
constexpr double DEFAULT_ROTATION = 1.72;

}  // namespace

// At slot 1.5 the scale is 0.8 * 0.9 = 0.72, the steps add up to about 286.5 and x is about
// 1105.5. At slot 0 the card hangs on its right edge at 819, just below 0 on its left edge at 205;
// both are the same place, so nothing jumps.
WordCard3D::Pose WordCard3D::poseAt(double slot) {
    const double side = slot < 0 ? -1 : 1;
    const double passed = std::floor(std::abs(slot));
    const double lastScale = std::pow(DEFAULT_SCALE, passed);
    const double scale = lastScale * std::lerp(1, DEFAULT_SCALE, std::abs(slot) - passed);
    const double steps = FIRST_STEP * (1 - scale) / (1 - DEFAULT_SCALE);
    return {.pivotX = slot < 0 ? 0 : TestCard::WIDTH,
            .x = MIDDLE.x() + side * (TestCard::WIDTH / 2 + steps),
            .scaleY = scale,
            .turn = DEFAULT_ROTATION * std::clamp(slot, -1.0, 1.0)};
}

WordCard3D::WordCard3D(const std::shared_ptr<WLCardItemView>& card) : _card(card) {
    addChild(card);
    setPivotY(TestCard::HEIGHT / 2);
    setY(MIDDLE.y());
    eye = MIDDLE;
}

void WordCard3D::updateCard(int index, const QuestionVO::Ptr& question, const CardVO& record) {
    _dataIndex = index;
    _card->updateCard(question, record);
}

void WordCard3D::placeAt(double slot) {
    const Pose pose = poseAt(slot);
    setPivotX(pose.pivotX);
    setX(pose.x);
    setScaleY(pose.scaleY);
    setRotationY(pose.turn);
}

}  // namespace orvel::wordList

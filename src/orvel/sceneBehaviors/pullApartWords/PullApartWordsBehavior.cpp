/*
 * Connects the word area, the question's stem and the brush, which know nothing of each other. The
 * area reports when its clouds are done, which shows the stem, and when the stem should speak.
 * Sounds of either stop the area's arrow at their start and bring it back at their end. The area
 * also sends the trail of a cut, which updateBrush() draws.
 */
#include "orvel/sceneBehaviors/pullApartWords/PullApartWordsBehavior.h"

namespace orvel::pullApartWords {

namespace {

using Area = CloudContainerView;

constexpr double WORD_AREA_Y = 440;
constexpr quint32 BRUSH_COLOR = 0x2ECCFA;

}  // namespace

void PullApartWordsBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    addResetButton();
    const auto brush = mModuleView->getItem<plumo::SUFScale9Image>("brush");
    brush->setColor(BRUSH_COLOR);
    _brush = brush;

    const auto& questions = exercise().questions;
    // Without a word or its parts there is neither stem nor area, and onReset() has to allow for
    // that.
    if (questions.empty() || questions.front()->questionComponents.empty()) return;
    addStem(*questions.front()->questionStem);
    addWordArea(*questions.front());
}

void PullApartWordsBehavior::addStem(const QuestionStemVO& stem) {
    _stem = makeView<PullApartQuestionView>(stem);
    _stem->setVisible(false);
    _stem->on(PullApartQuestionView::SOUND_START, _life, [this] { _area->stopShowArrow(); });
    _stem->on(PullApartQuestionView::SOUND_COMPLETE, _life, [this] { _area->startShowArrow(); });
    // The area is later put at 0 too and so ends up beneath the stem.
    mModuleView->addChildAt(_stem, 0);
}

void PullApartWordsBehavior::addWordArea(const QuestionVO& question) {
    _area = makeView<Area>(mModuleView->getItem("touchBg"), question.questionComponents);
    _area->setY(WORD_AREA_Y);
    _area->onUpdateBrush = [this](std::optional<QLineF> trail) { updateBrush(trail); };
    _area->on(Area::CLOUD_ANIMATION_COMPLETE, _life, [this] { _stem->setVisible(true); });
    _area->on(Area::PLAY_QUESTION_SOUND, _life, [this] { _stem->playSound(); });
    _area->on(Area::CLOUD_SOUND_START, _life, [this] { _area->stopShowArrow(); });
    _area->on(CloudView::CLOUD_SOUND_COMPLETE, _life, [this] { _area->startShowArrow(); });
    mModuleView->addChildAt(_area, 0);
}

void PullApartWordsBehavior::updateBrush(std::optional<QLineF> trail) {
    _brush->setVisible(trail.has_value());
    if (!trail) return;
    // The trail comes in global coordinates, and its first point must be the upper one: from y =
    // 100 down to 340 the height below is 240.
    const QPointF top = mModuleView->globalToLocal(trail->p1());
    _brush->setPosition(top);
    _brush->setHeight(trail->dy());
}

void PullApartWordsBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    // Stands for _stem as well, since the two are made together.
    if (!_area) return;
    _stem->setVisible(false);
    _area->reset();
    _brush->setVisible(false);
}

}  // namespace orvel::pullApartWords

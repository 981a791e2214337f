#include "praxo/chooseByListening/ChooseByListeningController.h"

#include "learning/answers/ChoiceAnswers.h"

namespace praxo::chooseByListening {

namespace {

const Course COURSE{
    .skin = "listening_skin", .offersExplanation = false, .recordsExternalData = false};
constexpr Pace PACE{
    .nextAfterRight = 1200, .nextAfterWrong = 1200, .popAfter = 500, .resetAfter = 500};

constexpr QPointF FIRST_SENTENCE(100, 8);
constexpr double QUESTION_GAP = 20;

}  // namespace

ChooseByListeningController::ChooseByListeningController(LearningBaseApp& app)
    : CheckedExerciseController(app, COURSE, PACE) {}

void ChooseByListeningController::initSkin() {
    const auto container = skinItem<shellui::SUContainer>("container");
    _scrollContainer = std::make_shared<RollingArea>(
        container->getItem("window")->getBounds(), container->getItem("barScroll"),
        container->getItem("barContainer"), rt::Scroller::BarMode::Fixed);
    _scrollContainer->setName("answers");
    container->addChild(_scrollContainer);
    _passage.emplace(_app.soundManager(), *skinItem<shellui::SUContainer>("sound"),
                     PromptPlayer::Button::Replays);
}

void ChooseByListeningController::releaseSkin() {
    _passage.reset();
    _scrollContainer.reset();
}

bool ChooseByListeningController::isPlayable() const {
    const auto& cells = exercise().exerciseCells;
    return !cells.empty() && std::ranges::all_of(cells, ShowItem::fits);
}

void ChooseByListeningController::buildExercise() {
    _passage->setSound(exercise().cell(0).question.sound);
    const auto atlas = moduleAtlas("reading");
    for (const learning::ExerciseCell& cell : exercise().exerciseCells) {
        const auto sentence = std::make_shared<ShowItem>(cell, atlas);
        sentence->on(ListenChooseEvent::CHANGE_HEIGHT, _exerciseLife,
                     [this, &changed = *sentence] { onChange(changed); });
        _scrollContainer->addChild(sentence);
        _items.push_back(sentence);
    }
    refreshHeight();
}

void ChooseByListeningController::releaseExercise() {
    _items.clear();
    _scrollContainer->jumpToTop();
    _scrollContainer->removeItems(true);
}

void ChooseByListeningController::stopSounds() {
    if (_passage) _passage->stop();
}

void ChooseByListeningController::refreshHeight() {
    double y = FIRST_SENTENCE.y();
    for (const auto& sentence : _items) {
        sentence->setPosition(FIRST_SENTENCE.x(), y);
        y += sentence->shownHeight() + QUESTION_GAP;
    }
}

void ChooseByListeningController::onChange(const ShowItem& sentence) {
    refreshHeight();
    const double bottom = sentence.y() + sentence.shownHeight();
    _scrollContainer->rollToShow(bottom, bottom);
    setAnswerComplete(
        std::ranges::all_of(_items, [](const auto& each) { return each->chosen() != nullptr; }));
}

bool ChooseByListeningController::isRight() {
    return std::ranges::all_of(_items, &ShowItem::isRight);
}

void ChooseByListeningController::showVerdict(Verdict verdict) {
    _scrollContainer->stopRoll();
    for (const auto& sentence : _items)
        sentence->letGo();
    if (verdict == Verdict::TryAgain) return;
    for (const auto& sentence : _items)
        sentence->showSecond();
    showFromTop();
}

void ChooseByListeningController::resetAnswer() {
    for (const auto& sentence : _items)
        sentence->showFirst();
    showFromTop();
}

void ChooseByListeningController::showFromTop() {
    refreshHeight();
    _scrollContainer->jumpToTop();
}

BaseAnswer::Ptr ChooseByListeningController::createNewRecord() {
    return std::make_shared<learning::ReadingAnswer>();
}

void ChooseByListeningController::fillAnswer(BaseAnswer& answer) {
    currentAnswer<learning::ReadingAnswer>().setSum(int(_items.size()));
    for (int i = 0; i < std::ssize(_items); ++i)
        if (const auto& card = _items[size_t(i)]->chosen())
            answer.updateAnswerData(learning::IntCidValue{card->cid(), i, exercise().cell(i).id});
}

}  // namespace praxo::chooseByListening

/*
 * Runs a choice exercise in which one option at a time is selected. buildExercise picks the
 * container made for the number of options, fills the options from the components and shows the
 * question. A tap goes through itemClickHandler, which moves the selection and either checks at
 * once or marks the answer as complete. The check then reads the tapped option, and showVerdict
 * and showKeys mark the result. The question and its sound are optional, so the code tests for
 * them before use.
 */
#include "praxo/multiChoice/MultiChoiceBaseController.h"

#include "learning/answers/ChoiceAnswers.h"
#include "praxo/multiChoice/WordItem.h"

namespace praxo::multiChoice {

namespace {

const Course COURSE{.skin = "multiChoice_skin"};
constexpr Pace PACE{.nextAfterRight = 400, .nextAfterWrong = 2000};
constexpr qint64 SOLUTION_AFTER = 1000;  // ms
constexpr int LAST_PRAISED_TRY = 2;
constexpr int FEWEST_OPTIONS = 2;

// Options without a question above them move up, where the layout leaves room for one.
constexpr double WORD_ITEM_NORMAL_Y = 380;
constexpr double LIFT_WITHOUT_QUESTION = 70;

}  // namespace

MultiChoiceBaseController::MultiChoiceBaseController(LearningBaseApp& app)
    : CheckedExerciseController(app, COURSE, PACE) {}

void MultiChoiceBaseController::registerUiBuilder() {
    registerItem<ItemContainer>("ItemContainer");
    registerItem<ItemContainerMulti>("ItemContainerMulti");
    registerItem<SkeletonItem>("SkeletonItem");
}

void MultiChoiceBaseController::initSkin() {
    const auto question = skinItem<shellui::SUContainer>("questionContainer");
    // A skin without a question container leaves both the question and the prompt unset.
    if (!question) return;
    _stem.emplace(question, curtModuleVo()->module, _app.appType());
    if (!_stem->hasSound()) return;
    _prompt.emplace(_app.soundManager(), *question);
    _prompt->addButton(_stem->picture());
}

void MultiChoiceBaseController::releaseSkin() {
    // The prompt was built on the question's view and uses its picture as a button, so it goes
    // first.
    _prompt.reset();
    _stem.reset();
}

ItemContainer::Ptr MultiChoiceBaseController::getItemContainer() const {
    // The skin has a container for each supported count: four options look for "container4".
    return skinItem<ItemContainer>("container" + QString::number(optionCount()));
}

bool MultiChoiceBaseController::isPlayable() const {
    const auto container = getItemContainer();
    return container && optionCount() >= FEWEST_OPTIONS &&
           container->getQItemByIndex(optionCount() - 1);
}

void MultiChoiceBaseController::buildExercise() {
    _container = getItemContainer();
    moduleSkin()->addChild(_container);
    // The options must be known before the next two steps, as both work on them.
    _items = _container->showOptions(optionCount());
    fillOptions();
    if (_stem) showStem();
}

void MultiChoiceBaseController::preComponents(std::vector<learning::Component>& components) const {
    // True or false modules keep the order of the components, so T always comes before F; the
    // others are shuffled.
    if (!_curtExe->module().startsWith("TF")) return ExercisesManager::shuffle(components);
    // Needs two components, which isPlayable asks for through FEWEST_OPTIONS.
    components[0].text = "T";
    components[1].text = "F";
}

void MultiChoiceBaseController::fillOptions() {
    // A copy, so that shuffling and the T and F texts leave the exercise itself unchanged.
    std::vector<learning::Component> components = exercise().cell(0).components;
    preComponents(components);
    for (size_t i = 0; i < _items.size(); ++i) {
        _items[i]->setCurtData(components[i]);
        // showVerdict switches touches off on a wrong option, and the same option may serve again
        // in the next exercise.
        _items[i]->setTouchable(true);
        addGestureOnItem(_items[i]);
        if (auto* picture = dynamic_cast<SkeletonItem*>(_items[i].get()))
            picture->addImg(getSUSkeletonMovie(picture->getImgUrl()));
    }
    // The size is shared among the options, so all of them must have their content by now.
    WordItem::shareFontSize(_items);
}

void MultiChoiceBaseController::addGestureOnItem(const OptionItem::Ptr& view) {
    OptionItem* option = view.get();
    const auto choose = [this, option] {
        // Asked at the moment of the tap, not when the gesture is set up, so a tap after the
        // answer is decided does nothing.
        if (isAnswering()) itemClickHandler(*option);
    };
    _gestures.emplace_back(view, TapOrHold::Handlers{
                                     .onTap = choose,
                                     .onHold =
                                         [this, option] {
                                             if (isAnswering()) option->showSelected();
                                         },
                                     .onRelease =
                                         [this, option, choose](bool isInside) {
                                             // Takes back the look shown during the hold. A finger
                                             // lifted inside the option then counts as a tap, one
                                             // lifted outside changes nothing.
                                             if (isAnswering()) option->showSelection();
                                             if (isInside) choose();
                                         },
                                 });
}

void MultiChoiceBaseController::showStem() {
    const learning::Question& question = exercise().cell(0).question;
    if (_prompt) _prompt->setSound(question.sound);
    if (stemPicture()) stemPicture()->addImg(getSUSkeletonMovie(question.image));
    _stem->show(question.text, _items);
    const bool movesUp = _curtExe->module() == "SA_IQ_VOOO" && question.text.isEmpty() &&
                         _items[0]->y() == WORD_ITEM_NORMAL_Y;
    // The container can be used again, so its place is set in both cases; otherwise a lift would
    // carry over to an exercise with a question.
    _container->setY(movesUp ? -LIFT_WITHOUT_QUESTION : 0);
}

ExerciseController::Views MultiChoiceBaseController::slidingViews() const {
    return {_stem ? _stem->view() : nullptr, _container->layer()};
}

void MultiChoiceBaseController::onArrived() {
    if (_prompt) _prompt->play();
    if (stemPicture()) stemPicture()->playChild();
    for (const auto& option : _items)
        option->playChild();
}

void MultiChoiceBaseController::onLeaving() {
    if (stemPicture()) stemPicture()->stopChild();
}

void MultiChoiceBaseController::releaseExercise() {
    _gestures.clear();
    // Points to one of the options without owning it, so it must not outlast them.
    _tapped = nullptr;
    // The member is emptied before the options are cleared, so nothing that runs meanwhile finds
    // half-cleared ones in it.
    for (const auto& option : std::exchange(_items, {}))
        option->clearContent();
    if (stemPicture()) stemPicture()->clearContent();
    if (const auto container = std::exchange(_container, nullptr)) container->removeFromParent();
}

void MultiChoiceBaseController::stopSounds() {
    if (_prompt) _prompt->stop();
}

void MultiChoiceBaseController::itemClickHandler(OptionItem& option) {
    // Clearing the former option keeps one selection at most; fillAnswer relies on this when it
    // records the selected options.
    if (_tapped) _tapped->isSeleted = false;
    _tapped = &option;
    option.isSeleted = true;
    // With quick feedback the tap is the answer. Otherwise the pupil may still change it, and the
    // answer is only marked as complete.
    if (hasQuickFeedback()) return check();
    stopSounds();
    for (const auto& item : _items)
        item->showSelection();
    setAnswerComplete(true);
}

int MultiChoiceBaseController::maxTries() const {
    const int configured = CheckedExerciseController::maxTries();
    // Further tries make sense only while they cannot run through all the options. With two tries
    // configured, three options allow two, but two options allow one.
    return optionCount() > configured ? configured : 1;
}

bool MultiChoiceBaseController::isRight() {
    // Needs a tapped option, so a check may only follow a tap.
    return _tapped->isKey();
}

void MultiChoiceBaseController::showVerdict(Verdict verdict) {
    if (verdict != Verdict::Right) {
        _tapped->showError(true);
        // On the next try the pupil has to take another option.
        _tapped->setTouchable(false);
    }
    if (verdict != Verdict::TryAgain) showKeys(verdict);
}

void MultiChoiceBaseController::showKeys(Verdict verdict) {
    for (const auto& option : _items) {
        // The flag tells whether the pupil had selected this right option or is being shown it.
        if (option->isKey()) option->showRight(option->isSeleted);
        option->stopChild();
    }
    // After a right answer the other options stay unmarked. After a final wrong one they are
    // marked as errors a second later, together with the right sound.
    if (verdict == Verdict::Right) return;
    after(SOLUTION_AFTER, [this] {
        playEffectSnd(LearningsConst::SND_RIGHT);
        for (const auto& option : _items)
            if (!option->isKey()) option->showError();
    });
}

void MultiChoiceBaseController::playVerdictSound(Verdict verdict) {
    // A right answer that took more than two tries gets no sound; wrong verdicts keep theirs.
    if (verdict != Verdict::Right || tries() <= LAST_PRAISED_TRY)
        CheckedExerciseController::playVerdictSound(verdict);
}

BaseAnswer::Ptr MultiChoiceBaseController::createNewRecord() {
    return std::make_shared<learning::MultipleChoiceAnswer>();
}

void MultiChoiceBaseController::fillAnswer(BaseAnswer& answer) {
    for (const auto& option : _items)
        if (option->isSeleted)
            answer.updateAnswerData(learning::IntCidValue{option->curtData()->cid(),
                                                          _curtExe->localIndex, _curtExe->qid()});
}

}  // namespace praxo::multiChoice

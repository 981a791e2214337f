/*
 * Lets the pupil write into the areas of a passage, with the steps of the exercise left to the
 * base class. The panel lives from initSkin to releaseSkin, and the other methods use it without a
 * test, so they may run only in between. Building fills it, typing is passed on to it, and
 * releasing the exercise clears it.
 */
#include "praxo/essay/SubjectiveEssayTNController.h"

#include "praxo/essay/AdjustSubjectiveEssaySize.h"

namespace praxo::essay {

namespace {

constexpr PassageLayout LAYOUT;

}  // namespace

void SubjectiveEssayTNController::initSkin() {
    SubjectiveController::initSkin();
    _panel.emplace(*moduleSkin(), LAYOUT, EssayStyleFactory(_app.appType()).defaultBackgroundColor);
}

void SubjectiveEssayTNController::releaseSkin() {
    // The panel was built on the module skin, so it goes before the base class releases that skin.
    _panel.reset();
    SubjectiveController::releaseSkin();
}

void SubjectiveEssayTNController::buildExercise() {
    SubjectiveController::buildExercise();
    if (status() == Status::UPLOADED) offerCheck(true);
}

void SubjectiveEssayTNController::buildAnswerArea() {
    EssayStyleFactory look = styles();
    const AdjustSubjectiveEssaySize fitted(exercise().exerciseCells, look, LAYOUT.textWidth);
    _panel->show<text::SubjectiveEssayRender>(fitted.blockManager(), look);
    _desk->follow(_panel->view(), [this](const QRectF& cursor) { _panel->follow(cursor); });
}

void SubjectiveEssayTNController::showLastAnswer(const rt::Value& stored) {
    if (!stored.isList()) return;
    const auto& areas = _panel->blocks()->inputBlock();
    // The shorter list sets the bound: three areas and five stored texts fill three areas.
    for (int i = 0; i < std::min(int(areas.size()), stored.size()); ++i)
        if (!stored.at(i).isNone())
            areas[i]->append(TypingDesk::withRoundBrackets(stored.at(i).toText()));
}

void SubjectiveEssayTNController::releaseExercise() {
    SubjectiveController::releaseExercise();
    _panel->clear();
}

void SubjectiveEssayTNController::onTyping(bool isTyping) {
    _panel->setTyping(isTyping);
    SubjectiveController::onTyping(isTyping);
}

}  // namespace praxo::essay

/*
 * Carries a written answer from building through checking to upload and result. _upload holds the
 * stage: it starts from the exercise's status, turns to Declined when the user refuses to send,
 * and to Over when the upload is answered. refreshButtons() derives the buttons from that stage,
 * from completeness and from whether typing is going on. Subclasses supply the answer area, its
 * texts and its locking.
 */
#include "praxo/essay/SubjectiveController.h"

#include "learning/answers/WritingAnswers.h"
#include "runtime/display/Pop.h"

namespace praxo::essay {

SubjectiveController::SubjectiveController(LearningBaseApp& app)
    : WithKeyboard(TypingDesk::Lift::Layers, app, Course{.skin = "essay_skin"}) {}

SubjectiveController::Status SubjectiveController::status() const {
    const Status given = _curtExe->subjectiveStatus();
    // A status outside this range, or an exercise that isn't subjective, is treated as INVALID,
    // which means no upload.
    const bool isKnown = given >= Status::VALID && given <= Status::CLOSED;
    return _curtExe->isSubjective() && isKnown ? given : Status::INVALID;
}

EssayStyleFactory SubjectiveController::styles() const {
    EssayStyleFactory styles(_app.appType());
    if (status() == Status::CLOSED)
        styles.defaultTextColor = styles.underlineColor = EssayStyleFactory::CANNOT_UPLOAD_COLOR;
    return styles;
}

void SubjectiveController::initSkin() {
    WithKeyboard::initSkin();
    btnCheck()->on(rt::events::TRIGGERED, _moduleLife, [this] { btnCheckClickHandler(); });
    skinItem("btnReports")->on(rt::events::TRIGGERED, _moduleLife, [this] {
        btnReportsClickHandler();
    });
}

void SubjectiveController::buildExercise() {
    _upload = status() == Status::INVALID  ? Upload::NotWanted
              : status() == Status::CLOSED ? Upload::Over
                                           : Upload::Due;
    // The area must stand before showLastAnswer() can fill it.
    buildAnswerArea();
    if (status() != Status::INVALID) showLastAnswer(exercise().student_answer);
    // From here on only a closed exercise is left: it can't be edited and goes straight to its
    // result.
    if (status() != Status::CLOSED) return refreshButtons();
    _desk->setLocked(true);
    lockAnswer();
    moduleSkin()->addChild(skinItem("btnReports"));
    offerResult();
}

void SubjectiveController::refreshButtons() {
    const bool isUsable = isComplete() && !_desk->isTyping();
    if (_upload == Upload::Due) offerCheck(isUsable);
    if (_upload == Upload::NotWanted || _upload == Upload::Declined) offerNext(isUsable);
    // After a decline, the same texts don't bring the check button back: having declined "abc",
    // the user is offered it again for "abcd".
    if (_upload != Upload::Declined || !isUsable || texts() == _declinedTexts) return;
    toolbarSkin().addChild(btnCheck());
    offerButton(btnCheck(), true);
}

void SubjectiveController::btnCheckClickHandler() {
    if (!isOnScreen() || _desk->isTyping()) return;
    // Holds typing while the question is open; both answers release it, in doUpload() or below.
    pauseTyping(true);
    sendUnlessDeclined(_exerciseLife.bind([this] { doUpload(); }), _exerciseLife.bind([this] {
        pauseTyping(false);
        _upload = Upload::Declined;
        // Kept so that refreshButtons() can tell whether the answer has changed since.
        _declinedTexts = texts();
        offerResult();
    }));
}

void SubjectiveController::doUpload() {
    // Locked before choice() is read, so the text on screen stays the one that is sent.
    _desk->setLocked(true);
    pauseTyping(false);
    lockAnswer();
    // An upload may follow an earlier decline, so the stage returns to Due until the reply
    // arrives.
    _upload = Upload::Due;
    offerCheck(true);
    const auto record = rt::Value::object(
        {{"eid", exercise().code}, {"choice", choice()}, {"type", exercise().show_form}});
    commitSubjectiveExe(record, _exerciseLife.bind([this](const rt::Value&) {
        _upload = Upload::Over;
        onSent();
        popBadge();
        offerResult();
    }));
}

void SubjectiveController::popBadge() {
    constexpr PopTimes times;
    const auto badge = skinItem("success");
    badge->setX((LearningBaseApp::screen_w - badge->width()) / 2);
    moduleSkin()->addChild(badge);
    // Holds the player while the badge grows, waits and shrinks. If the exercise ends before that,
    // removeExtras() releases the lock instead.
    _badgeLock = lockPlayer();
    rt::popIn(badge, times.grow, _exerciseLife);
    after(times.turnAt, [=, this] {
        rt::popOut(badge, times.shrink, _exerciseLife, [this] { _badgeLock.release(); });
    });
}

void SubjectiveController::showReportPanel(const rt::Value& report,
                                           ChoicePanel::Callback callback) {
    // The badge may still be showing, and its lock held, when the panel opens.
    removeExtras();
    WithKeyboard::showReportPanel(report, std::move(callback));
}

void SubjectiveController::removeExtras() {
    // Released before the skin is tested, so the lock goes even when there is no skin left.
    // Repeated calls do no harm, which matters as leaving and releasing both come here.
    _badgeLock.release();
    if (!moduleSkin()) return;
    skinItem("success")->removeFromParent();
    skinItem("btnReports")->removeFromParent();
}

void SubjectiveController::onLeaving() {
    WithKeyboard::onLeaving();
    lockAnswer();
    removeExtras();
}

void SubjectiveController::releaseExercise() {
    WithKeyboard::releaseExercise();
    removeExtras();
}

BaseAnswer::Ptr SubjectiveController::createNewRecord() {
    return std::make_shared<learning::EssayAnswer>();
}

void SubjectiveController::fillAnswer(BaseAnswer& answer) {
    // Expects the record made by createNewRecord(); the texts keep the order in which texts()
    // gives them.
    answer.updateAnswerData(learning::StringArray{texts()});
}

}  // namespace praxo::essay

/*
 * Runs a speaking task whose question may have text, a sound and a picture. resetUI() notes in
 * three flags which of them exist, and refreshUI() lays the screen out from those flags. The
 * sound, started on arrival or by a touch, moves the state of the base class, and showState() and
 * showButtons() work out from that state what can be touched. Touches on the speaker and on Finish
 * are caught as the finger lands, since a take may end before the click arrives.
 */
#include "praxo/interpretation/InterpretationReadingController.h"

#include "clientlib/shellui/Controls.h"
#include "praxo/speech/Use.h"
#include "text/parser/VisualParser.h"
#include "text/render/VisualTextFieldRender.h"

using namespace praxo::speech;

namespace praxo::interpretation {

namespace {

constexpr double PICTURE_X_BESIDE_TEXT = 87.5;
constexpr double BACKDROP_OVERLAP = 21;
constexpr double BUTTON_BELOW_PICTURE_TOP = 7;
constexpr QPointF BUTTON_BESIDE_TEXT(150, 197);
constexpr double GAP = 10;

struct Column {
    double x, width;
};
constexpr Column TEXT_ALONE{120, PassageView::TEXT_WIDTH};
constexpr Column TEXT_BESIDE_ONE{310, 618};
constexpr double TEXT_WIDTH_BESIDE_BOTH = 550;

}  // namespace

void InterpretationReadingController::registerUiBuilder() {
    InterpretationBaseController::registerUiBuilder();
    registerItem<QuestionSkeleton>("QuestionSkeleton");
}

void InterpretationReadingController::initSkin() {
    InterpretationBaseController::initSkin();
    _txtQContainer = std::make_shared<PassageView>(*moduleSkin());
    moduleSkin()->addChild(_txtQContainer);

    _sound.emplace(_app.soundManager(), *questionMicContainer(), PromptPlayer::Button::Restarts);
    _sound->addButton(imgQuestion());
    // Once the task is closed a replay only refreshes the view. The state is left alone, so
    // nothing that depends on STATE_PLAY_QUESTION starts again.
    _sound->onSound = [this](int) { _hasClosed ? showState() : switchState(STATE_PLAY_QUESTION); };
    _sound->onEnd = [this] {
        // resetUI() hides the speaker while there is a sound to hear first, and this brings it out
        // when the sound ends.
        _speaker->setVisible(!_hasClosed);
        switchState(STATE_IDLE);
    };
    shellui::onTouch(*_speaker, rt::TouchPhase::Began, _moduleLife, [this] { stopRecord(); });
    // The state is taken when the finger lands and used in btnNextClickHandler(). By the time of
    // the click a take may be over, and the same tap would then look like a wish to go on.
    shellui::onTouch(*btnComplete(), rt::TouchPhase::Began, _moduleLife,
                     [this] { _canSwitchNext = _state == STATE_IDLE; });
}

void InterpretationReadingController::releaseSkin() {
    // The player was built on parts of the skin, so it goes before the base class releases them.
    _sound.reset();
    InterpretationBaseController::releaseSkin();
}

void InterpretationReadingController::resetUI() {
    const learning::Question& question = exercise().cell(0).question;
    _hasText = !questionText().isEmpty();
    _hasSound = !question.sound.isEmpty();
    _hasImage = !question.image.isEmpty();
    _canSwitchNext = true;
    _sound->setSound(question.sound);
    imgQuestion()->addImg(_hasImage ? getSUSkeletonMovie(question.image) : nullptr);
    imgQuestion()->playChild();
    refreshUI();
    _speaker->setVisible(!_hasSound && !_hasClosed);
}

// The order matters: the play button is placed from the picture's x, and the text from the
// button's bounds. On a screen 1024 wide a lone picture 400 wide gets x = (1024 - 400) / 2 = 312.
void InterpretationReadingController::refreshUI() {
    const auto picture = imgQuestion();
    const double width = picture->getItem("bg")->width();
    picture->setVisible(_hasImage);
    picture->setX(_hasText ? PICTURE_X_BESIDE_TEXT : (_app.screen_w - width) / 2);
    const auto backdrop = questionContainer()->getItem("micBg");
    backdrop->setVisible(_hasImage && _hasSound);
    backdrop->setX(picture->x() + width - BACKDROP_OVERLAP);
    placePlayButton();
    _txtQContainer->setVisible(_hasText);
    if (_hasText) showText();
}

void InterpretationReadingController::placePlayButton() {
    const auto button = questionMicContainer();
    const auto picture = imgQuestion();
    button->setVisible(_hasSound);
    button->setScale(_hasImage ? 0.5 : 1);
    // With a picture the button is half as large and sits at the picture's right edge. Without one
    // it stands beside the text, or in the middle if there is no text either.
    if (_hasImage)
        return button->setPosition(picture->x() + picture->getItem("bg")->width(),
                                   picture->y() + BUTTON_BELOW_PICTURE_TOP);
    button->setPosition(_hasText ? BUTTON_BESIDE_TEXT.x() : (_app.screen_w - button->width()) / 2,
                        BUTTON_BESIDE_TEXT.y());
}

void InterpretationReadingController::showText() {
    Column column = _hasSound || _hasImage ? TEXT_BESIDE_ONE : TEXT_ALONE;
    // Beside both, the text starts where the placed button ends: a right edge at 400 gives x = 410
    // and a width of 550.
    if (_hasSound && _hasImage)
        column = {questionMicContainer()->getBounds().right() + GAP, TEXT_WIDTH_BESIDE_BOTH};
    text::VisualParser parser;
    parser.parse(questionText(), InterpretationStyle());
    const auto passage = std::make_shared<text::GTextFieldRender>();
    passage->init<text::VisualTextFieldRender>(
        std::make_shared<text::BlockManager>(parser.blocks()), parser.styleFactory(), column.width);
    _txtQContainer->show(passage, column.x, column.width, GAP);
}

void InterpretationReadingController::onArrived() {
    if (_hasSound && !_hasClosed) _sound->play();
}

void InterpretationReadingController::showState() {
    InterpretationBaseController::showState();
    // The question can be heard before a take or while it is already playing, but not during a
    // take or after the upload.
    const bool mayListen = (_state == STATE_IDLE || _state == STATE_PLAY_QUESTION) && !_hasUpload;
    // In a closed task the state does not tell that a sound is playing, so the player itself is
    // asked. Until it ends, the button stays lit and the picture takes no touch.
    const bool playsToItsEnd = _hasClosed && _sound->isPlaying();
    setUse(questionMicContainer(), playsToItsEnd ? Use::Lit : usableIf(mayListen));
    imgQuestion()->setTouchable(mayListen && _hasSound && !playsToItsEnd);
    if (_state == STATE_TESTROCORD) imgQuestion()->stopChild();
    // The speaker must take touches during a take, because touching it is one way to end the take.
    if (_state == STATE_RECORDING) setUse(_speaker, Use::Usable);
}

/// During a take Finish ends the take.
void InterpretationReadingController::showButtons() {
    if (_state != STATE_TESTROCORD && _state != STATE_WAIT_RECORD && _state != STATE_RECORDING)
        return InterpretationBaseController::showButtons();
    // Only Finish is left, and it can be used only while recording, so no other button can leave
    // the task in the middle of a take.
    hideButtons();
    btnComplete()->setVisible(true);
    shellui::setUsable(btnComplete(), _state == STATE_RECORDING);
}

void InterpretationReadingController::btnNextClickHandler() {
    // The exchange sets the flag back to true, so a finger that came down during a take costs one
    // click at most. If Finish is hidden, the click came from elsewhere and counts as usual.
    const bool meantTheTake = !std::exchange(_canSwitchNext, true) && btnComplete()->visible();
    if (_state == STATE_RECORDING) return stopRecord();
    // Example: the finger lands while recording, the take ends by itself, then the click comes.
    // The flag was false and the state is no longer STATE_RECORDING, so nothing happens and the
    // task is not skipped.
    if (!meantTheTake) InterpretationBaseController::btnNextClickHandler();
}

void InterpretationReadingController::halt() {
    _sound->stop();
    imgQuestion()->stopChild();
    InterpretationBaseController::halt();
}

}  // namespace praxo::interpretation

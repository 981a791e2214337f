/*
 * Leads through the gaps one at a time: the question screen takes an answer, the record screen the
 * reading, and nextQuestion moves on, until the end screen gets the story with the answers and
 * records. mCurrentIndex ties these together: it picks the question, the key of the answer and the
 * track. Finishing uploads the picture if the scene's answer can hold it, and then the next scene
 * is asked for only once the upload has succeeded; otherwise it is asked for at once.
 */
#include "orvel/sceneBehaviors/rebus/RebusBehavior.h"

#include "clientlib/subapp/SubAppMessageConstant.h"
#include "clientlib/utils/GfxBase64Util.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/AnswerImgView.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/RebusConst.h"
#include "orvel/widgetBehaviors/LBExitSubModuleWidget.h"
#include "runtime/display/Bitmap.h"

namespace orvel::rebus {
namespace {

constexpr double INDICATOR_Y = 730;

const QString NO_NETWORK = "上传出错，请确认网络连接！";
const QString SERVER_FAILED = "上传出错，服务器端异常！";

}  // namespace

bool RebusBehavior::hidesAlbumOn(const rt::Value& deviceInfo) {
    const auto beginsWith = [&](const char* field, const char* beginning) {
        // Spaces and case are evened out first: Android 6.0 becomes ANDROID6.0 and fits, while
        // Android 7.0 does not.
        return deviceInfo[field].text().remove(u' ').toUpper().startsWith(beginning);
    };
    return deviceInfo["isAndroid"].toFlag() &&
           (beginsWith("device_model", "MI") || beginsWith("os", "ANDROID6"));
}

ComponentBuilderMap RebusBehavior::getComponentBuilderMap() {
    return {{"OptionView", CustomPlumoViewFactory<OptionView>(mEntity)},
            {"AnswerItemView", CustomPlumoViewFactory<AnswerImgView>(mEntity)},
            {"QuestionScreen", CustomPlumoViewFactory<QuestionScreen>(mEntity)},
            {"DrawScreen", CustomPlumoViewFactory<DrawScreen>(mEntity)},
            {"EndScreen", CustomPlumoViewFactory<EndScreen>(mEntity)},
            {"StampContainer", CustomPlumoViewFactory<StampContainer>(mEntity)},
            {"PaletteView", plumo::Factory::builderOf<PaletteView>()}};
}

void RebusBehavior::onReady() {
    PageBehavior::onReady();
    // Each gap needs a track of its own on the record screen. Four questions make three gaps and
    // the story; a single question has no gap and is refused before the module view is shown.
    if (gapCount() < 1 || gapCount() > RecordScreen::TRACKS)
        throw rt::Error("a rebus needs one to ten gaps, and a story");
    showModuleView();
    _questionScreen = adopted(mModuleView->getItem<QuestionScreen>("QuestionScreen"));
    showQuestion();
    listenToViews();
    addPageIndicator();
    // The answer comes later, or not at all: until then the album is offered, and a draw screen
    // that is already built keeps it.
    mAppMessagePipelinePlugin->callAsync(GET_DEVICE_INFO)
        .then(_life, [this](const rt::Value& device) { isHideAlbum = hidesAlbumOn(device); })
        .caught(_life, [](const rt::Value&) {});
}

void RebusBehavior::listenToViews() {
    const auto on = [this](const QString& type, auto call) { mModuleView->on(type, _life, call); };
    on(RebusConst::HIDE_EXIT_BUTTON, [this] { showCloseButton(false); });
    on(RebusConst::SHOW_EXIT_BUTTON, [this] { showCloseButton(true); });
    on(RebusConst::SHOW_ALERT_PANEL, [this](rt::Event& event) { showAlert(event.data.toText()); });
    on(RebusConst::SHOW_LOADING, [this] { mAppMessagePipelinePlugin->call(SHOW_LOADING); });
    on(RebusConst::HIDE_LOADING, [this] { mAppMessagePipelinePlugin->call(CLOSE_LOADING); });

    _questionScreen->on(QuestionScreen::MORE_PICTURE, _life, [this] { onMorePicture(); });
    _questionScreen->on(QuestionScreen::NEXT_STEP, _life,
                        [this](rt::Event& event) { onNextStep(Parcel<Answer>::in(event.data)); });
}

void RebusBehavior::addPageIndicator() {
    _pageIndicator =
        mSceneHelperPlugin->createSceneCommonComponentPageIndictor<PageIndicatorView>();
    mModuleView->addChild(_pageIndicator);
    _pageIndicator->setPageCount(gapCount());
    _pageIndicator->setSelectedIndex(0);
    _pageIndicator->setY(INDICATOR_Y);
}

void RebusBehavior::showQuestion() {
    _questionScreen->index = mCurrentIndex;
    _questionScreen->setQData(question());
    _questionScreen->hideMask();
}

void RebusBehavior::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    _questionScreen->setOnShow(true);
    _questionScreen->play();
    _questionScreen->setTouchable(true);
    // Built once the page has come in, and again if a reset took it away; onNextStep relies on it.
    if (!_recordScreen) addRecordScreen();
}

void RebusBehavior::addRecordScreen() {
    _recordScreen = makeView<RecordScreen>();
    _recordScreen->setVisible(false);
    mModuleView->addChild(_recordScreen);
    _recordScreen->on(RecordScreen::RECORD_COMPLETE, _life, [this](rt::Event& event) {
        onRecordComplete(Parcel<LibraryMP3VO>::in(event.data));
    });
    _recordScreen->on(RecordScreen::RECORD_OR_PLAYBACK, _life, [this] {
        // The question's sound would mix with the recording, and a touch could start it again, so
        // both are barred until the finish event.
        _questionScreen->stopSound();
        _questionScreen->setTouchable(false);
    });
    _recordScreen->on(RecordScreen::RECORD_OR_PLAYBACK_FINISH, _life,
                      [this] { _questionScreen->setTouchable(true); });
}

void RebusBehavior::onMorePicture() {
    // Kept while the pupil goes back and forth within one gap; nextQuestion takes it away, as it
    // holds the question it was built for.
    if (!_drawScreen) addDrawScreen();
    showDrawScreen(true);
}

void RebusBehavior::addDrawScreen() {
    _drawScreen = mViewAssetsBundlePlugin->createComponentByName<DrawScreen>("DrawScreen");
    _drawScreen->setQData(question());
    if (isHideAlbum) _drawScreen->hideAlbum();
    _drawScreen->on(DrawScreen::BACK, _life, [this] { showDrawScreen(false); });
    _drawScreen->on(DrawScreen::COMPLETE, _life, [this](rt::Event& event) {
        onDrawComplete(event.data.as<rt::Bitmap>()->image);
    });
    mModuleView->addChild(_drawScreen);
}

void RebusBehavior::onDrawComplete(const QImage& drawing) {
    mAnswerDictionary[mCurrentIndex] = drawing;
    _questionScreen->setDrawAnswer(drawing);
    showDrawScreen(false);
}

// Needs the draw screen to exist. The question, indicator, background and close button take the
// opposite state, and the draw screen's sound stops on the way in as well as on the way out.
void RebusBehavior::showDrawScreen(bool isShown) {
    _drawScreen->stopSound();
    _drawScreen->setVisible(isShown);
    _questionScreen->setVisible(!isShown);
    _pageIndicator->setVisible(!isShown);
    mSceneView->setBackgroundVisible(!isShown);
    showCloseButton(!isShown);
}

void RebusBehavior::onNextStep(const std::optional<Answer>& answer) {
    // No answer leaves what is stored, such as a drawing that onDrawComplete put there.
    if (answer) mAnswerDictionary[mCurrentIndex] = *answer;
    _recordScreen->track = mCurrentIndex;
    _recordScreen->isLastQuestion = mCurrentIndex == gapCount() - 1;
    _recordScreen->waitRecord();
    _recordScreen->setVisible(true);
}

void RebusBehavior::onRecordComplete(const std::optional<LibraryMP3VO>& record) {
    // An empty record is pushed as well, so that record i stays with gap i.
    mRecords.push_back(record);
    _recordScreen->setVisible(false);
    _pageIndicator->setIndicatorIsComplete(mCurrentIndex, true);
    // After the last gap there is no further page to select.
    if (mCurrentIndex + 1 < gapCount()) _pageIndicator->setSelectedIndex(mCurrentIndex + 1);
    nextQuestion();
}

void RebusBehavior::nextQuestion() {
    _questionScreen->stopSound();
    takeAway(_drawScreen);
    // With three gaps the index goes from 2 to 3, which is past the gaps but is the story's place
    // among the questions; addEndScreen reads question() by it.
    if (++mCurrentIndex == gapCount()) return addEndScreen();
    showQuestion();
    _questionScreen->play();
}

void RebusBehavior::addEndScreen() {
    _questionScreen->setVisible(false);
    _pageIndicator->setVisible(false);
    _endScreen = makeComponent<EndScreen>("EndScreen");
    _endScreen->setData(*question(), mAnswerDictionary, mRecords);
    _endScreen->on(EndScreen::FINISH, _life, [this](rt::Event& event) {
        onFinish(*Parcel<EndScreen::Work>::in(event.data));
    });
    mModuleView->addChild(_endScreen);
}

void RebusBehavior::onFinish(const EndScreen::Work& work) {
    showCloseButton(true);
    const auto answer = std::dynamic_pointer_cast<LibraryAnswerVO>(sceneData->answer);
    // A LibraryAnswerVO has a place for the uploaded work; with another kind of answer the scene
    // is simply finished.
    answer ? upload(work, answer) : finish();
}

void RebusBehavior::upload(const EndScreen::Work& work,
                           const std::shared_ptr<LibraryAnswerVO>& answer) {
    const QString picture = GfxBase64Util::byteArray2Base64(work.img);
    // Holds the work, picture included, until the host has answered. A failure leaves it in place;
    // success or a reset clears it.
    answer->unsentResult =
        LibraryUGCResultVO{work.mp3, {SubAppMessageConstant::UNSENT_PICTURE + picture}};
    mAppMessagePipelinePlugin->call(SHOW_LOADING);
    // The sounds are copied into the callback because work is a reference that may be gone by
    // then.
    mAppMessagePipelinePlugin->callAsync(UPLOAD_UGC, picture)
        .then(_life,
              [this, answer, sounds = work.mp3](const rt::Value& url) {
                  answer->ugcResult = LibraryUGCResultVO{sounds, {url.text()}};
                  answer->unsentResult.reset();
                  mAppMessagePipelinePlugin->call(CLOSE_LOADING);
                  finish();
              })
        .caught(_life, [this](const rt::Value& reason) {
            // The scene stays open after a failure, as finish is not called.
            showAlert(isNetworkFailure(reason) ? NO_NETWORK : SERVER_FAILED);
            mAppMessagePipelinePlugin->call(CLOSE_LOADING);
        });
}

void RebusBehavior::finish() {
    sceneData->answer->isFinished = true;
    mSceneHelperPlugin->requestGotoNextScene();
}

void RebusBehavior::showAlert(const QString& message) {
    mAppMessagePipelinePlugin->callAsync(
        SHOW_ALERT_PANEL, std::make_shared<AlertPanelVO>(AlertPanelVO::CONFIRM_ALERT, message));
}

void RebusBehavior::showCloseButton(bool isShown) {
    // Found by type among the widgets; without such a widget nothing happens.
    for (const auto& widget : mWidgetBehaviors)
        if (auto* button = dynamic_cast<LBExitSubModuleWidget*>(widget.get()))
            isShown ? button->showCloseBtn() : button->hideCloseBtn();
}

void RebusBehavior::onExit() {
    if (_endScreen) _endScreen->stopSound();
    _questionScreen->stopSound();
    _questionScreen->setOnShow(false);
    PageBehavior::onExit();
}

void RebusBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    if (LibraryAnswerVO* answer = sceneData->libraryAnswer()) answer->unsentResult.reset();
    mCurrentIndex = 0;
    // Records are appended, so old ones would be taken for the first gaps of the new round.
    mRecords.clear();
    // Needs mCurrentIndex at 0 already, since question() reads it.
    showQuestion();
    _questionScreen->setVisible(true);
    _pageIndicator->setVisible(true);
    _pageIndicator->reset();
    mSceneView->setBackgroundVisible(true);
    takeAway(_drawScreen);
    takeAway(_endScreen);
    takeAway(_recordScreen);
}

}  // namespace orvel::rebus

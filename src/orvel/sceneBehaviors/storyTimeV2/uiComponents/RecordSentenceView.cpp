/*
 * Shows one sentence at a time, plays its model reading and times a take by colouring words
 * against the clock. Choosing an index loads text and sound together. A take then runs once a
 * frame until it is stopped or its time is up, and the plain text comes back. The optional
 * lifetime is both the frame subscription and the mark that a take is running.
 */
#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/RecordSentenceView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/utils/TextFieldUtil.h"
#include "runtime/base/Clock.h"
#include "runtime/display/EachFrame.h"

namespace orvel::storyTimeV2 {
namespace {

using Card = RecordSentenceView;

constexpr QRectF SPEAKER(20, 7, 60, 60);
/// Stands for the model reading where that is not loaded.
constexpr double MS_A_WORD = 400;

}  // namespace

void Card::onInit() {
    PageView::onInit();
    _field = getItem<rt::TextField>("textField");
    // Kept before any scaling, so that each new sentence is fitted from the full size and not from
    // what the last one shrank to.
    _fontSize = _field->fontSize();
    _field->setHtml(true);
    _field->setFontName(mAppConfigPlugin->sceneDefaultFontName);

    _soundView = mSceneHelperPlugin->createSceneCommonComponentSoundViewForLibrary<SoundView>();
    _soundView->stop();
    stretchInto(*_soundView, SPEAKER);
    addChild(_soundView);
    _speaker.onStartedByTap = [this] { dispatchEventWith(SOUND_STARTED, true); };
}

void Card::dispose() {
    // The frame callback ends first and the speaker lets go of the sound before the sound is
    // destroyed.
    _take.reset();
    _speaker.detach();
    if (_sound) _sound->destroy();
    PageView::dispose();
}

void Card::setVoIndex(int index) {
    _index = index;
    setVisible(isExist());
    // Before onInit() only the index and the visibility change, because there is no field to fill
    // yet. The same sentence is not loaded twice, which would replace its sound.
    if (isExist() && isInited() && _sentences[size_t(index)] != _sentence)
        show(_sentences[size_t(index)]);
}

void Card::show(const QuestionComponentVO::Ptr& sentence) {
    _sentence = sentence;
    _field->setFontSize(_fontSize);
    _field->setText(displayText());
    TextFieldUtil::autoScaleTextField(*_field);
    _words = displayText().split(' ');
    takeSound(soundOf(sentence->soundPath));
}

void Card::takeSound(const SoundObject::Ptr& model) {
    _speaker.detach();
    if (_sound) _sound->destroy();
    // A copy, since the story speaks the same sound and stops it when it likes.
    _sound = model ? model->clone() : nullptr;
    _speaker.attach(_soundView, {_sound});
}

void Card::playSound() {
    if (!_sound) return;
    _speaker.play();
    dispatchEventWith(SOUND_STARTED, true);
}

void Card::startRecord() {
    if (_take) return;
    _startTime = rt::clock().runTime();
    // No count equals -1, so the first frame always colours the text.
    _colouredWords = -1;
    stopSound();
    rt::eachFrame(_take.emplace().token(), [this](double) {
        colourWords();
        return true;
    });
}

void Card::colourWords() {
    // Four words without a sound give 1600 + 2500 = 4100 ms. At 2050 ms the progress is 0.5 and
    // the count int(4 * 0.5) + 1 = 3, so three words are red.
    const double modelLength = _sound ? _sound->length() : double(_words.size()) * MS_A_WORD;
    const double progress =
        double(rt::clock().runTime() - _startTime) / (modelLength + ADDTION_TIME);
    if (progress >= 1) {
        // Stopped before the event goes out, so a listener already finds the new recordTime() and
        // the plain text.
        stopRecord();
        dispatchEventWith(PROGRESS_COMPLETE, true);
        return;
    }
    const int count = int(double(_words.size()) * progress) + 1;
    // The HTML is set again only when another word is reached, not on every frame.
    if (std::exchange(_colouredWords, count) == count) return;
    _field->setText("<font color=\"#FF0000\">" + _words.mid(0, count).join(' ') + "</font> " +
                    _words.mid(count).join(' '));
}

void Card::stopRecord() {
    // A second stop leaves the time of the last take as it was.
    if (!_take) return;
    _take.reset();
    _field->setText(displayText());
    _recordTime = rt::clock().runTime() - _startTime;
}

void Card::enable() {
    setTouchable(true);
    _soundView->enable();
}

void Card::disable() {
    setTouchable(false);
    _soundView->disable();
}

}  // namespace orvel::storyTimeV2

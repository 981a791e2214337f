/*
 * Fills a card with a word, an optional sentence and a picture, and lets them speak. Taps come in
 * through playItem(), which may first enlarge a text and then calls playSound(). The listeners and
 * text tweens of a sound hang on `_speaking`; restarting it drops them all, which is how a newer
 * sound or a stop keeps an older one from reporting its end.
 */
#include "orvel/sceneBehaviors/wordList/uiComponents/WLCardItemView.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/uiComponents/TurningSprite.h"
#include "orvel/sceneBehaviors/wordList/uiComponents/TestCard.h"
#include "plumo/UIHelper.h"

namespace orvel::wordList {
namespace {

using plumo::UIHelper;

constexpr double SKELETON_SIZE = 225;
constexpr double SKELETON_Y = 55;
constexpr double PLAY_SOUND_TEXT_SCALE = 1.2;
constexpr double TEXT_TWEEN_TIME = 0.2;

}  // namespace

void WLCardItemView::onInit() {
    PageView::onInit();
    _word.field = getItem<rt::TextField>("wordTextField");
    _sentence.field = getItem<rt::TextField>("sentenceTextField");
}

void WLCardItemView::updateCard(const QuestionVO::Ptr& question, const CardVO& record) {
    // Has to come first: the sounds are replaced below, and an old one could no longer be stopped.
    stopAll();
    const auto& sentences = question->questionComponents;
    show(_word, question->questionStem.get(), record.wordColor);
    show(_sentence, sentences.empty() ? nullptr : sentences.front().get(), record.sentenceColor);
    showPicture(question->questionStem->imagePath);
    // Follows showPicture(), because the state is applied to the new picture.
    setReached(record.isCompleted);
}

// Without content the field is hidden and emptied and the sound is null, so playSound() for this
// line ends at once.
void WLCardItemView::show(Line& line, const QuestionContentVO* content, quint32 color) {
    line.sound = content ? soundOf(content->soundPath) : nullptr;
    line.field->setVisible(content);
    line.field->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    line.field->setText(content ? content->display_text : QString());
    line.field->setColor(color);
}

void WLCardItemView::showPicture(const QString& path) {
    if (_picture) _picture->removeFromParent(true);
    _picture = movieOf(path);
    if (!_picture) return;
    _picture->setWidth(SKELETON_SIZE);
    _picture->setHeight(SKELETON_SIZE);
    _picture->setPosition(UIHelper::half(TestCard::WIDTH - SKELETON_SIZE), SKELETON_Y);
    if (const rt::Armature::Ptr& figure = _picture->armature())
        figure->on(rt::Armature::COMPLETE, _life, [this] { _picture->stop(); });
    addChild(_picture);
}

void WLCardItemView::setCardTextColor(bool isWord, quint32 color) {
    line(isWord).field->setColor(color);
}

void WLCardItemView::setReached(bool isReached) {
    _isReached = isReached;
    if (!_picture) return;
    shellui::setUsable(_picture, isReached);
}

// The callback runs once the sound has ended, or within this call if there is none. It is dropped
// if something else stops the sound first.
void WLCardItemView::playSound(bool isWord, std::function<void()> onEnd) {
    stopSound();
    const auto ended = [this, onEnd = std::move(onEnd)] {
        // Restarted before the texts shrink, since their tweens hang on the same lifetime and
        // would be cancelled too.
        _speaking.restart();
        for (const Line* each : {&_word, &_sentence})
            scaleText(*each, 1);
        if (onEnd) onEnd();
    };
    // Only the other text shrinks here; the spoken one stays as large as playItem() made it until
    // the sound ends.
    scaleText(line(!isWord), 1);
    const SoundObject::Ptr& sound = line(isWord).sound;
    if (!sound) return ended();
    sound->on(SoundObject::SOUND_END, _speaking, ended);
    sound->play();
}

void WLCardItemView::playItem(const rt::Touch& touch) {
    if (!touch.target) return;
    // Whatever is not the sentence counts as the word, so a tap beside both texts plays the
    // picture and speaks the word.
    const bool isWord = touch.target != _sentence.field;
    if (touch.target == line(isWord).field) {
        stopSound();
        scaleText(line(!isWord), 1);
        // The sound waits for the text to grow. A stop in these 0.2 seconds cancels it as well.
        scaleText(line(isWord), PLAY_SOUND_TEXT_SCALE, [this, isWord] { playSound(isWord); });
        return;
    }
    if (_picture) _picture->play(1);
    playSound(true);
    // After playSound(), which would cancel this tween by its restart.
    scaleText(_word, 1);
}

void WLCardItemView::scaleText(const Line& line, double scale, std::function<void()> then) {
    rt::Steps(_speaking)
        .tween(line.field, TEXT_TWEEN_TIME, {{"scaleX", scale}, {"scaleY", scale}})
        .then(std::move(then))
        .run();
}

void WLCardItemView::stopSound() {
    _speaking.restart();
    for (const Line* each : {&_word, &_sentence})
        if (each->sound) each->sound->stop();
}

void WLCardItemView::stopAll() {
    // Comes before the scales are set, or a tween still running would overwrite them.
    stopSound();
    if (_picture && _picture->isPlaying()) _picture->stop();
    _word.field->setScale(1);
    _sentence.field->setScale(1);
}

void WLCardItemView::playReversal() {
    // A card whose parent is no TurningSprite does not turn.
    auto* holder = dynamic_cast<TurningSprite*>(parent());
    if (holder) holder->flip(steps().lockScene()).run();
}

void WLCardItemView::dispose() {
    stopSound();
    PageView::dispose();
}

}  // namespace orvel::wordList

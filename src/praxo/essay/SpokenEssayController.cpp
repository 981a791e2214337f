/*
 * Plays the sounds of a passage as one track and lets a button play one sentence alone. The cells
 * that can be heard get a mark in the text and an entry in _sounds, so the marks and sounds pair
 * up by position. Both ways of playing report to setCurrent(), which keeps the moving speaker in
 * step with _current.
 */
#include "praxo/essay/SpokenEssayController.h"

#include "runtime/display/LastTap.h"

namespace praxo::essay {

namespace {

const QString SOUND_MARK = "$@0$@";
constexpr QPointF BUTTON_OFFSET(-10, 11);

}  // namespace

bool SpokenEssayController::isHeard(const learning::ExerciseCell& cell) const {
    const QString& sound = cell.question.sound;
    // A sound that is named but not found in the manager counts as silent, so it gets neither a
    // mark nor an entry.
    return hasSound() && !sound.isEmpty() &&
           _app.soundManager()->getSoundObject(sound, VantuAssetManager::GROUP_DEFAULT);
}

QString SpokenEssayController::passageOf(const learning::ExerciseCell& cell) const {
    return (isHeard(cell) ? SOUND_MARK : "") + cell.question.text;
}

void SpokenEssayController::initSkin() {
    EssayTNController::initSkin();
    _track = std::make_shared<SoundGroup>(_app.soundManager());
    _track->on(SoundGroup::GROUP_PLAY, _moduleLife, [this] { setCurrent(_track->currentIndex()); });
    for (const QString& type : {SoundGroup::GROUP_STOP, SoundGroup::GROUP_COMPLETE})
        _track->on(type, _moduleLife, [this] { setCurrent(-1); });
}

void SpokenEssayController::releaseSkin() {
    // Cleared before the base class releases its part; stopSounds() accepts the null.
    _track = nullptr;
    EssayTNController::releaseSkin();
}

void SpokenEssayController::buildExercise() {
    EssayTNController::buildExercise();
    for (const learning::ExerciseCell& cell : exercise().exerciseCells)
        if (isHeard(cell)) _sounds += cell.question.sound;
    // Before play(), so that the first sentence finds its button when the track reports it.
    if (_sounds.size() > 1) addButtons();
    _track->setSounds(_sounds);
    _track->play();
}

void SpokenEssayController::addButtons() {
    const auto pattern = skinItem<shellui::SUContainer>("soundController");
    const auto tags = _panel->blocks()->getBlocksByType<text::TagBlock>();
    // Stops at the shorter list, so a tag without a sound, or the reverse, is passed over.
    for (int i = 0; i < std::min(std::ssize(tags), ptrdiff_t(_sounds.size())); ++i) {
        const auto button = std::make_shared<SoundController>(*pattern, _sounds[i]);
        button->btnPlay()->on(rt::events::TRIGGERED, _exerciseLife, [this, i] { onButton(i); });
        _panel->view()->addDisplayObject(button, _panel->blocks()->getIndexByBlock(tags[i]), true,
                                         false, BUTTON_OFFSET);
        _buttons.push_back(button);
    }
}

void SpokenEssayController::onButton(int sentence) {
    rt::LastTap::current().changeMeaning();
    // Read before stopSounds(), since a stop reported by the track resets _current to -1. A tap on
    // the sentence being heard thus just ends it.
    const bool wasHeard = sentence == _current;
    stopSounds();
    if (wasHeard) return;
    setCurrent(sentence);
    // Bound after setCurrent() has restarted _aloneLife; the other way round, the restart would
    // cut off this callback too.
    _app.soundManager()->playSound(_sounds[sentence], VantuAssetManager::GROUP_DEFAULT, 1,
                                   _aloneLife.bind([this] { setCurrent(-1); }));
}

void SpokenEssayController::setCurrent(int sentence) {
    // Drops the end callback of the former sentence, which would otherwise reset the new one to
    // -1.
    _aloneLife.restart();
    const int former = std::exchange(_current, sentence);
    // The track plays copies, so this ends only a sentence that is heard alone.
    if (const auto& sounds = _app.soundManager(); sounds && former >= 0)
        sounds->stopSound(_sounds[former], VantuAssetManager::GROUP_DEFAULT);
    // With -1 no index matches, so every speaker rests.
    for (int i = 0; i < std::ssize(_buttons); ++i)
        i == sentence ? _buttons[i]->play() : _buttons[i]->stop();
}

void SpokenEssayController::stopSounds() {
    if (_track) _track->stop();
}

void SpokenEssayController::releaseExercise() {
    // Goes first: should it still report a stop, setCurrent() finds _sounds and _buttons filled.
    _track->destroy();
    _buttons.clear();
    _sounds.clear();
    EssayTNController::releaseExercise();
}

}  // namespace praxo::essay

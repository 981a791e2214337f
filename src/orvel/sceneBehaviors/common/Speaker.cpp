/*
 * Couples a sound view with a sound group, so that a tap, play() and stop() drive both, and the
 * group's end brings the view to rest. _attachment carries the listeners and the claim on the
 * turn, so detach() ends them together before another view is attached.
 */
#include "orvel/sceneBehaviors/common/Speaker.h"

namespace orvel {

void Speaker::attach(const SoundView::Ptr& view, SoundObjectGroup::Sounds sounds,
                     OneAtATime* turn) {
    detach();
    _view = view;
    _turn = turn;
    _sounds->setSoundObjects(std::move(sounds));
    _sounds->on(SoundObjectGroup::SOUND_GROUP_END, _attachment, [this] {
        stop();
        // Called through a copy, since the callback may replace onEnd while it runs.
        if (const auto tell = onEnd) tell();
    });
    view->stop(restFrame);
    view->on(SoundView::SOUND_VIEW_CLICKED, _attachment, [this] { onTap(); });
    view->on(SoundView::DISPOSED, _attachment, [this] { detach(); });
}

void Speaker::detach() {
    stop();
    _attachment.restart();
    _sounds->setSoundObjects({});
    _view = nullptr;
}

void Speaker::onTap() {
    if (!_sounds->hasSound()) return;
    // Read before the switch, which changes what isPlaying() answers.
    const bool stops = isPlaying() && !tapRestarts;
    stops ? stop() : play();
    if (const auto tell = stops ? onStoppedByTap : onStartedByTap) tell();
}

void Speaker::play() {
    if (!_view || !_sounds->hasSound()) return;
    if (_turn) _turn->take(_attachment, [this] { stop(); });
    _view->play();
    _sounds->play();
}

void Speaker::stop() {
    _sounds->stop();
    if (_view) _view->stop(restFrame);
}

}  // namespace orvel

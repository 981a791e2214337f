/*
 * Builds a fixed set of skeleton movies once and shows one of them as a pop-up for each tap.
 * play() ends the running effect first, and the end of the movie calls stop() as well, so at most
 * one is up.
 */
#include "praxo/flashCard/CardEffects.h"

#include "runtime/base/Error.h"
#include "runtime/base/Random.h"

namespace praxo::flashCard {

namespace {

constexpr int EFFECT_COUNT = 5;

}  // namespace

CardEffects::CardEffects(shellui::PopUpDelegate& popUps, rt::SkeletonFactory* factory)
    : _popUps(popUps) {
    for (int number = 1; number <= EFFECT_COUNT; ++number) {
        const auto effect = shellui::SUSkeletonMovie::createSkeletonMovie(factory, number);
        // A skin must hold all of the effects, numbered from 1, or construction fails.
        if (!effect) throw rt::Error(QString("the skin has no effect %1").arg(number));
        effect->setName("effect");
        effect->setTouchable(false);
        effect->clearFadeInTime();
        _effects.push_back(effect);
    }
}

CardEffects::~CardEffects() {
    stop();
    for (const auto& effect : _effects)
        effect->dispose();
}

void CardEffects::play(QPointF point) {
    stop();
    // Cutting off the fraction gives the index: 0.5 becomes 2.5 and then 2.
    _curtEffect = _effects[size_t(rt::random() * EFFECT_COUNT)];
    const QPointF place = _popUps.popUpLayer()->globalToLocal(point);
    _curtEffect->setPosition(place);
    _popUps.addPopUp(_curtEffect, false, shellui::PopUpDelegate::PRIORITY_NORMAL, false, 0, 0,
                     false);
    _curtEffect->armature()->on(rt::Armature::COMPLETE, _playLife, [this] { stop(); });
    _curtEffect->play(1);
}

void CardEffects::stop() {
    _playLife.restart();
    // Emptied first, so a further stop() finds nothing to remove.
    const auto effect = std::exchange(_curtEffect, nullptr);
    if (!effect) return;
    _popUps.removePopUp(effect);
    effect->stop();
}

}  // namespace praxo::flashCard

/*
 * Shows the items of the skin that belong to the current look and hides the others, and keeps the
 * wait spinner turning while an assessment runs. The volume bar stands apart: show can hide it,
 * but it appears with the first call of setVol.
 */
#include "praxo/speech/SpeakerView.h"

#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "runtime/display/Screen.h"

#include <cmath>
#include <numbers>

namespace praxo::speech {

namespace {

constexpr double SECONDS_PER_TURN = 2;

}  // namespace

void SpeakerView::show(Look look) {
    const auto showItem = [this](const char* name, bool isShown) {
        if (const auto item = getItem(name)) item->setVisible(isShown);
    };
    showItem("btnRecord", look == Look::Idle);
    showItem("rcBg", look == Look::Recording);
    showItem("mic", look == Look::Recording);
    showItem("nomalBg", look == Look::Assessing);
    showItem("waitCycle", look == Look::Assessing);
    showItem("btnRetry", look == Look::Retry);
    if (look != Look::Recording) showItem("volumeBar", false);
    spin(look == Look::Assessing);
}

// _spin is a weak pointer, so a tween that is gone counts as not running. Asking for a spin that
// already runs changes nothing.
void SpeakerView::spin(bool isOn) {
    const auto running = _spin.lock();
    if (running && !isOn) std::exchange(_spin, {}).lock()->stop();
    const auto spinner = getItem("waitCycle");
    if (running || !isOn || !spinner) return;
    const auto tween = std::make_shared<rt::Tween>(spinner, SECONDS_PER_TURN);
    tween->animate("rotation", spinner->rotation() + 2 * std::numbers::pi);
    tween->repeatCount = 0;
    rt::Screen::current().juggler().add(tween);
    _spin = tween;
}

void SpeakerView::setVol(double volume) {
    const auto bar = getItem<shellui::SUMaskProgressBar>("volumeBar");
    bar->setVisible(true);
    // The root lifts quiet sounds: a volume of 0.25 fills half the bar.
    bar->setRatio(std::sqrt(volume));
}

}  // namespace praxo::speech

#include "praxo/common/view/McMicMdt.h"

#include "runtime/display/Screen.h"

namespace praxo {

class McMicMdt::Ticker : public rt::Animatable {
public:
    Ticker(rt::MovieClip::Ptr clip, int delay) : _clip(std::move(clip)), _delay(delay) {}

    void advanceTime(double) override {
        if (isFinished() || _count++ < _delay) return;
        _count = 0;
        _clip->setCurrentFrame((_clip->currentFrame() + 1) % _clip->numFrames());
    }
    bool isFinished() const override { return !_clip || _clip->isDisposed(); }
    void finish() { _clip = nullptr; }

private:
    rt::MovieClip::Ptr _clip;
    int _delay;
    int _count = 0;
};

McMicMdt::McMicMdt(rt::MovieClip::Ptr clip) : _clip(std::move(clip)) {
    stop();
}

McMicMdt::~McMicMdt() {
    leaveJuggler();
}

void McMicMdt::play(int delay, int frame) {
    stop(frame);
    _ticker = std::make_shared<Ticker>(_clip, std::max(delay, 1));
    rt::Screen::current().juggler().add(_ticker);
}

void McMicMdt::stop(int frame) {
    leaveJuggler();
    if (_clip && !_clip->isDisposed()) _clip->setCurrentFrame(frame);
}

void McMicMdt::destroy() {
    stop();
    if (const auto clip = std::exchange(_clip, nullptr)) clip->dispose();
}

void McMicMdt::leaveJuggler() {
    if (const auto ticker = std::exchange(_ticker, nullptr)) ticker->finish();
}

}  // namespace praxo

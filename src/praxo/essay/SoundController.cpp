#include "praxo/essay/SoundController.h"

namespace praxo::essay {

namespace {

constexpr double SCALE = 0.5;
constexpr QPointF PLACE(7, -8);

rt::Texture::Ptr faceOf(const shellui::ISUContainer& view) {
    if (const auto button = view.getItem<rt::Button>("btnPlay")) return button->upTexture();
    return view.getItem<rt::Image>("btnPlay")->texture();
}

rt::MovieClip::Ptr copyOf(const rt::MovieClip& source) {
    std::vector<rt::Texture::Ptr> frames;
    for (int frame = 0; frame < source.numFrames(); ++frame)
        frames.push_back(source.frameTexture(frame));
    const auto clip = std::make_shared<rt::MovieClip>(frames);
    clip->setTouchable(source.touchable());
    return clip;
}

}  // namespace

SoundController::SoundController(const shellui::ISUContainer& view, const QString& key)
    : _btnPlay(std::make_shared<rt::Button>(faceOf(view))),
      _micMdt(copyOf(*view.getItem<rt::MovieClip>("mcMic"))) {
    _btnPlay->setName(key);
    _btnPlay->setScale(SCALE);
    _btnPlay->setPosition(PLACE.x(), PLACE.y());
    addChild(_btnPlay);

    const rt::MovieClip::Ptr& speaker = _micMdt.mc();
    speaker->setScale(SCALE);
    speaker->setPosition(PLACE.x() + (_btnPlay->width() - speaker->width()) / 2,
                         PLACE.y() + (_btnPlay->height() - speaker->height()) / 2);
    addChild(speaker);
}

void SoundController::dispose() {
    if (isDisposed()) return;
    _micMdt.destroy();
    Sprite::dispose();
}

}  // namespace praxo::essay

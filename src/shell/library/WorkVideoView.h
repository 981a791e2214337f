#pragma once

#include "runtime/text/TextField.h"
#include "shell/library/Stage2dQrCodeView.h"
#include "shell/video/ControlsMovie.h"

/// What lies over the video of a work, on the native layer: a message on black, the buttons, and
/// the code to share. A tap beside the buttons shows and hides them.
class WorkVideoView {
public:
    enum class Stay { ForAWhile, ForGood };

    WorkVideoView(ControlsMovie::Ptr controls, const QString& shareCode);
    ~WorkVideoView();

    /// The pupil has put the code away.
    std::function<void()> onShareClosed;
    void onTap(const QString& button, std::function<void()> action) {
        _controls->onTap(button, std::move(action));
    }

    /// An empty text uncovers the video.
    void setTextMsg(const QString& text);
    /// Chooses between the buttons to play and to pause.
    void showPlaying(bool isPlaying);
    void showController(Stay stay);
    void showShare();

private:
    void hidenController();
    void tapBackdrop();
    void closeShare();

    ControlsMovie::Ptr _controls;
    rt::Sprite::Ptr _container;
    std::shared_ptr<rt::Quad> _backdrop;
    rt::TextField::Ptr _message;
    std::shared_ptr<Stage2dQrCodeView> _share;
    WaitingTaps _taps;
    rt::Lifetime _hiding;
    rt::Lifetime _life;
};

/*
 * Runs the panel of the selected video: taps on its buttons go out as events, and the listener
 * answers by setting cover, buttons and play mode. The panel does not change the mode itself, so
 * both mode buttons send the same event.
 */
#include "shell/video/view/VideoShowView.h"

void VideoShowView::onCreateComplete() {
    dlProgress()->setVisible(false);
    sendOnTap("startBtn", EVT_START_VIDEO);
    sendOnTap("btnDownload", EVT_DOWNLOAD_VIDEO_UNIT_RES);
    sendOnTap("btnPlayAll", EVT_PLAY_MODE_CHANGE);
    sendOnTap("btnPlayOne", EVT_PLAY_MODE_CHANGE);
    // Taken from the layout before another cover replaces it, so that null can bring it back.
    _defaultCover = getItem<rt::Image>("cover")->texture();
    setBtnDownloadVisible(false);
    setBtnStartVisible(false);
    updatePlayMode(true);
}

void VideoShowView::sendOnTap(const QString& button, const QString& event) {
    _taps.add(getItem(button), [this, event] { dispatchEventWith(event); });
}

void VideoShowView::offer(const QString& button, bool isOffered) {
    getItem(button)->setVisible(isOffered);
    getItem(button)->setTouchable(isOffered);
}

void VideoShowView::updateCoverLayout() {
    const rt::DisplayObject::Ptr cover = getItem("cover"), shadow = getItem("shadow");
    cover->setPosition(shadow->x(), shadow->y());
    cover->setWidth(shadow->width());
    cover->setHeight(shadow->height());
}

void VideoShowView::updateCoverTextrue(const rt::Texture::Ptr& cover) {
    getItem<rt::Image>("cover")->setTexture(cover ? cover : _defaultCover);
}

// The button shown stands for the mode in force, and a tap on it asks for the other.
void VideoShowView::updatePlayMode(bool isPlayAll) {
    offer("btnPlayAll", isPlayAll);
    offer("btnPlayOne", !isPlayAll);
}

void VideoShowView::dispose() {
    _taps.clear();
    _defaultCover.reset();
    SUContainer::dispose();
}

/*
 * Lets one tile change between a unit and a video. The places of the download tip and bar are
 * worked out once for both looks, and each refresh picks the set that fits the entry.
 */
#include "shell/exercise/units/MvUnitView.h"

namespace {

// From the top of the play tip and the middle of the tile.
constexpr QPointF tipShift(3, 18);
constexpr QPointF barShift(-5, 30);

}  // namespace

void MvUnitView::onCreateComplete() {
    UnitView::onCreateComplete();
    _cover = getItem<rt::Image>("mvCover");
    _defaultCover = _cover->texture();

    const QRectF play = getItem("tipPlay")->getBounds();
    const double barX = (getItem("mvFg")->width() - _dlProgress->skinBg()->width()) / 2;
    // Read here, before refreshData() has moved either of them.
    _onUnit = {{_tipDownload->x(), _tipDownload->y()}, {_dlProgress->x(), _dlProgress->y()}};
    // With mvFg 200 wide and a bar of 120, barX is 40, and barShift makes it 35.
    _onVideo = {QPointF(play.center().x() - _tipDownload->width() / 2, play.y()) + tipShift,
                QPointF(barX, play.y()) + barShift};
}

void MvUnitView::refreshData() {
    UnitView::refreshData();
    const bool isMv = _entry->isMv();
    _progress->setVisible(!isMv);
    getItem("txtName")->setVisible(!isMv);
    _cover->setVisible(isMv);
    getItem("mvFg")->setVisible(isMv && _entry->hasDownload);
    getItem("tipPlay")->setVisible(isMv && _entry->hasDownload);
    getItem("mvFgGray")->setVisible(isMv && !_entry->hasDownload);

    const auto& [tip, bar] = isMv ? _onVideo : _onUnit;
    _tipDownload->setPosition(tip);
    _dlProgress->setPosition(bar);
}

void MvUnitView::updateMvCover(const rt::Texture::Ptr& cover) {
    _cover->setTexture(cover ? cover : _defaultCover);
}

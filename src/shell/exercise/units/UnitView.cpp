/*
 * Draws the tile of an entry and its download. updateData() must come first, as refreshData()
 * reads the entry. A download runs from showDownloadUI() through its progress to
 * closeDownloadUI(), where a new refresh shows how it ended.
 */
#include "shell/exercise/units/UnitView.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/text/TextField.h"
#include "shell/constant/UIConst.h"

#include <QtMath>

using shellui::UIHelper;

namespace {

/// A unit that is begun does not look empty, nor one that is nearly done full.
double fillOf(double finishRate) {
    const double share = finishRate / 100;
    // A rate of 3 gives 0.1 and one of 98 gives 0.9, while 0 and 100 stay exact.
    return share > 0 && share < 1 ? std::clamp(share, 0.1, 0.9) : share;
}

}  // namespace

void UnitView::onCreateComplete() {
    _progress = getItem<shellui::SUProgressBar>("progress");
    _dlProgress = getItem<shellui::SUProgressBar>("dlProgress");
    _tipDownload = getItem("tip_download");
    // Kept because refreshData() puts the grey picture in its place.
    _defaultFg = _progress->skinFg()->texture();
}

void UnitView::updateData(const GroupEntry::Ptr& entry) {
    _entry = entry;
    refreshData();
}

void UnitView::refreshData() {
    const bool isThere = _entry->hasDownload;
    _progress->skinFg()->setTexture(isThere ? _defaultFg : getItem<rt::Image>("grayFg")->texture());
    _progress->skinFg()->readjustSize();
    _progress->setRatio(isThere ? fillOf(_entry->unit["finish_rate"].toNumber()) : 0);
    _tipDownload->setVisible(!isThere);
    getItem<rt::TextField>("txtName")->setText(_entry->label);
}

void UnitView::setUnitPos(const QString& place) {
    const auto number = [&](int index) { return place.section(',', index, index).toDouble(); };
    // On a screen 1366 wide, x 100 becomes 271: half of the extra width is added. On one 800 high,
    // y 384 becomes 400, as heights are scaled.
    setPosition(number(0) + (UIHelper::screenWidth - UIConst::BASE_DESIGN_W) / 2,
                number(1) * UIHelper::screenHeight / UIConst::BASE_DESIGN_H);
    setRotation(qDegreesToRadians(number(2)));
}

void UnitView::showDownloadUI() {
    _tipDownload->setVisible(false);
    _dlProgress->setRatio(0);
    addChild(_dlProgress);
}

void UnitView::updateDownloadProgress(double progress, const QString&) {
    _dlProgress->setRatio(progress);
}

void UnitView::closeDownloadUI() {
    _dlProgress->removeFromParent();
    // Brings the tip back if the entry still has no download.
    refreshData();
}

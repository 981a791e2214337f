/*
 * Shows one package record as a tile and keeps that record for the list to read. refreshData()
 * redraws everything from _data, and does so again when a download closes. During a download the
 * name gives way to a message and the progress bar is put on the tile; downloadSuccess() changes
 * the marks in the record.
 */
#include "shell/exercise/packages/PackageView.h"

#include "clientlib/shellui/bars/SUIconBar.h"
#include "runtime/text/TextField.h"
#include "shell/constant/ExerciseConst.h"

using rt::Value;

namespace {

constexpr int starNum = 5;
constexpr int starStates = 3;  // empty, half, full

/// By the kind of package.
const QStringList pictures = {"pack_normal", "pack_base", "pack_more", "pack_more_exe"};
const QStringList tips = {"tipDownload", "tipUpdate", "tipNew"};

}  // namespace

bool PackageView::isSubjectivePackage(const Value& package) {
    const int type = package["type"].toInt();
    return type == TYPE_SUBJECTIVE || type == TYPE_SUBJECTIVE_2;
}

int PackageView::kindOf(const Value& package) {
    // A package without a group counts as normal.
    return package["package_group"]["type"].toInt(ExerciseConst::PG_TYPE_NORMAL);
}

void PackageView::onCreateComplete() {
    for (int i = 0; i < starNum; ++i)
        _stars.push_back(getItem<rt::MovieClip>("star_" + QString::number(i)));
    // Held in a field because refreshData() takes the bar off the tile and showDownloadUI() puts
    // it back.
    _dlProgress = getItem<shellui::SUProgressBar>("dlProgress");
}

void PackageView::updateData(const Value& package) {
    _data = package;
    refreshData();
}

void PackageView::refreshData() {
    // When both marks are set, the tip for the download wins over the one for the update.
    if (isMissing())
        showTip(_data["needDownload"].toFlag() ? "tipDownload" : "tipUpdate");
    else
        showTip(_data["isNew"].toFlag() ? "tipNew" : "");
    getItem<rt::TextField>("txtName")->setText(_data["name"].text());
    showStars();
    showPicture();
    _dlProgress->removeFromParent();
}

void PackageView::showTip(const QString& shown) {
    for (const QString& tip : tips)
        getItem(tip)->setVisible(tip == shown);
}

void PackageView::showStars() {
    const double score = _data["avg_score"].toNumber();
    // Such a package has no score until it is marked, so the stars are hidden rather than shown
    // empty.
    const bool waitsForTeacher = isSubjectivePackage(_data) && score <= 0;
    for (const rt::MovieClip::Ptr& star : _stars)
        star->setVisible(!waitsForTeacher);
    // Each star has two steps above empty, which makes 10 for the five. A score of 70 gives 0.7,
    // thus 7 steps or three and a half stars.
    shellui::SUIconBar::setIconLvBarRatio(_stars, score / 100, starStates,
                                          (starStates - 1) * starNum);
}

void PackageView::showPicture() {
    // The kind is the index into pictures, so their order matters; a kind outside the list gets
    // the normal picture.
    const QString shown = pictures.value(kindOf(_data), pictures.front());
    for (const QString& picture : pictures)
        getItem(picture)->setVisible(picture == shown);
    getItem<shellui::SUProgressBar>(shown)->setRatio(_data["finish_rate"].toInt() / 100.0);
}

void PackageView::showDownloadUI() {
    getItem<rt::TextField>("txtName")->setText(_data["needDownload"].toFlag() ? "下载中..."
                                                                              : "更新中...");
    showTip("");
    _dlProgress->setRatio(0);
    addChild(_dlProgress);
}

void PackageView::updateDownloadProgress(double progress, const QString&) {
    _dlProgress->setRatio(progress);
}

void PackageView::downloadSuccess() {
    // Changes the record alone; the tile shows it once closeDownloadUI() draws it again.
    _data.set("needDownload", false);
    _data.set("needUpdate", false);
    _data.set("isNew", true);
}

#include "shell/exercise/units/DownloadPanel.h"

#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/bars/SUMaskProgressBar.h"

using shellui::SUMaskProgressBar;
using shellui::UIHelper;

namespace {

constexpr double dimAlpha = 0.25;
/// Between the bar and the button, as a share of the button's width.
constexpr double buttonGap = 0.2;

}  // namespace

void DownloadPanel::onCreateComplete() {
    const auto bar = getItem<SUMaskProgressBar>("dlProgress");
    const double barWidth = bar->skinBg()->width();
    bar->setX(int((UIHelper::screenWidth - barWidth) / 2));
    getItem("txtProgress")->setX(bar->x());
    btnStop()->setX(bar->x() + barWidth + buttonGap * btnStop()->width());

    // It takes the touches that are meant for the list and the back button.
    const auto dim = std::make_shared<rt::Quad>(UIHelper::screenWidth, UIHelper::screenWidth, 0);
    dim->setAlpha(dimAlpha);
    addChildAt(dim, 0);
}

void DownloadPanel::setProgress(double progress, const QString& files) {
    getItem<SUMaskProgressBar>("dlProgress")->setRatio(progress);
    getItem<rt::TextField>("txtProgress")->setText(files);
}

/*
 * Puts a unit's record into its row; without one the row is hidden and its parts keep what they
 * last showed.
 */
#include "shell/exercise/homework/HomeworkItemView.h"

#include "clientlib/shellui/bars/SUProgressBar.h"
#include "runtime/text/TextField.h"
#include "shell/exercise/RewardChest.h"

void HomeworkItemView::updateData(const rt::Value& unit) {
    _data = unit;
    setVisible(!unit.isNone());
    if (unit.isNone()) return;
    getItem<shellui::SUProgressBar>("progressBar")->setRatio(unit["finish_rate"].toNumber() / 100);
    getItem<rt::TextField>("txtName")->setText(unit["unit"].text() +
                                               unit["package_group"]["name"].text());
    const auto chest = getItem<rt::MovieClip>("goldMc");
    RewardChest::setGold(*chest, unit);
    // Chest and tip exclude each other; unitMobileOn() reads _data, which therefore had to be
    // stored first.
    chest->setVisible(unitMobileOn());
    getItem("tipComingSoon")->setVisible(!unitMobileOn());
}

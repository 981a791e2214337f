/*
 * Draws one day's record as a flower whose stalk and head rise with that day's share of the best
 * day's gold. update() is the way in: it stores the record, hides the view if there is none, and
 * otherwise sets height, colour and date. Positions and colours come from the layout's payloads.
 */
#include "shell/exercise/reward/ClassRewardRecord.h"

#include "clientlib/utils/StringUtils.h"
#include "runtime/display/MovieClip.h"
#include "runtime/text/TextField.h"

namespace {

constexpr double potSink = 2;

}  // namespace

double ClassRewardRecord::getBottomBaseY() const {
    return getItem("flowerpot")->getBounds().bottom() - potSink;
}

void ClassRewardRecord::update(const rt::Value& data, int maxReward, bool usePinkColor) {
    _data = data;
    setVisible(!data.isNone());
    if (data.isNone()) return;
    const int gold = sumOf(data);
    grow(gold, maxReward, usePinkColor && gold == maxReward);
    showDate(data.at(0).text());
}

void ClassRewardRecord::grow(int gold, int maxReward, bool isBest) {
    const auto number = [this](const char* payload) {
        // Base 0 lets a payload be decimal or, as suits a colour, hexadecimal with 0x.
        return getPayload(payload).toInt(nullptr, 0);
    };
    // With a stalk_range of 200, 5 gold out of 20 gives a share of 0.25 and a height of 50. A best
    // day of 0 gives height 0 instead of a division by zero.
    const double share = maxReward > 0 ? std::max(gold, 0) / double(maxReward) : 0;
    const int height = int(number("stalk_range") * share);
    const auto head = getItem<rt::MovieClip>("goldShell");
    const auto text = getItem<rt::TextField>("txtGold");
    getItem("stalk")->setY(number("stalk_base_y") - height);
    head->setY(-height);
    head->setCurrentFrame(isBest ? 1 : 0);
    text->setText(QString::number(gold));
    text->setY(head->y() + (head->height() - text->height()) / 2);
    text->setColor(quint32(number(isBest ? "txtGold_color_2" : "txtGold_color_1")));
}

void ClassRewardRecord::showDate(const QString& day) {
    const auto date = StringUtils::dateParse(day.left(10) + " 00:00:00");
    const bool isKnown = date && date->isValid();
    getItem<rt::TextField>("txtDate1")
        ->setText(isKnown ? date->toString("M月d日\n") + StringUtils::formatDayCnStr(date) : "");
}

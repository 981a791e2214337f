/*
 * Places the row of daily rewards along the bottom of the screen, shows a tip with the gold of one
 * day, and picks the message for a pupil who has none. onCreateComplete() gathers the records that
 * rewards() hands out; showTip() reads the day from the record view it is given.
 */
#include "shell/exercise/reward/ClassReward.h"

#include "clientlib/shellui/UIHelper.h"

using shellui::UIHelper;

void ClassReward::onCreateComplete() {
    // Seven records have six gaps: on a screen 1200 wide the step is 200, and the middles stand at
    // 0, 200 and so on up to 1200.
    const double step = UIHelper::screenWidth / (RECORD_NUM - 1);
    for (int i = 0; i < RECORD_NUM; ++i) {
        const auto view = getItem<ClassRewardRecord>("record_" + QString::number(i));
        // Half the width turns the middle into a left edge, and x() turns a place on the screen
        // into one on this page.
        view->setPosition(i * step - view->width() / 2 - x(),
                          UIHelper::screenHeight - view->getBottomBaseY());
        view->update({});
        _rewards.push_back(view);
    }
    showNoReward(false, false);
    closeTip();
}

// At most one message shows: being a guest counts before having no class, and hasClass is not
// looked at for a guest.
void ClassReward::showNoReward(bool empty, bool hasClass, bool isGuest) {
    getItem("noRewardGuest")->setVisible(empty && isGuest);
    getItem("noRewardJoinClass")->setVisible(empty && !isGuest && !hasClass);
    getItem("noReward")->setVisible(empty && !isGuest && hasClass);
}

void ClassReward::showTip(const ClassRewardRecord& view) {
    const rt::Value reward = view.data().at(1);
    if (reward.isNone()) return;
    const auto offset = [this](const char* payload) { return getPayload(payload).toInt(); };
    const auto tip = getItem<SUContainer>("recordTip");
    const auto bubble = tip->getItem("tipBg");
    const double middle = view.x() + view.width() / 2;
    // In the left half the bubble is flipped. A scale of -1 draws it to the left of its origin, so
    // its x moves right by its width, less an offset from the layout.
    const bool isMirrored = middle < UIHelper::screenWidth / 2;
    bubble->setScaleX(isMirrored ? -1 : 1);
    bubble->setX(isMirrored ? bubble->width() - offset("tipBgOverturnOffsetX") : 0);
    tip->setX(middle - offset("tipOffsetX") + (isMirrored ? offset("overturnOffsetX") : 0));
    tip->setY(view.y() + view.headY() - tip->height() + offset("tipOffsetY"));
    fillTip(*tip, reward);
    tip->setVisible(true);
}

void ClassReward::fillTip(const SUContainer& tip, const rt::Value& reward) const {
    for (size_t i = 0; i < reward_action_keys.size(); ++i) {
        const int action = reward_action_keys[i];
        const rt::Value gold = reward[QString::number(action)];
        // An action without gold leaves its line blank; the other line does not move up.
        const bool hasGold = gold.toNumber() > 0;
        const QString line = QString::number(i);
        tip.getItem("iconGold" + line)->setVisible(hasGold);
        tip.getItem<rt::TextField>("txtTipContent" + line)
            ->setText(hasGold ? reward_action_mapping.at(action) : "");
        tip.getItem<rt::TextField>("txtTipValue" + line)
            ->setText(hasGold ? "+" + gold.toText() : "");
    }
}

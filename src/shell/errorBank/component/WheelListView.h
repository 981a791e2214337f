#pragma once

#include "shell/errorBank/component/WheelItem.h"

/// Seven slots, clockwise from the top, around the pupil's head.
class WheelListView : public shellui::SUContainer {
public:
    static constexpr int SLOTS = 7;

    /// All monsters and clouds come from it, as long as its asset group is loaded.
    static void setMonsterFactory(const std::shared_ptr<rt::SkeletonFactory>& factory);
    static shellui::SUSkeletonMovie::Ptr getMonster(int kind);
    static shellui::SUSkeletonMovie::Ptr getCloud();
    /// The kind of monster, 0 to 5, for so many mistakes.
    static int monsterType(int amount);

    void onCreateComplete() override;
    /// In the hub; null leaves that empty.
    void showAvatar(const rt::DisplayObject::Ptr& head);

    const std::vector<WheelItem::Ptr>& wheels() const { return _wheels; }
    bool holds(const rt::Value& unit) const;

private:
    std::vector<WheelItem::Ptr> _wheels;
};

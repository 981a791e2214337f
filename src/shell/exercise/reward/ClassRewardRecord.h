#pragma once

#include "clientlib/shellui/SUContainer.h"

/// A day's gold as a flower in its pot: the more, the taller. The day's record is the server's:
/// ["2015-03-07", {"sum": 12, "120": 10, "121": 2}].
class ClassRewardRecord : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<ClassRewardRecord>;

    static int sumOf(const rt::Value& record) { return record.at(1)["sum"].toInt(); }

    /// Without a record the view is hidden. With usePinkColor the best days stand out.
    void update(const rt::Value& data, int maxReward = 0, bool usePinkColor = false);
    const rt::Value& data() const { return _data; }
    /// What stands on the lower edge of the screen.
    double getBottomBaseY() const;
    double headY() const { return getItem("goldShell")->y(); }

private:
    void grow(int gold, int maxReward, bool isBest);
    void showDate(const QString& day);

    rt::Value _data;
};

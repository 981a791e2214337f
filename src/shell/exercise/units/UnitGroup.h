#pragma once

#include "runtime/base/Value.h"

#include <memory>
#include <vector>

/// What a tile of the unit list shows: a unit of the course, or the video of its group.
struct GroupEntry {
    using Ptr = std::shared_ptr<GroupEntry>;

    /// The server's record; undefined for a video.
    rt::Value unit = {};
    QString label = {};
    // Of a video.
    QString mv = {};
    int courseId = 0;

    /// All of it is on the tablet, though perhaps not in the newest form.
    bool hasDownload = false;
    bool needUpdate = false;

    bool isMv() const { return !mv.isEmpty(); }
    int unitId() const { return unit["id"].toInt(); }
};

/// One page of the unit list.
struct UnitGroup {
    /// Also the frames of its icon in the navigation bar.
    enum Type { GROUP_TYPE_NORMAL, GROUP_TYPE_TEST };

    QString name;
    Type type = GROUP_TYPE_NORMAL;
    /// At least one unit, and perhaps a video after the last.
    std::vector<GroupEntry::Ptr> entries = {};

    int coverUnitId() const { return entries.front()->unitId(); }
    std::vector<int> unitIds() const {
        std::vector<int> ids;
        for (const GroupEntry::Ptr& entry : entries)
            if (!entry->isMv()) ids.push_back(entry->unitId());
        return ids;
    }
    QStringList videos() const {
        return entries.back()->isMv() ? QStringList{entries.back()->mv} : QStringList();
    }
};

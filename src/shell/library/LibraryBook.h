#pragma once

#include "runtime/base/Value.h"

#include <memory>
#include <optional>
#include <vector>

/// An entry of the library's list, and how much of it is on the tablet.
struct LibraryBook {
    using Ptr = std::shared_ptr<LibraryBook>;

    static inline const QString MODULE_RECORD = "LB_QAP_ST_v2";
    static inline const QString MODULE_REBUS = "LB_QAP_RBS_v2";
    /// Packs are stored under no course.
    static constexpr int COURSE_ID = -1;

    struct Pack {
        int id = 0;
        QString md5;
        /// One of LocalStorageProxy::DL_STATE_….
        int state = 0;

        bool isStored() const;
    };
    /// An activity in which the pupil can make a work.
    struct Template {
        QString module;
        int id = -1;
        /// Nothing while she has made none.
        std::optional<QString> shareUrl;
    };
    enum class Mark { None, Download, Update, New };

    /// Asks the storage for the states of the packs.
    static Ptr read(const rt::Value& record);

    int id = 0;
    QString name;
    std::vector<Pack> packs;
    std::vector<Template> templates;

    Mark mark() const;
    bool needsDownload() const { return mark() == Mark::Download || mark() == Mark::Update; }
    std::vector<int> packIds() const;
    /// Null when the book has no such activity.
    const Template* templateOf(const QString& module) const;
};

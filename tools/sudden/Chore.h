#pragma once

#include "pupil/tablet/Tablet.h"

#include <functional>
#include <vector>

/// Something that a pupil does over some minutes, in steps that the app reports as saved.
struct Chore {
    using Way = std::function<void(scripted::Tablet&)>;

    struct Step {
        QString name;
        /// Ends as the app tells that it is saved. It may have been begun before.
        Way act;
        /// Whether the app still has it, however much later.
        std::function<bool(scripted::Tablet&)> isKept;
        /// Back to where the steps begin.
        Way leave = [](scripted::Tablet&) {};
    };

    QString name;
    /// From the lobby to where the steps begin.
    Way goThere;
    std::vector<Step> steps;

    static std::vector<Chore> all();

    /// Starts the app, looks for the first `saved` things and does the others. Signing in is the
    /// first of them. Throws scripted::Stuck.
    void resume(scripted::Tablet& tablet, size_t saved, const std::function<void()>& onSaved) const;
};

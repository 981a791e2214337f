#pragma once

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "runtime/display/Matrix.h"

#include <map>

/// The lobby's entries with their labels: how they stand in a row, and which of them is moving.
class LobbyEntries {
public:
    static inline const QString HOMEWORK = "homework";
    static inline const QString EXERCISE = "exercise";
    static inline const QString ERRORBANK = "errorbank";
    static inline const QString MV = "mv";
    static inline const QString LIBRARY = "library";

    /// What the pupil taps to enter.
    struct Entry {
        shellui::SUSkeletonMovie::Ptr figure;
        rt::DisplayObject::Ptr label;
        // As the layout has them.
        rt::Matrix figurePlace;
        rt::Matrix labelPlace;
    };

    explicit LobbyEntries(shellui::SUContainer::Ptr lobby);

    const std::map<QString, Entry>& all() const { return _entries; }
    /// In a row of four, or of five with the library.
    void arrange(bool withLibrary);

    /// Only this one moves from now on.
    void animate(const QString& name);
    /// All stand as at the beginning.
    void stop() { animate({}); }
    bool isPlaying(const QString& name) const { return _entries.at(name).figure->isPlaying(); }

private:
    void restoreLayout(bool withLibrary);

    shellui::SUContainer::Ptr _lobby;
    std::map<QString, Entry> _entries;
};

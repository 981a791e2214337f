#pragma once

#include "pupil/FrameWatch.h"
#include "pupil/ways/Ways.h"

#include <QSize>

/// A group of pictures, in any file of groups/. It gets a new tablet, on which the app is not
/// started yet, and names how its pictures begin; what the pupil looks at on her way under other
/// names is left to other groups.
///
///     TOUR(Gold, "gold") {
///         ways::openAppAs(tablet);
///         pupil.tap("goldComp");
///         pupil.look("gold");
///     }
#define TOUR(Name, ...)                                                                \
    static void tour##Name(scripted::Tablet&, scripted::Pupil&);                       \
    static const bool has##Name##Tour = Tour::add({#Name, {__VA_ARGS__}, tour##Name}); \
    static void tour##Name([[maybe_unused]] scripted::Tablet& tablet,                  \
                           [[maybe_unused]] scripted::Pupil& pupil)

using scripted::Direction;
using scripted::Thing;

/// Sends the pupil through the groups and saves what she looks at.
class Tour : private scripted::Camera {
public:
    struct Group {
        QString name;
        QStringList beginnings;
        void (*walk)(scripted::Tablet&, scripted::Pupil&);
    };
    static bool add(const Group& group);

    /// Saves the pictures whose names begin like one of the wanted; all when none is named.
    Tour(QString folder, const QStringList& wanted, QSize pixels);

    /// A group that gets stuck leaves a picture of that, and the others go on. False then, and when
    /// a wanted name gave no picture.
    bool run();

    /// Draws every frame on the way, which takes much longer. A group is stuck then when a picture
    /// has stale pixels, and fails when frames are asked for though nothing moves.
    bool checksFrames = false;

private:
    bool covers(const QString& picture) const override;
    bool wants(const QString& beginning) const override;
    void take(const QString& picture) override;

    bool walk(const Group& group);
    void watchFrames(const scripted::Pupil& pupil, const rt::Lifetime& life);
    void save(const QString& picture);
    void writeIndex() const;

    QString _folder;
    QStringList _wanted;
    QSize _pixels;
    const Group* _group = nullptr;
    QStringList _saved;
    std::optional<scripted::FrameWatch> _frames;
    bool _hasNeedlessFrames = false;
};

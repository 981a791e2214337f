#pragma once

#include "clientlib/sound/SoundObject.h"
#include "pupil/ways/Books.h"

#include <source_location>

namespace orvel {
class SceneBehavior;
}

/// The pupil's way through the pages of books. Each family adds its way of playing in families/.
namespace ways {

/// The pupil in front of a page.
struct Reading {
    Tablet& tablet;
    Pupil& pupil;
    orvel::SceneData& scene;
    /// False: she makes the mistakes that the page allows.
    bool isRight = true;
    /// The test that resets and leaves pages breaks the way off here.
    std::function<void()> onFeedback{};

    orvel::ExerciseVO& exercise() const { return *scene.exercise; }
    /// Whether a sound of the theme ("correct") or of the courseware plays now.
    bool hears(const QString& sound) const;
    void waitToHear(const QString& sound) const;
    /// Until nothing locks the page any more.
    void waitUntilFree() const;

    /// A picture "page-<module id>-right-<moment>" or "…-wrong-<moment>" for the tour, once things
    /// have come to rest.
    void look(const QString& moment) const;
    /// Say this as soon as she has set something going: a verdict, a blink, a sound, a reward. The
    /// tour takes a picture 0.3 s later.
    void feedback(const QString& moment = "feedback") const;
};

/// How the pages of some modules are played. A constant of this class enters itself.
class Playing {
public:
    struct Traits {
        bool canBeWrong = true;
        /// False for a page on which nothing can be set going; it need not call feedback().
        bool hasFeedback = true;
        /// For a scene that is no page of a book: the module whose book has it.
        QString inBookOf{};
    };
    /// From the fresh page to its end, which it waits for: a way that cannot get there fails the
    /// test. It may go on to other pages, and leaves the book open.
    using Way = std::function<void(const Reading&)>;

    Playing(QStringList modules, Way way,
            std::source_location file = std::source_location::current())
        : Playing(std::move(modules), std::move(way), Traits(), file) {}
    Playing(QStringList modules, Way way, Traits traits,
            std::source_location file = std::source_location::current());

    /// Null when the module has none.
    static const Playing* find(const QString& module);
    /// Throws rt::Error then.
    static const Playing& of(const QString& module);

    const Way way;
    const Traits traits;
    /// The name of its file.
    const QString family;
};

/// The ids of the module table, but for the scene that is for debugging.
QStringList builtModules();

/// Opens the first page of the module in the school's books; she must be signed in. `edit` may
/// change that page's courseware first. Throws rt::Error when no book has one.
Reading openModule(Tablet& tablet, const QString& module,
                   const std::function<void(rt::Value page)>& edit = {});
/// Opens it, plays it and closes the book.
void playModule(Tablet& tablet, const QString& module, bool isRight);

/// Of the page on show.
orvel::SceneBehavior& pageBehavior();
/// A sound of its theme or of its courseware; null when it has none of that name.
SoundObject::Ptr pageSound(const QString& name);

}  // namespace ways

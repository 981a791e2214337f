#include "pupil/exercises/Exercises.h"

#include "tour/Tour.h"

/// Every skin in every style that has a lesson for it, and any other code that is asked for by
/// name.
TOUR(Exercises, "exercise-") {
    ways::signInAtOnce(tablet);
    for (const QString& controller : ways::builtControllers()) {
        const auto lessons = ways::lessonsOf(tablet.server.school().curriculum, controller);
        // No code begins so: only who asks for all exercises asks for this one.
        const bool asksForAll = pupil.isAskedFor("exercise-?");
        for (const ways::Lesson& lesson : asksForAll ? ways::onePerSkin(lessons) : lessons) {
            if (!pupil.isAskedFor(lesson.name())) continue;
            ways::playLesson(tablet, lesson, ways::Attempt::Right);
            ways::playLesson(tablet, lesson, ways::Attempt::Wrong);
        }
    }
}

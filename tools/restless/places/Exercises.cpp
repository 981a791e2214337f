#include "pupil/exercises/Exercises.h"

#include "restless/Place.h"

/// One controller after another as the seed grows, and each time round another of its lessons.
PLACE(exercises) {
    const QStringList controllers = ways::builtControllers();
    const auto lessons =
        ways::lessonsOf(tablet.server.school().curriculum, controllers[seed % controllers.size()]);
    const ways::Lesson& lesson = lessons[seed / controllers.size() % lessons.size()];
    std::vector<int> fromThereOn;
    for (const school::Exercise& exercise : lesson.place.package->exercises)
        if (exercise.id >= lesson.place.exercise->id) fromThereOn.push_back(exercise.id);
    ways::signInAtOnce(tablet);
    tablet.server.school().pupil("20150001")->results.clear();
    ways::startPractice(tablet, lesson.place.package->id, fromThereOn);
    ways::waitForExercise(pupil);
}

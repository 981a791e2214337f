#include "pupil/pages/Pages.h"

namespace ways {

namespace {

Thing palette(const QString& number) {
    return Thing("paletteView*").showing(number);
}

Thing area(const QString& number) {
    return {"an area " + number, [number](const rt::DisplayObject& object) {
                return object.name().startsWith("armatures/color" + number);
            }};
}

void mixGreen(const Reading& page) {
    page.pupil.tap(palette("4"));
    for (const char* tube : {"blue", "yellow"}) {
        page.pupil.tap("paintTube");  // the other one takes no taps
        page.pupil.wait(500);
        page.feedback(tube);
    }
    page.pupil.waitUntilGone("paintTube");
}

/// No reset empties this page, so she begins with what can be done again and again.
void paintHouse(const Reading& page) {
    Pupil& pupil = page.pupil;
    pupil.tap(palette("3"));
    if (!page.isRight) pupil.tap(area("1"));
    page.feedback();
    mixGreen(page);
    for (const QString number : {"1", "2", "3", "4"}) {
        for (const auto& place : pupil.all(area(number))) {
            pupil.tap(palette(number));
            pupil.tap(place);
        }
        if (number == "2") page.look("half");
    }
    pupil.waitUntilGone("brushView");
    pupil.waitToTouch(area("1"));
    page.look("finished");
}

const Playing colouring({"KJT_AP_COLOR_v2"}, paintHouse);

}  // namespace

}  // namespace ways

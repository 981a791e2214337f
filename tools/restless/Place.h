#pragma once

#include "pupil/ways/Ways.h"

#include <vector>

/// Where the restless pupil starts, in any file of places/: a way from a new tablet to a screen.
/// The seed lets one place stand for many, such as one of all exercises of a type.
///
///     PLACE(login) {
///         ways::openApp(tablet);
///         ways::openLogin(pupil);
///     }
#define PLACE(name)                                                         \
    static void goTo_##name(scripted::Tablet&, scripted::Pupil&, unsigned); \
    static const bool isPlace_##name = Place::add({#name, goTo_##name});    \
    static void goTo_##name([[maybe_unused]] scripted::Tablet& tablet,      \
                            [[maybe_unused]] scripted::Pupil& pupil,        \
                            [[maybe_unused]] unsigned seed)

using scripted::Direction;
using scripted::Thing;

struct Place {
    QString name;
    void (*goThere)(scripted::Tablet&, scripted::Pupil&, unsigned seed);

    static std::vector<Place>& all() {
        static std::vector<Place> places;
        return places;
    }
    static bool add(const Place& place) {
        all().push_back(place);
        return true;
    }
};

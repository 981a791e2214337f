#pragma once

#include <QString>

/// What a sub-app may know of the pupil who is signed in.
struct UserData {
    QString state;
    int type = 0;  // 1 to 5: her character; below that she has none

    bool isGuest() const { return state == "guest"; }
};

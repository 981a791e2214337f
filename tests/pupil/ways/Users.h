#pragma once

#include "pupil/ways/Ways.h"

namespace ways {

/// From the lobby to the pupils who have used the tablet.
void openUserList(Tablet& tablet);
Thing userCard(const QString& account);
/// From the lobby and back to it.
void switchTo(Tablet& tablet, const QString& account);

}  // namespace ways

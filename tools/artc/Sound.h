#pragma once

#include "tools/artc/Work.h"

#include <QString>

namespace artc {

/// The mp3 of a recipe, played on the instruments of a list; art/README.md tells both notations.
/// The work complains of the line that makes no sense.
Work recipeWork(const QByteArray& recipe, const QByteArray& instruments);

}  // namespace artc

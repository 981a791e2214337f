#include "orvel/sceneBehaviors/common/utils/PageOptions.h"

#include "runtime/base/Json.h"

namespace orvel {

PageOptions::PageOptions(const ExerciseVO* page) {
    if (!page || !page->explain || page->explain->text.isEmpty()) return;
    // An explanation in words gives none.
    _options = rt::jsonOrNull(page->explain->text.toUtf8());
}

}  // namespace orvel

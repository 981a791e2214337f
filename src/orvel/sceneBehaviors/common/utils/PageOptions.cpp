#include "orvel/sceneBehaviors/common/utils/PageOptions.h"

#include "runtime/base/Error.h"

namespace orvel {

PageOptions::PageOptions(const ExerciseVO* page) {
    if (!page || !page->explain || page->explain->text.isEmpty()) return;
    try {
        _options = rt::Value::fromJson(page->explain->text.toUtf8());
    } catch (const rt::Error&) {
        // It is an explanation in words.
    }
}

}  // namespace orvel

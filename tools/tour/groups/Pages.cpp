#include "pupil/pages/Pages.h"

#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

/// Every row of the module table, played right and wrong.
TOUR(Pages, "page-") {
    ways::signInAtOnce(tablet);
    for (const QString& module : ways::builtModules()) {
        if (!pupil.isAskedFor("page-" + module + "-")) continue;
        ways::playModule(tablet, module, true);
        if (ways::Playing::of(module).traits.canBeWrong) ways::playModule(tablet, module, false);
    }
}

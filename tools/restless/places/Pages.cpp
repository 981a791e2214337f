#include "pupil/pages/Pages.h"

#include "pupil/ways/Runs.h"
#include "restless/Place.h"

#include <QRegularExpression>

/// One module after another as the seed grows. KIDORA_PAGES keeps to those whose ids or families
/// match it.
PLACE(pages) {
    const QRegularExpression wanted(qEnvironmentVariable("KIDORA_PAGES"));
    QStringList modules = ways::builtModules();
    modules.removeIf([&](const QString& id) {
        return !(ways::Playing::of(id).family + "_" + id).contains(wanted);
    });
    if (modules.isEmpty()) pupil.giveUp("KIDORA_PAGES matches no module");
    ways::signInAtOnce(tablet);
    ways::openModule(tablet, modules[seed % modules.size()]);
}

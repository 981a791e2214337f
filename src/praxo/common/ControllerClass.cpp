/*
 * Keeps a table from names to makers, so that code below the exercise types can build their
 * controllers by name.
 */
#include "praxo/common/ControllerClass.h"

#include <map>

namespace praxo {

namespace {

// Built on first use, so that declare() works even during static initialisation.
std::map<QString, ControllerClass::Maker>& makers() {
    static std::map<QString, ControllerClass::Maker> all;
    return all;
}

}  // namespace

void ControllerClass::declare(const QString& name, Maker maker) {
    makers()[name] = std::move(maker);
}

bool ControllerClass::isDeclared(const QString& name) {
    return makers().contains(name);
}

std::shared_ptr<AllInOneBaseController> ControllerClass::make(const QString& name,
                                                              LearningBaseApp& app) {
    return isDeclared(name) ? makers().at(name)(app) : nullptr;
}

}  // namespace praxo

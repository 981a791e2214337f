#pragma once

#include <QString>

#include <functional>
#include <memory>

namespace praxo {

class AllInOneBaseController;
class LearningBaseApp;

/// The controllers by the names that the registry knows them by. The exercise types lie above the
/// registry, and declare themselves here.
class ControllerClass {
public:
    using Maker = std::function<std::shared_ptr<AllInOneBaseController>(LearningBaseApp&)>;

    template <class Controller>
    static void declare(const QString& name) {
        declare(name, [](LearningBaseApp& app) { return std::make_shared<Controller>(app); });
    }
    static void declare(const QString& name, Maker maker);
    static bool isDeclared(const QString& name);
    /// Null when nobody has declared it.
    static std::shared_ptr<AllInOneBaseController> make(const QString& name, LearningBaseApp& app);
};

}  // namespace praxo

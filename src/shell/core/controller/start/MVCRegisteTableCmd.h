#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/navigation/IUIMdt.h"

#include <functional>
#include <memory>
#include <vector>

/// The permanent parts of the shell. COMMAND_STARTUP registers them and goes on with the preload,
/// COMMAND_DEPOSE removes them and the facade's own.
class MVCRegisteTableCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;

    struct ProxyClass {
        QString name;
        std::function<std::shared_ptr<rt::Proxy>()> make;
    };
    struct Binding {
        QString notification;
        rt::MacroCommand::Maker make;
    };
    // Each in the order of its registration; later ones may use earlier ones.
    static std::vector<ProxyClass> models();
    static std::vector<MdtClass> views();
    static std::vector<Binding> controlllers();

private:
    void registerMinimalModules();
    void removeMinimalModules();
};

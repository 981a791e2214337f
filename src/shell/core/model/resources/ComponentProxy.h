#pragma once

#include "clientlib/shellui/SUComponentFactory.h"
#include "runtime/facade/Facade.h"

#include <map>
#include <memory>

/// The component factories of the layouts in use, by the layout's address.
class ComponentProxy : public rt::Proxy {
public:
    static inline const QString NAME = "comp_proxy";
    static inline const QString COMMON_FACTORY = "common_factory";
    using Factory = std::shared_ptr<shellui::SUComponentFactory>;

    ComponentProxy() : Proxy(NAME) {}
    void onRemove() override;

    /// A null name means the common factory. Null when there is none and none is to be created.
    Factory getFactory(const QString& name, bool nullToCreate = false);
    /// Clears it too: whoever still holds it can build nothing any more.
    void removeFactory(const QString& name);

private:
    std::map<QString, Factory> _factories;
};

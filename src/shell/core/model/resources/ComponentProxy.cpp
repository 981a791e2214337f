#include "shell/core/model/resources/ComponentProxy.h"

#include "shell/constant/EmbedFontConfig.h"
#include "shell/utils/ModifiedTextField.h"

namespace {

const QString& keyOf(const QString& name) {
    return name.isNull() ? ComponentProxy::COMMON_FACTORY : name;
}

}  // namespace

void ComponentProxy::onRemove() {
    while (!_factories.empty())
        removeFactory(_factories.begin()->first);
}

ComponentProxy::Factory ComponentProxy::getFactory(const QString& name, bool nullToCreate) {
    const auto found = _factories.find(keyOf(name));
    if (found != _factories.end()) return found->second;
    if (!nullToCreate) return nullptr;
    const auto factory = std::make_shared<shellui::SUComponentFactory>();
    if (EmbedFontConfig::useEmbedFont) {
        EmbedFontConfig::registerEmbedFont();
        factory->registerComponentBuilder("SBitmapText", &ModifiedTextField::build);
    }
    return _factories[keyOf(name)] = factory;
}

void ComponentProxy::removeFactory(const QString& name) {
    if (const auto factory = _factories.extract(keyOf(name))) factory.mapped()->clear();
}

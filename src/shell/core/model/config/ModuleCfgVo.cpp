/*
 * Keeps the module settings that parseData reads, replacing earlier ones, and answers whether the
 * speech service is on.
 */
#include "shell/core/model/config/ModuleCfgVo.h"

void ModuleCfgVo::parseData(const rt::Value& cfg) {
    _moduleConfig = cfg["template_config"];
    _libraryClasses.clear();
    for (const rt::Value& code : cfg["library_classes"].items())
        _libraryClasses.push_back(unsigned(code.toInt64()));

    _modules.clear();
    const rt::Value invalid = cfg["invalid"];
    if (!invalid.isList()) return;
    // A code listed as both valid and invalid is dropped: valid 1, 2, 3 with invalid 2 leaves 1
    // and 3.
    for (const rt::Value& code : cfg["valid"].items())
        if (!std::ranges::count(invalid.items(), code)) _modules += code.text();
}

// Without a pattern the service counts as enabled at any time.
bool ModuleCfgVo::isInDSREnableTime(const QDateTime& date) const {
    return !speechService.enableTime || speechService.enableTime->isActive(date);
}

bool ModuleCfgVo::isDSRLimitTemplate(int templateId) const {
    return speechService.limitedTemplates.contains(templateId);
}

// Built at the first call and then kept, so disableMsg has to be set before.
const MessageVo::Ptr& ModuleCfgVo::dsrDisableMsgVo() {
    if (!_dsrDisableMsgVo)
        _dsrDisableMsgVo =
            std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, speechService.disableMsg);
    return _dsrDisableMsgVo;
}

/*
 * Builds two indexes in one pass over the server's list: module code to template for the
 * instruction texts, and media type to template ids for the type questions. Afterwards both maps
 * are only read, and an unknown key gives an empty text or false.
 */
#include "learning/TemplateManager.h"

#include "runtime/base/Error.h"
#include "runtime/base/Texts.h"

#include <algorithm>

namespace {

QStringList mediaTypesIn(const rt::Value& list) {
    // None passes, but another value that is not a list is refused before its texts are read.
    if (!list.isNone() && !list.isList()) throw rt::Error("media types of a template are no list");
    return rt::textsOf(list);
}

}  // namespace

Template::Template(const rt::Value& data)
    : id(data["id"].toInt()),
      parameter(data["parameter"].text()),
      media_types(mediaTypesIn(data["media_types"])),
      instruction_cn(data["instruction_cn"].text("")),
      instruction_en(data["instruction_en"].text("")) {
    if (!data.isObject()) throw rt::Error("a template is no object");
}

TemplateManager::TemplateManager(const rt::Value& data) {
    for (const rt::Value& item : data.items()) {
        const Template entry(item);
        for (const QString& mediaType : entry.media_types)
            _idsByMediaType[mediaType].push_back(entry.id);
        // When two templates share a module code, the later one supplies the texts, while the ids
        // of both stay listed under their media types.
        _byModule.insert_or_assign(entry.parameter, entry);
    }
}

QString TemplateManager::getInstructionEn(const QString& module) const {
    const auto found = _byModule.find(module);
    return found == _byModule.end() ? "" : found->second.instruction_en;
}

QString TemplateManager::getInstructionCn(const QString& module) const {
    const auto found = _byModule.find(module);
    return found == _byModule.end() ? "" : found->second.instruction_cn;
}

bool TemplateManager::isOfType(const QString& mediaType, int templateId) const {
    const auto found = _idsByMediaType.find(mediaType);
    return found != _idsByMediaType.end() && std::ranges::count(found->second, templateId);
}

#include "shell/lobby/SchoolLogoLoader.h"

#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/lobby/LobbyBusinessProxy.h"

#include <algorithm>

namespace {

/// The code becomes the name of a folder, and it comes from outside.
bool isSafe(const QString& code) {
    const auto isDangerous = [](QChar character) {
        return character == '/' || character == '\\' ||
               character.category() == QChar::Other_Control;
    };
    return !code.isEmpty() && !code.contains("..") && std::ranges::none_of(code, isDangerous);
}

}  // namespace

void SchoolLogoLoader::load(const QStringList& schoolCodes, const OnLoaded& onLoaded) {
    QStringList codes;
    for (const QString& code : schoolCodes)
        if (isSafe(code) && !codes.contains(code)) codes += code;
    const QStringList former = std::exchange(_schoolCodes, codes);
    const bool isStale = std::exchange(_isStale, false);
    if (codes.isEmpty()) return onLoaded(nullptr);

    QStringList added, dropped;
    for (const QString& code : codes) {
        const bool isKnown = former.contains(code) && !isStale;
        if (!isKnown && !_failLogoMap.contains(code)) added += code;
    }
    for (const QString& code : former)
        if (!codes.contains(code)) dropped += code;
    _lobby.sendNotification(NotificationName::UPDATE_SCHOOL_LOGOS);
    _lobby.facade().proxy<LocalStorageProxy>()->loadSchoolLogo(
        _life.bind([=, this] { onLoaded(logosOf(codes)); }), added, dropped);
}

rt::Value SchoolLogoLoader::logosOf(const QStringList& schoolCodes) {
    const auto store = _lobby.facade().proxy<LoadProxy>()->assetManager();
    rt::Value logos = rt::Value::list();
    for (const QString& code : schoolCodes)
        if (store->isAvailable(code, AssetsConstant::GROUP_SCHOOL_LOGO))
            logos.append(store->getTexture(code, AssetsConstant::GROUP_SCHOOL_LOGO));
        else
            _failLogoMap.insert(code);
    return logos.size() > 0 ? logos : nullptr;
}

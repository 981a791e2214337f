/*
 * Loads the logos of a list of schools and hands back the textures that are there. Each call
 * compares the new list with the former one, so that only new codes are requested and those left
 * out are dropped. Codes that gave no logo are remembered and not requested again.
 */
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

    QStringList added, dropped;
    for (const QString& code : codes) {
        // After a stopped load the former list proves nothing. From a, b to b, c only c is added
        // and a dropped; if stale, b is added too.
        const bool isKnown = former.contains(code) && !isStale;
        if (!isKnown && !_failLogoMap.contains(code)) added += code;
    }
    for (const QString& code : former)
        if (!codes.contains(code)) dropped += code;
    if (!codes.isEmpty()) _lobby.sendNotification(NotificationName::UPDATE_SCHOOL_LOGOS);

    const auto loaded = [=, this] {
        // Only a load that ran to its end marks codes as failed.
        for (const QString& code : added)
            if (!logoOf(code)) _failLogoMap.insert(code);
        onLoaded(logosOf(codes));
    };
    // A list that the pupil leaves stops whatever is being loaded.
    const auto stopped = [=, this] {
        // Makes the next call request its codes again, apart from those known to have failed.
        _isStale = true;
        onLoaded(logosOf(codes));
    };
    _lobby.facade().proxy<LocalStorageProxy>()->loadSchoolLogo(_life.bind(loaded), added, dropped,
                                                               _life.bind(stopped));
}

rt::Texture::Ptr SchoolLogoLoader::logoOf(const QString& schoolCode) const {
    const auto store = _lobby.facade().proxy<LoadProxy>()->assetManager();
    const QString& group = AssetsConstant::GROUP_SCHOOL_LOGO;
    return store->isAvailable(schoolCode, group) ? store->getTexture(schoolCode, group) : nullptr;
}

rt::Value SchoolLogoLoader::logosOf(const QStringList& schoolCodes) const {
    rt::Value logos = rt::Value::list();
    // Keeps the order of the codes and skips those without a logo; if none has one, the result is
    // null and not an empty list.
    for (const QString& code : schoolCodes)
        if (const rt::Texture::Ptr logo = logoOf(code)) logos.append(logo);
    return logos.size() > 0 ? logos : nullptr;
}

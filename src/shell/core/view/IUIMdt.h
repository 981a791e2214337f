#pragma once

#include "runtime/base/Value.h"
#include "runtime/facade/Facade.h"

#include <QString>

#include <functional>
#include <memory>

/// How a screen is shown, kept and released.
struct UIMdtConfig {
    bool moduleNeedPreload = false;  // the start-up preload loads all of its resources
    bool assetCachable = false;      // its assets stay when it closes
    bool isPopup = false;            // on the pop-up layer, else a page
    bool isPopupModal = true;
    bool isPopupCenter = false;
    bool isPermanentLifecycle = true;  // stays registered when it closes
    bool showLoading = true;
    bool fullScreenLoading = true;  // the loading bar, else the waiting spinner
    bool disposeViewAndDataOnClose = true;
    QString backgournd;  // of a page: a name or colour that the background layer knows
    bool backgroundUseCache = false;
    bool needProfile = false;  // time its loading
};

/// A screen that the page stack can enter, close and reset.
class IUIMdt {
public:
    virtual ~IUIMdt() = default;
    virtual const UIMdtConfig& config() const = 0;
    /// Handed over before the screen enters.
    virtual void setPayload(const rt::Value& payload) = 0;
    virtual void enterCallback() = 0;
    virtual void exitCallback() = 0;
    virtual void resetCallback() = 0;
};

/// A screen class as a value: its registry name and how to make one. MdtClass::of<LobbyMdt>()
struct MdtClass {
    QString name;
    std::function<std::shared_ptr<rt::Mediator>()> make;

    template <class T>
    static MdtClass of() {
        return {T::NAME, [] { return std::make_shared<T>(); }};
    }
    /// A screen that is found by name only.
    static MdtClass named(const QString& name) { return {name, {}}; }
    explicit operator bool() const { return !name.isEmpty(); }
    bool operator==(const MdtClass& other) const { return name == other.name; }
};

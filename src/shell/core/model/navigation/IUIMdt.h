#pragma once

#include "runtime/base/Value.h"
#include "runtime/facade/Facade.h"

#include <QString>

#include <functional>
#include <map>
#include <memory>

/// How a screen is shown, kept and released.
struct UIMdtConfig {
    bool moduleNeedPreload = false;  // the start-up preload loads all of its resources
    bool assetCachable = false;      // its assets stay when it closes
    bool isPopup = false;            // on the pop-up layer, else a page
    bool isPopupModal = true;
    bool isPopupCenter = false;
    bool closesWithUser = false;  // shows the user's own things, and goes when another signs in
    bool isPermanentLifecycle = true;  // stays registered when it closes
    bool showLoading = true;
    bool fullScreenLoading = true;  // the loading bar, else the waiting spinner
    bool disposeViewAndDataOnClose = true;
    QString backgournd = {};  // of a page: a name or colour that the background layer knows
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

/// A screen class as a value: its registry name and how to make one.
///
///     MdtClass::of<ClassListMdt>()
///     MdtClass::named(ScreenName::LOBBY)  // from below, where the class is out of reach
struct MdtClass {
    using Maker = std::function<std::shared_ptr<rt::Mediator>()>;
    QString name;
    Maker make;

    template <class T>
    static MdtClass of() {
        return {T::NAME, [] { return std::make_shared<T>(); }};
    }
    /// The class declared under that name; one that was not declared can be found, but not made.
    static MdtClass named(const QString& name) {
        const auto found = declared().find(name);
        return {name, found == declared().end() ? Maker() : found->second};
    }
    /// Done once at the start for every screen that others enter by name.
    template <class T>
    static void declare() {
        declared()[T::NAME] = of<T>().make;
    }

    explicit operator bool() const { return !name.isEmpty(); }
    bool operator==(const MdtClass& other) const { return name == other.name; }

private:
    static std::map<QString, Maker>& declared() {
        static std::map<QString, Maker> makers;
        return makers;
    }
};

#pragma once

#include "clientlib/shellui/SUComponentFactory.h"
#include "clientlib/utils/ListenerManager.h"
#include "runtime/base/Logger.h"
#include "shell/core/model/navigation/IUIMdt.h"
#include "shell/core/view/PopUpViewConfig.h"

#include <memory>

/// The base of the screens that are built from a layout. It loads the layout and its assets, builds
/// the view, shows it as a page or a pop-up, and on close releases what the screen's settings say.
/// Subclasses fill in the hooks, which run in the order in which they stand here.
class UIBaseMdt : public rt::Mediator, public IUIMdt {
public:
    explicit UIBaseMdt(const QString& name, const UIMdtConfig& config = {},
                       const QString& uiCfgUrl = {}, const QString& componentName = {},
                       const QString& defaultAssetGroup = {});

    const UIMdtConfig& config() const override { return _cfg; }
    void setPayload(const rt::Value& payload) override { _payload = payload; }
    void enterCallback() override { showComponent(); }
    void exitCallback() override { onClose(); }
    void resetCallback() override { onReset(); }

    virtual void showComponent();
    virtual void onClose();
    virtual void onReset();
    void onRemove() override { disposeViewsAndData(); }

    const shellui::SUContainer::Ptr& view() const { return _view; }
    shellui::SUComponentFactory* factory() const { return _factory.get(); }
    const QString& defaultAssetGroup() const { return _defaultAssetGroup; }
    const QString& uiCfgUrl() const { return _uiCfgUrl; }
    /// The layout and all that it lists are in the store already.
    bool uiLoaded() const;

    void disableView();
    void enableView();
    static void hideAndRemove(const rt::DisplayObject::Ptr& object);
    void showAndAdd(const rt::DisplayObject::Ptr& object, rt::Sprite* container = nullptr);
    rt::Texture::Ptr getTexture(const QString& atlas, const QString& texture) const;
    /// Writes the view's tree to the log.
    void showdisplayListInfo() const;

protected:
    virtual void parsePayload() {}
    virtual void beforeEnterClean() {}
    virtual void loadUi();
    /// The screen's own component types, before its layout is read.
    virtual void registerBuilder() {}
    virtual void onLoadUIComplete(const rt::XmlElement::Ptr& layout, const rt::Value& assets);
    /// The layout is missing or damaged, so there is nothing to show: leaves the screen again.
    virtual void onLoadUIFail();
    virtual void uiReady();
    /// The view was built: find its parts, listen to them, fill them.
    virtual void initViewComponent() {}
    /// A kept view is shown again.
    virtual void refreshComponent() {}
    virtual void afterShow() {}
    virtual void disposeViewsAndData();

    virtual QString runtimeMdtName() const { return mediatorName(); }
    /// For the analytics; null sends none.
    virtual QString pageName() const { return {}; }

    void setBackground(const QString& name, const rt::Value& callback, bool showLoading = false,
                       bool useCache = false);
    virtual void sendToAddToStage();
    virtual void sendToRemoveFromStage();
    /// For an entry that does not come to uiReady().
    void endIndicator();
    void beginPageLog();
    void endPageLog();
    void playClickSnd();
    void playSlidePageSnd();
    void logMdtInfo(const QString& text) const;
    const rt::Logger& logger() const { return _logger; }

    QString _uiCfgUrl;
    QString _componentName;
    QString _defaultAssetGroup;
    UIMdtConfig _cfg;
    ListenerManager _listenerMgr;
    std::shared_ptr<shellui::SUComponentFactory> _factory;
    shellui::SUContainer::Ptr _view;
    /// A subclass may set it to choose sort key, mask, centring and tween.
    PopUpViewConfig::Ptr _popUpViewCfg;
    rt::Value _payload;
    /// From one entry to the close or the next entry. Bind to it whatever an entry waits for, so
    /// that it is not built into a screen that was left.
    rt::Lifetime _entry;

private:
    void sendLoadUi();
    QString profileName() const { return runtimeMdtName() + "_loading"; }

    rt::Logger _logger;
    bool _isEntering = false;  // something is loading and an indicator may be shown
};

/*
 * Takes a screen from entry to close. An entry loads the layout and assets unless a view or
 * factory was kept, builds or refreshes the view, and sends it to the stage as a page or pop-up.
 * Pages go through the background first and continue from its callback, while pop-ups continue
 * directly. Everything asynchronous is bound to _entry, which each entry and each close restarts,
 * so late answers for a screen that was left have no effect. Closing takes the view off the stage
 * and then releases what the settings name.
 */
#include "shell/core/view/UIBaseMdt.h"

#include "clientlib/preloading/GpuDisplayUtil.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/UIXMLParser.h"
#include "clientlib/utils/LogColor.h"
#include "runtime/base/Error.h"
#include "runtime/base/Texts.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/navigation/Alert.h"
#include "shell/core/model/resources/ComponentProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/utils/ProfileUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using shellui::UIHelper;
using shellui::UIXMLParser;

UIBaseMdt::UIBaseMdt(const QString& name, const UIMdtConfig& config, const QString& uiCfgUrl,
                     const QString& componentName, const QString& defaultAssetGroup)
    : Mediator(name),
      _uiCfgUrl(uiCfgUrl),
      _componentName(componentName),
      _defaultAssetGroup(defaultAssetGroup.isNull() ? "group_" + name : defaultAssetGroup),
      _cfg(config),
      _logger(name) {}

void UIBaseMdt::showComponent() {
    logMdtInfo("showComponent");
    // Drops whatever an earlier entry still waits for, so that one entry at a time can reach
    // uiReady().
    _entry.restart();
    parsePayload();
    beforeEnterClean();
    // Timed only when something has to be loaded.
    if (_cfg.needProfile && !uiLoaded()) ProfileUtil::profileBegin(profileName());

    _isEntering = true;
    // A factory without a view is enough, because uiReady() can build the view from it.
    const bool isBuilt = _view || _factory;
    if (!isBuilt)
        loadUi();
    else if (_cfg.isPopup)
        uiReady();
    else
        setBackground(_cfg.backgournd, Value::callback(_entry.bind([this] { uiReady(); })), true,
                      _cfg.backgroundUseCache);
}

bool UIBaseMdt::uiLoaded() const {
    const auto loader = facade().proxy<LoadProxy>();
    const auto& store = loader->assetManager();
    // The layout is looked up in the common group, while its assets default to the screen's own
    // group. The layout must be there first, since it lists the assets to check; an empty list
    // counts as loaded.
    if (!store->isAvailable(_uiCfgUrl, AssetsConstant::GROUP_COMMON)) return false;
    const auto layout = store->getXML(_uiCfgUrl, AssetsConstant::GROUP_COMMON);
    return layout && std::ranges::all_of(
                         UIXMLParser::parseResources(layout, {}, _defaultAssetGroup),
                         [&](const rt::Asset::Ptr& asset) { return loader->isStored(*asset); });
}

void UIBaseMdt::loadUi() {
    const bool showsIndicator = _cfg.showLoading && !uiLoaded();
    if (showsIndicator)
        sendNotification(_cfg.fullScreenLoading ? NotificationName::SHOW_LOADING
                                                : NotificationName::SHOW_WAITING);
    if (_cfg.isPopup) return sendLoadUi();
    const auto load = [this] {
        logMdtInfo("load ui start");
        sendLoadUi();
    };
    // The load starts from the background's callback. The background is asked for a loading
    // display only if none was requested above.
    setBackground(_cfg.backgournd, Value::callback(_entry.bind(load)), !showsIndicator);
}

void UIBaseMdt::sendLoadUi() {
    const auto loaded = [this](const Value& layout, const Value& assets) {
        if (const auto document = layout.as<rt::XmlElement>())
            onLoadUIComplete(document, assets);
        else
            onLoadUIFail();
    };
    // Another screen drops all that loads when it closes.
    const auto again = [this] { sendLoadUi(); };
    // The first callback takes the result, and anything but an XML layout counts as failure. The
    // second sends the whole request again if the load was dropped.
    sendNotification(NotificationName::LOAD_UI,
                     Value::list({_uiCfgUrl, Value::callback(_entry.bind(loaded)),
                                  _defaultAssetGroup, Value::callback(_entry.bind(again))}));
}

void UIBaseMdt::onLoadUIComplete(const rt::XmlElement::Ptr& layout, const Value& assets) {
    logMdtInfo("load ui complete");
    _factory = facade().proxy<ComponentProxy>()->getFactory(_uiCfgUrl, true);
    // Component types and assets must be registered before parseCfg() reads the layout that refers
    // to them.
    registerBuilder();
    for (const auto& [name, asset] : assets.members())
        _factory->registerAssets(name, asset);
    _factory->parseCfg(layout);

    const auto show = _entry.bind([this] { uiReady(); });
    if (!_cfg.showLoading) return show();
    // Here the view is shown by the callback of the closing bar, not directly.
    if (_cfg.fullScreenLoading)
        return sendNotification(NotificationName::CLOSE_LAODING,
                                Value::list({Value::callback(show)}));
    // The spinner blocks all touches, so it goes whatever happens.
    rt::deliver(show);
    sendNotification(NotificationName::CLOSE_WAITING);
}

void UIBaseMdt::endIndicator() {
    // Without an indicator of its own, a page may still wait for its background behind the bar.
    const bool hasIndicator = _cfg.showLoading || !_cfg.isPopup;
    const bool isSpinner = _cfg.showLoading && !_cfg.fullScreenLoading;
    // The exchange clears the flag even for a screen without an indicator, so a second call sends
    // nothing. A page with showLoading off closes the bar, a pop-up with it off closes nothing.
    if (std::exchange(_isEntering, false) && hasIndicator)
        sendNotification(isSpinner ? NotificationName::CLOSE_WAITING
                                   : NotificationName::CLOSE_LAODING);
}

void UIBaseMdt::onLoadUIFail() {
    endIndicator();
    _logger.error("cannot show {0} of {1}", {_componentName, _uiCfgUrl});
    const Alert alert{.content = "页面加载失败，请重新安装应用！", .buttons = {{"确认"}}};
    sendNotification(NotificationName::SHOW_ALERT, alert.body());
    if (_cfg.isPopup)
        onClose();
    else
        sendNotification(NotificationName::PAGE_BACK);
}

void UIBaseMdt::uiReady() {
    // Cleared first, so that onLoadUIFail() below does not close an indicator that the loading
    // path already handles.
    _isEntering = false;
    // The hooks below may close the screen or enter it anew. Both restart _entry and expire this
    // token, and the view must then not be put on the stage.
    const rt::Lifetime::Token entry = _entry.token();
    beginPageLog();
    if (_view) {
        refreshComponent();
    } else {
        _view = _factory->createComponetByName<shellui::SUContainer>(_componentName);
        if (!_view) return onLoadUIFail();
        initViewComponent();
    }
    const bool hasClosedItself = entry.expired();
    if (hasClosedItself) return;
    sendToAddToStage();
    afterShow();
}

void UIBaseMdt::sendToAddToStage() {
    if (_cfg.needProfile) ProfileUtil::profileEnd(profileName());
    logMdtInfo("sendToAddToStage");
    if (!_cfg.isPopup) return sendNotification(NotificationName::ADD_PAGE_VIEW, _view);
    // Made once and reused, so settings chosen by a subclass survive; only the window is set anew
    // for each showing.
    if (!_popUpViewCfg) {
        _popUpViewCfg = std::make_shared<PopUpViewConfig>();
        _popUpViewCfg->modal = _cfg.isPopupModal;
        _popUpViewCfg->isCenter = _cfg.isPopupCenter;
    }
    _popUpViewCfg->window = _view;
    sendNotification(NotificationName::ADD_POPUP, _popUpViewCfg);
}

void UIBaseMdt::sendToRemoveFromStage() {
    if (!_view) return;
    sendNotification(
        _cfg.isPopup ? NotificationName::REMOVE_POPUP : NotificationName::REMOVE_PAGE_VIEW, _view);
}

void UIBaseMdt::onClose() {
    // Ends pending callbacks before anything is released, so that none of them builds the screen
    // again.
    _entry.restart();
    endIndicator();
    _payload = {};
    // Must come before the disposal, which empties _view and would leave nothing to remove from
    // the stage.
    sendToRemoveFromStage();
    if (_cfg.disposeViewAndDataOnClose) disposeViewsAndData();
    if (!_cfg.assetCachable)
        sendNotification(NotificationName::CLEAR_RES_GROUP, _defaultAssetGroup);
    if (!_cfg.isPermanentLifecycle) facade().removeMediator(mediatorName());
    UIHelper::performGC();
    endPageLog();
}

void UIBaseMdt::onReset() {
    logMdtInfo("onReset");
}

// Also called by onRemove(), so it may run again after a close; the factory and the view are then
// empty and their steps are skipped.
void UIBaseMdt::disposeViewsAndData() {
    _listenerMgr.clear();
    if (_factory) {
        const auto factories = facade().proxy<ComponentProxy>();
        if (factories) factories->removeFactory(_uiCfgUrl);
        _factory.reset();
    }
    if (_popUpViewCfg) _popUpViewCfg->window.reset();
    // The member is emptied before the disposal starts, so code that runs during it finds no view.
    const shellui::SUContainer::Ptr view = std::exchange(_view, nullptr);
    if (!view) return;
    GpuDisplayUtil::dispose(view);
    view->removeFromParent();
}

void UIBaseMdt::disableView() {
    if (_view) _view->setTouchable(false);
}

void UIBaseMdt::enableView() {
    if (_view) _view->setTouchable(true);
}

void UIBaseMdt::hideAndRemove(const rt::DisplayObject::Ptr& object) {
    if (!object) return;
    object->setVisible(false);
    object->removeFromParent();
}

void UIBaseMdt::showAndAdd(const rt::DisplayObject::Ptr& object, rt::Sprite* container) {
    if (!object) return;
    object->setVisible(true);
    rt::Sprite* target = container ? container : _view.get();
    // An object that already has a parent stays where it is, even if another container is given.
    if (target && !object->parent()) target->addChild(object);
}

rt::Texture::Ptr UIBaseMdt::getTexture(const QString& atlas, const QString& texture) const {
    return _factory ? _factory->getTextureFromAtlas(atlas, texture) : nullptr;
}

void UIBaseMdt::showdisplayListInfo() const {
    if (rt::Logger::level() <= rt::LogLevel::Info)
        _logger.info(UIHelper::getDisplayListStructStr(_view.get()));
}

void UIBaseMdt::setBackground(const QString& name, const Value& callback, bool showLoading,
                              bool useCache) {
    const Value background = rt::textOrNull(name);
    sendNotification(NotificationName::SET_BACKGROUND,
                     Value::list({background, callback, showLoading, useCache}));
}

void UIBaseMdt::beginPageLog() {
    if (!pageName().isNull())
        UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_PAGE_BEGIN, pageName());
}

void UIBaseMdt::endPageLog() {
    if (!pageName().isNull())
        UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_PAGE_END, pageName());
}

void UIBaseMdt::playClickSnd() {
    sendNotification(NotificationName::PLAY_SND_EFFECT, Value::list({AssetsConstant::SND_CLICK}));
}

void UIBaseMdt::playSlidePageSnd() {
    sendNotification(NotificationName::PLAY_SND_EFFECT,
                     Value::list({AssetsConstant::SND_SLIDEPAGE}));
}

void UIBaseMdt::logMdtInfo(const QString& text) const {
    _logger.info(LogColor::colorAsInfo(text));
}

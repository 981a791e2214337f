#include "shell/core/model/navigation/MdtSwitchProxy.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/ISubAppHost.h"

namespace {

const rt::Logger& log() {
    static const rt::Logger logger("MdtSwitchProxy");
    return logger;
}

IUIMdt* screenOf(const std::shared_ptr<rt::Mediator>& mediator) {
    return dynamic_cast<IUIMdt*>(mediator.get());
}

}  // namespace

void MdtSwitchProxy::execute(const rt::Notification& notification) {
    const auto given = notification.body.as<MdtSwitchContext>();
    const MdtSwitchContext::Ptr context = given ? given : MdtSwitchContext::buildInstance();
    const QString& request = notification.name;
    if (given)
        log().info("notify MdtSwitchCommand {0} {1}",
                   {request, context->destMdt ? context->destMdt.name : "null"});

    if (request == NotificationName::PAGE_BACK) return goBack(*context);
    if (!context->destMdt) return;
    if (request == NotificationName::CLOSE_POPUP)
        mdtClose(context->destMdt);
    else if (request == NotificationName::MDT_RESET)
        mdtReset(context->destMdt);
    else
        enter(request, *context);
}

void MdtSwitchProxy::enter(const QString& request, const MdtSwitchContext& context) {
    const MdtClass& target = context.destMdt;
    if (target.name == getCurtMdtName()) return log().info("in same page:" + target.name);
    const auto mediator = mdtCreate(request, target, context);
    if (!mediator) return;

    const bool isPage = !screenOf(mediator)->config().isPopup;
    if (isPage) _pageStack.push_back(target);
    if (isPage && _pageStack.size() > 1) {
        MdtClass& below = _pageStack[_pageStack.size() - 2];
        const MdtClass left = below;
        if (context.backMdt) below = context.backMdt;
        if (!leave(left, target)) return;
    }
    mdtenter(mediator);
}

void MdtSwitchProxy::goBack(const MdtSwitchContext& context) {
    if (_pageStack.size() < 2) return;
    const MdtClass below = _pageStack[_pageStack.size() - 2];
    const bool isThere = facade().hasMediator(below.name);
    const bool canBeMade = context.createIfNotExist && below.make;
    if (!isThere && !canBeMade)
        return log().error("mdtEnter mediotor not found: {0}", {below.name});

    const MdtClass left = _pageStack.back();
    _pageStack.pop_back();
    if (!leave(left, below)) return;
    const auto mediator = mdtCreate(NotificationName::PAGE_ENTER, below, context);
    if (mediator) mdtenter(mediator);
}

bool MdtSwitchProxy::leave(const MdtClass& page, const MdtClass& next) {
    mdtClose(page);
    _lastMdtName = page.name;
    return getCurtMdtName() == next.name;
}

std::shared_ptr<rt::Mediator> MdtSwitchProxy::mdtCreate(const QString& request,
                                                        const MdtClass& mdtClass,
                                                        const MdtSwitchContext& context) const {
    std::shared_ptr<rt::Mediator> mediator = facade().retrieveMediator(mdtClass.name);
    const bool isNew = !mediator;
    if (isNew && context.createIfNotExist && mdtClass.make) mediator = mdtClass.make();
    IUIMdt* screen = screenOf(mediator);
    if (!screen) {
        log().error("mdtEnter mediotor not found: {0}", {mdtClass.name});
        return nullptr;
    }
    const bool wantsPopup = request == NotificationName::POPUP;
    if (isNew && screen->config().isPopup != wantsPopup) {
        log().error("not a {0}: {1}", {wantsPopup ? "popup" : "page", mdtClass.name});
        return nullptr;
    }
    screen->setPayload(context.payload);
    return mediator;
}

void MdtSwitchProxy::mdtenter(const std::shared_ptr<rt::Mediator>& mediator) const {
    // A new screen enters by itself when it is registered.
    if (facade().hasMediator(mediator->mediatorName()))
        screenOf(mediator)->enterCallback();
    else
        facade().registerMediator(mediator);
}

void MdtSwitchProxy::mdtClose(const MdtClass& mdtClass) const {
    const auto mediator = facade().retrieveMediator(mdtClass.name);
    // Whatever fails as a page closes, the pupil needs the next one.
    if (IUIMdt* screen = screenOf(mediator)) rt::deliver([&] { screen->exitCallback(); });
}

void MdtSwitchProxy::mdtReset(const MdtClass& mdtClass) const {
    const auto mediator = facade().retrieveMediator(mdtClass.name);
    if (IUIMdt* screen = screenOf(mediator)) screen->resetCallback();
}

QString MdtSwitchProxy::getCurtMdtName() const {
    return _pageStack.empty() ? QString() : _pageStack.back().name;
}

QString MdtSwitchProxy::getCurtMdtInfo() const {
    const QString name = getCurtMdtName();
    if (name != ISubAppHost::NAME) return name;
    const auto host = facade().mediator<ISubAppHost>();
    const QString run = host ? host->curtRunDescription() : QString();
    return run.isNull() ? name : name + ", " + run;
}

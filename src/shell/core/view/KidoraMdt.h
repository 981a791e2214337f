#pragma once

#include "clientlib/mobile/AppUpdateVersionVo.h"
#include "runtime/display/Sprite.h"
#include "runtime/facade/Facade.h"

#include <QStringList>

#include <optional>

/// The mediator of the root of all that the shell shows: backgrounds at the bottom, pages above
/// them, pop-ups on top. It starts the shell, enters the first page, follows the app into the
/// background and back, and opens links.
class KidoraMdt : public rt::Mediator {
public:
    static inline const QString NAME = "KidoraMediator";
    /// After this time the app looks for a new version of itself when it comes to the front; ms.
    static constexpr qint64 CHECK_VERSION_DELAY_DAY = 43'200'000;

    KidoraMdt() : Mediator(NAME) {}
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override;
    void onRemove() override { _life.end(); }

    /// Everything rests until the app comes back.
    void deactivate();
    /// What the version checks of this run found.
    const AppUpdateVersionVo::Ptr& versionVo() const { return _versionVo; }

private:
    void removeFromPages(const rt::DisplayObject::Ptr& page);
    void removeAllPages();
    void enterFirstPage();
    void firstPageShown();

    void onActivate();
    void onDeactivate();
    void checkVersion();
    void logLifeEvent(const QString& name);
    void onInvoke(const QStringList& arguments);
    void askForExit();

    rt::Sprite::Ptr _root;
    rt::Sprite::Ptr _bottomLayer = std::make_shared<rt::Sprite>();
    rt::Sprite::Ptr _middleLayer = std::make_shared<rt::Sprite>();
    rt::Sprite::Ptr _topLayer = std::make_shared<rt::Sprite>();
    rt::DisplayObject::Ptr _popUps;
    rt::DisplayObject::Ptr _background;
    AppUpdateVersionVo::Ptr _versionVo;
    bool _checkVersionFirstDone = false;
    bool _isFirstPageShown = false;
    /// Opened the app before there was a page to follow it from.
    std::optional<QStringList> _waitingLink;
};

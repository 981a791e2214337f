#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/User.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/core/view/UIBaseMdt.h"

struct UserCourseVo;

/// The pupil's home, from which every other screen is reached. It stays registered, and hears of
/// the user and the courses also while other screens are shown. At the start of the app it has the
/// last user signed in.
class LobbyMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::LOBBY;
    static inline const QString uiCfgUrl = "ui_cfg/homepage_cfg.xml";
    static inline const QString ASSET_GROUP = "group_lobby";

    LobbyMdt();
    ~LobbyMdt() override;
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override { showComponent(); }
    void onClose() override;

    /// Tells a guest that the error bank needs an account.
    void showNoLogin();

protected:
    void registerBuilder() override;
    void initViewComponent() override;
    void afterShow() override;
    void disposeViewsAndData() override;
    QString pageName() const override;

private:
    using Handler = void (LobbyMdt::*)(const rt::Value& body);
    static const std::map<QString, Handler>& handlers();
    void onUserUpdated(const rt::Value&);
    void onStartUpLoadingGone(const rt::Value&);
    void onCancelLogin(const rt::Value&) { enableView(); }
    void onBusinessInfoStale(const rt::Value&);
    void onSchoolChange(const rt::Value&);
    void updateSchoolLogos(const rt::Value& logos);
    void updateLobbyIconEffect(const rt::Value&);
    void cleanLobbyEffect(const rt::Value&);
    void onCoversLoaded(const rt::Value&);
    void onCoursesChanged(const rt::Value&);
    void onRecommendationsChanged(const rt::Value&);

    void addPlanet();
    bool isCovered() const;
    void holdFiguresWhileCovered();
    void listenToEntries();
    void listenToTopBar();
    void listenToSelector();
    /// Presses are heard before anything else happens.
    void onTap(const rt::DisplayObject::Ptr& control, const std::function<void()>& action);
    void setTopBarTouchable(bool isTouchable);

    void firstShow();
    void checkLastUser();
    OnFail serverRequestError();
    void showUser(const User::Ptr& user);
    void checkStartGuidance();
    void checkLibraryShow();
    void showLibrary(bool hasShowLibrary);
    void enterCourse(const UserCourseVo& course);

    bool _isFirstIn = true;
    bool _isInLobby = false;
    QString _lastUserPID;
    bool _hasShowLibrary = false;

    struct Parts;
    std::unique_ptr<Parts> _parts;  // null until the view is built
};

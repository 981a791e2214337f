#pragma once

#include "runtime/base/Xml.h"
#include "runtime/facade/Facade.h"
#include "shell/core/model/account/User.h"
#include "shell/core/model/database/Records.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <functional>
#include <memory>
#include <vector>

class CourseVo;
class DLC;
struct DBTables;

/// The database with the accounts, the keychain and the rows of courses and files, and the current
/// user.
class DBProxy : public rt::Proxy {
public:
    static inline const QString NAME = "DBProxy";
    /// Sent when the current user changed or was stored (body: the user).
    static inline const QString USER_UPDATED = "DBProxyUSER_UPDATED";
    static inline const QString KEY_COURSE_ASSETS_VERSION = "COURSE_ASSETS_VERSION";

    explicit DBProxy(const rt::XmlElement::Ptr& migrations);
    ~DBProxy() override;
    void onRegister() override;
    void onRemove() override;

    const User::Ptr& currentUser() const { return _currentUser; }
    QString currentUserPassportId() const;
    // While nobody is the current user, both are false.
    bool isGuestCurrent() const { return _currentUser && _currentUser->isGuest(); }
    bool isPupilCurrent() const { return _currentUser && !_currentUser->isGuest(); }
    void findLastUser();
    /// The callback runs when signing in fails; also, with null, once a pupil who had to type the
    /// password has done so.
    void checkLastUser(const OnFail& callback = {});
    void exchangeUser(const User::Ptr& user);
    void switchUser(const User::Ptr& user);
    void checkGuest(const OnFail& onFail = {});
    bool isGettingGuest() const { return !_guestCallers.empty(); }
    /// Somebody else signs in. The guest who is on the way must not take that place.
    void dropGuest();
    void updateCurtGuestState(const QString& passportId, const QString& avatarName, int avatarType);
    void setUnlogged();
    /// The next sign-in needs the password. False when that could not be stored: the tablet then
    /// still knows the pupil.
    bool logoutCurrentUser();
    bool updateUser(const User::Ptr& user, bool sendNTF = true);
    bool deleteUser(const User::Ptr& user);
    User::Ptr findUser(int id);
    std::vector<User::Ptr> findUsersByUpdateDate(int limit = 30);
    User::Ptr checkPassportIdExistence(const QString& passportId);
    int quantityOfUsers();
    QString getUsedUserListStr();

    KeychainVo::Ptr getKeychain(const QString& key);
    bool saveAndUpdateKeychainVo(const QString& key, const QString& value);
    /// Null without such a row; an empty value is a value.
    QString getKeychainValue(const QString& key);
    // The same for values that nobody may read in the file, such as login tokens. One whose key was
    // lost is null.
    bool saveAndUpdateSecret(const QString& key, const QString& value);
    QString getSecret(const QString& key);

    std::vector<std::shared_ptr<CourseVo>> getCourseList();
    bool saveAndUpdateCourseVo(const std::shared_ptr<CourseVo>& course);
    std::vector<std::shared_ptr<DLC>> getDlcList();
    std::vector<std::shared_ptr<DLC>> getDlcListByCourseId(int courseId);
    bool saveAndUpdateDlcVo(const std::shared_ptr<DLC>& dlc);
    std::vector<LocalStoreVo::Ptr> getLocalStoreByType(const QString& type);
    bool saveAndUpdateLocalStore(const LocalStoreVo::Ptr& vo);

    /// Records of any of the tables, stored one after the other. False when one of them failed; the
    /// others are stored.
    using Records = std::vector<std::shared_ptr<rt::SharedObject>>;
    bool saveAndUpdateVoList(const Records& records);
    void addToBatchSave(const Records& records);
    bool doBatchSave();
    void resetSavingList();

private:
    void recordVersion();
    void sealOldTokens();
    bool setLastUser(int id);
    void endSession() const;
    void signGuestIn(const QString& passportId);
    OnFail takeGuestCallers();

    std::unique_ptr<DBTables> _tables;
    User::Ptr _currentUser;
    Records _batch;
    /// Who waits for a new guest.
    std::vector<OnFail> _guestCallers;
    rt::Lifetime _guest;
};

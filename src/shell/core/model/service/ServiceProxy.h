/*
 * Turns operations on the student API into requests of the HTTP base class, answered through a
 * pair of callbacks. get, post and their kept variants wrap the success callback, so that an
 * answer that is no data ends as a failure. Login tokens live in the database by passport id,
 * while a single access token stays in memory with its expiry. The base addresses are static and
 * must be set before a request or page address is built from them.
 */
#pragma once

#include "shell/core/model/account/User.h"
#include "shell/core/model/service/HttpServiceBaseProxy.h"
#include "shell/core/model/service/StaticFileRequestProxy.h"

#include <memory>

/// The student API: one operation for each server call. The success callback gets the answer's
/// content, the failure callback a KidoraErrorEvent; either may be empty.
class ServiceProxy : public HttpServiceBaseProxy {
public:
    static inline const QString NAME = "serviceProxy";

    // Set once from the environment.
    static inline QString API_URL_BASE;
    // Joined with paths that begin with "/", so it must not end in one. The requests for an access
    // token and the network test are built on it.
    static inline QString API_URL_HTTPS_BASE;
    // Has to end in "/", unlike the API bases: the page paths joined to it begin with
    // "accountmanage/" or "studentreport/".
    static inline QString API_URL_ACCOUNT_DOMAIN;
    static inline QString API_URL_COURSE_BASE;
    // A template and not a base: {0} becomes the product channel, {1} the bundle id and {2} the
    // method name. Further parameters are appended with "&", so the template has to hold the "?"
    // itself.
    static inline QString API_URL_APP_SERVER_REDIRECT;
    static inline QString API_URL_CFG_BASE;
    // Must not end in "/", as the upload paths bring their own.
    static inline QString UPLOAD_BASE_URL;

    ServiceProxy();
    // Defined in the source file, where VantuHttpService is a complete type, as _netTest needs to
    // delete it.
    ~ServiceProxy() override;
    void onRegister() override;

    // Accounts
    void login(const QString& pid, const QString& pw, const OnSuccess& onSuccess,
               const OnFail& onFail = {}, bool needEnCode = true);
    void loginByToken(const User::Ptr& user, const QString& loginToken, const OnSuccess& onSuccess,
                      const OnFail& onFail = {});
    void getLoginTokenFromServer(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getAvatarsByPhoneNum(const QString& phoneNum, const QString& pwd, bool isZel,
                              const OnSuccess& onSuccess, const OnFail& onFail = {});
    // phoneNum and pwd come before pid here, while login begins with pid. All are texts, so a swap
    // compiles.
    void loginByMobile(const QString& phoneNum, const QString& pwd, const QString& pid, bool isZel,
                       const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getAvatarByZelOauth(const QString& code, const QString& from, const OnSuccess& onSuccess,
                             const OnFail& onFail = {});
    void loginByZelOauth(const QString& code, const QString& from, const QString& passportId,
                         const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getInitGuest(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getLoginInfoAllInOne(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getAvatar(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void editAvatarName(const QString& newName, const OnSuccess& onSuccess,
                        const OnFail& onFail = {});
    void getLocation(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void uploadClientPushNotificationClientId(const QString& clientId, const OnSuccess& onSuccess,
                                              const OnFail& onFail = {});

    // Registration
    void getRegisterToken(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getRegisterCodeImage(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getVerifyName(const QString& verifyName, const OnSuccess& onSuccess,
                       const OnFail& onFail = {});
    void getRegisterCommit(const QString& passportName, const QString& password, int avatarType,
                           const QString& imageToken, const OnSuccess& onSuccess,
                           const OnFail& onFail = {});
    void registerByGuest(const QString& passportName, const QString& password, int avatarType,
                         const QString& imageToken, const OnSuccess& onSuccess,
                         const OnFail& onFail = {});
    void getInitAvatar(const QString& passportName, int avatarType, const OnSuccess& onSuccess,
                       const OnFail& onFail = {});

    // Classes and the lobby
    void getClassList(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getClassInfo(const QString& classNum, const OnSuccess& onSuccess,
                      const OnFail& onFail = {});
    void joinClass(unsigned id, const OnSuccess& onSuccess, const OnFail& onFail = {});
    void quitClass(unsigned id, const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getJoinClassInviteMessage(const OnSuccess& onSuccess, const OnFail& onFail = {});
    // profileName stands behind onFail, so a caller that wants only the name passes {} for the
    // failure callback.
    void getClassRewards(const QString& passportId, const OnSuccess& onSuccess,
                         const OnFail& onFail = {}, const QString& profileName = {});
    void getHomeworkcourseList(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getDailyHomeworkFinished(const OnSuccess& onSuccess, const OnFail& onFail = {});

    // Courses, units and packages
    void getCourseList(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void addCourse(int courseId, int position, const OnSuccess& onSuccess,
                   const OnFail& onFail = {});
    void removeCourse(int courseId, const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getCourseInfo(int courseId, const OnSuccess& onSuccess, const OnFail& onFail = {},
                       const QString& profileName = {});
    void getUnitList(int courseId, const OnSuccess& onSuccess, const OnFail& onFail = {},
                     const QString& profileName = {});
    void getUnitPackages(const rt::Value& unitIds, const OnSuccess& onSuccess,
                         const OnFail& onFail = {}, const QString& profileName = {});
    // The three ids are plain ints, so a swap compiles: keep the order course, unit, package.
    void getUnitPackageInfo(int courseId, int unitId, int packageId, const OnSuccess& onSuccess,
                            const OnFail& onFail = {});
    void getDlcInfo(int courseId, const OnSuccess& onSuccess, const OnFail& onFail = {});

    // Homework and exercises
    void getHomeworkList(const rt::Value& queryMap, const OnSuccess& onSuccess,
                         const OnFail& onFail = {});
    void getAllHomeworkList(const rt::Value& queryMap, const OnSuccess& onSuccess,
                            const OnFail& onFail = {});
    void getHomeworkPackages(int homeworkUnitId, const OnSuccess& onSuccess,
                             const OnFail& onFail = {}, const QString& profileName = {});
    void gainHomeworkReward(int rewardId, const OnSuccess& onSuccess, const OnFail& onFail = {});
    void checkNewStudyReport(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void generateReportsToken(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getExerciseData(const rt::Value& exeIds, const OnSuccess& onSuccess,
                         const OnFail& onFail = {});
    void getHomeworkExerciseData(int homeworkUnitId, const rt::Value& exeIds,
                                 const OnSuccess& onSuccess, const OnFail& onFail = {});
    void finishHomework(const rt::Value& results, int unitId, const OnSuccess& onSuccess,
                        const OnFail& onFail = {});
    void commmitExercise(const rt::Value& results, const OnSuccess& onSuccess,
                         const OnFail& onFail = {});
    void commmitErrorExercise(const rt::Value& results, const OnSuccess& onSuccess,
                              const OnFail& onFail = {});
    void commmitSubjectiveExercise(const rt::Value& results, const OnSuccess& onSuccess,
                                   const OnFail& onFail = {});

    // Error bank
    void getErrorbankUnitData(int unitId, const OnSuccess& onSuccess, const OnFail& onFail = {});
    // ignoreFail stands behind timeout, so a call that sets it has to give a timeout too;
    // DEFAULT_TIMEOUT keeps the usual one.
    void getAllErrorbankData(const OnSuccess& onSuccess, const OnFail& onFail = {},
                             int timeout = DEFAULT_TIMEOUT, bool ignoreFail = false);
    void getHistoryErrorBankData(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getHistoryErrorBankUnitData(int unitId, const QString& exerciseType,
                                     const OnSuccess& onSuccess, const OnFail& onFail = {});

    // Library, uploads, codes and feedback
    void getLibraryBookList(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getLibraryBookJson(int bookId, const OnSuccess& onSuccess, const OnFail& onFail = {});
    void commitLibraryResult(const rt::Value& body, const OnSuccess& onSuccess,
                             const OnFail& onFail = {});
    void previewLibraryResult(const rt::Value& queryMap, const OnSuccess& onSuccess,
                              const OnFail& onFail = {});
    void shareLibraryResult(const rt::Value& queryMap, const OnSuccess& onSuccess,
                            const OnFail& onFail = {});
    void getPreviewLibraryResult(const rt::Value& queryMap, const OnSuccess& onSuccess,
                                 const OnFail& onFail = {});
    void generateUploadToken(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void uploadUGC(const rt::Value& body, const OnSuccess& onSuccess, const OnFail& onFail = {});
    void parseQrcode(const QString& code, const QString& type, const OnSuccess& onSuccess,
                     const OnFail& onFail = {});
    void sendCustomerFeedback(const rt::Value& feedback, const OnSuccess& onSuccess,
                              const OnFail& onFail = {});

    // Files on the content hosts
    void checkNewAppVersion(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void checkContentUpdate(const OnSuccess& onSuccess, const OnFail& onFail = {});
    void getTemplateInfo(const OnSuccess& onSuccess, const OnFail& onFail = {},
                         const QString& profileName = {});
    void getMvInfo(const QString& courseType, const OnSuccess& onSuccess,
                   const OnFail& onFail = {});

    // Forget kept answers.
    void dirtyUnitPackagesCache(int unitId);
    void dirtyHomeworkPackagesCache(int homeworkUnitId);
    void dirtyUnitListData();
    void dirtyExericseErrorData();
    /// Also as the lobby knows it.
    void dirtyErrorBankData();
    void dirtyHistoryErrorBankData();
    void dirtyLibraryBookList();
    void dirtyLibraryBookJsonCache(int bookId);

    // Tokens
    QString getLoginToken(const QString& passportId);
    /// False when that could not be stored.
    bool cleanOldToken(const QString& passportId);
    using OnToken = std::function<void(const QString&)>;
    // Hands over the kept token inside the call while it is still good, so a caller must be ready
    // for onSuccess to run before this returns. Otherwise, or when force is true, the server is
    // asked. An answer without a token ends in onFail.
    void generateAccessToken(const OnToken& onSuccess, const OnFail& onFail = {},
                             bool force = false);
    // To be called when another pupil signs in. Otherwise generateAccessToken goes on giving out
    // the former pupil's token until it expires.
    void dirtyAccessToken();

    // Finds out by a real request to the server, since a tablet can have wifi and still reach
    // nothing. The failure callback is not told the reason.
    void testNetStatus(const std::function<void()>& onSuccess = {},
                       const std::function<void()>& onFail = {});

    // Pages for the browser, and addresses for uploads
    static QString TO_URL_RETRIEVE_ACCOUNT();
    // Pass both texts as they are. They are encoded here, and encoded text would be encoded twice,
    // "%3D" becoming "%253D".
    static QString TO_URL_CHANGE_PW(const QString& passportId, const QString& token);
    // Encodes like TO_URL_CHANGE_PW, but sends its token as login_token, where that one uses
    // mobile_login_token.
    static QString TO_STUDY_REPORT(const QString& passportId, const QString& token);
    static QString UPLOAD_URL();
    static QString PROCESS_AUDIO_UPLOAD_URL();
    // A null bundleId stands for the app's own, while an empty one that is not null is sent as it
    // is. The members of params become query parameters in the order in which members() gives
    // them.
    static QString TO_SERVER_REDIRECT_URL(const QString& methodName, const QString& bundleId = {},
                                          const rt::Value& params = {});
    static QString TO_URL_ANDROIDx86_DOWNLOAD();

protected:
    QString API_HOLD_ON() const override;
    QStringList ignore_apis() const override;

private:
    // Calls whose answer must be data. A page in place of it, as from a network that wants a login
    // first, is a failure.
    void get(const QString& url, const rt::Value& fields, const OnSuccess& onSuccess,
             const OnFail& onFail, Options options = {});
    void post(const QString& url, const rt::Value& fields, const OnSuccess& onSuccess,
              const OnFail& onFail, Options options = {});
    // The same with answers that are kept.
    void getKept(const QString& url, const rt::Value& fields, const OnSuccess& onSuccess,
                 const OnFail& onFail, const QString& profileName = {}, Options options = {});
    // Takes no options, unlike getKept: the request leaves with the defaults.
    void postKept(const QString& url, const rt::Value& fields, const OnSuccess& onSuccess,
                  const OnFail& onFail, const QString& profileName = {});
    /// Kept answers become stale before the commit, and again after it: they may have been asked
    /// for meanwhile.
    void commit(const QString& path, const rt::Value& body, const std::function<void()>& makeStale,
                const OnSuccess& onSuccess, const OnFail& onFail);
    /// For a commit that leaves now and changes the results of a package.
    std::function<void()> dirtyingPackageResults();
    /// After a run that did not lead back to its list, which would have asked for the patch.
    void dropUnpatchedLists();
    void dirtyCalls(const QStringList& paths);
    /// Only the answer to these fields.
    void dirtyCall(const QString& path, const rt::Value& fields);
    // Returns a callback that passes data on to onSuccess and sends any other answer to onFail,
    // with url as the source of the failure. Use it for what is handed to the base class, which
    // does not make this check for a bare onSuccess.
    static OnSuccess expectingData(const QString& url, const OnSuccess& onSuccess,
                                   const OnFail& onFail);
    // Makes a KidoraErrorEvent from the reason and gives it the address as its source. Does
    // nothing when onFail is empty.
    static void failWith(const OnFail& onFail, const QString& reason, const QString& source);

    // False when there is no database proxy, as well as when the database reports that it could
    // not save.
    bool saveLoginToken(const QString& passportId, const QString& token);
    bool keepLoginToken(const QString& passportId, const rt::Value& answer);
    OnSuccess storingTokens(const QString& passportId, const OnSuccess& onSuccess,
                            const OnFail& onFail);
    void askForPassword(const User& user, KidoraErrorEvent& failure);

    void patchKeptResults(int courseId, int unitId, int packageId, const rt::Value& info);
    void askForPreview(const rt::Value& query, int repeatsLeft, const OnSuccess& onSuccess,
                       const OnFail& onFail);
    void sendFileRequest(const QString& url, const OnSuccess& onSuccess, const OnFail& onFail,
                         const StaticFileRequestProxy::Options& options = {});

    // Both fields are replaced together by a new token. dirtyAccessToken clears only the text,
    // which is enough, since a token without text is not used whatever its expiry.
    struct AccessToken {
        QString text;
        qint64 expiresAt = 0;  // on the server's clock
    };
    // Its expiresAt lies ten minutes before the expiry that the server named, so it is compared
    // with the present time directly.
    AccessToken _accessToken;
    // Rises with each dirtyAccessToken. A request remembers the count it left with, and its token
    // is kept only if that is unchanged: one that left at 2 and is answered at 3 serves its caller
    // but is not stored.
    int _droppedAccessTokens = 0;
    int _lastLogin = 0;
    bool _isUnitPackageInfoDirty = false;
    bool _isPatchDue = false;
    int _patchesAsked = 0;
    // Null until the first testNetStatus, then used again for later tests. It keeps the address it
    // was made with, so a later change of API_URL_HTTPS_BASE does not reach it.
    std::unique_ptr<VantuHttpService> _netTest;
};

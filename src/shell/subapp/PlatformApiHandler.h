#pragma once

#include "clientlib/subapp/ISubApp.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/subapp/BaseSubAppVo.h"
#include "shell/subapp/KeptAnswers.h"

#include <memory>
#include <optional>

class ServiceProxy;
class SubAppMdt;

/// The shell as the exercise player sees it during one run. Once the run has ended, answers that
/// were asked for still arrive, but nothing new is done.
class PlatformApiHandler : public IPlatformProxy {
public:
    PlatformApiHandler(const std::shared_ptr<SubAppMdt>& host, BaseSubAppVo vo,
                       std::shared_ptr<ISubApp> app, SubAppContext::Ptr context);
    /// Also takes away the bar or spinner that the run has left on the screen.
    void destroy();
    /// Whether answers are on their way to the server, also those of a run that has ended.
    static bool isCommitting();
    /// Whoever sends answers passes this on in place of the callback; until it is dropped, they are
    /// on their way.
    static Callback ofCommit(const Callback& callback);

    const BaseSubAppVo& appVo() const { return _vo; }
    /// Null after destroy().
    const std::shared_ptr<ISubApp>& app() const { return _app; }
    /// Whether another user has taken the place of the one whose run this is.
    bool isOfFormerUser() const;
    /// Empty without a current course.
    QString courseStyle() const;

    void quit() override;
    rt::Value getSessionIdentifier(const QString& = {}) override { return nullptr; }
    void showLoading() override;
    void updateLoading(double progress) override;
    void closeLoading(std::function<void()> callback = {}) override;
    void showWaiting() override;
    void closeWaiting() override;
    void message2platform(const QString& key, const rt::Value& data = {}, Callback callback = {},
                          Callback onFail = {}) final;
    rt::Value message2platformSync(const QString& key, const rt::Value& data = {}) override;
    const SubAppContext& context() const override { return *_context; }
    QString httpServerUrlBase() const override;
    QStringList dlcDomainPrefixList() const override;
    QString toNativePath(const QString& path, int storageDirType) const override;
    std::optional<UserData> userData() const override;
    void logstash(const QString& category, const rt::Value& data) override;

protected:
    /// A message of the sub-app, with its two ways of being answered. Either may be empty.
    struct Request {
        QString key;
        rt::Value data;
        Callback callback;
        Callback onFail;

        void answer(const rt::Value& value = {}) const;
        OnFail failure() const;
    };

    virtual void handle(const Request& request);
    /// The keys for uploading and assessing recordings, which both players send.
    void handleRecordingKey(const Request& request, const QString& gameName);
    /// Whether the pupil whose run this is, is signed in. If she is not, the request fails.
    bool mayCommit(const Request& request);
    /// Sends answers in her name. Those whose outcome the run does not wait for are kept until they
    /// have arrived.
    void commit(const Request& request, const rt::Value& body, const KeptAnswers::Send& send);
    void showPanel(const QString& type, const QString& text, const QString& title,
                   const Callback& onYes, const Callback& onNo = {});
    void send(const QString& notification, const rt::Value& body = {});
    static ServiceProxy& service();
    static QString passportId();

private:
    void getExerciseData(const Request& request);
    void finishExercise(const Request& request);
    void commitSubjective(const Request& request);
    void showMessage(const Request& request);
    void showMarkedPanel(const Request& request);
    void showParentConfirm(const Request& request);
    void playClick(const Request& request);
    void openReport(const Request& request);
    void endLoadingProfile(const Request& request);
    void countReport(const Request& request);
    void needLogin(const Request& request);
    void guestToLogin(const Request& request);
    void guestToRegister(const Request& request);
    void reportBrokenAssets(const Request& request);
    void getDeviceInfo(const Request& request);

    /// What the answers of this run are about: a unit or a book.
    QString subject() const;
    int recordMode();
    rt::Value recover(const char* key) const { return _context->recoverData[key]; }
    QString mode() const { return recover("curtMode").text(); }

    std::weak_ptr<SubAppMdt> _host;
    BaseSubAppVo _vo;
    std::shared_ptr<ISubApp> _app;
    SubAppContext::Ptr _context;
    QString _pupil;
    bool _isOfGuest;
    std::optional<int> _recordMode;
    bool _showsLoading = true;  // the host has put the bar up
    bool _showsWaiting = false;
    /// Until the run has ended.
    rt::Lifetime _run;
};

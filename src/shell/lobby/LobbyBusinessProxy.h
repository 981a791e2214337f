#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/service/ILobbyCache.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <QDate>

#include <functional>
#include <memory>

class ClassInvitations;
class SchoolLogoLoader;

/// Keeps what the lobby shows of the current pupil up to date. A run looks for invitations to
/// classes, homework, whether today's is done, the error bank, recommended courses and the logos of
/// the schools, one after the other, and asks the server only for what is stale.
class LobbyBusinessProxy : public rt::Proxy, public ILobbyCache {
public:
    LobbyBusinessProxy();
    ~LobbyBusinessProxy() override;
    using rt::Notifier::facade;

    /// Nothing happens while a run is under way, nobody is signed in, or the pupil has first steps
    /// to take.
    void startBusinessProcess();
    /// What was asked for is still stored when it comes.
    void stopBusinessProcess();

    void cleanCache() override;
    void dirtyHomeworkInfo() override {
        _dirtyHomeworkInfo = _dirtyRecommendCourses = true;
        ++_changes;
    }
    void dirtyErrorBankData() override {
        _dirtyErrorBankData = true;
        ++_changes;
    }
    void dirtyInviteMsgStatus() override;
    void dirtyTodayFinishedHomeworkData() override {
        _lastCheckFinishedHomeworkDate = {};
        ++_changes;
    }
    void dirtyRecommendCourseData() override { _dirtyRecommendCourses = true; }

    /// Chooses the recommended courses anew when they are stale.
    void checkRecommendCourse();

    rt::Value homeworkInfo = nullptr;  // courses with homework: {id, new, count}
    bool curtHasNewHomework = false;
    bool curtHasHomework = false;
    bool todayFinishedHomework = false;
    rt::Value errorBandkData = nullptr;
    bool hasErrorBankData() const { return errorBandkData.size() > 0; }

private:
    enum class Task { None, Invitations, Homework, DailyHomework, ErrorBank, Courses, Logos };

    bool isPupilHere() const;
    void forgetPupil();
    void dirtyResults();
    void run(Task task);
    void finish(Task task);

    void checkHomeworkInfo();
    void checkDailyFinishedHomework();
    void checkErrorBank();
    void checkSchoolLogo();
    void setHomeworkInfo(const rt::Value& courses);
    void setErrorBank(const rt::Value& units);
    QDate today() const;

    // What a task does with its answer, before the run that asked goes on in either case.
    OnSuccess storing(Task task, std::function<void(const rt::Value&)> store);
    OnFail failing(Task task, std::function<void()> note);

    Task _task = Task::None;  // the one that the run awaits
    bool _isGuest = false;
    QString _passportId;  // of the pupil whom the data are about
    std::unique_ptr<ClassInvitations> _invitations;
    bool _dirtyHomeworkInfo = true;
    QDate _lastCheckFinishedHomeworkDate;
    bool _dirtyErrorBankData = true;
    bool _dirtyRecommendCourses = true;
    int _changes = 0;  // how often something became stale
    std::unique_ptr<SchoolLogoLoader> _logos;
    rt::Lifetime _pupil;
    rt::Lifetime _run;
};

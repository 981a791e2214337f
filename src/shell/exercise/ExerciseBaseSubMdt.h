#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/TouchLock.h"
#include "runtime/facade/Facade.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/lists/Pager.h"

class ExerciseListMdt;
class LocalStorageProxy;
class ServiceProxy;

/// One of the lists of the exercise list screen. It is registered while it is the one that shows,
/// and keeps its view for the next time.
class ExerciseBaseSubMdt : public rt::Mediator {
public:
    ExerciseBaseSubMdt(const QString& name, ExerciseListMdt& mainMdt);

    void onRegister() override;
    void onRemove() override;
    /// Follows every registration.
    virtual void start(const rt::Value& data) = 0;
    virtual void btnBackTriggerHandler();
    /// The screen closes.
    virtual void destory() {}

protected:
    /// For the analytics.
    virtual QString pageName() const = 0;

    /// Builds a component of the screen's layout, which is disposed with the screen.
    shellui::SUContainer::Ptr createComponent(const QString& name);
    /// The list has its data: the pupil can go on, or back.
    void finishWaiting();
    /// Leaves for the lobby.
    OnFail dataFail();
    /// Ends a profile of how long the pupil waited for the list.
    void endProfile(const QString& profile, int courseId);

    const shellui::SUContainer::Ptr& mainView() const;
    ServiceProxy& service() const;
    LocalStorageProxy& storage() const;
    int curtCourseId() const;

    ExerciseListMdt& _mainMdt;
    /// Made with the view; hidden at the removal.
    std::optional<Pager> _pager;
    /// On the screen, while something of the list moves into place.
    rt::TouchLock _lock;
    /// From the registration to the removal.
    rt::Lifetime _shown;

private:
    QString _begunPage;
};

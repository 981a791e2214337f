#pragma once

#include "runtime/base/Lifetime.h"
#include "shell/core/model/courses/UserCourseVo.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <functional>

namespace rt {
class Facade;
}

/// Where the lobby leads, and who may go there: most doors need the network and a pupil who is
/// signed in, and say so or ask for it.
class LobbyDoors {
public:
    explicit LobbyDoors(rt::Facade& facade) : _facade(facade) {}

    /// `isInvited`: the entry called the pupil by moving.
    void homework(bool isInvited);
    void errorBank();
    void videos();
    void library();
    void reward();
    void gold();
    void scan();
    /// The callback runs when nobody can be signed in.
    void user(const OnFail& onFail);
    void courseManager();
    /// Runs the callback when the shelf of courses is there.
    void exercise(bool isInvited, const std::function<void()>& showShelf);
    /// Makes it the current one. False when the pupil cannot enter it now.
    bool chooseCourse(const UserCourseVo& course);
    /// The exercises of the current course.
    void practice();
    void addRecommended(const UserCourseVo& course);

    void showNoLogin();

private:
    bool checkWebConnectToMsg();
    void whenSignedIn(const std::function<void()>& action);
    void enter(const QString& page, const rt::Value& payload = {});
    /// Without the lobby's music.
    void leaveFor(const QString& page, const rt::Value& payload = {});
    void popUp(const QString& screen);
    void cameraAnswered(bool isAllowed);
    void scanNow();

    rt::Facade& _facade;
    rt::Lifetime _cameraQuestion;
    rt::Lifetime _life;
};

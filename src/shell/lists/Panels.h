#pragma once

#include "shell/core/model/service/KidoraErrorEvent.h"

#include <functional>

/// What the screens with lists tell and ask the pupil. Answers come later: bind them to a lifetime.
class Panels {
public:
    using Call = std::function<void()>;

    static inline const QString MSG_LEAVE_DOWNLOAD = "退出会中断下载哦~是否要现在退出？";
    static inline const QString MSG_DATA_FAIL = "获取数据出错了!!";

    /// A plain panel, or one that counts as an error.
    enum class Kind { Plain, Error };
    static void tell(const QString& text, Kind kind = Kind::Plain);
    /// Unless the failure has had its panel.
    static void tellFailure(const KidoraErrorEvent::Ptr& failure, const QString& text,
                            Kind kind = Kind::Plain);
    /// Also what is kept from a guest.
    static void tellNewcomer(const KidoraErrorEvent::Ptr& failure, const QString& text);
    /// False, with a warning, when the tablet is offline.
    static bool checkNetwork();
    static void ask(const QString& question, const Call& onYes, const Call& onNo = {},
                    const QString& title = "");
    /// Runs the call when a parent has opened the gate.
    static void askParent(const Call& onPassed);
    /// Opens the popup in which the pupil joins a class, and runs the call when she has.
    static void askToJoinClass(const Call& onJoined);

    static void askToLeaveDownload(const Call& onYes, const QString& question = {});
    static void tellDownloadFailed();
    /// A screen cannot get its data: says so, unless the failure has, and enters the lobby.
    static void leaveForLobby(const KidoraErrorEvent::Ptr& failure,
                              const QString& text = MSG_DATA_FAIL, Kind kind = Kind::Error);

    static void showWaiting();
    static void closeWaiting();
    static void playSound(const QString& name);
    static void playClick();
};

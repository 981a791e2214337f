#pragma once

#include "clientlib/shellui/texts/SUFTextInput.h"
#include "runtime/base/Clock.h"
#include "runtime/display/TouchLock.h"
#include "runtime/display/Tween.h"

#include <QStringList>

/// The panel of the login popup in which an account and its password are typed.
class LoginPanel {
public:
    /// The logos are suffixes of the names of pictures that only pupils see.
    LoginPanel(shellui::SUContainer::Ptr view, const QStringList& logos);
    ~LoginPanel();

    const shellui::SUContainer::Ptr& view() const { return _view; }
    template <class T = rt::DisplayObject>
    std::shared_ptr<T> part(const QString& name) const {
        return _view->getItem<T>(name);
    }

    /// For pupils, or for parents who sign a child in. Both fields become empty.
    void draw(bool isForParents);
    /// Shrinks away and comes back; `redraw` is called in between.
    void zoomPanelChangeType(const std::function<void()>& redraw);
    /// Shows an account number that the pupil need not type; none with an empty one.
    void prefill(const QString& pid);

    QString account() const;
    QString password() const { return _pwInput->text(); }
    void endTyping() { _pwInput->clearFocus(); }
    bool recordPw() const;
    void setRecordPw(bool isRecorded);

    void showTipError(const QString& text);
    void hideTipError();

private:
    void focusAccount();
    void softKeyboardMoved(bool isOpen);
    void tweenVantuLoginToPos(double y);

    shellui::SUContainer::Ptr _view;
    QStringList _partsForPupils{"btnRegister", "btnRetrieve", "btnParentLogin"};
    std::shared_ptr<rt::TextInput> _pidInput;
    std::shared_ptr<rt::TextInput> _pwInput;
    QString _pid;
    bool _firstFocused = false;  // the account number still is a label over its field
    rt::Clock::TimerId _liftTimer = 0;
    std::shared_ptr<rt::Tween> _lift;
    rt::TouchLock _zooming;
    rt::Lifetime _life;
};

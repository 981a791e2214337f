#pragma once

#include <QString>
#include <QStringList>

#include <functional>

namespace rt {

/// Alerts, toasts and the waiting dialog of the tablet's system, drawn on the native stage above
/// everything else. While an alert or the waiting dialog is open they take all touches and keys.
namespace dialogs {

/// One to three buttons; `pressed` gets the number of the button, after the alert has gone. The
/// back key closes a cancelable one, and `pressed` gets `dismissed`. A new alert takes the open one
/// off the screen, whose callback never runs.
void showAlert(const QString& title, const QString& text, const QStringList& buttons,
               std::function<void(int)> pressed, bool isCancelable = false);
constexpr int dismissed = -1;
bool isAlertOpen();

enum class ToastPlace { Bottom, Center, Top };
void showToast(const QString& text, bool isLong = false, ToastPlace place = ToastPlace::Bottom);

void showWaiting(const QString& title, const QString& text);
/// Both do nothing while no waiting dialog is open.
void updateWaiting(const QString& text);
void closeWaiting();

}  // namespace dialogs

}  // namespace rt

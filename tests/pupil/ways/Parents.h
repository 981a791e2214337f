#pragma once

#include "pupil/ways/Ways.h"

namespace ways {

inline const QString PARENT_PASSWORD = "parent123";

/// On the open login panel.
void turnToParents(Pupil& pupil);
/// By "btnQQLogin" or "btnWeiboLogin", until the page shows.
void openAuthorizePage(Pupil& pupil, const QString& button);
/// Until the web view shows a page whose address holds this.
void waitForWebPage(Pupil& pupil, const QString& address);
/// At shares of its width and height.
void tapWebPage(Pupil& pupil, QPointF share);
/// Fills the school's page in and agrees, until the web view has gone.
void authorize(Pupil& pupil, const QString& phone);

}  // namespace ways

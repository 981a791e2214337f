#pragma once

#include <QStringList>

/// The asset groups that a list frees when it is entered: those of all other lists. It is named by
/// its ScreenName.
QStringList groupsOfOtherLists(const QString& list);

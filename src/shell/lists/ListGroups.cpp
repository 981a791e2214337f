/*
 * Lists the asset groups of each list and joins those of the lists that do not own the given name.
 */
#include "shell/lists/ListGroups.h"

#include "shell/constant/ScreenName.h"
#include "shell/subapp/RunConst.h"

QStringList groupsOfOtherLists(const QString& list) {
    const QStringList groupsByList[] = {{ScreenName::EXERCISE_LIST},
                                        {ScreenName::VIDEO_LIST},
                                        {ScreenName::ERROR_BANK, RunSource::HISTORY_ERRORBANK},
                                        {ScreenName::LIBRARY, ScreenName::WORK_VIDEO}};
    QStringList others;
    // ScreenName::WORK_VIDEO spares the library's groups too, and a name found in no row yields
    // all groups.
    for (const QStringList& groups : groupsByList)
        if (!groups.contains(list)) others += groups;
    return others;
}

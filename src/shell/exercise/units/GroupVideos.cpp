/*
 * Brings one video of the unit list to the screen. start() waits until the show is prepared, then
 * plays at once or loads the large cover first; both ways end in play(). The current video in
 * _setting also tells which cover was loaded last.
 */
#include "shell/exercise/units/GroupVideos.h"

#include "shell/constant/UMConst.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/exercise/units/ExerciseMvDelegate.h"

namespace {

MvStorageDelegate& videos() {
    return KidoraFacade::getInstance().proxy<LocalStorageProxy>()->mvDelegate();
}

}  // namespace

GroupVideos::GroupVideos(const rt::DisplayObject::Ptr& list, const rt::Image::Ptr& loadingPic,
                         std::function<void()> onQuit)
    : _show(_setting, std::make_shared<ExerciseMvDelegate>(_setting),
            {.list = list,
             .loadingPic = loadingPic,
             .listPage = UMConst::PAGE_PR_UNIT_LIST,
             .playPage = UMConst::PAGE_PR_MV_PLAY,
             .courseOf = [this](const QString&) { return _courseId; },
             .onQuit = std::move(onQuit)}) {}

void GroupVideos::start(const GroupEntry& video) {
    // Set before prepare(), because courseOf answers with this member whatever key it is asked
    // about.
    _courseId = video.courseId;
    _show.prepare([this, key = video.mv] {
        if (key == _setting.getCurtPlayVideo())
            play(key);
        else
            loadCover(key);
    });
}

/// Only one large cover is kept.
void GroupVideos::loadCover(const QString& key) {
    Panels::showWaiting();
    // The old name must be read before play() runs, since that resets the setting.
    if (const QString last = _setting.getCurtPlayVideo(); !last.isEmpty())
        KidoraFacade::getInstance().proxy<LoadProxy>()->assetManager()->removeAsset(
            last, AssetsConstant::GROUP_MV_COVER);
    videos().loadMvCover(_life.bind([this, key] {
        play(key);
        Panels::closeWaiting();
    }),
                         {{.name = key, .courseId = _courseId, .isIcon = false}});
}

void GroupVideos::play(const QString& key) {
    // Without the reset, the video would join those of earlier rounds instead of being alone.
    _setting.reset();
    _setting.add(key, videos().getMvLocalPath(key, _courseId), true);
    _show.play(key);
}

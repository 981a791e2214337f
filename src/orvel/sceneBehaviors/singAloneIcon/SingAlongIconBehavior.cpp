/*
 * Finds the page's video, gives it to a player that draws behind the module view, and keeps the
 * control images in step with it. The buttons go through setPlaying(), setLoop() and stop(), which
 * change image and player together. A video that is not in the content folder is copied to _copy,
 * which has to outlive the player.
 */
#include "orvel/sceneBehaviors/singAloneIcon/SingAlongIconBehavior.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/plugins/path/AppPathFilterPlugin.h"
#include "orvel/plugins/scene/SceneLoaderPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/common/utils/StampHelper.h"
#include "orvel/sceneBehaviors/singAloneIcon/VideoTextureOnDevice.h"
#include "runtime/base/Directories.h"

namespace orvel::singAloneIcon {
namespace {

using Page = SingAlongIconBehavior;

}  // namespace

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    _player = std::make_unique<VideoTextureOnDevice>(fileOf(videoName()), *mModuleView,
                                                     screenAroundPage());
    // Only the image changes here, as the player rewinds by itself. A looping video does not call
    // this, so its pause image stays.
    _player->onPlayComplete = [this] { showPlaying(false); };
    showPlaying(false);
    setLoop(false);
    onRelease(*control("imgPlayPause"), _life, [this] { setPlaying(!_showsPause); });
    onRelease(*control("imgIsLoop"), _life, [this] { setLoop(!_player->isLoop); });
    onRelease(*control("imgStop"), _life, [this] { stop(); });
    StampHelper::addVersionStamp(*mModuleView);
}

QString Page::videoName() const {
    const auto& questions = exercise().questions;
    // The first question's video comes first, then the first preload.
    const QString named =
        questions.empty() ? QString() : questions.front()->questionStem->videoPath;
    return named.isEmpty() ? exercise().preloads.value(0) : named;
}

QString Page::fileOf(const QString& name) {
    const QString inFolder = mAppPathFilterPlugin->filterSceneDLCPath(name);
    if (QFile::exists(rt::localFile(inFolder))) return inFolder;
    const auto video = mRootEntity->getPlugin(SCENE_LOADER_PLG)->readContent(name);
    // With no video to be had, the player still gets the folder path and reports the failure
    // itself.
    if (!video) return inFolder;
    _copy.emplace(rt::directoryPath(rt::Directory::Temporary) + "/song-XXXXXX.mp4");
    // The player opens the copy by its name, so all bytes have to be written out first; a short
    // write counts as a failure.
    const bool isCopied = _copy->open() && _copy->write(*video) == video->size() && _copy->flush();
    return isCopied ? _copy->fileName() : inFolder;
}

rt::Image::Ptr Page::control(const QString& name) const {
    return mModuleView->getItem<plumo::SUContainer>("conControlPanel")->getItem<rt::Image>(name);
}

void Page::setPlaying(bool isPlaying) {
    showPlaying(isPlaying);
    isPlaying ? _player->resumeStream() : _player->pauseStream();
}

void Page::showPlaying(bool isPlaying) {
    _showsPause = isPlaying;
    // The button borrows its texture from one of two other images in the panel.
    control("imgPlayPause")->setTexture(control(isPlaying ? "imgPause" : "imgPlay")->texture());
}

void Page::setLoop(bool isLoop) {
    _player->isLoop = isLoop;
    control("imgIsLoop")->setTexture(control(isLoop ? "imgLoop" : "imgLoopDisable")->texture());
}

void Page::stop() {
    showPlaying(false);
    _player->stopStream();
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    stop();
    setLoop(false);
}

void Page::onDestroy() {
    // The player closes its stream before the temporary file it may be reading is removed.
    _player.reset();
    _copy.reset();
    PageBehavior::onDestroy();
}

}  // namespace orvel::singAloneIcon

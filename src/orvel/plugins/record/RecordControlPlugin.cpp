/*
 * Keeps what a recorder needs to remember, such as its mode, times, current track and last levels,
 * and moves the state on start and stop without touching a device. initRecord() sets up a page's
 * session, and destroyRecord() ends it, returning to idle and taking the listeners. Log records
 * are completed here and sent to the host through the inside pipeline, if there is one.
 */
#include "orvel/plugins/record/RecordControlPlugin.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"

#include <numeric>

namespace orvel {
namespace {

/// From the oldest level to the newest.
constexpr std::array WEIGHTS{0.069, 0.108, 0.169, 0.269, 0.385};

}  // namespace

void RecordControlPlugin::onInit() {
    EventEmitterPlugin::onInit();
    if (mRootEntity)
        mAppMessagePipelinePlugin = mRootEntity->getPlugin(INSIDE_MESSAGE_PIPELINE_PLG);
}

void RecordControlPlugin::onDestroy() {
    // The call is virtual, so a derived recorder releases its device here, while the pipeline is
    // still set.
    destroyRecord();
    mAppMessagePipelinePlugin = nullptr;
    EventEmitterPlugin::onDestroy();
}

void RecordControlPlugin::initRecord(const QString& gameName, bool, double gap, double wait,
                                     double duration, int trackNums, bool useVadMood) {
    mIsRecordInited = true;
    mGameName = gameName;
    mTrackNums = trackNums;
    // The qualified name keeps overrides out: VocetRecordControlPlugin passes milliseconds
    // already, and its changeRecordMode() would multiply them again, turning a gap of 1 into
    // 1000000.
    RecordControlPlugin::changeRecordMode(gap, wait, duration, useVadMood);
}

void RecordControlPlugin::destroyRecord() {
    mIsRecordInited = false;
    mVolumeArr = {};
    mState = STATE_IDLE;
    mIgnoreServeError = false;
    removeEventListeners();
}

void RecordControlPlugin::changeRecordMode(double gap, double wait, double duration,
                                           bool useVadMood) {
    mGapTime = gap;
    mWaitTime = wait;
    mDurationTime = duration;
    mUseVadMood = useVadMood;
}

void RecordControlPlugin::startRecord(int trackIndex) {
    mState = STATE_RECORD;
    mVolumeArr = {};
    mTrackIndex = trackIndex;
    mStopAutomatic = true;
}

void RecordControlPlugin::stopRecord(int trackIndex) {
    mState = STATE_IDLE;
    mTrackIndex = trackIndex;
    mStopAutomatic = false;
}

void RecordControlPlugin::startPlayback(int trackIndex) {
    mState = STATE_PLAYBACK;
    mTrackIndex = trackIndex;
}

void RecordControlPlugin::stopPlayback(int trackIndex) {
    mState = STATE_IDLE;
    mTrackIndex = trackIndex;
}

double RecordControlPlugin::getSmoothVolume(double value) {
    // Drops the oldest level to make room at the end. The weights add up to 1; after the zeros of
    // a new take, a level of 1 gives 0.385, and a second one 0.654.
    std::shift_left(mVolumeArr.begin(), mVolumeArr.end(), 1);
    mVolumeArr.back() = value;
    return std::inner_product(mVolumeArr.begin(), mVolumeArr.end(), WEIGHTS.begin(), 0.0);
}

void RecordControlPlugin::recordLogstash(const QString& event, rt::Value record,
                                         bool refreshDevice) {
    // Forgetting both makes an override that caches them ask the device again.
    if (refreshDevice) mAudioInputs = mAudioOutputs = std::nullopt;
    record.set("event", event);
    record.set("audio_inputs", audio_inputs());
    record.set("audio_outputs", audio_outputs());
    record.set("game_name", mGameName);
    if (mAppMessagePipelinePlugin) mAppMessagePipelinePlugin->callAsync(SEND_LOG, record);
}

}  // namespace orvel

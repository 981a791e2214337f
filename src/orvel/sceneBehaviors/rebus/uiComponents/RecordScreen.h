#pragma once

#include "orvel/data/LibraryMP3VO.h"
#include "orvel/sceneBehaviors/common/uiComponents/RecordPanel.h"

namespace orvel::rebus {

/// Where the pupil reads her sentence aloud, if she likes. Each take is uploaded at once. It
/// prepares the recorder, and releases it when it is disposed.
class RecordScreen : public RecordPanel {
public:
    static constexpr int TRACKS = 10;

    /// She goes on. Its data is the Parcel<LibraryMP3VO> of her last upload, if there was one.
    static inline const QString RECORD_COMPLETE = "record_complete";
    static inline const QString RECORD_OR_PLAYBACK = "record_or_playback";
    static inline const QString RECORD_OR_PLAYBACK_FINISH = "record_or_playback_finish";

    RecordScreen();

    bool isLastQuestion = false;
    /// For each gap.
    void waitRecord();

    void dispose() override;

protected:
    void onInit() override;

private:
    void prepareRecorder();
    void startRecord();
    void onRecordFinish(bool isSuccess);
    void onUploadFinish(const rt::Value& result);
    void onPlaybackClick();
    void onPlaybackFinish();
    void goOn();
    void rest(bool hasPlayback);

    std::optional<LibraryMP3VO> mRecordVO;
    rt::TouchLock _sceneLock;
};

}  // namespace orvel::rebus

#pragma once

#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "runtime/text/TextField.h"
#include "shell/lists/WaitingTaps.h"

/// The selected video: its cover and names, and the buttons to download and play it.
class VideoShowView : public shellui::SUContainer {
public:
    static inline const QString EVT_START_VIDEO = "evt_start_video";
    static inline const QString EVT_PLAY_MODE_CHANGE = "evt_play_mode_change";
    static inline const QString EVT_DOWNLOAD_VIDEO_UNIT_RES = "evt_download_video_unit_res";

    void onCreateComplete() override;
    void dispose() override;

    /// Lays the cover over its shadow.
    void updateCoverLayout();
    /// Null for the default cover.
    void updateCoverTextrue(const rt::Texture::Ptr& cover);
    void updatePlayMode(bool isPlayAll);
    void setBtnDownloadVisible(bool isVisible) { offer("btnDownload", isVisible); }
    void setBtnStartVisible(bool isVisible) { offer("startBtn", isVisible); }

    auto dlProgress() const { return getItem<shellui::SUMaskProgressBar>("dlProgress"); }
    auto txtVideoName() const { return getItem<rt::TextField>("txtVideoName"); }
    auto txtCourseName() const { return getItem<rt::TextField>("txtCourseName"); }

private:
    void sendOnTap(const QString& button, const QString& event);
    void offer(const QString& button, bool isOffered);

    rt::Texture::Ptr _defaultCover;
    WaitingTaps _taps;
};

/*
 * Gives the function names of the speech extension as text constants, with no code that runs. The
 * text is what counts: the compiler catches a misspelt constant, but not a changed text.
 */
#pragma once

/// The functions of the speech extension.
struct VocetApis {
    // Makes the struct a mere scope for its constants, of which no object can be made.
    VocetApis() = delete;

    // These two lack the "vantu_sas" of the names below, so no common prefix may be assumed. As
    // auto makes each constant a const char*, == between two of them compares addresses, not
    // letters.
    static constexpr auto IS_SUPPORTED = "ane_isSupported";
    static constexpr auto SET_LOG_LEVEL = "ane_setLogLevel";
    static constexpr auto GET_VERSION = "ane_vantu_sas_version";
    static constexpr auto INITIALIZE = "ane_vantu_sas_initialize";
    static constexpr auto TERMINATE = "ane_vantu_sas_terminate";
    // The limit that SpeechSession::prepare keeps is its maxTrackCount: 1 to 256 pass, 0 and 257
    // are refused.
    static constexpr auto GET_MAX_TRACK_COUNT = "ane_vantu_sas_get_max_track_count";
    static constexpr auto GET_DEFAULT_TRACK_COUNT = "ane_vantu_sas_get_default_track_count";
    // The assess and upload groups are built alike: a bare name, then the same with _dev and _prd
    // at its end.
    static constexpr auto GET_DEFAULT_ASSESS_URL = "ane_vantu_sas_get_default_assess_url";
    static constexpr auto GET_DEFAULT_ASSESS_URL_DEV = "ane_vantu_sas_get_default_assess_url_dev";
    static constexpr auto GET_DEFAULT_ASSESS_URL_PRD = "ane_vantu_sas_get_default_assess_url_prd";
    static constexpr auto GET_DEFAULT_UPLOAD_URL = "ane_vantu_sas_get_default_upload_url";
    static constexpr auto GET_DEFAULT_UPLOAD_URL_DEV = "ane_vantu_sas_get_default_upload_url_dev";
    static constexpr auto GET_DEFAULT_UPLOAD_URL_PRD = "ane_vantu_sas_get_default_upload_url_prd";
    static constexpr auto NEW_INSTANCE = "ane_vantu_sas_new";
    static constexpr auto FREE_INSTANCE = "ane_vantu_sas_free";
    static constexpr auto PREPARE = "ane_vantu_sas_prepare";
    static constexpr auto RECORD_MODE = "ane_vantu_sas_record_mode";
    static constexpr auto SET_RECORD_MODE = "ane_vantu_sas_set_record_mode";
    static constexpr auto CLEANUP = "ane_vantu_sas_cleanup";
    // The constants say URL where the texts say assessor_uri and uploader_uri, so a text cannot be
    // derived from its constant.
    static constexpr auto GET_ASSESS_URL = "ane_vantu_sas_get_assessor_uri";
    static constexpr auto SET_ASSESS_URL = "ane_vantu_sas_set_assessor_uri";
    static constexpr auto GET_UPLOAD_URL = "ane_vantu_sas_get_uploader_uri";
    static constexpr auto SET_UPLOAD_URL = "ane_vantu_sas_set_uploader_uri";
    static constexpr auto START_RECORD = "ane_vantu_sas_start_record";
    static constexpr auto STOP_RECORD = "ane_vantu_sas_stop_record";
    // Dropping goes further than stopping: SpeechSession::dropTake also puts back what the track
    // held before.
    static constexpr auto DROP_RECORD = "ane_vantu_sas_drop_record";
    static constexpr auto START_PLAYBACK = "ane_vantu_sas_start_playback";
    // SpeechSession has one play for both forms; "start" and "end" in the order make the
    // difference.
    static constexpr auto START_PLAYBACK_RANGE = "ane_vantu_sas_start_playback_range";
    static constexpr auto STOP_PLAYBACK = "ane_vantu_sas_stop_playback";
    static constexpr auto ASSESS_RECORD = "ane_vantu_sas_assess_record";
    static constexpr auto ASSESS_CANCEL = "ane_vantu_sas_assess_cancel";
    static constexpr auto ASSESS_RECORD_WITH_PARAMS = "ane_vantu_sas_assess_record_with_params";
    static constexpr auto UPLOAD_RECORD = "ane_vantu_sas_upload_record";
    // The text ends in upload_multi, without "record". SpeechSession::upload tells the two kinds
    // apart by whether "index" is a list.
    static constexpr auto UPLOAD_MULTI_RECORD = "ane_vantu_sas_upload_multi";
    static constexpr auto UPLOAD_CANCEL = "ane_vantu_sas_upload_cancel";
    // Another text that departs from its constant: it says track_data.
    static constexpr auto GET_RECORD = "ane_vantu_sas_track_data";
    static constexpr auto AUDIO_START_CALLBACK = "ane_vantu_sas_set_on_audio_start_callback";
    static constexpr auto SET_USER_AGENT = "ane_vantu_sas_set_useragent";
    static constexpr auto GET_ERROR_STRING = "ane_vantu_sas_error_string";
    static constexpr auto SET_METADATA_AT_TRACK_INDEX = "ane_vantu_sas_set_metadata_at_track_index";
    static constexpr auto IS_TRACK_RECORDED = "ane_vantu_sas_track_is_recorded";
    static constexpr auto GET_AUDIO_CURRENT_INPUTS = "ane_vantu_sas_audio_current_inputs";
    static constexpr auto GET_AUDIO_CURRENT_OUTPUTS = "ane_vantu_sas_audio_current_outputs";
    static constexpr auto PAUSE_RECORD = "ane_vantu_sas_pause_record";
    static constexpr auto RESUME_RECORD = "ane_vantu_sas_resume_record";
    static constexpr auto PAUSE_PLAYBACK = "ane_vantu_sas_pause_playback";
    static constexpr auto RESUME_PLAYBACK = "ane_vantu_sas_resume_playback";
    static constexpr auto GET_TRACK_DURATION = "ane_vantu_sas_track_duration";
    static constexpr auto TRACK_RESET = "ane_vantu_sas_track_reset";
    // Just one letter sets this text apart from the one above: tracks_reset against track_reset.
    static constexpr auto TRACKS_ALL_RESET = "ane_vantu_sas_tracks_reset";
};

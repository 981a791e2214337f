/*
 * Helps the speech service's callers: names the app to the service, turns error codes into texts,
 * judges HTTP statuses and reads answers. judge() decides whether a response is accepted and
 * counts expired tokens between calls. VocetAnswer::read() parses the response and builds the
 * score result with resultOf(), which uses scoreOf() for the whole and for each word.
 */
#include "ane/VocetUtils.h"

#include "ane/extension/VocetErrorCode.h"
#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/mobile/MobileNativeInfo.h"
#include "runtime/base/Device.h"
#include "runtime/base/Json.h"

namespace {

constexpr int maxRenewals = 2;

DsrResult::Score scoreOf(const rt::Value& json) {
    const double score = json["score"].toNumber();
    // Without a display score the plain score is shown.
    const rt::Value shown = json["display_score"];
    return {score, shown.isNone() ? score : shown.toNumber(), json["pass_result"].text()};
}

DsrResult resultOf(const rt::Value& json) {
    DsrResult result{.whole = scoreOf(json),
                     .sentence = json["sentence"].text(),
                     .audioQuality = json["audio_quality"].text(),
                     .frames = json["frames"].toNumber(),
                     .json = json};
    const rt::Value words = json["frame_stats"];
    for (const rt::Value& word : words.items())
        result.frameStats.push_back({scoreOf(word), word["word"].text()});
    return result;
}

}  // namespace

QString VocetUtils::getVocetName(const QString& passportId) {
    const AppInfo& app = MobileNativeInfo::appInfo();
    const QString pupil = passportId.isEmpty() ? QString() : "; passport_id:" + passportId;
    // All values are filled in by one arg() call, so a percent sign in one is not taken for a
    // placeholder. App demo, version 12 and pupil 7 give "demo/12 (Android; ARM; passport_id:7)";
    // without a pupil the last part is left out.
    return QString("%1/%2 (%3; %4%5)")
        .arg(app.id, app.versionCode(), rt::device().os, rt::device().cpuArchitecture, pupil);
}

QString VocetUtils::textForPupil(int errorCode) {
    if (errorCode == VocetErrorCode::POSTER_NETWORK_ERROR) return VOCET_ERROR_NETWORK;
    if (errorCode == VocetErrorCode::POSTER_SERVER_ERROR) return VOCET_ERROR_REMOTE_SERVER;
    // An unavailable microphone is explained as a missing permission, with a text for each mobile
    // system. Other codes, and this one on a desktop, give a null string.
    if (errorCode != VocetErrorCode::AUDIO_DEVICE_UNAVAILABLE) return {};
    if (EnvUtil::isIOS()) return VOCET_ERROR_NOT_PERMISSION_IOS;
    return EnvUtil::isAndroid() ? VOCET_ERROR_NOT_PERMISSION_ANDROID : QString();
}

VocetStatusCheck::Verdict VocetStatusCheck::judge(int status, bool acceptsServerFailure) {
    // The first two 401 answers ask for a new token, the third is rejected. Only an accepted
    // answer sets the count back; other rejections leave it.
    if (status == 401)
        return ++_tokenOverdue <= maxRenewals ? Verdict::RenewToken : Verdict::Reject;
    // Integer division takes in 500 to 599: 503 / 100 is 5.
    const bool isAccepted = status == 200 || (acceptsServerFailure && status / 100 == 5);
    if (!isAccepted) return Verdict::Reject;
    _tokenOverdue = 0;
    return Verdict::Accept;
}

VocetAnswer VocetAnswer::read(const QString& response) {
    VocetAnswer answer{.json = rt::jsonOrNull(response.toUtf8())};
    answer.uploadResult = answer.json["upload_result"].text();
    // The result is JSON inside a JSON string, so it is parsed a second time. If that gives no
    // object, dsrResult stays as it was initialized.
    const rt::Value result = rt::jsonOrNull(answer.json["dsr_result"].text().toUtf8());
    if (result.isObject()) answer.dsrResult = resultOf(result);
    return answer;
}

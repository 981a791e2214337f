/*
 * Drives the update of one record: execute claims it through isUpdating, ends at once if its data
 * is fresh, and otherwise lets the subclass fetch with fetchText or fetchBytes. closeUpdate gives
 * the record back and completes the command; a failed request leads there too. Until the answer
 * comes, the request keeps the command alive.
 */
#include "shell/core/controller/config/UpdateCfgBaseCmd.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/service/StaticFileRequestProxy.h"

const rt::Logger& UpdateCfgBaseCmd::log() {
    static const rt::Logger logger("UpdateCfgCmd");
    return logger;
}

void UpdateCfgBaseCmd::execute(const rt::Notification&) {
    const ConfigFileVo::Ptr vo = facade().proxy<UpdateConfigProxy>()->getCfgFileVoByKey(_key);
    // The flag belongs to the command that set it, so this one ends without touching it.
    if (vo->isUpdating) return commandComplete();
    _record = vo;
    _record->isUpdating = true;
    const bool isFresh = !_record->cfgData.isNone() && !checkTimeOut();
    if (isFresh) return closeUpdate();
    update();
}

void UpdateCfgBaseCmd::closeUpdate() {
    // Taking the record out first means that a repeated call cannot clear a flag another command
    // has set since.
    if (const auto vo = std::exchange(_record, nullptr)) vo->isUpdating = false;
    commandComplete();
}

bool UpdateCfgBaseCmd::checkTimeOut() const {
    if (!_record || !_record->lastUpdateTime.isValid()) return true;
    const qint64 age = _record->lastUpdateTime.msecsTo(rt::clock().now());
    // The absolute value covers a clock that was set back: a last update lying CHECK_TIME_DELAY or
    // more in the future counts as too old as well.
    return std::abs(age) >= UpdateConfigProxy::CHECK_TIME_DELAY;
}

bool UpdateCfgBaseCmd::checkVersionOutOfDate(const ConfigFileVo& vo) {
    // The text "null" counts as no version, so "null" is out of date even against a remote "null".
    const bool isUnknown = vo.version.isEmpty() || vo.version == "null";
    return isUnknown || vo.version != vo.remoteVersion;
}

void UpdateCfgBaseCmd::fetchText(const QString& url, std::function<void(const QString&)> use) {
    fetch(url, true, [use = std::move(use)](const rt::Value& text) { use(text.text()); });
}

void UpdateCfgBaseCmd::fetchBytes(const QString& url, std::function<void(const QByteArray&)> use) {
    fetch(url, false,
          [use = std::move(use)](const rt::Value& content) { use(content.as<rt::Bytes>()->data); });
}

void UpdateCfgBaseCmd::fetch(const QString& url, bool isText,
                             std::function<void(const rt::Value&)> use) {
    const auto self = shared_from_this();
    // Both callbacks hold self, because the functions passed in by subclasses capture a bare this.
    facade().proxy<StaticFileRequestProxy>()->sendFileRequest(
        url, [self, use = std::move(use)](const rt::Value& content) { use(content); },
        [self, this](const KidoraErrorEvent::Ptr&) { closeUpdate(); }, {.isText = isText});
}

std::optional<rt::Value> UpdateCfgBaseCmd::decode(const QByteArray& json,
                                                  const QString& complaint) {
    try {
        const rt::Value value = rt::Value::fromJson(json);
        // Valid JSON such as [1] is refused too, as the callers look up members by name.
        if (value.isObject()) return value;
        log().error(complaint + "no object");
    } catch (const rt::Error& error) {
        log().error(complaint + error.message());
    }
    return std::nullopt;
}

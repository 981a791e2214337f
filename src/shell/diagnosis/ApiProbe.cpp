/*
 * Lists the addresses of the network test and judges the answers to them. An answer passes when
 * its status is the expected one and, for Json probes, its body parses and does not refuse. Other
 * types are judged by status alone.
 */
#include "shell/diagnosis/ApiProbe.h"

#include "runtime/base/Error.h"
#include "shell/core/model/config/EnvProxy.h"

namespace {

std::optional<QString> faultOfJson(const QByteArray& body) {
    try {
        const rt::Value answer = rt::Value::fromJson(body);
        // An object without a "status" is no refusal; {"status":false} is one, and its whole body
        // becomes the reason.
        const bool isRefusal =
            answer.isObject() && answer.has("status") && !answer["status"].toFlag();
        if (answer.isNone() || isRefusal) return QString::fromUtf8(body);
        return {};
    } catch (const rt::Error& error) {
        // A body that does not parse is a fault too, with the parser's message as reason.
        return error.what();
    }
}

}  // namespace

std::vector<ApiProbe> ApiProbe::listOf(const EnvProxy& env) {
    const auto at = [&](const char* base, const QString& path) {
        return env.ofProduction(base) + path;
    };
    return {
        {"获取Pemora教材配置文件", at("courseBaseUrl", "vorizeviz_all_in_one.conf.json"),
         Type::Json},
        {"获取题目资源文件", at("dlcBaseUrl", env.ofProduction("apiTestPackageFile")),
         Type::ByteArray},
        {"获取Pemora题目模板文件", at("staticDataBaseUrl", "module.txt"), Type::Json},
        {"获取Pemora模板md5文件", at("staticDataBaseUrl", "v0/md5.txt"), Type::Json},
        {"获取upload server跨域策略文件", at("uploadBaseUrl", "/crossdomain.xml"), Type::Xml},
        {"获取dsr server跨域策略文件", at("apiTestSpeechUrl", "/crossdomain.xml"), Type::Xml},
        {"请求生成游客", at("serviceBaseUrl", "/init_guest"), Type::Json},
        {"请求注册", at("serviceHttpsBaseUrl", "/register_token?type=test"), Type::Json},
    };
}

std::optional<QString> ApiProbe::faultOf(int status, const QByteArray& body) const {
    const std::optional<QString> reason = type == Type::Json ? faultOfJson(body) : std::nullopt;
    if (status == expectCode && !reason) return {};
    // A 404 without a reason gives "404|null". A refusal sent with status 200 still fails, as
    // "200|" and the body.
    return QString::number(status) + "|" + reason.value_or("null");
}

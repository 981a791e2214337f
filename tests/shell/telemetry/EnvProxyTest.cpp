/*
 * Builds the environment settings from a small configuration object and checks what they set
 * elsewhere: the server addresses held as statics by other proxies, and the level of the global
 * logger.
 */
#include "runtime/base/Error.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "testing/Testing.h"

using rt::Value;
using testing_support::LogCapture;

namespace {

// The file has a single section, named by `mode`, so a test can leave out the one that is looked
// for.
Value fileWith(const QString& mode, const QString& logLevel) {
    const Value section = Value::object({{"serverHost", "school.example"},
                                         {"serviceBaseUrl", "https://api.example"},
                                         {"logLevel", logLevel}});
    return Value::object({{"env", Value::object({{mode, section}})}});
}

}  // namespace

TEST(EnvProxyTest, TheShellGetsTheAddressesOfTheProductionEnvironment) {
    // Without the section it needs, the proxy throws from its constructor.
    EXPECT_THROW(EnvProxy(fileWith("ipad-beta", "debug")), rt::Error);
    const EnvProxy env(fileWith("ipad-production", "debug"));
    EXPECT_TRUE(env.isProductionMode());
    EXPECT_EQ(ServiceProxy::API_URL_BASE, "https://api.example");
    EXPECT_EQ(LogStashProxy::SERVER_HOST, "school.example");
    EXPECT_TRUE(env.uploadBaseUrl().isNull());
    EXPECT_FALSE(env.useZipResource());
}

TEST(EnvProxyTest, LogsAtTheLevelOfTheEnvironment) {
    // A word that is no known level, such as "loud", gives Error.
    const std::pair<const char*, rt::LogLevel> levels[] = {
        {"warn", rt::LogLevel::Warn}, {"loud", rt::LogLevel::Error}, {"", rt::LogLevel::Debug}};
    for (const auto& [name, expected] : levels) {
        // Each case starts from Debug, so that it does not inherit the level of the case before.
        rt::Logger::setLevel(rt::LogLevel::Debug);
        rt::Facade facade;
        facade.registerProxy(std::make_shared<EnvProxy>(fileWith("ipad-production", name)));
        EXPECT_EQ(rt::Logger::level(), expected) << name;
    }
    rt::Logger::setLevel(rt::LogLevel::Debug);
}

#pragma once

#include <QString>

#include <optional>
#include <vector>

class EnvProxy;

/// One address of the network test.
struct ApiProbe {
    enum class Type { Json, ByteArray, Xml };

    /// The servers of a release, whichever the app talks to.
    static std::vector<ApiProbe> listOf(const EnvProxy& env);

    /// What is wrong with a whole answer, as "status|reason"; nothing when it passes.
    std::optional<QString> faultOf(int status, const QByteArray& body) const;

    QString url_name;
    QString url;
    Type type;
    QString method = "GET";
    int expectCode = 200;
};

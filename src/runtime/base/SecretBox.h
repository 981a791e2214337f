#pragma once

#include <QByteArray>
#include <QString>

namespace rt {

/// Seals texts that are stored where others may look. The key lies in a file of its own, which only
/// the owner may read.
class SecretBox {
public:
    /// Makes the file when there is none. Throws Error when the key can be neither read nor kept.
    explicit SecretBox(const QString& keyFile);

    QString seal(const QString& text) const;
    /// Null when the text was sealed with another key, or changed since.
    QString open(const QString& sealed) const;
    static bool isSealed(const QString& text);

private:
    QByteArray _key;
};

}  // namespace rt

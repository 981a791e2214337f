/*
 * Encrypts texts with libsodium's secretbox under a key that the constructor loads or creates. A
 * sealed text is the mark, then the Base64 of nonce and ciphertext; open() takes it apart in that
 * order and answers null if a step fails.
 */
#include "runtime/base/SecretBox.h"

#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"

#include <QFile>
#include <sodium.h>

namespace rt {

namespace {

const QString MARK = "sealed:";

unsigned char* bytes(QByteArray& data) {
    return reinterpret_cast<unsigned char*>(data.data());
}

const unsigned char* bytes(const QByteArray& data) {
    return reinterpret_cast<const unsigned char*>(data.constData());
}

QByteArray randomBytes(qsizetype size) {
    QByteArray data(size, Qt::Uninitialized);
    randombytes_buf(data.data(), data.size());
    return data;
}

}  // namespace

SecretBox::SecretBox(const QString& keyFile) {
    // Must come before other sodium calls. A repeated call answers 1, so only a negative result is
    // a failure.
    if (sodium_init() < 0) throw Error("there is no source of random numbers");
    QFile file(keyFile);
    if (file.exists() && !file.open(QFile::ReadOnly))
        throw Error("cannot read " + keyFile + ": " + file.errorString());
    if (file.isOpen()) _key = file.readAll();
    // A missing file leaves the key empty, so it fails this test as a key of the wrong length
    // does. Both lead to a new key, with which texts sealed under an earlier one do not open.
    if (_key.size() == crypto_secretbox_KEYBYTES) return;
    _key = randomBytes(crypto_secretbox_KEYBYTES);
    if (!writeFile(keyFile, _key, Readers::Owner)) throw Error("cannot write " + keyFile);
}

QString SecretBox::seal(const QString& text) const {
    const QByteArray plain = text.toUtf8();
    // Fresh for each text, as a nonce must not be used twice with one key. It is no secret and
    // travels with the text; sealing the same text twice gives different results.
    const QByteArray nonce = randomBytes(crypto_secretbox_NONCEBYTES);
    QByteArray sealed(plain.size() + crypto_secretbox_MACBYTES, Qt::Uninitialized);
    crypto_secretbox_easy(bytes(sealed), bytes(plain), plain.size(), bytes(nonce), bytes(_key));
    return MARK + (nonce + sealed).toBase64();
}

QString SecretBox::open(const QString& text) const {
    if (!isSealed(text)) return {};
    const QByteArray all = QByteArray::fromBase64(text.mid(MARK.size()).toLatin1());
    const QByteArray nonce = all.left(crypto_secretbox_NONCEBYTES);
    const QByteArray sealed = all.mid(crypto_secretbox_NONCEBYTES);
    // Keeps the size below from going negative. Input shorter than a nonce leaves nothing here, so
    // it ends at this line too.
    if (sealed.size() < qsizetype(crypto_secretbox_MACBYTES)) return {};

    QByteArray plain(sealed.size() - crypto_secretbox_MACBYTES, Qt::Uninitialized);
    const bool isOurs = crypto_secretbox_open_easy(bytes(plain), bytes(sealed), sealed.size(),
                                                   bytes(nonce), bytes(_key)) == 0;
    return isOurs ? QString::fromUtf8(plain) : QString();
}

bool SecretBox::isSealed(const QString& text) {
    return text.startsWith(MARK);
}

}  // namespace rt

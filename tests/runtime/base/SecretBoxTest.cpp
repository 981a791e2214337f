/*
 * Seals texts and opens them with keys kept in files. A SecretBox creates its key file, with the
 * folder if need be, and a later box on the same path uses the same key. A null QString from
 * open() means failure.
 */
#include "runtime/base/SecretBox.h"
#include "testing/Testing.h"

#include <QFile>
#include <QTemporaryDir>

using rt::SecretBox;

TEST(SecretBoxTest, OnlyTheKeyThatSealedATextOpensIt) {
    const QTemporaryDir folder;
    const QString keyFile = folder.filePath("new/secret.key");
    const SecretBox box(keyFile);
    const QString sealed = box.seal("token 你好");
    EXPECT_FALSE(sealed.contains("token"));
    // Sealing the same text twice gives different results, so sealed texts cannot be compared to
    // learn whether their contents are equal.
    EXPECT_NE(sealed, box.seal("token 你好"));
    EXPECT_EQ(QFile::permissions(keyFile) & (QFile::ReadGroup | QFile::ReadOther), 0);

    EXPECT_EQ(SecretBox(keyFile).open(sealed), "token 你好");
    // An empty text comes back empty but not null, which keeps it apart from a failure.
    EXPECT_FALSE(box.open(box.seal("")).isNull());

    QString changed = sealed;
    // Differs from the old character whatever that was.
    changed[20] = changed[20] == 'A' ? 'B' : 'A';
    for (const QString& wrong : {changed, sealed.left(30), QString("sealed:"), QString("token")})
        EXPECT_TRUE(box.open(wrong).isNull()) << wrong;
    EXPECT_TRUE(SecretBox(folder.filePath("other.key")).open(sealed).isNull());
}

TEST(SecretBoxTest, AKeyFileThatWasCutShortIsReplaced) {
    const QTemporaryDir folder;
    const QString keyFile = folder.filePath("secret.key");
    QFile file(keyFile);
    ASSERT_TRUE(file.open(QFile::WriteOnly));
    file.write("half a key");
    file.close();
    const QString sealed = SecretBox(keyFile).seal("token");
    // Works only if the first box wrote its new key over the short one.
    EXPECT_EQ(SecretBox(keyFile).open(sealed), "token");
}

#pragma once

#include <QByteArray>
#include <QDateTime>
#include <QHash>
#include <QString>

#include <optional>

namespace school {

/// The files of the content hosts, by their URL path: those of the school, and in front of them
/// those that were uploaded or put there for a test.
class Files {
public:
    Files(QString schoolFolder, QString ownFolder);

    /// Where it lies on the disk; empty when there is no such file.
    QString find(const QString& path) const;
    /// Nothing when there is no such file.
    std::optional<QByteArray> read(const QString& path) const;
    /// Empty when there is no such file.
    QString md5(const QString& path);
    /// Adds a file or takes the place of the school's.
    bool put(const QString& path, const QByteArray& content);
    /// Adds what a pupil has uploaded, under a name that follows from the content. Answers its
    /// path; empty when it could not be written.
    QString keepWork(const QString& passportId, const QByteArray& content, const QString& type);

    static QByteArray contentType(const QString& path);

private:
    struct Digest {
        QDateTime modified;
        QString md5;
    };

    QString _schoolFolder;
    QString _ownFolder;
    QHash<QString, Digest> _digests;
};

/// Where the app looks for the files of a package ("101_1x.zip") and of a book ("301_2x.bin").
QString packagePath(int packageId, int scale);
QString bookPath(int bookId, int scale);

}  // namespace school

#pragma once

#include "runtime/base/SharedObject.h"

#include <QDateTime>
#include <QObject>
#include <QString>

#include <memory>

/// One named text that outlives the app's run.
class KeychainVo : public rt::SharedObject {
    Q_GADGET
    Q_CLASSINFO("table", "keychain")
    Q_PROPERTY(int id MEMBER id)
    Q_PROPERTY(QString key MEMBER key)
    Q_PROPERTY(QString value MEMBER value)
    Q_PROPERTY(bool markedForDeletion MEMBER markedForDeletion)

public:
    using Ptr = std::shared_ptr<KeychainVo>;
    int id = 0;
    QString key;
    QString value;
    bool markedForDeletion = false;
};

/// The app's own row; row 1 names the last user.
class AppData : public rt::SharedObject {
    Q_GADGET
    Q_CLASSINFO("table", "appconfig")
    Q_PROPERTY(int id MEMBER id)
    Q_PROPERTY(int lastUser MEMBER lastUser)

public:
    using Ptr = std::shared_ptr<AppData>;
    int id = 0;
    int lastUser = 0;  // 0: nobody
};

/// A downloaded file beside the course packages: a course video, a library book's package or a
/// video that a library book gave as result.
class LocalStoreVo : public rt::SharedObject {
    Q_GADGET
    Q_CLASSINFO("table", "local_store")
    Q_PROPERTY(int id MEMBER id)
    Q_PROPERTY(QString type MEMBER type)
    Q_PROPERTY(QString name MEMBER name)
    Q_PROPERTY(int courseId MEMBER courseId)
    Q_PROPERTY(bool downloaded MEMBER downloaded)
    Q_PROPERTY(QString hash MEMBER hash)
    Q_PROPERTY(QString version MEMBER version)
    Q_PROPERTY(bool isNew MEMBER isNew)
    Q_PROPERTY(int size MEMBER size)
    Q_PROPERTY(int scale MEMBER scale)
    Q_PROPERTY(QDateTime createdAt MEMBER createdAt)
    Q_PROPERTY(QDateTime updatedAt MEMBER updatedAt)
    Q_PROPERTY(bool markedForDeletion MEMBER markedForDeletion)

public:
    using Ptr = std::shared_ptr<LocalStoreVo>;
    static inline const QString TYPE_MV = "mv";
    static inline const QString TYPE_LIBRARY = "library";
    static inline const QString TYPE_LIBRARY_VIDEO = "library_video";

    int id = 0;
    QString type;
    QString name;
    int courseId = 0;
    bool downloaded = false;
    QString hash;
    QString version;
    bool isNew = false;
    int size = 0;   // bytes
    int scale = 0;  // of the pictures that it came for; 0: not known
    QDateTime createdAt;
    QDateTime updatedAt;
    bool markedForDeletion = false;
};

#pragma once

#include "runtime/base/SharedObject.h"

#include <QDateTime>
#include <QObject>
#include <QString>

#include <memory>

/// One course package that was ever written on this tablet.
class DLC : public rt::SharedObject {
    Q_GADGET
    Q_CLASSINFO("table", "dlc")
    Q_PROPERTY(int id MEMBER id)
    Q_PROPERTY(QDateTime createdAt MEMBER createdAt)
    Q_PROPERTY(QDateTime updatedAt MEMBER updatedAt)
    Q_PROPERTY(bool markedForDeletion MEMBER markedForDeletion)
    Q_PROPERTY(QString name MEMBER name)
    Q_PROPERTY(bool packDownload MEMBER packDownload)
    Q_PROPERTY(QString hash MEMBER hash)
    Q_PROPERTY(QString version MEMBER version)
    Q_PROPERTY(bool isNew MEMBER isNew)
    Q_PROPERTY(int courseId MEMBER courseId)
    Q_PROPERTY(int size MEMBER size)

public:
    using Ptr = std::shared_ptr<DLC>;

    int id = 0;
    QDateTime createdAt;
    QDateTime updatedAt;
    bool markedForDeletion = false;
    QString name;               // the package id
    bool packDownload = false;  // the package lies in storage
    QString hash;               // for which it was written
    QString version;            // of the app that wrote it
    bool isNew = false;         // updated and not opened since
    int courseId = 0;
    int size = 0;  // bytes

    bool dlcExist() const { return packDownload; }
};

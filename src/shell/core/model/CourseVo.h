#pragma once

#include "runtime/base/SharedObject.h"

#include <QObject>
#include <QString>

#include <memory>

/// One course of the catalogue, as far as it is stored on the tablet.
class CourseVo : public rt::SharedObject {
    Q_GADGET
    Q_CLASSINFO("table", "course")
    Q_PROPERTY(int id MEMBER id)
    Q_PROPERTY(QString name MEMBER name)
    Q_PROPERTY(QString ename MEMBER ename)
    Q_PROPERTY(int timestamp MEMBER timestamp)
    Q_PROPERTY(int courseId MEMBER courseId)
    Q_PROPERTY(int position MEMBER position)
    Q_PROPERTY(bool comingSoon MEMBER comingSoon)
    Q_PROPERTY(int assetsDownloaded MEMBER assetsDownloaded)
    Q_PROPERTY(int assetsTotal MEMBER assetsTotal)
    Q_PROPERTY(int assetsDownloadedSize MEMBER assetsDownloadedSize)
    Q_PROPERTY(bool needUpdate MEMBER needUpdate)
    Q_PROPERTY(bool isNew MEMBER isNew)
    Q_PROPERTY(int categoryPosition MEMBER categoryPosition)

public:
    using Ptr = std::shared_ptr<CourseVo>;

    int id = 0;
    QString name;
    QString ename;
    int timestamp = 0;  // changes with the catalogue's entry
    int courseId = 0;
    int position = 0;  // in its category
    bool comingSoon = false;
    int assetsDownloaded = 0;  // packages and videos
    int assetsTotal = 0;
    int assetsDownloadedSize = 0;  // bytes
    bool needUpdate = false;
    bool isNew = false;
    int categoryPosition = 0;
};

#pragma once

#include "runtime/base/SharedObject.h"
#include "shell/core/model/courses/CourseLocations.h"

#include <QObject>
#include <QString>
#include <QStringList>

#include <memory>

/// One course of the catalogue. What is a property is stored on the tablet, the rest comes from the
/// catalogue each time.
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
    Q_PROPERTY(qint64 assetsDownloadedSize MEMBER assetsDownloadedSize)
    Q_PROPERTY(bool needUpdate MEMBER needUpdate)
    Q_PROPERTY(bool isNew MEMBER isNew)
    Q_PROPERTY(int categoryPosition MEMBER categoryPosition)

public:
    using Ptr = std::shared_ptr<CourseVo>;
    static inline const QString KEY_ALL = CourseLocations::KEY_ALL;

    int id = 0;
    QString name;
    QString ename;
    int timestamp = 0;  // changes with the catalogue's entry
    int courseId = 0;
    int position = 0;  // in its category
    bool comingSoon = false;
    int assetsDownloaded = 0;  // packages and videos
    int assetsTotal = 0;
    qint64 assetsDownloadedSize = 0;  // bytes
    bool needUpdate = false;
    bool isNew = false;
    int categoryPosition = 0;

    int categoryId = 0;
    QString categoryName;
    QString categoryType = "A";  // the tab that shows the category
    bool default_selected = false;
    QStringList school_codes;  // whose pupils see the course; empty: everybody
    CourseLocations locationsMap;
    bool isNewShow = false;  // appeared after the catalogue was last filtered
    bool isMock = false;     // stands for something that is no course

    bool checkAssetsDownloaded() const;
    /// From 0 to 1.
    double getDownloadProgress() const;
    void addAssetsSize(qint64 bytes);
    void removeAssetsSize(qint64 bytes);

    bool validateBySchool(const QString& schoolCode) const;
    bool isSchoolLimit() const { return !school_codes.isEmpty(); }
    bool needNewTip() const { return isNew || isNewShow; }
    /// "tots", "kids", "teens" or "vorizeviz"; any other text counts as the last.
    const QString& getStyleId() const { return _styleId; }
    void setStyleId(const QString& id);
    /// Without a list the locations stay as they are.
    void setLocations(const rt::Value& list);
    bool containLoaction(const QString& province, const QString& city = {}) const;

    // See CourseOrder.h.
    int compareSchoolLimit(const CourseVo& other) const;
    int compareIsNew(const CourseVo& other) const;
    int comparePosition(const CourseVo& other) const;
    int compareLocation(const CourseVo& other, const QString& province = {},
                        const QString& city = {}) const;
    int compareClassCourseId(const CourseVo& other, int classCourseId) const;

private:
    QString _styleId = "vorizeviz";
};

#pragma once

#include "runtime/base/SharedObject.h"

#include <QDateTime>
#include <QObject>
#include <QString>
#include <QStringList>

#include <map>
#include <memory>

/// What the server writes under "alias" into objects that are records of the app.
struct VoAlias {
    static inline const QString USER = "Avatar";
};

/// One pupil's account on this tablet: what the server says about it, and what the tablet
/// remembers. The current user is one shared object, which other parts change in place and then
/// store.
class User : public rt::SharedObject {
    Q_GADGET
    Q_CLASSINFO("table", "users")
    Q_PROPERTY(int id MEMBER id)
    Q_PROPERTY(QString passportId MEMBER passportId)
    Q_PROPERTY(QString avatarName MEMBER avatarName)
    Q_PROPERTY(QString ename MEMBER ename)
    Q_PROPERTY(int type MEMBER type)
    Q_PROPERTY(int mainColor MEMBER mainColor)
    Q_PROPERTY(int bodyColor MEMBER bodyColor)
    Q_PROPERTY(int level MEMBER level)
    Q_PROPERTY(int gold MEMBER gold)
    Q_PROPERTY(int experience MEMBER experience)
    Q_PROPERTY(QString state MEMBER state)
    Q_PROPERTY(QString qrCode MEMBER qrCode)
    Q_PROPERTY(bool recordPw MEMBER recordPw)
    Q_PROPERTY(QDateTime usedAt MEMBER usedAt)
    Q_PROPERTY(bool bgSound MEMBER bgSound)
    Q_PROPERTY(bool effectSound MEMBER effectSound)
    Q_PROPERTY(bool ignoreWifiWarn MEMBER ignoreWifiWarn)
    Q_PROPERTY(QString mvKey MEMBER mvKey)
    Q_PROPERTY(int courseId MEMBER courseId)
    Q_PROPERTY(QString historyCourseIdsStr MEMBER historyCourseIdsStr)
    Q_PROPERTY(QDateTime createdAt MEMBER createdAt)
    Q_PROPERTY(QDateTime updatedAt MEMBER updatedAt)
    Q_PROPERTY(bool markedForDeletion MEMBER markedForDeletion)

public:
    using Ptr = std::shared_ptr<User>;

    static inline const QString STATE_GUEST = "guest";
    static inline const QString STATE_GUIDE_FINISHED = "guide_finished";
    static inline const QString GUEST_NAME = "游客";
    static constexpr int GUEST_TYPE = -1;
    /// Which key of the server's record feeds which property.
    static const std::map<QString, QString>& ALIAS_MAP();

    int id = 0;  // 0: never stored
    QString passportId;
    QString avatarName;
    QString ename;
    int type = 0;  // 1 to 5: the five characters; 0: not chosen yet
    int mainColor = 0;
    int bodyColor = 0;
    int level = 0;
    int gold = 0;
    int experience = 0;
    QString state;
    QString qrCode;
    bool recordPw = false;  // stay signed in
    QDateTime usedAt;
    bool bgSound = true;
    bool effectSound = true;
    bool ignoreWifiWarn = false;
    QString mvKey;
    int courseId = 0;
    QString historyCourseIdsStr;
    QDateTime createdAt;
    QDateTime updatedAt;
    bool markedForDeletion = false;

    // Only of this run.
    QString password;
    bool logged = false;
    QString province;
    QString city;

    bool isGuest() const { return state == STATE_GUEST; }
    /// Whoever does is signed in without the password.
    bool staysSignedIn() const { return recordPw || isGuest(); }
    /// As shown: a guest goes by its number.
    QString getAvatarName() const;
    int getAvatarType() const;
    /// File name of the avatar's picture.
    QString getBodyPng() const;
    /// Course id and video key of the last course video.
    QStringList getLastMvInfo() const;
    void setLastMvInfo(const QString& courseId, const QString& videoKey);
    /// Takes over what the server knows.
    void sync(const User& other);
    void setUsedTime();
};

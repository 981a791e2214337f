#pragma once

#include "runtime/data/Database.h"
#include "schoolserver/courses/Course.h"
#include "schoolserver/server/Homework.h"
#include "schoolserver/server/People.h"
#include "schoolserver/server/Sessions.h"

#include <QDateTime>
#include <QHash>
#include <QString>

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <vector>

namespace school {

/// A visitor on the way to an account.
struct Registration {
    /// What the picture shows that the visitor has to type off.
    QString code;
    /// The account, once it exists.
    QString passportId;
};

/// The school behind the student API: who learns there, what is taught, and what the pupils did.
/// Tests may change everything that is public.
class School {
public:
    /// Reads the people from the folder `data`, and from `folder` what the pupils changed in it
    /// before. Without a folder the changes live as long as the object.
    explicit School(Curriculum lessons, const QString& data, const QString& folder = {});

    Curriculum curriculum;
    std::vector<Clazz> clazzs;
    std::vector<Parent> parents;
    HomeworkBook homeworkBook;
    Sessions sessions;

    /// The school's clock, which may go wrong against the tablet's.
    QDateTime now() const;
    qint64 clockOffsetMs = 0;

    // Both answer null when there is no such pupil or class.
    /// Whoever was asked for is looked at by the next save(), and nobody else is.
    Pupil* pupil(const QString& passportId);
    const Clazz* clazz(int id) const;
    rt::Value school(int id) const;
    std::vector<const Pupil*> pupils(const std::function<bool(const Pupil&)>& condition) const;
    /// A new pupil with a passport id of its own.
    Pupil& enrol();
    const Parent* parent(const QString& phone) const;

    std::vector<Homework> homeworkOf(const Pupil& pupil);

    /// The digest that the app sends for a typed password.
    QString hashPassword(const QString& password) const;
    /// Identifies the app's log stream.
    const QString& collectorToken() const { return _collectorToken; }

    /// A key for other services, good as long as the server runs.
    QString issueKey(const Pupil& pupil);
    Pupil* ownerOfKey(const QString& key);

    /// By the visitor's cookie.
    std::map<QString, Registration> registrations;

    /// Writes down what the pupils changed, if anything, or tries it again the next time.
    void save();

private:
    void readPeople(const rt::Value& people);
    void readPupils(const rt::Value& pupils);
    /// Answers whether there was any.
    bool readWork(const QString& folder);
    /// All that the school keeps, or a part of it.
    void readState(const rt::Value& state);
    void write(const QString& part, const rt::Value& state);
    /// Lets the pupils have done the homework of the past weeks, but not the newest.
    void playPastWeeks();
    void enterEarlierMistakes(const rt::Value& courses);
    /// Each belongs to the first exercise of its module in a course of its style.
    void enterEarlierAnswers(const rt::Value& answers);

    std::shared_ptr<rt::Database> _work;
    // What the next save() compares or looks at, since the text of all would take too long.
    Sessions _savedSessions;
    HomeworkBook _savedHomework;
    std::set<const Pupil*> _unsaved;
    QString _passwordSalt;
    QString _collectorToken;
    rt::Value _schools;
    std::map<QString, Pupil> _pupils;
    QHash<QString, QString> _keys;
};

}  // namespace school

/*
 * Keeps the school's people and their work in memory and writes the changed parts to a database.
 * The constructor reads school.json first and then lays the kept work over it; where there is
 * none, it makes up a past from graded homework, earlier answers and earlier mistakes. Lookups
 * hand out pointers into the school's own containers. pupil() also marks whom it found, and save()
 * goes by these marks, so a change to a pupil has to come through it.
 */
#include "schoolserver/server/School.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "schoolserver/server/Grades.h"

#include <QCryptographicHash>
#include <QDir>
#include <QFile>

#include <ranges>

namespace school {

namespace {

const rt::Logger log("school");

QString digest(const QString& text) {
    return QCryptographicHash::hash(text.toUtf8(), QCryptographicHash::Sha256).toHex();
}

/// The same at every new start on the same day.
Mark pastMark(const Pupil& pupil, const Exercise& exercise, const HomeworkUnit& unit) {
    const QString all = QString("%1 %2 %3").arg(pupil.passportId).arg(exercise.id).arg(unit.id);
    // Six hex digits are at most 16777215 and fit an int. The remainder is 0 to 99: with a skill
    // of 70 the numbers 0 to 69 are right answers, with a skill of 0 none is.
    const int dice = digest(all).left(6).toInt(nullptr, 16) % 100;
    return dice < pupil.skill ? Mark{100, 100} : Mark{};
}

void doHomework(Pupil& pupil, const HomeworkUnit& unit, const QDateTime& at) {
    for (const Package& package : unit.unit->packages)
        for (const Exercise& exercise : package.exercises)
            grade(pupil, exercise, pastMark(pupil, exercise, unit), {}, {unit.id, at});
    openChest(pupil, unit, at);
}

}  // namespace

School::School(Curriculum lessons, const QString& data, const QString& folder)
    : curriculum(std::move(lessons)) {
    const rt::Value people = readJson(data + "/school.json");
    readPeople(people);
    // Without a folder _work stays null and save() does nothing. The made-up past is only for a
    // school without kept work; over kept work it would grade the pupils again.
    if (folder.isEmpty() || !readWork(folder)) {
        playPastWeeks();
        enterEarlierAnswers(people["earlier_answers"]);
        enterEarlierMistakes(people["earlier_mistakes"]);
    }
    save();
}

void School::enterEarlierMistakes(const rt::Value& courses) {
    for (const rt::Value& entry : courses.items()) {
        Pupil* author = pupil(entry["passport_id"].text());
        const Course* course = curriculum.course(entry["course_id"].toInt());
        if (!author || !course) continue;
        // The lists "wrong" and "fixed" go by the position of the unit in its course: their third
        // numbers belong to the third unit.
        for (int i = 0; const Unit& unit : course->units) {
            makeMistakes(*author, unit, entry["wrong"].at(i).toInt(), entry["fixed"].at(i).toInt());
            ++i;
        }
    }
}

void School::enterEarlierAnswers(const rt::Value& answers) {
    for (const rt::Value& answer : answers.items()) {
        const auto places = curriculum.findAll(answer["module"].text(), answer["style"].text());
        // Replaces the whole result, also one that playPastWeeks() has just graded, so this has to
        // run after it.
        if (Pupil* author = pupil(answer["passport_id"].text()); author && !places.empty())
            author->results[places.front().exercise->id] = fromValue<Result>(answer["result"]);
    }
}

void School::readPeople(const rt::Value& people) {
    read(people["password_salt"], _passwordSalt);
    read(people["collector_token"], _collectorToken);
    _schools = people["schools"];
    read(people["clazzs"], clazzs);
    read(people["parents"], parents);
    homeworkBook = HomeworkBook(fromValue<std::vector<HomeworkPlan>>(people["homework"]));
    readPupils(people["pupils"]);
}

void School::readPupils(const rt::Value& pupils) {
    for (const rt::Value& record : pupils.items()) {
        // A record with a known passport id replaces the pupil whole but at the same address. So
        // kept work wins over school.json, and pupils that only school.json has stay.
        Pupil& pupil = _pupils[record["passport_id"].text()];
        pupil = fromValue<Pupil>(record);
        _unsaved.insert(&pupil);
    }
}

bool School::readWork(const QString& folder) {
    QDir().mkpath(folder);
    _work = std::make_shared<rt::Database>(folder + "/pupils.db");
    // Tablets forget an answer that the school has, so it must outlast a power cut as well.
    _work->execute("PRAGMA synchronous = FULL");
    if (_work->hasTable("work")) {
        // Each row holds one part under the key that it has in the whole state, so readState()
        // serves the rows as well as the older file.
        for (const QVariantMap& row : _work->execute("SELECT state FROM work"))
            readState(rt::Value::fromJson(row["state"].toByteArray()));
        // What has just been read need not be written back. With the older file the marks stay,
        // and the first save writes all pupils.
        _unsaved.clear();
    } else {
        // Schools used to keep everything in this file. The first save takes all of it over.
        const QString file = folder + "/pupils.json";
        if (!QFile::exists(file)) return false;
        readState(readJson(file));
    }
    homeworkBook.beginNewPlans(now().date().toJulianDay());
    return true;
}

void School::readState(const rt::Value& state) {
    read(state["logins"], sessions);
    read(state["homework"], homeworkBook);
    readPupils(state["pupils"]);
}

void School::save() {
    if (!_work) return;
    try {
        _work->transaction([this] {
            // Created in the same transaction as its first rows, because readWork() takes an
            // existing table as a sign that pupils.json is no longer needed.
            _work->execute("CREATE TABLE IF NOT EXISTS work (part TEXT PRIMARY KEY, state TEXT)");
            if (sessions != _savedSessions)
                write("logins", rt::Value::object({{"logins", toValue(sessions)}}));
            if (homeworkBook != _savedHomework)
                write("homework", rt::Value::object({{"homework", toValue(homeworkBook)}}));
            for (const Pupil* pupil : _unsaved)
                write(pupil->passportId,
                      rt::Value::object({{"pupils", rt::Value::list({toValue(*pupil)})}}));
        });
        // Reached only when the transaction has gone through. After an rt::Error the old copies
        // and marks remain, so the next save() finds the same changes.
        _savedSessions = sessions;
        _savedHomework = homeworkBook;
        _unsaved.clear();
    } catch (const rt::Error& error) {
        log.error("the pupils' work is not saved: {0}", {error.message()});
    }
}

// Adds the part or replaces its text. A row with equal text is left alone, since pupils are marked
// when somebody merely looks them up.
void School::write(const QString& part, const rt::Value& state) {
    _work->execute(
        "INSERT INTO work VALUES (?, ?) ON CONFLICT (part) DO UPDATE SET state = excluded.state "
        "WHERE state <> excluded.state",
        {part, QString::fromUtf8(state.toJson())});
}

// Homework counts as past if it was given before this week's Monday and before the pupil's newest.
// If the newest dates from last Wednesday, that one stays open and only older ones are done. The
// list has the newest in front, so it is walked backwards to let the work happen in order of time.
void School::playPastWeeks() {
    const QDateTime monday(weekBegin(now().date()), QTime(0, 0));
    for (auto& [id, pupil] : _pupils) {
        const std::vector<Homework> given = homeworkOf(pupil);
        if (pupil.skill == 0 || given.empty()) continue;
        const QDateTime openSince = std::min(monday, given.front().givenAt);
        for (const Homework& homework : given | std::views::reverse) {
            if (homework.givenAt >= openSince) break;
            for (const HomeworkUnit& unit : homework.units)
                doHomework(pupil, unit, homework.givenAt.addSecs(9 * 3600));
        }
    }
}

QDateTime School::now() const {
    return rt::clock().now().addMSecs(clockOffsetMs);
}

// The caller may change the pupil, so being found is enough to be marked. The pointer stays good
// when others enrol, as a std::map does not move its entries.
Pupil* School::pupil(const QString& passportId) {
    const auto found = _pupils.find(passportId);
    if (found == _pupils.end()) return nullptr;
    _unsaved.insert(&found->second);
    return &found->second;
}

// Points into the vector, so it is good only until clazzs is changed.
const Clazz* School::clazz(int id) const {
    const auto found = std::ranges::find(clazzs, id, &Clazz::id);
    return found == clazzs.end() ? nullptr : &*found;
}

rt::Value School::school(int id) const {
    for (const rt::Value& school : _schools.items())
        if (school["id"].toInt() == id) return school;
    return {};
}

// Marks nobody for the next save(); whoever wants to change one of these pupils must fetch that
// one through pupil().
std::vector<const Pupil*> School::pupils(const std::function<bool(const Pupil&)>& condition) const {
    std::vector<const Pupil*> found;
    for (const auto& [id, pupil] : _pupils)
        if (condition(pupil)) found.push_back(&pupil);
    return found;
}

Pupil& School::enrol() {
    const QString id = QString::number(_pupils.rbegin()->first.toInt() + 1);
    Pupil& pupil = _pupils[id];
    pupil.passportId = id;
    _unsaved.insert(&pupil);
    return pupil;
}

const Parent* School::parent(const QString& phone) const {
    const auto found = std::ranges::find(parents, phone, &Parent::phone);
    return found == parents.end() ? nullptr : &*found;
}

std::vector<Homework> School::homeworkOf(const Pupil& pupil) {
    return homeworkBook.given(pupil.clazzs, curriculum, now());
}

// Takes the hex digest of the password, appends the salt from school.json and takes the digest of
// that text.
QString School::hashPassword(const QString& password) const {
    return digest(digest(password) + _passwordSalt);
}

// Earlier keys of the same pupil stay good beside the new one. save() does not write them.
QString School::issueKey(const Pupil& pupil) {
    const QString key = newToken();
    _keys[key] = pupil.passportId;
    return key;
}

// Goes through pupil(), so the owner is marked for the next save().
Pupil* School::ownerOfKey(const QString& key) {
    return pupil(_keys.value(key));
}

}  // namespace school

/*
 * Reads the files of the courses and books in the data folder and joins them into one value. A
 * single Writer goes down from course to unit, package and entry; an entry is expanded by Form,
 * made into records, checked, and resolved by the Media of its course. Ids left out are derived
 * from names or places, and claim() refuses one that is taken. On the way up, errors gain the
 * file, package and entry they come from. Homework is checked at the end, because it refers to the
 * finished courses.
 */
#include "schoolserver/content/Lessons.h"

#include "schoolserver/content/Books.h"
#include "schoolserver/content/ExerciseRecord.h"
#include "schoolserver/content/Form.h"
#include "schoolserver/courses/Course.h"
#include "schoolserver/courses/HomeworkPlan.h"
#include "tools/artc/Files.h"

#include <QCryptographicHash>
#include <QDir>
#include <QtEndian>

namespace school {

namespace {

using rt::Value;

// The ids that are made of names lie above those that files give, and low enough for the ids of
// their exercises to be 32-bit numbers.
constexpr int FIRST_MADE_ID = 10'000;
// Made ids run from 10,000 to 209,999. With 100 ids to an owner, the last exercise of the last
// package of unit 209,999 gets 2,099,999,999, just below the 2,147,483,647 that an int can hold.
// Raising either number breaks this.
constexpr int MADE_IDS = 200'000;
constexpr int UNITS_IN_A_MODULE = 4;
/// The app shows a group on one page. What has no room there becomes another group of that name.
constexpr int UNITS_ON_A_PAGE = 6;
constexpr int LONGEST_QUOTE = 160;

/// What the app's catalogue tells of a course, and what the school makes of it.
const QStringList keysOfACourse{
    "id",           "name",          "ename",         "picture",           "color",
    "timestamp",    "position",      "coming_soon",   "category_position", "category_id",
    "locations",    "category_name", "category_type", "course_style_id",   "default_selected",
    "school_codes", "school_ids",    "videos",        "video_mode"};
const QStringList courseStyles{"tots", "kids", "teens", "vorizeviz"};
const QStringList keysOfAUnit{"id",    "name",    "sub_name",      "navi_name", "unit_group",
                              "group", "picture", "computer_only", "packages"};
const QStringList keysOfAPackage{"id", "name", "type", "package_group", "exercises"};

// Takes the first four bytes of the hash in a fixed byte order, so a name gives the same id on any
// machine. Two names can meet in one id; claim() then asks for an "id" written by hand.
int idOfName(const QString& name) {
    const QByteArray hash = QCryptographicHash::hash(name.toUtf8(), QCryptographicHash::Md5);
    return FIRST_MADE_ID + int(qFromBigEndian<quint32>(hash.constData()) % MADE_IDS);
}

/// The number before a file's name gives its place and may change; the rest gives its id.
QString withoutPlace(QString file) {
    // "30-zoo" becomes "zoo", so moving the file to "50-zoo" keeps its id and those derived from
    // it. A name without a number and hyphen stays whole.
    static const QRegularExpression place("^\\d+-");
    return file.remove(place);
}

/// By these numbers, so that 100 follows 90.
QFileInfoList inPlace(QFileInfoList entries) {
    const auto place = [](const QFileInfo& entry) {
        bool isNumber = false;
        const int number = entry.fileName().section('-', 0, 0).toInt(&isNumber);
        return isNumber ? number : INT_MAX;
    };
    // Entries without a number go to the end. Being stable, the sort leaves equal places in the
    // order they came in, which is by name. The number needs its hyphen: "7.json" counts as having
    // none.
    std::ranges::stable_sort(entries, {}, place);
    return entries;
}

/// Of the next item in the list of a unit or a package.
int nextId(int ownerId, const Value& list) {
    // The third item of owner 12 gets 1203. The place in the list counts, also after items that
    // brought an id of their own, so putting something in between shifts the ids that follow. The
    // limit keeps ids from running into those of owner 13.
    if (list.size() + 1 >= IDS_OF_AN_OWNER) throw rt::Error("a list holds 99 items at most");
    return ownerId * IDS_OF_AN_OWNER + list.size() + 1;
}

/// Of the exercise's questions and answers.
bool hasAny(const Value& record, const QString& member) {
    // One cell that has the member is enough for the whole exercise. Before the media are
    // resolved, "sound" and "image" hold requests, which count as present.
    return std::ranges::any_of(record["data"].items(), [&](const Value& cell) {
        const Value components = cell["components"];
        return cell["question"][member].toFlag() ||
               std::ranges::any_of(components.items(), [&](const Value& component) {
                   return component[member].toFlag();
               });
    });
}

/// Without these a pupil could only guess. A code such as "TF_IAP_STF" begins with how the exercise
/// is answered, and tells after the "I" that it is heard (A) and looked at (P).
void checkAnswerable(const Value& record) {
    // In "TF_IAP_STF" the groups are "TF", "A" and "P", so a key, a sound and a picture are all
    // needed. "CLZ_IQ_PT" matches with three empty groups and needs nothing, and a code without
    // "_I" does not match, which also leaves the lengths at 0.
    static const QRegularExpression code("^(IM|M?SA|LA|EA|TF)?.*?_I(A?)(P?)");
    const auto asked = code.match(record["params"]["module"].text());
    const std::tuple<int, QString, QString> needs[] = {
        {1, "is_key", "a right answer"}, {2, "sound", "a \"say\""}, {3, "image", "a \"picture\""}};
    for (const auto& [group, member, name] : needs)
        if (asked.capturedLength(group) > 0 && !hasAny(record, member))
            throw rt::Error("it needs " + name);
}

/// What a pupil writes or speaks freely. In a package of another type nobody would read it.
void leaveToTeacher(Value& record, const Value& package) {
    // Codes are compared at their beginning, so longer ones that start like this are included.
    // Others leave the record untouched.
    static const QRegularExpression codes("^(RAR|CLZ_IQ_PT)");
    if (!codes.match(record["params"]["module"].text()).hasMatch()) return;
    if (!Package::isSubjectiveType(package["type"].toInt()))
        throw rt::Error("a teacher marks it, so its package needs \"type\": 5");
    record.set("is_subjective", true);
}

// An empty text counts as missing.
void checkNeeded(const Value& object, const QStringList& needed) {
    for (const QString& name : needed)
        if (object[name].text().isEmpty()) throw rt::Error("it needs a \"" + name + '"');
}

void checkCourse(const Value& course) {
    checkNames(course, keysOfACourse);
    const Value videos = course["videos"];
    for (const Value& video : videos.items()) {
        // The allowed names come from the struct itself, so a field added to its conversion is
        // accepted here without a change.
        checkNames(video, toValue(Video()).names());
        checkNeeded(video, {"key", "name", "navi_key"});
    }
    checkNeeded(course, {"name", "picture", "color"});
    if (!courseStyles.contains(course["course_style_id"].text()))
        throw rt::Error("its \"course_style_id\" is one of " + courseStyles.join(", "));
    checkNeeded(course, {"category_name"});
    if (course["category_id"].toInt() <= 0) throw rt::Error("it needs a \"category_id\"");
}

// A film that lies ready makes up for any number of words, so the count matters just where there
// is none. The units must have been written, because "navi_name" may have been filled in by
// nameUnit().
void checkVideo(const Video& video, const Value& units, const QString& folder) {
    const QString own = "videos/" + video.key + ".mp4";
    const bool canBeMade = video.words.size() >= 1 && video.words.size() <= 5;
    if (!canBeMade && !QFile::exists(folder + '/' + own))
        throw rt::Error("it needs a list of one to five \"words\", or a film " + own);
    // An empty key would be found in any name; checkCourse() has ruled that out before.
    const auto isNamed = [&](const Value& unit) {
        return unit["navi_name"].text().contains(video.naviKey);
    };
    if (std::ranges::none_of(units.items(), isNamed))
        throw rt::Error("no unit's name holds its \"navi_key\": " + video.naviKey);
}

// Wants the courses as written, to compare their ids with the plan's. The names are checked before
// the conversion, so a misspelt one is reported as such.
void checkHomework(const Value& entry, const Value& clazzs, const Value& courses) {
    checkNames(entry, toValue(HomeworkPlan()).names());
    const auto plan = fromValue<HomeworkPlan>(entry);
    for (const auto& [kind, list, id] :
         {std::tuple("class", clazzs, plan.clazzId), std::tuple("course", courses, plan.courseId)})
        if (std::ranges::none_of(list.items(), [&](const Value& one) { return one["id"] == id; }))
            throw rt::Error(QString("there is no %1 %2").arg(kind).arg(id));
    const auto isWeekday = [](int day) { return day >= 1 && day <= 7; };
    if (plan.weekdays.empty() || !std::ranges::all_of(plan.weekdays, isWeekday))
        throw rt::Error("its \"weekdays\" are a list of numbers from 1, for Monday, to 7");
    if (plan.unitsEach < 1 || plan.unitsEach > 10)
        throw rt::Error("its \"units_each\" is a number from 1 to 10");
}

void setDefault(Value& object, const QString& key, const Value& value) {
    if (!object.has(key)) object.set(key, value);
}

// Without NoDotAndDotDot the folder itself and its parent would be taken for courses. Sorting by
// name keeps the order the same on any file system.
QFileInfoList foldersOf(const QString& path) {
    return QDir(path).entryInfoList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name);
}

// One object serves the whole curriculum, since ids must differ between courses too. The current
// course's Media is kept in a member, so courses are written one after another.
class Writer {
public:
    explicit Writer(Studio& studio) : _studio(studio) {
        // These are the module codes that writeEntry() accepts; anything else is refused there.
        const Value templates = readJson(studio.data() + "/files/global/v0/templates.txt");
        for (const Value& kind : templates.items())
            _modules += kind["parameter"].text();
    }

    Value writeCourse(const QFileInfo& folder) {
        const QString file = folder.filePath() + "/course.json";
        Value course = readJson(file);
        artc::within(file, [&] {
            checkCourse(course);
            claim("course", course["id"].toInt(), file);
            // Just the first place in a category has to be unique; courses may share the others.
            // The category's id is claimed in the role of the number, under a kind of its own.
            if (course["position"].toInt() == 1)
                claim("position 1 of category", course["category_id"].toInt(), file, "position");
        });
        // Must be set before the first unit, as writeEntry() resolves through this pointer.
        _media = &_studio.mediaOf(folder.filePath());
        Value units = Value::list();
        const QDir unitFolder(folder.filePath() + "/units");
        for (const QFileInfo& unitFile :
             inPlace(unitFolder.entryInfoList({"*.json"}, QDir::Files, QDir::Name))) {
            Value unit = readJson(unitFile.filePath());
            // Comes before writeUnit(), which claims the unit's id and derives the packages' ids
            // from it. It is given the units so far, to count places and pages.
            nameUnit(unit, folder.fileName(), unitFile.completeBaseName(), units);
            artc::within(unitFile.filePath(), [&] { writeUnit(unit, unitFile.filePath()); });
            units.append(unit);
        }
        // The videos wait until here because they are looked up by the names of the finished
        // units.
        artc::within(file, [&] {
            for (const Video& video : fromValue<std::vector<Video>>(course["videos"]))
                artc::within('"' + video.name + '"',
                             [&] { checkVideo(video, units, folder.filePath()); });
        });
        // Added after checkCourse(), which would refuse "folder" as an unknown name.
        course.set("folder", folder.filePath());
        course.set("units", units);
        return course;
    }

    /// Of "<name>.json", or of a folder with a "book.json".
    Value writeBook(const QFileInfo& entry) {
        const QString file = entry.filePath() + (entry.isDir() ? "/book.json" : "");
        const QString name = entry.completeBaseName();
        Value source = readJson(file);
        setDefault(source, "id", idOfName("books/" + withoutPlace(name)));
        // Both kinds of book get a path without a suffix: "zoo.json" gets the folder "zoo" beside
        // it, and a folder "zoo" gets itself.
        source.set("folder", entry.path() + '/' + name);
        return artc::within(file, [&] {
            const Value book = school::writeBook(source, _studio);
            // A book can yield several packs, so their ids are claimed rather than the one in the
            // source.
            for (const Pack& pack : fromValue<std::vector<Pack>>(book["packs"]))
                claim("book", pack.id, file);
            return book;
        });
    }

private:
    // Fills in what the unit leaves out, from its place and its file's name. The sixth unit has
    // position 5, so it becomes "Unit 6" of "Module 2", as 5 / 4 + 1 is 2.
    static void nameUnit(Value& unit, const QString& course, const QString& file,
                         const Value& unitsBefore) {
        const int position = unitsBefore.size();
        const QString module = QString("Module %1").arg(position / UNITS_IN_A_MODULE + 1);
        const QString group = unit["group"].text(module);
        const auto others = std::ranges::count_if(unitsBefore.items(), [&](const Value& other) {
            return other["unit_group"]["name"].text() == group;
        });
        // With 0 to 5 units before it in the group a unit stays on the first page; the seventh has
        // 6 and gets "/1", the thirteenth "/2". The suffix goes into the id alone, so the pages
        // are separate groups with the same name.
        const QString page =
            others < UNITS_ON_A_PAGE ? "" : QString("/%1").arg(others / UNITS_ON_A_PAGE);
        setDefault(unit, "id", idOfName(course + '/' + withoutPlace(file)));
        setDefault(unit, "name", QString("Unit %1").arg(position + 1));
        // "Animals: at the zoo" gives "Animals"; without a colon the whole text is taken.
        setDefault(unit, "navi_name", unit["sub_name"].text().section(':', 0, 0));
        setDefault(unit, "unit_group",
                   Value::object({{"id", idOfName(course + '/' + group + page)}, {"name", group}}));
    }

    void writeUnit(Value& unit, const QString& file) {
        checkNames(unit, keysOfAUnit);
        const Value sources = unit["packages"];
        if (!unit.has("sub_name") || !sources.isList())
            throw rt::Error("a unit needs a \"sub_name\" and \"packages\"");
        claim("unit", unit["id"].toInt(), file);
        Value packages = Value::list();
        // A copy, because the id and the finished exercises are written into it while the source
        // list is being read.
        for (Value package : sources.items()) {
            // Packages already finished give the number, so this has to come before the append
            // below. writePackage() relies on the id being there.
            setDefault(package, "id", nextId(unit["id"].toInt(), packages));
            claim("package", package["id"].toInt(), file);
            const QString name = package["name"].text();
            // Stands in for a missing name, which writePackage() reports from within this very
            // message.
            const QString number = QString("package %1").arg(packages.size() + 1);
            artc::within(name.isEmpty() ? number : '"' + name + '"',
                         [&] { writePackage(package); });
            packages.append(package);
        }
        unit.set("packages", packages);
    }

    void writePackage(Value& package) {
        checkNames(package, keysOfAPackage);
        const Value entries = package["exercises"];
        if (!package.has("name") || entries.size() == 0)
            throw rt::Error("a package needs a \"name\" and \"exercises\"");
        Value exercises = Value::list();
        for (int i = 0; i < entries.size(); ++i) {
            // Cut after the conversion to QString, so that no UTF-8 sequence is torn apart.
            const QString quote = QString::fromUtf8(entries.at(i).toJson()).left(LONGEST_QUOTE);
            // Counts the entries as written in the file. One entry may yield several exercises, so
            // this number need not match the end of an exercise's id.
            artc::within(QString("entry %1 ").arg(i + 1) + quote,
                         [&] { writeEntry(entries.at(i), package, exercises); });
        }
        package.set("exercises", exercises);
    }

    // Appends as many exercises as the entry expands to; the limit of 99 in a package applies to
    // these, not to the entries. The checks stand before resolve(), so a faulty exercise is
    // refused before its media are prepared.
    void writeEntry(const Value& entry, const Value& package, Value& exercises) {
        const int packageId = package["id"].toInt();
        for (const Value& general : Form::expand(entry, _studio)) {
            if (const QString module = general["module"].text(); !_modules.contains(module))
                throw rt::Error("templates.txt has no \"" + module + '"');
            Value record = exerciseRecord(general, packageId, nextId(packageId, exercises));
            checkAnswerable(record);
            leaveToTeacher(record, package);
            exercises.append(_media->resolve(record));
        }
    }

    // The kind is part of the key, so a unit and a book may share a number. A missing id arrives
    // as 0 and is refused with the negative ones. The first owner stays in the map, and the
    // message names it next to the current file, which the caller adds.
    void claim(const QString& kind, int id, const QString& file, const QString& member = "id") {
        if (id <= 0) throw rt::Error("a " + kind + " needs an \"id\"");
        const auto [owner, isNew] = _owners.try_emplace({kind, id}, file);
        if (!isNew)
            throw rt::Error(QString("%1 %2 is in %3 too; give one of them another \"%4\"")
                                .arg(kind, QString::number(id), owner->second, member));
    }

    Studio& _studio;
    QStringList _modules;
    // Null until writeCourse() sets it. It belongs to the Studio.
    Media* _media = nullptr;
    std::map<std::pair<QString, int>, QString> _owners;
};

}  // namespace

Value writeCurriculum(Studio& studio) {
    Writer writer(studio);
    Value courses = Value::list(), books = Value::list();
    for (const QFileInfo& folder : foldersOf(studio.data() + "/courses"))
        courses.append(writer.writeCourse(folder));
    // AllDirs lists folders whatever the name filter says; with plain Dirs a book's folder would
    // have to end in ".json" to be found.
    const QDir shelf(studio.data() + "/books", "*.json", QDir::Name,
                     QDir::AllDirs | QDir::Files | QDir::NoDotAndDotDot);
    for (const QFileInfo& entry : inPlace(shelf.entryInfoList()))
        books.append(writer.writeBook(entry));

    const QString file = studio.data() + "/school.json";
    // The people and the homework are read for checking alone and are not part of the result.
    const Value people = readJson(file), homework = people["homework"];
    for (int i = 0; i < homework.size(); ++i)
        artc::within(QString("%1: homework %2").arg(file).arg(i + 1),
                     [&] { checkHomework(homework.at(i), people["clazzs"], courses); });
    return Value::object({{"courses", courses}, {"books", books}});
}

}  // namespace school

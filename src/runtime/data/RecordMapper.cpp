/*
 * Maps the stored properties of a Qt gadget class to the columns of an SQLite table and builds the
 * statements for them. RecordTable reads the class once, in its constructor; complete() makes or
 * extends the table before the first statement that needs it. Reading goes from a Query through
 * find to rows, which fill copies into records. Writing goes from save or markDeleted to write,
 * which ends in fill as well, so that the record shows what was stored.
 */
#include "runtime/data/RecordMapper.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <QDateTime>
#include <QMetaClassInfo>

#include <algorithm>

namespace rt {

namespace {

const QString CREATED_AT = "created_at";
const QString UPDATED_AT = "updated_at";
const QString MARKED = "marked_for_deletion";

/// Columns that the mapper writes, whatever the record holds.
bool isKept(const QString& column) {
    // save leaves these out of the row, so what a record holds in them is not written back; id
    // comes from the database, the others from save, markDeleted and write.
    return column == "id" || column == CREATED_AT || column == UPDATED_AT || column == MARKED;
}

QString columnName(const QString& property) {
    QString name;
    for (const QChar letter : property) {
        // Each capital and each digit starts a new part, except at the front: englishName becomes
        // english_name, photo12 becomes photo_1_2. Changing this rule would make complete() add
        // new columns beside the old ones.
        if (!name.isEmpty() && (letter.isUpper() || letter.isDigit())) name += '_';
        name += letter.toLower();
    }
    return name;
}

QString quoted(const QString& name) {
    // Names cannot be bound like values; the quotes let one be a word of SQL, such as order.
    return '"' + name + '"';
}

QString sqlType(const QMetaProperty& property) {
    switch (property.typeId()) {
        case QMetaType::Int:
        case QMetaType::LongLong:
            return "INTEGER";
        case QMetaType::Float:
        case QMetaType::Double:
            return "REAL";
        case QMetaType::QDateTime:
            return "DATE";
        case QMetaType::Bool:
            return "BOOLEAN";
        default:
            return "TEXT";
    }
}

/// Dates are stored in milliseconds since 1970, so that they sort and know no time zone.
QVariant toStored(const QVariant& value) {
    if (value.typeId() != QMetaType::QDateTime) return value;
    const QDateTime date = value.toDateTime();
    // An invalid date is stored as NULL, which fill skips when the row is read again.
    return date.isValid() ? QVariant(date.toMSecsSinceEpoch()) : QVariant();
}

QVariant fromStored(const QVariant& value, const QMetaProperty& property) {
    if (property.typeId() != QMetaType::QDateTime) return value;
    return QDateTime::fromMSecsSinceEpoch(value.toLongLong());
}

}  // namespace

Query& Query::equal(const QString& property, const QVariant& value) {
    // The name is checked only in find, where column() throws for a property that is not stored.
    // The value stays apart from the text and is bound to the "?".
    conditions.push_back({property, " = ?", value});
    return *this;
}

Query& Query::notEqual(const QString& property, const QVariant& value) {
    conditions.push_back({property, " <> ?", value});
    return *this;
}

Query& Query::ascending(const QString& property) {
    sortProperty = property;
    isDescending = false;
    return *this;
}

Query& Query::descending(const QString& property) {
    sortProperty = property;
    isDescending = true;
    return *this;
}

Query& Query::limit(int count) {
    maximum = count;
    return *this;
}

Query& Query::withDeleted() {
    includesDeleted = true;
    return *this;
}

RecordTable::RecordTable(std::shared_ptr<Database> database, const QMetaObject& type)
    : _database(std::move(database)) {
    // A class without this entry gives an empty name, which the next line refuses.
    _name = type.classInfo(type.indexOfClassInfo("table")).value();
    if (_name.isEmpty()) throw ArgumentError(QString(type.className()) + " names no table");
    for (int i = type.propertyOffset(); i < type.propertyCount(); ++i) {
        const QMetaProperty property = type.property(i);
        if (property.isStored()) _columns.push_back({columnName(property.name()), property});
    }
    // Called only for its exception: a class without a stored id is refused here, since idOf and
    // write rely on one.
    column("id");
}

const RecordTable::Column& RecordTable::column(const QString& property) const {
    for (const Column& column : _columns)
        if (property == column.property.name()) return column;
    throw ArgumentError("records of " + _name + " store no " + property);
}

void RecordTable::complete() {
    if (_isComplete) return;
    // These come first because emplace below does not replace an entry: a record that declares
    // markedForDeletion keeps the default of 0. Rows older than that column need it, as NULL would
    // fail the test for FALSE in find and hide them.
    std::map<QString, QString> wanted = {
        {CREATED_AT, "DATE"}, {UPDATED_AT, "DATE"}, {MARKED, "BOOLEAN DEFAULT 0"}};
    for (const Column& column : _columns)
        wanted.emplace(column.name, sqlType(column.property));
    wanted.erase("id");

    // One transaction, so that a failure halfway leaves no partly extended table.
    _database->transaction([&] {
        _database->execute("CREATE TABLE IF NOT EXISTS " + quoted(_name) +
                           " (id INTEGER PRIMARY KEY AUTOINCREMENT)");
        const QStringList present = _database->columns(_name);
        // Only missing columns are added. One that is present keeps its type, even if the property
        // has since changed.
        for (const auto& [name, type] : wanted)
            if (!present.contains(name))
                _database->execute("ALTER TABLE " + quoted(_name) + " ADD COLUMN " + quoted(name) +
                                   " " + type);
        const QString singular = _name.endsWith('s') ? _name.chopped(1) : _name;
        _database->execute("CREATE INDEX IF NOT EXISTS " + quoted(singular + "_id_idx_id_idx") +
                           " ON " + quoted(_name) + " (id)");
    });
    // Reached only when the transaction succeeded; after a failure the next call tries again.
    _isComplete = true;
}

std::vector<QVariantMap> RecordTable::find(const Query& query) {
    // There is always a first test, so WHERE has something to hold even without conditions. Asking
    // for englishName other than Anna gives marked_for_deletion = FALSE AND "english_name" <> ?.
    QStringList tests = {query.includesDeleted ? "TRUE" : MARKED + " = FALSE"};
    QVariantList values;
    for (const Query::Condition& condition : query.conditions) {
        tests += quoted(column(condition.property).name) + condition.comparison;
        values += toStored(condition.value);
    }
    // Values are bound by position, so the limit must follow those of the conditions. SQLite takes
    // the default of -1 as no limit.
    values += query.maximum;
    // The id comes last in the order and settles ties, so that rows with equal sort values keep a
    // fixed order.
    QString order = "id";
    if (!query.sortProperty.isEmpty())
        order.prepend(quoted(column(query.sortProperty).name) +
                      (query.isDescending ? " DESC, " : ", "));
    QStringList names;
    for (const Column& column : _columns)
        names += quoted(column.name);

    // Called after the names were looked up, so a wrong property throws before the database is
    // touched.
    complete();
    return _database->execute("SELECT " + names.join(", ") + " FROM " + quoted(_name) + " WHERE " +
                                  tests.join(" AND ") + " ORDER BY " + order + " LIMIT ?",
                              values);
}

void RecordTable::fill(void* record, const QVariantMap& row) const {
    for (const Column& column : _columns) {
        // A column that the row lacks reads as null too, so the short row of markDeleted changes
        // only what it holds.
        const QVariant value = row[column.name];
        // An empty column leaves the value that a new record has.
        if (value.isNull()) continue;
        // A property ignores a value that equals its present one, and "" equals no text at all.
        if (value == QVariant("")) column.property.writeOnGadget(record, " ");
        column.property.writeOnGadget(record, fromStored(value, column.property));
    }
}

int RecordTable::idOf(const void* record) const {
    return column("id").property.readOnGadget(record).toInt();
}

bool RecordTable::save(void* record) {
    QVariantMap row;
    for (const Column& column : _columns)
        if (!isKept(column.name)) row[column.name] = toStored(column.property.readOnGadget(record));
    // An id of 0 means that the record has no row yet. Later saves leave both columns alone, so
    // saving a deleted record does not bring it back.
    if (idOf(record) == 0) {
        row[CREATED_AT] = clock().wallTime();
        row[MARKED] = false;
    }
    return write(record, row);
}

bool RecordTable::markDeleted(void* record) {
    const bool isStored = idOf(record) != 0;
    // A record that was never stored has nothing to mark, which counts as success. For others only
    // the mark and the update time are written, not unsaved changes to other properties.
    return !isStored || write(record, {{MARKED, true}});
}

bool RecordTable::write(void* record, QVariantMap row) {
    static const Logger log("RecordMapper");
    row[UPDATED_AT] = clock().wallTime();
    const int id = idOf(record);
    QStringList names;
    // Keys and values of the map come in the same order, which pairs each name with its value
    // below.
    for (const QString& name : row.keys())
        names += quoted(name);
    try {
        // Inside the try, so that a table that cannot be made also ends in the log and false.
        complete();
        if (id == 0) {
            const QStringList marks(names.size(), "?");
            _database->execute("INSERT INTO " + quoted(_name) + " (" + names.join(", ") +
                                   ") VALUES (" + marks.join(", ") + ")",
                               row.values());
            row["id"] = _database->lastInsertId();
        } else {
            // The separator carries the marks: names a and b give a = ?, b = ?, and the id is
            // bound last.
            _database->execute(
                "UPDATE " + quoted(_name) + " SET " + names.join(" = ?, ") + " = ? WHERE id = ?",
                row.values() + QVariantList{id});
            // SQLite reports no error for an update that meets no row, so it is made one here.
            if (_database->affectedRows() == 0)
                throw Error("there is no row " + QString::number(id));
        }
    } catch (const Error& error) {
        log.error("cannot save a record of {0}: {1}", {_name, error.message()});
        return false;
    }
    // The record sees its id and its dates.
    fill(record, row);
    return true;
}

}  // namespace rt

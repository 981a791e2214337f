#pragma once

#include "runtime/data/Database.h"

#include <QMetaProperty>
#include <QString>
#include <QVariant>

#include <memory>
#include <utility>
#include <vector>

namespace rt {

/// Which records are asked for. All conditions must hold; a record without a value at the property
/// meets neither kind of condition. Properties go by the names that the record gives them.
struct Query {
    Query& equal(const QString& property, const QVariant& value);
    Query& notEqual(const QString& property, const QVariant& value);
    Query& ascending(const QString& property);
    Query& descending(const QString& property);
    Query& limit(int count);
    /// Records that are marked deleted are left out, unless this is called.
    Query& withDeleted();

    struct Condition {
        QString property;
        const char* comparison;
        QVariant value;
    };
    std::vector<Condition> conditions;
    QString sortProperty;
    bool isDescending = false;
    int maximum = -1;
    bool includesDeleted = false;
};

/// The table of one record class, without its C++ type.
class RecordTable {
public:
    RecordTable(std::shared_ptr<Database> database, const QMetaObject& type);

    std::vector<QVariantMap> find(const Query& query);
    void fill(void* record, const QVariantMap& row) const;
    bool save(void* record);
    bool markDeleted(void* record);

private:
    struct Column {
        QString name;
        QMetaProperty property;
    };

    const Column& column(const QString& property) const;
    void complete();
    int idOf(const void* record) const;
    bool write(void* record, QVariantMap row);

    std::shared_ptr<Database> _database;
    QString _name;
    std::vector<Column> _columns;
    bool _isComplete = false;
};

/// Stores records of one class in their table:
///
///     struct Pupil {
///         Q_GADGET
///         Q_CLASSINFO("table", "pupils")
///         Q_PROPERTY(int id MEMBER id)
///         Q_PROPERTY(QString englishName MEMBER englishName)
///         Q_PROPERTY(QString password MEMBER password STORED false)
///     public:
///         int id = 0;
///         …
///     };
///
///     RecordMapper<Pupil> pupils(database);
///     pupils.save(pupil);
///     pupils.findAll(Query().notEqual("englishName", "Anna").descending("updatedAt").limit(30));
///
/// Each property that the class itself declares is a column, englishName as english_name; STORED
/// false keeps one out of the table. `id` is the primary key, 0 in a new record. The table also has
/// created_at, updated_at and marked_for_deletion, which a record may declare to see them. It is
/// made, or gets the columns that it lacks, when the mapper is first used.
template <class Record>
class RecordMapper {
public:
    using Ptr = std::shared_ptr<Record>;

    explicit RecordMapper(std::shared_ptr<Database> database)
        : _table(std::move(database), Record::staticMetaObject) {}

    std::vector<Ptr> findAll(const Query& query = {}) {
        std::vector<Ptr> records;
        for (const QVariantMap& row : _table.find(query))
            _table.fill(records.emplace_back(std::make_shared<Record>()).get(), row);
        return records;
    }
    /// The first that fits, or null.
    Ptr find(Query query) {
        const std::vector<Ptr> records = findAll(query.limit(1));
        return records.empty() ? nullptr : records.front();
    }
    /// Also a record that is marked deleted; null when there is none.
    Ptr findById(int id) { return find(Query().equal("id", id).withDeleted()); }

    /// Inserts or updates, and gives a new record its id. False when that failed: the log tells
    /// why, and the row is as it was.
    bool save(Record& record) { return _table.save(&record); }
    /// Rows are never removed, only marked. False as for save().
    bool markDeleted(Record& record) { return _table.markDeleted(&record); }

private:
    RecordTable _table;
};

}  // namespace rt

#pragma once

#include "runtime/data/Database.h"

#include <QMetaObject>
#include <QString>
#include <QVariantMap>

#include <memory>
#include <vector>

namespace rt {

/// Stores records whose class is a Q_GADGET: each of its Q_PROPERTYs is a column, the camelCase name
/// written in snake_case, and Q_CLASSINFO("table", "…") names the table. `id` is the primary key; 0
/// means not stored yet.
///
///     RecordMapper<User> users(database);
///     users.save(user);
///     users.findAll({{"markedForDeletion", false}});
///
/// Conditions use the property names; all of them must hold.
class RecordTable {
public:
    RecordTable(std::shared_ptr<Database> database, const QMetaObject& type);

    /// Makes the table, or adds the columns that it lacks.
    void createOrExtend();

    std::vector<QVariantMap> find(const QVariantMap& conditions, const QString& orderBy = {},
                                  int limit = -1);
    /// Inserts or updates; answers the id.
    qint64 save(const void* record);
    void remove(qint64 id);

    void fill(void* record, const QVariantMap& row) const;
    const QString& name() const { return _name; }

    static QString columnName(const QString& property);

private:
    std::shared_ptr<Database> _database;
    const QMetaObject& _type;
    QString _name;
};

template <class Record>
class RecordMapper {
public:
    explicit RecordMapper(std::shared_ptr<Database> database)
        : table(std::move(database), Record::staticMetaObject) {}

    std::vector<Record> findAll(const QVariantMap& conditions = {}, const QString& orderBy = {}) {
        std::vector<Record> records;
        for (const QVariantMap& row : table.find(conditions, orderBy))
            table.fill(&records.emplace_back(), row);
        return records;
    }
    /// Nothing when there is none.
    std::optional<Record> find(const QVariantMap& conditions) {
        const std::vector<QVariantMap> rows = table.find(conditions, {}, 1);
        if (rows.empty()) return std::nullopt;
        Record record;
        table.fill(&record, rows.front());
        return record;
    }
    std::optional<Record> findById(qint64 id) { return find({{"id", id}}); }
    /// Gives a new record its id.
    void save(Record& record) { record.id = table.save(&record); }
    void remove(const Record& record) { table.remove(record.id); }

    RecordTable table;
};

}  // namespace rt

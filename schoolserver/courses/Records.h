#pragma once

#include "runtime/base/Value.h"

#include <QString>

#include <concepts>
#include <map>
#include <optional>
#include <vector>

namespace school {

/// A record names its stored members once, for reading and for writing:
///
///     struct Teacher {
///         QString name;
///         template <class Self, class Field>
///         static void fields(Self& self, Field&& field) { field("name", self.name); }
///     };
template <class T>
concept Record = requires(T& record) {
    T::fields(record, [](const char*, auto&) {});
};

template <class T>
rt::Value toValue(const T& item);
template <class T>
rt::Value toValue(const std::vector<T>& items);
template <class K, class T>
rt::Value toValue(const std::map<K, T>& items);
template <class T>
rt::Value toValue(const std::optional<T>& item);

/// Members that the value lacks stay as they are.
template <class T>
void read(const rt::Value& value, T& item);
template <class T>
void read(const rt::Value& value, std::vector<T>& items);
template <class K, class T>
void read(const rt::Value& value, std::map<K, T>& items);
template <class T>
void read(const rt::Value& value, std::optional<T>& item);

template <class T>
T fromValue(const rt::Value& value) {
    T item{};
    read(value, item);
    return item;
}

template <class T>
rt::Value toValue(const T& item) {
    if constexpr (Record<T>) {
        rt::Value object = rt::Value::object();
        T::fields(item, [&](const char* name, const auto& member) {
            object.set(QString::fromUtf8(name), toValue(member));
        });
        return object;
    } else {
        return item;
    }
}

template <class T>
rt::Value toValue(const std::vector<T>& items) {
    rt::Value list = rt::Value::list();
    for (const T& item : items)
        list.append(toValue(item));
    return list;
}

template <class K, class T>
rt::Value toValue(const std::map<K, T>& items) {
    rt::Value object = rt::Value::object();
    for (const auto& [key, item] : items)
        object.set(rt::Value(key).toText(), toValue(item));
    return object;
}

template <class T>
rt::Value toValue(const std::optional<T>& item) {
    return item ? toValue(*item) : rt::Value();
}

template <class T>
void read(const rt::Value& value, T& item) {
    if (value.isUndefined()) return;
    if constexpr (Record<T>)
        T::fields(item, [&](const char* name, auto& member) { read(value[name], member); });
    else if constexpr (std::same_as<T, bool>)
        item = value.toFlag();
    else if constexpr (std::integral<T>)
        item = T(value.toInt64());
    else if constexpr (std::floating_point<T>)
        item = value.toNumber();
    else if constexpr (std::same_as<T, QString>)
        item = value.text();
    else
        item = value;
}

template <class T>
void read(const rt::Value& value, std::vector<T>& items) {
    if (!value.isList()) return;
    items.clear();
    for (const rt::Value& item : value.items())
        items.push_back(fromValue<T>(item));
}

template <class K, class T>
void read(const rt::Value& value, std::map<K, T>& items) {
    if (!value.isObject()) return;
    items.clear();
    for (const auto& [name, item] : value.members())
        items[fromValue<K>(rt::Value(name))] = fromValue<T>(item);
}

template <class T>
void read(const rt::Value& value, std::optional<T>& item) {
    if (!value.isNone()) item = fromValue<T>(value);
}

/// Throws Error when the file cannot be read.
rt::Value readJson(const QString& path);

}  // namespace school

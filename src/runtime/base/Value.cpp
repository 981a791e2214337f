/*
 * Implements a value whose kind is decided at run time, held in a variant. Plain kinds lie in the
 * variant itself, while lists, objects and functions lie behind shared pointers, so copies of a
 * Value see each other's changes to a list or object. Reads of the wrong kind answer a fallback,
 * undefined or something empty; writes turn an undefined value into a list or object where that
 * fits.
 */
#include "runtime/base/Value.h"

#include "runtime/base/Error.h"

#include <cmath>

namespace rt {

struct Value::List {
    std::vector<Value> items;
};

// A plain vector keeps the members in the order they were added, at the price of a linear search.
// Names are unique as long as members are added through set().
struct Value::Object {
    Members members;

    Value* find(const QString& name) {
        for (auto& [key, value] : members)
            if (key == name) return &value;
        return nullptr;
    }
};

Value::Value(const QStringList& texts) : _data(std::make_shared<List>()) {
    for (const QString& text : texts)
        append(text);
}

// An empty function becomes null, so call() never meets a function that would throw for being
// empty.
Value::Value(Function function) {
    if (function)
        _data = std::make_shared<const Function>(std::move(function));
    else
        _data = Null{};
}

Value Value::list(std::initializer_list<Value> items) {
    return list(std::vector<Value>(items));
}

Value Value::list(std::vector<Value> items) {
    Value value;
    value._data = std::make_shared<List>(List{std::move(items)});
    return value;
}

// Goes through set(), so of two members with one name the later value wins, in the place of the
// first.
Value Value::object(std::initializer_list<std::pair<QString, Value>> members) {
    Value value;
    value._data = std::make_shared<Object>();
    for (const auto& [name, member] : members)
        value.set(name, member);
    return value;
}

Value::Kind Value::kind() const {
    // Relies on Kind and the variant listing their alternatives in the same order; a new kind must
    // go into both at the same position.
    return Kind(_data.index());
}

bool Value::toFlag() const {
    switch (kind()) {
        case Kind::Undefined:
        case Kind::Null:
            return false;
        case Kind::Flag:
            return std::get<bool>(_data);
        case Kind::Number: {
            const double number = std::get<double>(_data);
            // NaN differs from 0, so it needs its own test.
            return number != 0 && !std::isnan(number);
        }
        case Kind::Text:
            return !std::get<QString>(_data).isEmpty();
        // Lists and objects count as true even when they are empty.
        default:
            return true;
    }
}

// Blanks around a text are ignored: " 0x1F " gives 31. An empty text is no number and gives the
// fallback, as do undefined and null.
double Value::toNumber(double fallback) const {
    switch (kind()) {
        case Kind::Flag:
            return std::get<bool>(_data) ? 1 : 0;
        case Kind::Number:
            return std::get<double>(_data);
        case Kind::Text: {
            const QString text = std::get<QString>(_data).trimmed();
            bool isNumber = false;
            const bool isHex = text.startsWith("0x", Qt::CaseInsensitive);
            const double number =
                isHex ? double(text.mid(2).toULongLong(&isNumber, 16)) : text.toDouble(&isNumber);
            return isNumber ? number : fallback;
        }
        default:
            return fallback;
    }
}

int Value::toInt(int fallback) const {
    return int(toInt64(fallback));
}

qint64 Value::toInt64(qint64 fallback) const {
    const double number = toNumber(double(fallback));
    // Beyond 2^63 the conversion has no defined result.
    if (std::isnan(number) || std::abs(number) >= 9.2e18) return fallback;
    // Cuts towards zero: 2.7 gives 2 and -2.7 gives -2.
    return qint64(number);
}

QString Value::toText() const {
    switch (kind()) {
        case Kind::Undefined:
            return "undefined";
        case Kind::Null:
            return "null";
        case Kind::Flag:
            return std::get<bool>(_data) ? "true" : "false";
        case Kind::Number: {
            const double number = std::get<double>(_data);
            // Whole numbers below 1e15 are written in full, without an exponent. Others get 15
            // digits, which hides rounding noise: 0.1 + 0.2 reads 0.3. Infinity fails the second
            // test and so is not cast to an integer.
            if (number == std::floor(number) && std::abs(number) < 1e15)
                return QString::number(qint64(number));
            return QString::number(number, 'g', 15);
        }
        case Kind::Text:
            return std::get<QString>(_data);
        case Kind::List: {
            QStringList texts;
            // Undefined and null items leave a gap: 1, null, 2 reads "1,,2".
            for (const Value& item : items())
                texts += item.isNone() ? QString() : item.toText();
            return texts.join(',');
        }
        case Kind::Object:
            return QString::fromUtf8(toJson());
        case Kind::Function:
            return "function";
        case Kind::Shared:
            return "object";
    }
    return {};
}

QString Value::text(const QString& fallback) const {
    auto* text = std::get_if<QString>(&_data);
    return text ? *text : fallback;
}

Value Value::call(const Arguments& arguments) const {
    auto* function = std::get_if<std::shared_ptr<const Function>>(&_data);
    if (!function) return {};
    // Holds the function during the call, since it may overwrite or destroy the very Value it was
    // called through.
    const std::shared_ptr<const Function> held = *function;
    return (*held)(arguments);
}

int Value::size() const {
    return int(isObject() ? members().size() : items().size());
}

Value Value::at(int index) const {
    const std::vector<Value>& all = items();
    return index >= 0 && index < int(all.size()) ? all[size_t(index)] : Value();
}

void Value::setAt(int index, Value item) {
    if (!isList() || index < 0) return;
    std::vector<Value>& all = mutableItems();
    // A gap is filled with undefined: setting index 4 in a list of 2 makes it 5 long, with 2 and 3
    // undefined. Unlike append(), this does not turn an undefined value into a list.
    if (size_t(index) >= all.size()) all.resize(size_t(index) + 1);
    all[size_t(index)] = std::move(item);
}

void Value::append(Value item) {
    // Only this Value gets the new list; copies made while it was undefined stay undefined.
    if (isUndefined()) *this = list();
    if (isList()) mutableItems().push_back(std::move(item));
}

// The reference points into the shared list, so it must not be kept while any copy of this Value
// may change or release that list.
const std::vector<Value>& Value::items() const {
    static const std::vector<Value> none;
    auto* list = std::get_if<std::shared_ptr<List>>(&_data);
    return list ? (*list)->items : none;
}

// Throws ArgumentError for any other kind, so the callers here test isList() first.
std::vector<Value>& Value::mutableItems() {
    auto* list = std::get_if<std::shared_ptr<List>>(&_data);
    if (!list) throw ArgumentError("the value is no list: " + toText());
    return (*list)->items;
}

// A missing member and one that holds undefined look the same here; has() tells them apart. The
// answer is a copy, but a list or object in it is the shared one, so appending to a list member
// changes this object too.
Value Value::operator[](const QString& name) const {
    auto* object = std::get_if<std::shared_ptr<Object>>(&_data);
    const Value* member = object ? (*object)->find(name) : nullptr;
    return member ? *member : Value();
}

bool Value::has(const QString& name) const {
    auto* object = std::get_if<std::shared_ptr<Object>>(&_data);
    return object && (*object)->find(name);
}

void Value::set(const QString& name, Value value) {
    if (isUndefined()) *this = object();
    auto* object = std::get_if<std::shared_ptr<Object>>(&_data);
    if (!object) return;
    // A known name keeps its place and only gets the new value; a new one goes to the end.
    if (Value* member = (*object)->find(name))
        *member = std::move(value);
    else
        (*object)->members.emplace_back(name, std::move(value));
}

void Value::remove(const QString& name) {
    if (auto* object = std::get_if<std::shared_ptr<Object>>(&_data))
        std::erase_if((*object)->members, [&](const auto& member) { return member.first == name; });
}

const Value::Members& Value::members() const {
    static const Members none;
    auto* object = std::get_if<std::shared_ptr<Object>>(&_data);
    return object ? (*object)->members : none;
}

QStringList Value::names() const {
    QStringList names;
    for (const auto& member : members())
        names += member.first;
    return names;
}

// Copies level by level, so the value must not contain itself. A list or object that occurs twice
// becomes two separate copies.
Value Value::clone() const {
    if (isList()) {
        std::vector<Value> copies;
        for (const Value& item : items())
            copies.push_back(item.clone());
        return list(std::move(copies));
    }
    if (isObject()) {
        Value copy = object();
        for (const auto& [name, value] : members())
            copy.set(name, value.clone());
        return copy;
    }
    return *this;
}

bool Value::operator==(const Value& other) const {
    // Compares the kind first, so 1 differs from "1" and undefined from null. Shared pointers
    // compare by address: two lists with equal items are not equal. NaN differs even from itself.
    return _data == other._data;
}

}  // namespace rt

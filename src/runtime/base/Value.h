#pragma once

#include "runtime/base/SharedObject.h"

#include <QByteArray>
#include <QString>
#include <QStringList>

#include <functional>
#include <initializer_list>
#include <memory>
#include <utility>
#include <variant>
#include <vector>

namespace rt {

/// A value whose kind is known only at run time: notification bodies, sub-app messages, server
/// answers, configuration. Where the fields are known, pass a struct instead.
///
/// Lists and objects are shared by reference, as are functions and C++ objects; clone() copies
/// deeply. Objects keep the order of their members. Reading what is not there answers undefined.
class Value {
public:
    enum class Kind { Undefined, Null, Flag, Number, Text, List, Object, Function, Shared };
    using Members = std::vector<std::pair<QString, Value>>;
    using Arguments = std::vector<Value>;
    using Function = std::function<Value(const Arguments&)>;

    Value() = default;
    Value(std::nullptr_t) : _data(Null{}) {}
    Value(bool flag) : _data(flag) {}
    Value(int number) : _data(double(number)) {}
    Value(unsigned number) : _data(double(number)) {}
    Value(qint64 number) : _data(double(number)) {}
    Value(double number) : _data(number) {}
    Value(const QString& text) : _data(text) {}
    Value(const char* text) : _data(QString::fromUtf8(text)) {}
    Value(const QStringList& texts);
    Value(Function function);
    /// A function of up to three values, which may answer nothing:
    /// Value::callback([this](const Value& answer) { … }); missing arguments are undefined.
    template <class F>
    static Value callback(F function);
    /// A null pointer gives null.
    template <class T>
    requires std::is_base_of_v<SharedObject, T> Value(const std::shared_ptr<T>& object)
        : _data(object ? Data(std::shared_ptr<SharedObject>(object)) : Data(Null{})) {}
    template <class T>
    Value(T*) = delete;

    static Value list(std::initializer_list<Value> items = {});
    static Value list(std::vector<Value> items);
    static Value object(std::initializer_list<std::pair<QString, Value>> members = {});

    Kind kind() const;
    bool isUndefined() const { return kind() == Kind::Undefined; }
    /// Undefined or null.
    bool isNone() const { return kind() <= Kind::Null; }
    bool isNumber() const { return kind() == Kind::Number; }
    bool isText() const { return kind() == Kind::Text; }
    bool isList() const { return kind() == Kind::List; }
    bool isObject() const { return kind() == Kind::Object; }
    bool isFunction() const { return kind() == Kind::Function; }

    /// False for none, false, 0, NaN and the empty text.
    bool toFlag() const;
    /// Texts are read as numbers (also "0x…"); what is no number gives the fallback.
    double toNumber(double fallback = 0) const;
    /// The number without its fraction.
    int toInt(int fallback = 0) const;
    qint64 toInt64(qint64 fallback = 0) const;
    /// As the value reads in a log line: "null", "undefined", "true", 3 without a fraction, lists
    /// joined by commas.
    QString toText() const;
    /// The text, or the fallback when this is not a text.
    QString text(const QString& fallback = {}) const;

    /// The C++ object when it is a T, else null.
    template <class T>
    std::shared_ptr<T> as() const {
        auto* object = std::get_if<std::shared_ptr<SharedObject>>(&_data);
        return object ? std::dynamic_pointer_cast<T>(*object) : nullptr;
    }

    /// Calls the function; anything else does nothing and answers undefined.
    Value call(const Arguments& arguments = {}) const;

    /// Length of a list, number of members of an object, else 0.
    int size() const;

    Value at(int index) const;
    void setAt(int index, Value item);
    void append(Value item);
    /// The items of a list; empty for any other kind.
    const std::vector<Value>& items() const;

    Value operator[](const QString& name) const;
    Value operator[](const char* name) const { return (*this)[QString::fromUtf8(name)]; }
    bool has(const QString& name) const;
    /// An undefined value becomes an object first; a value of another kind stays as it is.
    void set(const QString& name, Value value);
    void remove(const QString& name);
    /// The members of an object in their order; empty for any other kind.
    const Members& members() const;
    QStringList names() const;

    /// A deep copy of lists and objects; functions and C++ objects stay shared.
    Value clone() const;

    /// The same kind and content; lists, objects, functions and C++ objects: the same instance.
    bool operator==(const Value& other) const;

    /// Throws Error when the text is no JSON.
    static Value fromJson(const QByteArray& json);
    /// Functions, C++ objects and undefined members are left out.
    QByteArray toJson(bool indented = false) const;

private:
    struct Null {
        bool operator==(const Null&) const = default;
    };
    struct List;
    struct Object;
    using Data = std::variant<std::monostate, Null, bool, double, QString, std::shared_ptr<List>,
                              std::shared_ptr<Object>, std::shared_ptr<const Function>,
                              std::shared_ptr<SharedObject>>;
    std::vector<Value>& mutableItems();

    Data _data;
};

template <class F>
Value Value::callback(F function) {
    return Function([function = std::move(function)](const Arguments& all) -> Value {
        const auto argument = [&](size_t i) { return i < all.size() ? all[i] : Value(); };
        const auto call = [&](auto&&... arguments) -> Value {
            if constexpr (std::is_void_v<decltype(function(arguments...))>) {
                function(arguments...);
                return {};
            } else {
                return function(arguments...);
            }
        };
        if constexpr (std::is_invocable_v<const F&>)
            return call();
        else if constexpr (std::is_invocable_v<const F&, Value>)
            return call(argument(0));
        else if constexpr (std::is_invocable_v<const F&, Value, Value>)
            return call(argument(0), argument(1));
        else
            return call(argument(0), argument(1), argument(2));
    });
}

/// The content of a file or an answer, as one object that a Value or an asset store can hold.
class Bytes : public SharedObject {
public:
    explicit Bytes(QByteArray content = {}) : data(std::move(content)) {}
    void dispose() override { data.clear(); }

    QByteArray data;
};

}  // namespace rt

#pragma once

#include "runtime/base/Value.h"

#include <QMetaObject>
#include <QString>

#include <functional>
#include <map>
#include <memory>
#include <optional>

/// Turns JSON objects that name a registered class in "alias" into instances of it:
///
///     class User : public rt::SharedObject {
///         Q_GADGET
///         Q_PROPERTY(QString avatarName MEMBER avatarName)
///     public:
///         /// Property and the JSON key that feeds it; without it each key feeds its namesake.
///         static const std::map<QString, QString>& ALIAS_MAP();
///         QString avatarName;
///     };
///
///     SimpleObjectUtils::registerObjectType<User>("Avatar");
///
/// Properties can be numbers, flags, texts and rt::Value.
class SimpleObjectUtils {
public:
    static inline const QString ALIAS_KEY = "alias";

    /// Replaces an earlier class of the same alias.
    template <class T>
    static void registerObjectType(const QString& alias);

    /// The value with every object in it rebuilt; lists are changed in place. An object that lacks
    /// what its class needs gives null.
    static rt::Value getInstane(rt::Value value);

private:
    struct Type {
        struct Instance {
            std::shared_ptr<rt::SharedObject> object;
            void* gadget;
        };
        std::function<Instance()> make;
        const QMetaObject* properties;
        std::optional<std::map<QString, QString>> aliasMap;
    };
    static std::map<QString, Type>& types();
    static rt::Value plainObject(const rt::Value& json);
    static rt::Value instanceOf(const Type& type, const rt::Value& json);
};

template <class T>
void SimpleObjectUtils::registerObjectType(const QString& alias) {
    Type type;
    type.properties = &T::staticMetaObject;
    type.make = [] {
        const auto object = std::make_shared<T>();
        return Type::Instance{object, object.get()};
    };
    if constexpr (requires { T::ALIAS_MAP(); }) type.aliasMap = T::ALIAS_MAP();
    types()[alias] = type;
}

/*
 * Rebuilds decoded JSON recursively: getInstane walks lists and passes an object to instanceOf
 * when its alias is registered, else to plainObject. Both call getInstane again for the members,
 * so nested objects are finished before the outer one takes them in. A class must be registered
 * before JSON that names it is processed, or its objects become plain ones without the alias.
 */
#include "clientlib/net/SimpleObjectUtils.h"

#include "runtime/base/Logger.h"

#include <QMetaProperty>
#include <QVariant>

#include <cmath>

namespace {

const rt::Logger logger("SimpleObjectUtils");

const QMetaType anyValue = QMetaType::fromType<rt::Value>();

/// Numbers and flags turn null into 0 and false.
bool canBeNull(QMetaType type) {
    return type == anyValue || type.id() == QMetaType::QString;
}

/// The value as a property of the type holds it; invalid when it cannot.
QVariant fitted(const rt::Value& value, QMetaType type) {
    // Tested first, because such a property also takes the lists and objects that are refused
    // below.
    if (type == anyValue) return QVariant::fromValue(value);
    const bool isSimple = value.kind() <= rt::Value::Kind::Text;
    if (!isSimple) return {};
    switch (type.id()) {
        case QMetaType::QString:
            return value.isNone() ? QString() : value.toText();
        case QMetaType::Bool:
            return value.toFlag();
        case QMetaType::Int:
        case QMetaType::UInt:
        case QMetaType::LongLong:
        case QMetaType::Double: {
            // Null counts as 0, while NaN is refused, so that setProperty logs it.
            const double number = value.isNone() ? 0 : value.toNumber(NAN);
            if (std::isnan(number)) return {};
            return type.id() == QMetaType::Double ? QVariant(number) : QVariant(value.toInt64());
        }
        default:
            return {};
    }
}

void setProperty(const QMetaObject& type, void* gadget, int index, const rt::Value& value) {
    const QMetaProperty property = type.property(index);
    QVariant content = fitted(value, property.metaType());
    if (!content.isValid()) {
        logger.error("error on set property[{0}] on vo[{1}]", {property.name(), type.className()});
        // Null fitted to the type gives a null text, false or 0.
        content = fitted(nullptr, property.metaType());
    }
    property.writeOnGadget(gadget, content);
}

}  // namespace

std::map<QString, SimpleObjectUtils::Type>& SimpleObjectUtils::types() {
    // Created on first use, so classes can be registered during static initialization in any
    // order.
    static std::map<QString, Type> instance;
    return instance;
}

rt::Value SimpleObjectUtils::getInstane(rt::Value value) {
    for (int i = 0; value.isList() && i < value.size(); ++i)
        value.setAt(i, getInstane(value.at(i)));
    if (!value.isObject()) return value;
    const auto type = types().find(value[ALIAS_KEY].text());
    return type == types().end() ? plainObject(value) : instanceOf(type->second, value);
}

rt::Value SimpleObjectUtils::plainObject(const rt::Value& json) {
    rt::Value object = rt::Value::object();
    for (const auto& [key, member] : json.members())
        if (key != ALIAS_KEY) object.set(key, getInstane(member));
    return object;
}

rt::Value SimpleObjectUtils::instanceOf(const Type& type, const rt::Value& json) {
    const QString alias = json[ALIAS_KEY].text();
    logger.debug("catch vo definition mapping:[{0}]", {alias});
    std::map<QString, QString> sources;
    // A map limits the filling to its own properties and ignores other keys. Without one, a key
    // that has no property is logged and skipped.
    if (type.aliasMap)
        sources = *type.aliasMap;
    else
        for (const QString& key : json.names())
            sources[key] = key;
    sources.erase(ALIAS_KEY);

    const Type::Instance instance = type.make();
    for (const auto& [name, key] : sources) {
        const int property = type.properties->indexOfProperty(name.toUtf8());
        if (property < 0) {
            logger.error("there is no property {0} on vo[{1}]", {name, alias});
            continue;
        }
        // One missing text or rt::Value discards the whole instance, whereas a missing number or
        // flag goes on to setProperty. Without a map this cannot happen, as the keys come from the
        // object itself.
        if (!json.has(key) && canBeNull(type.properties->property(property).metaType())) {
            logger.error("instance initialize failed with {0}[{1}]", {ALIAS_KEY, alias});
            return nullptr;
        }
        setProperty(*type.properties, instance.gadget, property, getInstane(json[key]));
    }
    return instance.object;
}

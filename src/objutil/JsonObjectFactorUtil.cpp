/*
 * Walks a configuration recursively and replaces texts, lists and records by what they describe;
 * other values pass unchanged. createFromAny() chooses the step by kind, and the steps for lists
 * and records call it again for their children, so the members of a record are finished before an
 * object is built from it. Marked texts are the leaves and become, for example, numbers, classes
 * or entries of the global bag.
 */
#include "objutil/JsonObjectFactorUtil.h"

#include "objutil/ClassDescriptor.h"
#include "objutil/PropertyBag.h"
#include "objutil/TypeUtility.h"
#include "runtime/base/Error.h"
#include "runtime/base/LeadingNumber.h"

#include <QtNumeric>

namespace objutil {

namespace {

/// What follows the marker, however often that is repeated; nothing when it is not there.
std::optional<QString> behind(const QString& marker, QString text) {
    // "(int)(int)7" gives "7". No value means that the caller goes on to the next marker.
    if (!text.startsWith(marker)) return {};
    while (text.startsWith(marker))
        text.remove(0, marker.size());
    return text;
}

rt::Value classNamed(QString name) {
    // Markers at the end go too, so "(class)Foo(class)" looks up "Foo".
    while (name.endsWith(JsonObjectFactorUtil::CHARS_CLASS_FLAG))
        name.chop(JsonObjectFactorUtil::CHARS_CLASS_FLAG.size());
    return ClassDescriptor::named(name);
}

}  // namespace

rt::Value JsonObjectFactorUtil::createFromAny(const rt::Value& config) {
    if (config.isText()) return createFromString(config.text());
    if (config.isList()) return createFromArray(config);
    return TypeUtility::isJsonObjectType(config) ? createFromObject(config) : config;
}

rt::Value JsonObjectFactorUtil::createFromObject(rt::Value config) {
    // Must come first: a "clsType" of "(class)Foo" is a mere text until this loop replaces it, and
    // descriptions nested in "props" become objects here.
    for (const QString& name : config.names())
        config.set(name, createFromAny(config[name]));
    if (!isJsonConfigFormat(config)) return config;

    const rt::Value given = config[CLS_TYPE];
    const auto clsType = (given.isFunction() ? given.call() : given).as<ClassDescriptor>();
    const rt::Value object = ObjectFactoryUtil::create(clsType.get(), config["props"],
                                                       config["ctorParams"], config["clsProps"]);
    config["callback"].call({object});
    return object;
}

rt::Value JsonObjectFactorUtil::createFromArray(rt::Value config) {
    for (int i = 0; i < int(config.items().size()); ++i)
        config.setAt(i, createFromAny(config.at(i)));
    return config;
}

rt::Value JsonObjectFactorUtil::createFromString(const QString& config) {
    // The first three compare the whole text, so "(null)x" matches no marker and comes back
    // unchanged.
    if (config == CHARS_NULL_FLAG) return nullptr;
    if (config == CHARS_UNDEFINED_FLAG) return {};
    if (config == CHARS_STAGE_FLAG) return GlobalPropertyBag::stage;
    if (const auto rest = behind(CHARS_CLASS_FLAG, config)) return classNamed(*rest);
    // "TRUE" counts as well; whatever else follows the marker gives false.
    if (const auto rest = behind(CHARS_BOOLEAN_FLAG, config)) return rest->toLower() == "true";
    // Where no number leads the rest, the result is NaN, not an error.
    if (const auto rest = behind(CHARS_NUMBER_FLAG, config))
        return rt::leadingNumber(*rest).value_or(qQNaN());
    if (const auto rest = behind(CHARS_INT_FLAG, config))
        return rt::leadingInteger(*rest).value_or(qQNaN());
    if (const auto rest = behind(CHARS_GLOBAL_FLAG, config))
        return GlobalPropertyBag::instance().read(*rest);
    return config;
}

bool JsonObjectFactorUtil::isJsonConfigFormat(const rt::Value& config) {
    return TypeUtility::isJsonObjectType(config) && config.has(CLS_TYPE);
}

rt::Value JsonObjectFactorUtil::createFromJsonConfig(const rt::Value& config) {
    if (!isJsonConfigFormat(config)) throw rt::Error("not json config format!");
    return createFromObject(config);
}

}  // namespace objutil

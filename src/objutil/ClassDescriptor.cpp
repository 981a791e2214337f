/*
 * Creates objects from descriptions and keeps the table of classes known by name. create() applies
 * the class settings, turns ctorParams into arguments, constructs the object and then applies its
 * own settings, with both kinds of settings going through the same lookup by name.
 */
#include "objutil/ClassDescriptor.h"

#include "runtime/base/Error.h"

namespace objutil {

namespace {

constexpr size_t mostArguments = 11;

// As a local static the table comes into being on first use, so define() works even during the
// initialisation of other statics.
std::map<QString, ClassDescriptor::Ptr>& definedClasses() {
    static std::map<QString, ClassDescriptor::Ptr> classes;
    return classes;
}

void applySettings(const rt::Value& settings, const ClassDescriptor::Members& members,
                   rt::SharedObject* object) {
    for (const auto& [name, value] : settings.members()) {
        const auto found = members.find(name);
        if (found == members.end()) continue;
        const ClassDescriptor::Member& member = found->second;
        // An operation gets the items of its value as separate arguments, a property the value
        // whole: [1, 2] arrives as two arguments or as one list.
        member.apply(object, member.isOperation ? value.items() : rt::Value::Arguments{value});
    }
}

rt::Value::Arguments argumentsOf(const rt::Value& ctorParams) {
    // A single value that reads as false gives no arguments at all; any other single value becomes
    // the one argument.
    if (!ctorParams.toFlag()) return {};
    return ctorParams.isList() ? ctorParams.items() : rt::Value::Arguments{ctorParams};
}

}  // namespace

void ClassDescriptor::define(const QString& name, const Ptr& descriptor) {
    definedClasses()[name] = descriptor;
}

ClassDescriptor::Ptr ClassDescriptor::named(const QString& name) {
    const auto found = definedClasses().find(name);
    // Taking a name back leaves a null entry in the table, so that counts as undefined too.
    if (found == definedClasses().end() || !found->second)
        throw rt::Error("no class is defined as " + name);
    return found->second;
}

std::shared_ptr<rt::SharedObject> ObjectFactoryUtil::create(const ClassDescriptor* clsType,
                                                            const rt::Value& props,
                                                            const rt::Value& ctorParams,
                                                            const rt::Value& clsProps) {
    if (!clsType) return nullptr;
    // Comes before the construction, so the constructor already meets the class as set. These
    // settings remain even if a later step throws.
    applySettings(clsProps, clsType->classMembers, nullptr);
    const rt::Value::Arguments arguments = argumentsOf(ctorParams);
    if (arguments.size() > mostArguments) throw rt::ArgumentError("ctorParams length is too long!");
    const auto object = clsType->construct(arguments);
    applySettings(props, clsType->members, object.get());
    return object;
}

}  // namespace objutil

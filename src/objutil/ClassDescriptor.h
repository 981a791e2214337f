#pragma once

#include "runtime/base/Value.h"

#include <functional>
#include <map>
#include <memory>

namespace objutil {

/// What stands under "clsType" in a description: how a class is constructed from values, and what
/// of it can be set by name.
class ClassDescriptor : public rt::SharedObject {
public:
    using Ptr = std::shared_ptr<ClassDescriptor>;
    using Arguments = rt::Value::Arguments;
    using Constructor = std::function<std::shared_ptr<rt::SharedObject>(const Arguments&)>;

    struct Member {
        /// A property gets its value as the one argument. For the class itself there is no object.
        std::function<void(rt::SharedObject* object, const Arguments&)> apply;
        bool isOperation = false;
    };
    using Members = std::map<QString, Member>;

    explicit ClassDescriptor(Constructor constructor) : construct(std::move(constructor)) {}

    /// For the marker "(class)"; null takes the name back.
    static void define(const QString& name, const Ptr& descriptor);
    /// Throws Error for a name that was not defined.
    static Ptr named(const QString& name);

    const Constructor construct;
    /// For "props" and "clsProps".
    Members members, classMembers;
};

struct ObjectFactoryUtil {
    /// Null without a class. Throws ArgumentError for more than eleven arguments; settings that the
    /// class does not have are passed over.
    static std::shared_ptr<rt::SharedObject> create(const ClassDescriptor* clsType,
                                                    const rt::Value& props = {},
                                                    const rt::Value& ctorParams = {},
                                                    const rt::Value& clsProps = {});
};

}  // namespace objutil

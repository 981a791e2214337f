#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/base/SharedObject.h"
#include "runtime/base/Value.h"

#include <QString>

#include <functional>
#include <memory>

namespace ane {

/// A native extension as its bridge sees it: it is opened by its id, its functions are called by
/// name, and what they set going is reported later. The extensions here are small ones of our own.
class Extension : public rt::SharedObject {
public:
    using Ptr = std::shared_ptr<Extension>;
    using Arguments = rt::Value::Arguments;
    using Maker = std::function<Ptr()>;

    /// Null when the device has no extension of that id.
    static Ptr open(const QString& id);
    /// Puts another extension in the place of that id; an empty maker takes it off the device.
    /// Answers the former one.
    static Maker install(const QString& id, Maker make);

    /// A function that the extension does not have does nothing and answers undefined.
    virtual rt::Value call(const QString& function, const Arguments& arguments = {});

    /// Hears the reports: from the event loop, never inside call().
    std::function<void(const QString& code, const QString& level)> onReport;

private:
    rt::Value _functions = rt::Value::object();

protected:
    /// Any function that rt::Value::callback() takes, or one that takes all Arguments.
    template <class F>
    void provide(const QString& name, F function) {
        if constexpr (std::is_invocable_v<F&, const Arguments&>)
            _functions.set(name, rt::Value::Function(std::move(function)));
        else
            _functions.set(name, rt::Value::callback(std::move(function)));
    }

    void report(const QString& code, const QString& level);
    /// A report that is void once the lifetime ends.
    void report(const QString& code, const QString& level, const rt::Lifetime& life);

    rt::Lifetime _life;
};

}  // namespace ane

#pragma once

#include "runtime/display/DisplayObject.h"

#include <QString>

#include <concepts>
#include <functional>
#include <vector>

namespace scripted {

/// What the pupil looks for on the screen.
///
///     "btnLogin"                        by its name; "item_*" by the beginning of its name
///     "vantuLogin/btnClose"             anywhere inside another
///     Thing::text("cat").in("options")  by the text that it shows
///     Thing::of<ChildItem>()            by its class
///     Thing("item_*").showing("cat")    by a text anywhere inside it
///     object                            that very one
class Thing {
public:
    using Test = std::function<bool(const rt::DisplayObject&)>;

    Thing(const QString& path);
    Thing(const char* path) : Thing(QString(path)) {}
    template <std::derived_from<rt::DisplayObject> T>
    Thing(const std::shared_ptr<T>& object) : Thing(exactly(object)) {}
    /// The description is for the message of a step that fails.
    Thing(QString description, Test test);

    /// Blanks and line breaks count as one blank, and not at all at the ends.
    static Thing text(const QString& whole);
    static Thing textWith(const QString& part);
    /// Whatever hears of her finger.
    static Thing answering();
    template <class T>
    static Thing of() {
        return {classNameOf(typeid(T)),
                [](const rt::DisplayObject& object) { return dynamic_cast<const T*>(&object); }};
    }

    Thing in(const Thing& outer) const;
    Thing showing(const QString& text) const;
    Thing where(const QString& description, const Test& test) const;

    bool matches(const rt::DisplayObject& object) const { return _test(object); }
    const QString& description() const { return _description; }

private:
    static Thing named(const QString& name);
    static Thing exactly(const rt::DisplayObject::Ptr& object);
    static QString classNameOf(const std::type_info& type);

    QString _description;
    Test _test;
};

}  // namespace scripted

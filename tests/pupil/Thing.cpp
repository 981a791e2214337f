/*
 * Pairs a test on display objects with a description of what it looks for. A path is split at its
 * last slash: the last name is matched on the object itself, and the rest becomes a Thing of its
 * own that one of the objects above must match. The narrowing methods leave their Thing as it is
 * and return a new one that holds a copy of the old test, so calls can be chained.
 */
#include "pupil/Thing.h"

#include "pupil/Sight.h"
#include "runtime/base/ClassName.h"
#include "runtime/display/Sprite.h"

namespace scripted {

using rt::DisplayObject;

Thing::Thing(QString description, Test test)
    : _description(std::move(description)), _test(std::move(test)) {}

Thing::Thing(const QString& path) : Thing(named(path.section('/', -1))) {
    // "a/b/c" tests for the name c below something that matches "a/b", which is split again in the
    // same way. Other objects may stand between the named ones.
    if (path.contains('/')) _test = in(path.section('/', 0, -2))._test;
    _description = "'" + path + "'";
}

Thing Thing::named(const QString& name) {
    if (!name.endsWith('*'))
        return {name, [name](const DisplayObject& object) { return object.name() == name; }};
    return {name, [beginning = name.chopped(1)](const DisplayObject& object) {
                return object.name().startsWith(beginning);
            }};
}

// The test keeps the pointer, so the object stays alive as long as the Thing does. A null object
// matches nothing.
Thing Thing::exactly(const DisplayObject::Ptr& object) {
    return {object ? sight::pathOf(*object) : "a null object",
            [object](const DisplayObject& other) { return &other == object.get(); }};
}

Thing Thing::text(const QString& whole) {
    return {"the text \"" + whole + "\"", [text = whole.simplified()](const DisplayObject& object) {
                return sight::ownText(object) == text;
            }};
}

Thing Thing::textWith(const QString& part) {
    return {"a text with \"" + part + "\"", [part](const DisplayObject& object) {
                return sight::ownText(object).value_or("").contains(part);
            }};
}

Thing Thing::answering() {
    return {"something that answers",
            [](const DisplayObject& object) { return object.hasEventListener(rt::events::TOUCH); }};
}

Thing Thing::in(const Thing& outer) const {
    return where("in " + outer.description(), [outer](const DisplayObject& object) {
        // The search begins at the parent, so an object does not count as being inside itself.
        for (const DisplayObject* above = object.parent(); above; above = above->parent())
            if (outer.matches(*above)) return true;
        return false;
    });
}

Thing Thing::showing(const QString& text) const {
    return where("showing \"" + text + "\"", [text](const DisplayObject& object) {
        return sight::textsIn(object).contains(text.simplified());
    });
}

Thing Thing::where(const QString& description, const Test& test) const {
    return {_description + " " + description, [first = _test, test](const DisplayObject& object) {
                return first(object) && test(object);
            }};
}

QString Thing::classNameOf(const std::type_info& type) {
    return "a " + rt::classNameOf(type);
}

}  // namespace scripted

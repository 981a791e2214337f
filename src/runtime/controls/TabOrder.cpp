/*
 * Finds the text editor before or behind a given one by walking the stage's sprites depth first.
 * Editors that a finger cannot reach are dropped, but the starting field stays in the list,
 * because its place there is where the step begins.
 */
#include "runtime/controls/TabOrder.h"

#include <algorithm>
#include <vector>

namespace rt {

namespace {

using Fields = std::vector<std::shared_ptr<TextEditor>>;

/// In the order in which they are drawn.
void collect(const Sprite& sprite, Fields& fields) {
    for (const DisplayObject::Ptr& child : sprite.children()) {
        if (const auto editor = std::dynamic_pointer_cast<TextEditor>(child))
            fields.push_back(editor);
        else if (const auto* inner = dynamic_cast<const Sprite*>(child.get()))
            collect(*inner, fields);
    }
}

}  // namespace

bool isReachable(const TextEditor& field) {
    const QPointF middle = field.getBounds(field.stage()).center();
    const DisplayObject::Ptr hit = field.stage()->hitTest(middle, true);
    // A TextInput makes its editor untouchable, so a hit anywhere within the parent counts.
    return field.parent()->contains(hit.get());
}

std::shared_ptr<TextEditor> neighbourOf(const TextEditor& field, int direction) {
    if (!field.stage()) return nullptr;
    Fields fields;
    collect(*field.stage(), fields);
    std::erase_if(fields,
                  [&](const auto& other) { return other.get() != &field && !isReachable(*other); });
    const auto here = std::ranges::find(fields, &field, &std::shared_ptr<TextEditor>::get);
    // With 3 fields, going back from the first gives 0 + 3 - 1 = 2, the last.
    const size_t next = size_t(here - fields.begin()) + fields.size() + direction;
    const auto& found = fields[next % fields.size()];
    return found.get() == &field ? nullptr : found;
}

}  // namespace rt

/*
 * Works out which parts of the display tree can be seen, where they lie in units of the app's
 * stage and at which point a finger meets them. The search goes down both stages through shown
 * children only, and keeps what matches and still has an area after clipping. touchPoint() then
 * tries points in that area and asks the screen what is hit there, and reaches() decides whether
 * the hit counts for the object. Texts and the description of the screen come from the same walk,
 * while paths are read upwards from an object. Nothing is stored here between calls.
 */
#include "pupil/Sight.h"

#include "runtime/controls/Button.h"
#include "runtime/controls/TextInput.h"
#include "runtime/display/Screen.h"
#include "text/render/TextView.h"

namespace scripted::sight {

using rt::DisplayObject;
using rt::Screen;
using rt::Sprite;

namespace {

/// So many points to each side of the middle are tried for a touch.
constexpr int touchGrid = 4;

// Looks at the object alone. A hidden parent hides its children because the walks do not go down
// into it.
bool isShown(const DisplayObject& object) {
    return object.visible() && object.alpha() > 0 && object.scaleX() != 0 && object.scaleY() != 0;
}

std::vector<DisplayObject::Ptr> shownChildren(const DisplayObject& object) {
    std::vector<DisplayObject::Ptr> shown;
    const auto* sprite = dynamic_cast<const Sprite*>(&object);
    // Only sprites have children to look into.
    if (!sprite) return shown;
    // Drawing would do it, but a test draws nothing.
    if (const auto* control = dynamic_cast<const rt::Control*>(sprite)) control->validate();
    for (const DisplayObject::Ptr& child : sprite->children())
        if (isShown(*child)) shown.push_back(child);
    return shown;
}

void collect(const DisplayObject& root, const Thing& thing,
             std::vector<DisplayObject::Ptr>& found) {
    for (const DisplayObject::Ptr& child : shownChildren(root)) {
        // A parent comes before its children and siblings keep their order, which gives the order
        // from back to front. An object without an area is left out, but its children are searched
        // all the same. The root itself is not tested.
        if (thing.matches(*child) && areaOf(*child)) found.push_back(child);
        collect(*child, thing, found);
    }
}

/// From the object's own coordinates to those of the app's stage.
rt::Matrix toStage(const DisplayObject& object) {
    // Brings both stages to one unit. With a content scale factor of 2, an object whose pixelScale
    // is 1 gets 0.5, so 200 on its stage becomes 100.
    const double scale = object.pixelScale() / Screen::current().contentScaleFactor();
    return object.transformationTo(object.base()).then(rt::Matrix::scaling(scale, scale));
}

/// Unlike QRectF::intersected this keeps an area without a size.
std::optional<QRectF> cut(const QRectF& area, const QRectF& clip) {
    // Areas that do not meet give a negative size: 0 to 10 against 20 to 30 leaves a width of -10.
    const QRectF rest(
        QPointF(std::max(area.left(), clip.left()), std::max(area.top(), clip.top())),
        QPointF(std::min(area.right(), clip.right()), std::min(area.bottom(), clip.bottom())));
    // An area without a size, such as an empty sprite, stays while it lies within the clip or on
    // its edge; another one must keep a real size.
    const bool isLeft = area.isEmpty() ? rest.width() >= 0 && rest.height() >= 0 : !rest.isEmpty();
    return isLeft ? std::optional(rest) : std::nullopt;
}

bool takesTouches(const DisplayObject& object) {
    // A disabled button or control counts as locked even when it is still touchable.
    if (const auto* button = dynamic_cast<const rt::Button*>(&object))
        if (!button->isEnabled()) return false;
    if (const auto* control = dynamic_cast<const rt::Control*>(&object))
        if (!control->isEnabled()) return false;
    return object.touchable();
}

/// Buttons and controls take the touches on their parts themselves.
bool standsFor(const DisplayObject& hit, const DisplayObject& part) {
    // A stage stands for nothing, else a touch on bare ground would count for what lies on it.
    if (!hit.parent() || !part.isInside(hit)) return false;
    // Each step from the part up to the hit must take touches, so a locked group in between breaks
    // the link. A text is excused for itself, as a label need not be touchable.
    for (const DisplayObject* step = &part; step != &hit; step = step->parent())
        if (!takesTouches(*step) && !(step == &part && ownText(part))) return false;
    return true;
}

bool isWrittenOn(const DisplayObject& text, const DisplayObject& hit) {
    if (text.touchable() || !ownText(text)) return false;
    // Siblings run from back to front, so only those before the text lie under it. Once the text
    // itself comes up, the hit is not beneath it.
    for (const DisplayObject::Ptr& sibling : text.parent()->children()) {
        if (sibling.get() == &text) return false;
        if (hit.isInside(*sibling)) return true;
    }
    return false;
}

bool reaches(QPointF point, const DisplayObject& object) {
    const DisplayObject::Ptr hit = Screen::current().objectAt(pixelAt(point));
    // The hit may lie within the object, be a parent that answers for it, or lie under it when it
    // is a label.
    return hit && (hit->isInside(object) || standsFor(*hit, object) || isWrittenOn(object, *hit));
}

QString withoutMarkup(const QString& html) {
    rt::NativeText text;
    text.setHtml(html);
    return text.text();
}

QString describeInside(const DisplayObject& object) {
    QStringList parts;
    for (const DisplayObject::Ptr& child : shownChildren(object)) {
        // A figure without texts would only fill the message with the names of its limbs.
        const bool isMute = isFigure(*child) && textsIn(*child).isEmpty();
        if (isMute || !areaOf(*child)) continue;
        const QString text = ownText(*child).value_or("");
        const QString inside = text.isEmpty() ? describeInside(*child) : '"' + text + '"';
        // A locked button "ok" with the label "Go" becomes ~ok("Go"). Texts get no mark, as labels
        // often take no touches.
        const bool isLocked = !takesTouches(*child) && text.isEmpty();
        const QString name = (isLocked ? "~" : "") + child->name();
        // The child's own name is asked here, since name may be a lone "~". Nameless children with
        // nothing inside give empty parts, which are removed below.
        if (inside.isEmpty())
            parts += child->name().isEmpty() ? "" : name;
        else
            parts += name.isEmpty() ? inside : name + "(" + inside + ")";
    }
    parts.removeAll("");
    return parts.join(' ');
}

}  // namespace

std::vector<DisplayObject::Ptr> all(const Thing& thing) {
    std::vector<DisplayObject::Ptr> found;
    // The native stage lies above the app's, so its objects must come last to count as the front
    // ones.
    collect(*Screen::current().stage(), thing, found);
    collect(*Screen::current().nativeStage(), thing, found);
    return found;
}

std::optional<QRectF> areaOf(const DisplayObject& object) {
    if (!object.stage()) return {};
    std::optional<QRectF> area = cut(object.transformedBounds(toStage(object)), wholeScreen());
    // Each clip is in its parent's own coordinates and is brought to the stage first. A row from 0
    // to 100 in a list that shows 0 to 60 keeps 60; one scrolled out wholly ends the loop with no
    // area.
    for (const Sprite* above = object.parent(); above && area; above = above->parent())
        if (above->clipRect()) area = cut(*area, toStage(*above).map(*above->clipRect()));
    return area;
}

QRectF wholeScreen() {
    const rt::Stage& stage = *Screen::current().stage();
    return {0, 0, stage.stageWidth(), stage.stageHeight()};
}

QPointF pixelAt(QPointF point) {
    return point * Screen::current().contentScaleFactor();
}

QPointF pointIn(const QRectF& area, QPointF place) {
    // (0, 0) is the middle and 1 the edge: in an area from 0 to 100, a place of 0.6 gives 80.
    return area.center() + QPointF(place.x() * area.width() / 2, place.y() * area.height() / 2);
}

std::optional<QPointF> touchPoint(const DisplayObject& object, QPointF place) {
    const std::optional<QRectF> area = areaOf(object);
    if (!area) return {};
    // Draws nearer to the middle by quarters while the wished place is covered: 0.8 becomes 0.6,
    // 0.4 and 0.2.
    for (const double share : {1.0, 0.75, 0.5, 0.25}) {
        const QPointF point = pointIn(*area, share * place);
        if (reaches(point, object)) return point;
    }
    // Nine points each way: a width of 90 gives steps of 10, from 40 left of the middle to 40
    // right of it, so none lies on the edge.
    const QSizeF step = area->size() / (2 * touchGrid + 1);
    for (int ring = 0; ring <= touchGrid; ++ring)
        for (int row = -ring; row <= ring; ++row)
            for (int column = -ring; column <= ring; ++column) {
                // Only the rim of each ring is new; what is inside was tried before. So the point
                // found is on the innermost ring that works.
                if (std::max(std::abs(row), std::abs(column)) != ring) continue;
                const QPointF point =
                    area->center() + QPointF(column * step.width(), row * step.height());
                if (reaches(point, object)) return point;
            }
    return {};
}

DisplayObject::Ptr answererAt(QPointF point) {
    const DisplayObject::Ptr hit = Screen::current().objectAt(pixelAt(point));
    DisplayObject* answerer = nullptr;
    // The innermost object that listens for touches answers, unless one further out takes several
    // fingers: then the outermost of those does. The stage is left out, for it has no parent.
    for (DisplayObject* object = hit.get(); object && object->parent(); object = object->parent())
        if (object->hasEventListener(rt::events::TOUCH) && (!answerer || object->multitouch))
            answerer = object;
    return answerer ? rt::shared(answerer) : nullptr;
}

// No value means that this is no text at all, an empty string that it is a text with nothing in
// it. textsIn() needs the difference to know whether to look at the children.
std::optional<QString> ownText(const DisplayObject& object) {
    if (const auto* field = dynamic_cast<const rt::TextField*>(&object))
        return (field->isHtml() ? withoutMarkup(field->text()) : field->text()).simplified();
    if (const auto* renderer = dynamic_cast<const rt::NativeTextRenderer*>(&object))
        return renderer->nativeText().text().simplified();
    if (const auto* renderer = dynamic_cast<const rt::TextRenderer*>(&object))
        return renderer->text().simplified();
    if (const auto* editor = dynamic_cast<const rt::TextEditor*>(&object))
        return editor->text().simplified();
    if (const auto* rich = dynamic_cast<const text::TextView*>(&object))
        return rich->text().text().simplified();
    return {};
}

QStringList textsIn(const DisplayObject& object) {
    // A text speaks for itself, so its children are not read; without an area it is not seen and
    // gives nothing.
    if (const std::optional<QString> text = ownText(object))
        return text->isEmpty() || !areaOf(object) ? QStringList() : QStringList(*text);
    QStringList texts;
    for (const DisplayObject::Ptr& child : shownChildren(object))
        texts += textsIn(*child);
    return texts;
}

bool isFigure(const DisplayObject& object) {
    return object.name().startsWith("armatures/");
}

QString pathOf(const DisplayObject& object) {
    QStringList names;
    for (const DisplayObject* step = &object; step; step = step->parent()) {
        if (isFigure(*step))
            names.clear();
        else if (!step->name().isEmpty())
            names.prepend(step->name());
    }
    if (names.isEmpty()) return object.parent() ? "something without a name" : "the bare stage";
    return (object.name().isEmpty() ? "a part of '" : "'") + names.join('/') + "'";
}

QString describeScreen() {
    const QString native = describeInside(*Screen::current().nativeStage());
    return "On the screen (~ takes no touches): " + describeInside(*Screen::current().stage()) +
           (native.isEmpty() ? "" : "\nAbove it: " + native);
}

}  // namespace scripted::sight

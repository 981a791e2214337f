/*
 * Reads an XML skeleton description into plain tables and refuses, by throwing an Error, what the
 * animation code could not play. For each armature Reader takes bones first, then slots, then
 * movements, because each step looks up names from those before it. Lengths come out scaled and
 * angles in radians. Links between armatures are checked only when all have been read, so that one
 * may show another that stands further down.
 */
#include "runtime/skeleton/SkeletonData.h"

#include "runtime/base/Error.h"
#include "runtime/display/Gpu.h"

#include <cmath>
#include <initializer_list>
#include <limits>
#include <numbers>

namespace rt {

namespace {

using Data = SkeletonData;

/// <key time="0.5">: how an artist finds the place.
QString nameOf(const XmlElement& element) {
    if (element.attributes.empty()) return "<" + element.name + ">";
    const auto& [attribute, value] = element.attributes.front();
    return "<" + element.name + " " + attribute + "=\"" + value + "\">";
}

[[noreturn]] void fail(const XmlElement& element, const QString& reason) {
    throw Error(nameOf(element) + " " + reason);
}

/// Runs a step; what it throws also tells in which element it was.
template <class Step>
void within(const XmlElement& element, Step step) {
    // Calls nest: parse() wraps each armature and armature() each movement, so an error in a key
    // names armature, movement and key, from the outside in.
    try {
        step();
    } catch (const Error& error) {
        throw Error(nameOf(element) + ": " + error.message());
    }
}

// Answers a pointer into the list, which holds only until the list changes, or null.
template <class Named>
const Named* find(const std::vector<Named>& list, const QString& name) {
    for (const Named& item : list)
        if (item.name == name) return &item;
    return nullptr;
}

/// Catches a misspelt attribute, which would otherwise be lost without a word.
void allow(const XmlElement& element, std::initializer_list<const char*> attributes) {
    for (const auto& [name, value] : element.attributes) {
        const bool isKnown = std::any_of(attributes.begin(), attributes.end(),
                                         [&](const char* known) { return name == known; });
        if (!isKnown) fail(element, "has no attribute \"" + name + "\"");
    }
}

double number(const XmlElement& element, const char* attribute, double fallback) {
    if (!element.hasAttribute(attribute)) return fallback;
    const QString text = element.attribute(attribute);
    bool isNumber = false;
    const double value = text.toDouble(&isNumber);
    if (!isNumber || !std::isfinite(value))
        fail(element, QString(attribute) + "=\"" + text + "\" is no number");
    return value;
}

/// A time, a count: what cannot be below 0.
double amount(const XmlElement& element, const char* attribute, double fallback) {
    const double value = number(element, attribute, fallback);
    if (value < 0) fail(element, QString(attribute) + " is below 0");
    return value;
}

// Names are unique within a list after this, which find() and parentsFirst() rely on.
template <class Item>
void addNamed(std::vector<Item>& list, Item item, const XmlElement& element) {
    if (item.name.isEmpty()) fail(element, "needs a name");
    if (find(list, item.name)) fail(element, "is there twice");
    list.push_back(std::move(item));
}

/// Reads one description. Lengths are multiplied by its scale.
class Reader {
public:
    explicit Reader(double scale) : _scale(scale) {}

    Data::ArmatureData armature(const XmlElement& element) const;

private:
    // The fallback is not scaled, since it may be a value that was scaled before. At scale 2 a key
    // with x 10 stores 20, and the next key without x takes over 20, not 40.
    double length(const XmlElement& element, const char* attribute, double fallback) const {
        return element.hasAttribute(attribute) ? number(element, attribute, 0) * _scale : fallback;
    }
    BonePose pose(const XmlElement& element, const BonePose& fallback = {}) const;
    Data::Slot slot(const XmlElement& element, const Data::ArmatureData& armature) const;
    Data::Movement movement(const XmlElement& element, const Data::ArmatureData& armature) const;
    Data::Timeline timeline(const XmlElement& element, const QString& easing,
                            const Data::ArmatureData& armature) const;
    Data::Key key(const XmlElement& element, const Data::Key& before, const QString& easing,
                  const Data::Slot* slot) const;

    double _scale;
};

// What the element leaves out comes from the fallback, whose rotation is in radians already. A
// scale for one axis goes before the common one: scale 2 with scaleX 3 gives 3 and 2.
BonePose Reader::pose(const XmlElement& element, const BonePose& fallback) const {
    BonePose pose;
    pose.x = length(element, "x", fallback.x);
    pose.y = length(element, "y", fallback.y);
    pose.rotation = element.hasAttribute("rotation")
                        ? number(element, "rotation", 0) * std::numbers::pi / 180
                        : fallback.rotation;
    pose.scaleX = number(element, "scaleX", number(element, "scale", fallback.scaleX));
    pose.scaleY = number(element, "scaleY", number(element, "scale", fallback.scaleY));
    return pose;
}

/// The same bones, each after the one that it hangs on.
std::vector<Data::Bone> parentsFirst(const std::vector<Data::Bone>& bones) {
    // Goes over the list until all bones are placed, and each pass adds those whose parent is
    // there. With hand, arm and root in that order, the first pass places root, the second arm and
    // the third hand.
    std::vector<Data::Bone> sorted;
    while (sorted.size() < bones.size()) {
        const Data::Bone* left = nullptr;
        const size_t before = sorted.size();
        for (const Data::Bone& bone : bones) {
            if (find(sorted, bone.name)) continue;
            if (bone.parent.isEmpty() || find(sorted, bone.parent))
                sorted.push_back(bone);
            else
                left = &bone;
        }
        // A pass that places nothing would repeat without end. At least one bone was then left
        // over, so left is not null below.
        if (sorted.size() > before) continue;
        const bool isThere = find(bones, left->parent);
        throw Error("the bone \"" + left->name + "\" hangs on \"" + left->parent + "\", which " +
                    (isThere ? "hangs on it in turn" : "is not there"));
    }
    return sorted;
}

// Needs the bones of the armature to be read already. The slot takes its bone's name unless it has
// its own.
Data::Slot Reader::slot(const XmlElement& element, const Data::ArmatureData& armature) const {
    allow(element, {"bone", "name", "blend"});
    Data::Slot slot;
    slot.bone = element.attribute("bone");
    slot.name = element.attribute("name", slot.bone);
    slot.blendMode = element.attribute("blend");
    if (!find(armature.bones, slot.bone)) fail(element, "belongs to no bone");
    // A Bone has room for one slot only.
    for (const Data::Slot& other : armature.slots)
        if (other.bone == slot.bone) fail(element, "is the second slot of its bone");
    // A slot without a blend mode passes; a name that blendModeByName() answers with Inherit does
    // not.
    if (!slot.blendMode.isEmpty() && blendModeByName(slot.blendMode) == BlendMode::Inherit)
        fail(element, "has an unknown blend mode");

    // Marks a picture whose pivot is not given. number() refuses values that are not finite, so
    // the mark cannot come from the description itself. It has to be tested with std::isnan, as
    // NaN equals nothing.
    constexpr double middle = std::numeric_limits<double>::quiet_NaN();
    for (const XmlElement::Ptr& child : element.children) {
        Data::Display display;
        display.isArmature = child->name == "armature";
        if (!display.isArmature && child->name != "picture")
            fail(*child, "is neither a picture nor an armature");
        allow(*child,
              {"name", "pivotX", "pivotY", "x", "y", "rotation", "scale", "scaleX", "scaleY"});
        display.name = child->attribute("name");
        display.pose = pose(*child);
        display.pivotX = length(*child, "pivotX", display.isArmature ? 0 : middle);
        display.pivotY = length(*child, "pivotY", display.isArmature ? 0 : middle);
        addNamed(slot.displays, std::move(display), *child);
    }
    return slot;
}

// Pose, alpha and picture carry on from the key before unless the element names them. Event, sound
// and movement do not, as they belong to one moment.
Data::Key Reader::key(const XmlElement& element, const Data::Key& before, const QString& easing,
                      const Data::Slot* slot) const {
    allow(element, {"time", "x", "y", "rotation", "scale", "scaleX", "scaleY", "alpha", "show",
                    "easing", "event", "sound", "movement"});
    Data::Key key;
    key.time = amount(element, "time", 0);
    key.pose = pose(element, before.pose);
    key.alpha = number(element, "alpha", before.alpha);
    key.display = before.display;
    key.event = element.attribute("event");
    key.sound = element.attribute("sound");
    key.movement = element.attribute("movement");

    key.easing = element.attribute("easing", easing);
    // An empty easing gets the linear curve but stays empty in the key, so that Bone::moveTo() can
    // tell it from a chosen one when autoTween is off.
    key.curve = transitionByName(key.easing.isEmpty() ? "linear" : key.easing);
    // Only "none" may come without a curve; the bone then holds its pose until the next key.
    if (!key.curve && key.easing != "none") fail(element, "has an unknown easing");

    if (!element.hasAttribute("show")) return key;
    const QString shown = element.attribute("show");
    // Without a slot there is nothing to find, so such a key can only show "none".
    const Data::Display* display = slot ? find(slot->displays, shown) : nullptr;
    if (!display && shown != "none") fail(element, "shows what its bone does not have");
    // The distance from the front of the list is the index that Slot::show() takes: 1 for the
    // second display, -1 to hide.
    key.display = display ? int(display - slot->displays.data()) : -1;
    return key;
}

Data::Timeline Reader::timeline(const XmlElement& element, const QString& easing,
                                const Data::ArmatureData& armature) const {
    allow(element, {"bone", "easing"});
    Data::Timeline timeline;
    timeline.bone = element.attribute("bone");
    if (!find(armature.bones, timeline.bone)) fail(element, "moves no bone that is there");
    const Data::Slot* slot = nullptr;
    for (const Data::Slot& other : armature.slots)
        if (other.bone == timeline.bone) slot = &other;

    // The nearest easing wins: that of the key, then of the move, then of the movement.
    const QString ownEasing = element.attribute("easing", easing);
    for (const XmlElement::Ptr& child : element.children) {
        if (child->name != "key") fail(*child, "is no key");
        const bool isFirst = timeline.keys.empty();
        const Data::Key before = isFirst ? Data::Key{} : timeline.keys.back();
        Data::Key next = key(*child, before, ownEasing, slot);
        // Times must rise strictly: Bone::keyAt() stops at the first key that lies ahead, and two
        // keys at one time would leave no length to blend over.
        if (!isFirst && next.time <= before.time)
            fail(*child, "does not come after the key before it");
        timeline.keys.push_back(std::move(next));
    }
    // Bone::keyAt() reads the first key even before its time has come, so a timeline needs at
    // least one.
    if (timeline.keys.empty()) fail(element, "has no keys");
    return timeline;
}

Data::Movement Reader::movement(const XmlElement& element,
                                const Data::ArmatureData& armature) const {
    allow(element, {"name", "duration", "fade", "plays", "easing"});
    Data::Movement movement;
    movement.name = element.attribute("name");
    movement.fadeInTime = amount(element, "fade", 0);
    // The cap comes before the cast, because a double beyond the range of int has no defined
    // result. A fraction is cut off, so 2.5 plays become 2.
    movement.playTimes = int(std::min(amount(element, "plays", 1), 1e6));

    const QString easing = element.attribute("easing");
    double end = 0;
    // Collects the latest time and copies keys with an event or a sound into the cues, which are
    // sent apart from the poses.
    const auto note = [&](const Data::Key& key) {
        end = std::max(end, key.time);
        if (!key.event.isEmpty() || !key.sound.isEmpty()) movement.cues.push_back(key);
    };
    for (const XmlElement::Ptr& child : element.children) {
        if (child->name == "key") {
            // A key directly in the movement moves no bone. Only its time, event and sound have an
            // effect.
            note(key(*child, {}, easing, nullptr));
            continue;
        }
        if (child->name != "move") fail(*child, "is neither a move nor a key");
        Data::Timeline timeline = this->timeline(*child, easing, armature);
        for (const Data::Timeline& other : movement.timelines)
            if (other.bone == timeline.bone) fail(*child, "is there twice");
        for (const Data::Key& key : timeline.keys)
            note(key);
        movement.timelines.push_back(std::move(timeline));
    }
    // Without a duration the movement ends at its last key. A shorter one is refused, as the keys
    // behind it could not be reached.
    movement.duration = amount(element, "duration", end);
    if (end > movement.duration) throw Error("a key lies behind the end of the movement");
    // Cues were gathered move by move, but SkeletonAnimation::announce() walks them by time. The
    // stable sort keeps cues of the same moment in the order of the description.
    std::stable_sort(movement.cues.begin(), movement.cues.end(),
                     [](const Data::Key& a, const Data::Key& b) { return a.time < b.time; });
    return movement;
}

Data::ArmatureData Reader::armature(const XmlElement& element) const {
    allow(element, {"name"});
    Data::ArmatureData armature;
    armature.name = element.attribute("name");
    for (const XmlElement::Ptr& child : element.childrenNamed("bone")) {
        allow(*child, {"name", "parent", "x", "y", "rotation", "scale", "scaleX", "scaleY"});
        addNamed(armature.bones,
                 {child->attribute("name"), child->attribute("parent"), pose(*child)}, *child);
    }
    // Bones and slots are picked by name before the movements are read, so the elements may stand
    // in any order. The sorting lets later code go through the bones once and find each parent
    // done.
    armature.bones = parentsFirst(armature.bones);
    for (const XmlElement::Ptr& child : element.childrenNamed("slot"))
        addNamed(armature.slots, slot(*child, armature), *child);
    for (const XmlElement::Ptr& child : element.children) {
        if (child->name == "movement")
            within(*child,
                   [&] { addNamed(armature.movements, movement(*child, armature), *child); });
        else if (child->name != "bone" && child->name != "slot")
            fail(*child, "is neither a bone nor a slot nor a movement");
    }
    return armature;
}

/// Follows the armatures inside an armature; one that holds itself could never be built.
void checkInside(const Data& data, const Data::ArmatureData& armature, QStringList path) {
    // The path holds the armatures from the outermost down to here, and each branch has its own
    // copy. If A shows B and C, and both show D, all is well; if A shows B and B shows A, the
    // second A is found in the path.
    if (path.contains(armature.name))
        throw Error("the armature \"" + armature.name + "\" holds itself");
    path += armature.name;
    for (const Data::Slot& slot : armature.slots)
        for (const Data::Display& display : slot.displays) {
            if (!display.isArmature) continue;
            const Data::ArmatureData* child = data.armature(display.name);
            if (!child)
                throw Error("the armature \"" + armature.name + "\" shows \"" + display.name +
                            "\", which is not there");
            checkInside(data, *child, path);
        }
}

/// A key can only ask an inner armature for a movement that it has.
void checkInnerMovements(const Data& data, const Data::ArmatureData& armature) {
    // Must run after checkInside(), which has made sure that data.armature() finds every armature
    // shown here. One display of the bone that has the movement is enough.
    const auto canPlay = [&](const QString& bone, const QString& movement) {
        for (const Data::Slot& slot : armature.slots)
            for (const Data::Display& display : slot.displays)
                if (slot.bone == bone && display.isArmature &&
                    find(data.armature(display.name)->movements, movement))
                    return true;
        return false;
    };
    for (const Data::Movement& movement : armature.movements)
        for (const Data::Timeline& timeline : movement.timelines)
            for (const Data::Key& key : timeline.keys)
                if (!key.movement.isEmpty() && !canPlay(timeline.bone, key.movement))
                    throw Error("the armature on the bone \"" + timeline.bone + "\" of \"" +
                                armature.name + "\" has no movement \"" + key.movement + "\"");
}

}  // namespace

// Scales first, then turns, then moves. At 90 degrees with scaleX 2 and scaleY 1 the first four
// values are 0, 2, -1 and 0.
Matrix BonePose::matrix() const {
    const double cosine = std::cos(rotation);
    const double sine = std::sin(rotation);
    return {scaleX * cosine, scaleX * sine, -scaleY * sine, scaleY * cosine, x, y};
}

// Answers complete data or throws; a null description is refused like a wrong root element.
SkeletonData::Ptr SkeletonData::parse(const XmlElement::Ptr& description) {
    if (!description || description->name != "skeleton")
        throw Error("this is no skeleton description");
    allow(*description, {"name", "scale"});
    const auto data = std::make_shared<SkeletonData>();
    data->name = description->attribute("name");
    const Reader reader(number(*description, "scale", 1));
    for (const XmlElement::Ptr& child : description->children) {
        if (child->name != "armature") fail(*child, "is no armature");
        within(*child, [&] { addNamed(data->_armatures, reader.armature(*child), *child); });
    }
    for (const ArmatureData& armature : data->_armatures) {
        checkInside(*data, armature, {});
        checkInnerMovements(*data, armature);
    }
    return data;
}

// Null for an unknown name. The pointer leads into this data and must not outlive it.
const SkeletonData::ArmatureData* SkeletonData::armature(const QString& name) const {
    return find(_armatures, name);
}

}  // namespace rt

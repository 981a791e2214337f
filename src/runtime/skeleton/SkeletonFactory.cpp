/*
 * Turns parsed skeleton descriptions and texture atlases into armatures ready to show. Data comes
 * in through the packed zip or through the add methods, and is matched by skeleton name when slots
 * look for pictures. buildArmature finds the description, build creates bones, slots and movements
 * in that order, and addSlot fills each slot, calling build again for nested armatures. The
 * generate methods are the steps where a subclass can put in its own objects.
 */
#include "runtime/skeleton/SkeletonFactory.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "runtime/base/ZipArchive.h"
#include "runtime/display/Image.h"

#include <cmath>

namespace rt {

namespace {

// Counts skeleton.xml, texture.xml and texture.png, which addPacked requires. A fourth entry makes
// it keep the bytes for packedFile.
constexpr size_t membersOfSkeleton = 3;

}  // namespace

SkeletonFactory::Ptr SkeletonFactory::fromPacked(const QByteArray& file) {
    const auto factory = std::make_shared<SkeletonFactory>();
    factory->addPacked(file);
    return factory;
}

// Opens the kept zip anew on each call. When the zip held nothing beside the three required
// members it was not kept, so the result is nullopt even for their names.
std::optional<QByteArray> SkeletonFactory::packedFile(const QString& name) const {
    return _packed.isEmpty() ? std::nullopt : ZipArchive::fromBytes(_packed)->read(name);
}

void SkeletonFactory::addPacked(const QByteArray& file) {
    const auto archive = ZipArchive::fromBytes(file);
    // The file is needed again only for what it holds beside the skeleton.
    if (archive->entries().size() > membersOfSkeleton) _packed = file;
    // All three members are read and checked before anything is added, so a damaged one throws
    // while the lists of skeletons and atlases are still untouched.
    const auto skeleton = SkeletonData::parse(XmlElement::parse(archive->require("skeleton.xml")));
    const auto atlas = XmlElement::parse(archive->require("texture.xml"));
    const QImage picture = QImage::fromData(archive->require("texture.png"));
    if (picture.isNull()) throw Error("the picture of the packed skeleton cannot be read");
    // The skeleton goes first because addTextureAtlas, given no name, takes that of the skeleton
    // added last.
    addSkeletonData(skeleton);
    addTextureAtlas(generateTextureAtlas(Texture::fromImage(picture), atlas));
}

void SkeletonFactory::addSkeletonData(SkeletonData::Ptr data) {
    if (!data) throw ArgumentError("there is no skeleton to add");
    _skeletons.push_back(std::move(data));
}

void SkeletonFactory::addTextureAtlas(std::shared_ptr<SharedObject> atlas, const QString& name) {
    // With skeletons "a" and then "b" added, an unnamed atlas is stored under "b". With no
    // skeleton yet it is stored under the empty name, which addSlot uses as a fallback. An atlas
    // already under that name is replaced without being disposed.
    const bool takesItsName = name.isEmpty() && !_skeletons.empty();
    _atlases[takesItsName ? _skeletons.back()->name : name] = std::move(atlas);
}

std::shared_ptr<SharedObject> SkeletonFactory::getTextureAtlas(const QString& name) const {
    const auto found = _atlases.find(name);
    return found == _atlases.end() ? nullptr : found->second;
}

void SkeletonFactory::removeTextureAtlas(const QString& name) {
    _atlases.erase(name);
}

Armature::Ptr SkeletonFactory::buildArmature(const QString& name) {
    // Skeletons are searched in the order they were added, so the first one wins when two hold an
    // armature of the same name.
    for (const SkeletonData::Ptr& skeleton : _skeletons)
        if (const auto* data = skeleton->armature(name)) return build(skeleton, *data);
    return nullptr;
}

Armature::Ptr SkeletonFactory::build(const SkeletonData::Ptr& skeleton,
                                     const SkeletonData::ArmatureData& data) {
    const Armature::Ptr armature = generateArmature();
    armature->_name = data.name;
    armature->_data = skeleton;
    // Points into the skeleton's own vector. The shared pointer in _data keeps that alive as long
    // as the armature needs it.
    armature->_armatureData = &data;
    armature->display()->setName(data.name);
    for (const SkeletonData::Bone& own : data.bones) {
        auto bone = std::make_unique<Bone>();
        bone->_name = own.name;
        // The parent is found because the description lists parents before children, so it is
        // already in _bones. Each bone has its own allocation, so growing the vector does not move
        // it.
        bone->_parent = armature->getBone(own.parent);
        bone->_rest = own.pose;
        armature->_bones.push_back(std::move(bone));
    }
    // Slots come after the bones, since addSlot looks up its bone and writes to it.
    for (const SkeletonData::Slot& slot : data.slots)
        addSlot(*armature, slot);

    SkeletonAnimation& animation = armature->animation();
    for (const SkeletonData::Movement& own : data.movements)
        animation._movements.push_back({own.name, own.duration, own.fadeInTime, own.playTimes});
    // Without a movement to go to, a step of zero time takes the place of gotoAndStop.
    if (data.movements.empty())
        armature->advanceTime(0);
    else
        animation.gotoAndStop(data.movements.front().name);
    return armature;
}

void SkeletonFactory::addSlot(Armature& armature, const SkeletonData::Slot& data) {
    // An entry that is a single texture fails the cast just like a missing one, and the atlas
    // under the empty name is tried next. If that fails too, generateDisplay gets null.
    auto atlas = std::dynamic_pointer_cast<TextureAtlas>(getTextureAtlas(armature._data->name));
    if (!atlas) atlas = std::dynamic_pointer_cast<TextureAtlas>(getTextureAtlas({}));
    auto slot = generateSlot();
    slot->_name = data.name;
    slot->_bone = armature.getBone(data.bone);
    // Bone and slot point at each other. The raw pointer stays valid when the slot is moved into
    // _slots below, as only its ownership changes hands.
    slot->_bone->_slot = slot.get();
    for (const SkeletonData::Display& own : data.displays) {
        Armature::Ptr child;
        if (own.isArmature) {
            child = build(armature._data, *armature._data->armature(own.name));
            // build leaves an armature stopped at its first movement, so a nested one has to be
            // started here.
            child->animation().play();
            child->display()->setPivotX(own.pivotX);
            child->display()->setPivotY(own.pivotY);
        }
        // _displays, _armatures and _places run in parallel: one index means the same display in
        // all three. The armature is null for a picture.
        slot->_displays.push_back(
            child ? child->display()
                  : generateDisplay(atlas.get(), own.name, own.pivotX, own.pivotY));
        slot->_armatures.push_back(child);
        slot->_places.push_back(own.pose.matrix());
    }
    if (slot->_displays.empty()) {
        // Marks a place, and holds it for what code may put there.
        slot->_displays.push_back(std::make_shared<Sprite>());
        slot->_armatures.emplace_back();
        slot->_places.emplace_back();
    }
    // Every display of the slot becomes a child here, not just the first. Slots arrive back to
    // front, so the order of adding gives the order of drawing. The name set is the bone's, and it
    // replaces the one that build gave a nested armature.
    for (const DisplayObject::Ptr& display : slot->_displays) {
        display->setName(data.bone);
        display->setBlendMode(data.blendMode);
        armature.display()->addChild(display);
    }
    slot->refresh();
    armature._slots.push_back(std::move(slot));
}

std::shared_ptr<SharedObject> SkeletonFactory::generateTextureAtlas(
    const Texture::Ptr& content, const XmlElement::Ptr& description) {
    return std::make_shared<TextureAtlas>(content, description);
}

// build uses the result at once without a check, so a replacement must return a new armature and
// not null. The same holds for generateSlot in addSlot.
Armature::Ptr SkeletonFactory::generateArmature() {
    return std::make_shared<Armature>();
}

std::unique_ptr<Slot> SkeletonFactory::generateSlot() {
    return std::make_unique<Slot>();
}

DisplayObject::Ptr SkeletonFactory::generateDisplay(const TextureAtlas* atlas,
                                                    const QString& fullName, double pivotX,
                                                    double pivotY) {
    static const Logger log("SkeletonFactory");
    const Texture::Ptr texture = atlas ? atlas->getTexture(fullName) : nullptr;
    if (!texture) log.warn("the atlas has no picture \"{0}\"", {fullName});
    // A texture of its own, which stays when the atlas goes.
    const auto image = std::make_shared<Image>(texture ? texture->clone() : nullptr);
    // Any value but "none" smooths.
    image->setSmooth(displaySmoothing != "none");
    // An image without a texture keeps its default pivot, as there is no size to take a middle
    // from.
    if (!texture) return image;
    // NaN stands for the middle: a picture 64 wide gets a pivot of 32. A given 0 is kept as the
    // left edge.
    image->setPivotX(std::isnan(pivotX) ? texture->width() / 2 : pivotX);
    image->setPivotY(std::isnan(pivotY) ? texture->height() / 2 : pivotY);
    return image;
}

void SkeletonFactory::dispose(bool disposeData) {
    // The map is emptied in both cases. Without disposeData the factory just lets go of its
    // references, and atlases held elsewhere live on.
    const auto atlases = std::exchange(_atlases, {});
    _skeletons.clear();
    _packed.clear();
    if (!disposeData) return;
    for (const auto& [name, atlas] : atlases)
        if (atlas) atlas->dispose();
}

}  // namespace rt

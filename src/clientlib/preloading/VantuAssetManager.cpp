/*
 * Keeps loaded objects in a map of groups, each a map from library name to object, and hands them
 * out as the type that the caller asks for. addAsset() fills it, and the lookups run through
 * find(), either directly or by way of require(), which turns a miss into an error. Sources are
 * kept in a separate map by library name alone, without the group. Movie getters add a step: they
 * fetch a stored movie, find a definition in it by export name and make an object from that. After
 * dispose() the store is empty and textureBuilder() throws.
 */
#include "clientlib/preloading/VantuAssetManager.h"

#include "clientlib/preloading/AssetType.h"
#include "clientlib/preloading/GpuDisplayUtil.h"
#include "clientlib/preloading/PngTextureWorker.h"
#include "clientlib/preloading/SkeletonWorkers.h"
#include "clientlib/preloading/TextureBuilder.h"
#include "clientlib/preloading/UnpackedWorkers.h"
#include "clientlib/preloading/VideoPlayer.h"
#include "clientlib/utils/LogColor.h"
#include "clientlib/utils/StringUtils.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"
#include "runtime/text/StyleSheet.h"

namespace {

const rt::Logger& log() {
    static const rt::Logger logger("VantuAssetManager");
    return logger;
}

// Null and empty names both become the default group, so no key in _groups that passed through
// here is empty. The answer is a reference to the constant or to the argument itself, so it must
// not outlive the string that was passed in.
const QString& groupKey(const QString& group) {
    return group.isEmpty() ? VantuAssetManager::GROUP_DEFAULT : group;
}

/// The group as messages show it.
QString shown(const QString& group) {
    // The getters' default argument {} is a null QString, so a lookup in the default group reads
    // "group:null" in messages, not "group:group_default".
    return group.isNull() ? "null" : group;
}

QString placeOf(const QString& libraryName, const QString& group) {
    return "{" + libraryName + ", group:" + shown(group) + "}";
}

void requireName(const QString& libraryName) {
    if (libraryName.isEmpty()) throw rt::ArgumentError("Parameter {libraryName} cannot be null");
}

// The fraction is cut off and the result is at least 1: a factor of 2.75 gives 2, 1.5 gives 1, and
// 0.5 would become 0 but is raised to 1. Without a screen the scale is 1.
int scaleOfScreen() {
    return rt::Screen::exists() ? std::max(1, int(rt::Screen::current().contentScaleFactor())) : 1;
}

void requireExportName(const QString& exportName) {
    if (exportName.isEmpty()) throw rt::ArgumentError("Parameter {exportName} cannot be null");
}

// The kind serves only the error message; it does not restrict which definition is found. An empty
// export name is an argument error, an unknown one an rt::Error.
Definition builtIn(const QString& kind, const QString& exportName) {
    requireExportName(exportName);
    if (const auto definition = Definition::builtIn(exportName)) return *definition;
    throw rt::Error(kind + " {" + exportName + "} was not found.");
}

/// Null for a definition of another kind.
template <class T>
std::shared_ptr<T> builtInIfAny(const QString& exportName) {
    // A name without any definition gives null as well, so callers treat both cases alike and
    // choose their own fallback.
    const auto definition = Definition::builtIn(exportName);
    return definition ? definition->make().as<T>() : nullptr;
}

// Turns the null that as() gives for an object of another kind into an error that names the place.
// Callers can therefore use the result unchecked, as getByteArray() does.
template <class T>
std::shared_ptr<T> ofKind(const rt::Value& asset, const QString& kind, const QString& place) {
    if (const auto object = asset.as<T>()) return object;
    throw rt::Error("no " + kind + ": " + place);
}

class StyleSheetWorker : public rt::AssetLoader {
    void loaded(const QByteArray& bytes) override {
        complete(std::make_shared<rt::StyleSheet>(QString::fromUtf8(bytes)));
    }
};

// These endings keep video data in the same group map as the assets: the metadata of "intro" lies
// under "intro__metadata__". It therefore disappears with its group and shows up in
// getAssetsInfo(). An asset name must not end this way, or it could collide with such an entry.
const QString METADATA = "__metadata__";
const QString XMP_METADATA = "__xmpmetadata__";

}  // namespace

VantuAssetManager::VantuAssetManager(int scale, bool usesMipmaps)
    : scaleFactor(scale < 0 ? scaleOfScreen() : scale),
      useMipmaps(usesMipmaps),
      _textureBuilder(std::make_unique<TextureBuilder>()) {}

// Defined here because the unique_ptr needs the complete TextureBuilder to delete it, and the
// header only declares that class. The destructor does not pass the stored objects to
// GpuDisplayUtil; dispose() does that.
VantuAssetManager::~VantuAssetManager() = default;

void VantuAssetManager::RegisterExtendWorkers() {
    using rt::AssetLoader;
    AssetLoader::registerType<SkeletonMovieWorker>(AssetType::MOVIE);
    AssetLoader::registerType<SkeletonMovieWorker>(AssetType::SKELETON_MOVIE);
    AssetLoader::registerType<SkeletonZipWorker>(AssetType::SKELETON_ZIP);
    AssetLoader::registerType<ATFSkeletonZipWorker>(AssetType::ATF_SKELETON_ZIP);
    AssetLoader::registerType<PngSkeletonZipWorker>(AssetType::PNG_SKELETON_ZIP);
    AssetLoader::registerType<UnpackedParticleWorker>(AssetType::PARTICLE_GROUP_PP);
    AssetLoader::registerType<UnpackedTextureWorker>(AssetType::TEXTURE_GROUP_PX);
    AssetLoader::registerType<UnpackedATFTextureWorker>(AssetType::ATF_TEXTURE_GROUP_PX);
    AssetLoader::registerType<UnpackedBitMapFontWorker>(AssetType::BITMAPFONT_GROUP_FP);
    AssetLoader::registerType<PngTextureWorker>(AssetType::TEXTURE_PNG);
    AssetLoader::registerType<BinaryWorker>(AssetType::BINARY);
    // ATF files stay raw bytes at this stage. The texture is made later from rt::Bytes, by
    // UnpackedATFTextureWorker or getATFTextureFromByteArray().
    AssetLoader::registerType<BinaryWorker>(AssetType::ATF);
    AssetLoader::registerType<StyleSheetWorker>(AssetType::CSS);
    // PEX and FNT files are read as XML. The lambda looks up the XML loader when it is called, not
    // while the types are being registered.
    const auto makeXmlLoader = [] { return AssetLoader::make(AssetType::XML); };
    AssetLoader::registerType(AssetType::PEX, makeXmlLoader);
    AssetLoader::registerType(AssetType::FNT, makeXmlLoader);
}

// The check matters for work that finishes after dispose(): it gets an error here instead of
// following a null pointer.
TextureBuilder& VantuAssetManager::textureBuilder() const {
    if (!_textureBuilder) throw rt::Error("the asset store is disposed");
    return *_textureBuilder;
}

void VantuAssetManager::addAsset(const QString& libraryName, const rt::Value& asset,
                                 const QString& source, const QString& group) {
    requireName(libraryName);
    if (asset.isNone()) throw rt::ArgumentError("Parameter {obj} cannot be null");
    // The index operators create the group and an empty entry when they are missing. That is why
    // both arguments are checked first, and why isNone() can tell a first add from a refresh.
    rt::Value& stored = _groups[groupKey(group)][libraryName];
    log().debug(stored.isNone() ? "add asset {0}, on group {1}" : "refresh asset {0}, on group {1}",
                {LogColor::colorAsDebug(libraryName), LogColor::colorAsDebug(shown(group))});
    const rt::Value replaced = std::exchange(stored, asset);
    // One entry serves all groups: when "logo" is added to group "a" and then to group "b",
    // sourceOf("logo") answers the source given for "b".
    _sources[libraryName] = source;
    _lastLibraryName = libraryName;
    // The new object is already in place when the old one is released, so the store never offers a
    // released object. The comparison protects an object that is added again under its own name:
    // without it, the store would release what it still holds.
    if (replaced != asset) GpuDisplayUtil::dispose(replaced);
}

void VantuAssetManager::removeAsset(const QString& libraryName, const QString& group,
                                    bool dispose) {
    requireName(libraryName);
    _sources.erase(libraryName);
    const auto items = _groups.find(groupKey(group));
    if (items == _groups.end()) return;
    // The item leaves the map before it is released, and the node keeps it alive until the method
    // returns. With dispose set to false it is only forgotten, which suits an object that others
    // go on using.
    const auto item = items->second.extract(libraryName);
    if (item && dispose) GpuDisplayUtil::dispose(item.mapped());
}

// The pointer leads into the map itself. Adding other items leaves it valid, since std::map does
// not move its nodes, but removing the item or its group ends it, and addAsset() under the same
// name changes the value behind it. An empty library name throws instead of giving null.
const rt::Value* VantuAssetManager::find(const QString& libraryName, const QString& group) const {
    requireName(libraryName);
    const auto items = _groups.find(groupKey(group));
    if (items == _groups.end()) return nullptr;
    const auto item = items->second.find(libraryName);
    return item == items->second.end() ? nullptr : &item->second;
}

bool VantuAssetManager::isAvailable(const QString& libraryName, const QString& group) const {
    return find(libraryName, group);
}

QString VantuAssetManager::sourceOf(const QString& libraryName) const {
    const auto found = _sources.find(libraryName);
    return found == _sources.end() ? QString() : found->second;
}

void VantuAssetManager::removeGroup(const QString& group, bool dispose) {
    // The whole group is taken out before its first item is released, so a lookup made meanwhile
    // cannot meet a half-emptied group. groupKey() is left out on purpose of the contract: an
    // empty name matches no default group here.
    const auto items = _groups.extract(group);
    if (!items) return;
    for (const auto& [libraryName, asset] : items.mapped()) {
        _sources.erase(libraryName);
        if (dispose) GpuDisplayUtil::dispose(asset);
    }
}

void VantuAssetManager::removeAllGroup() {
    // Each pass starts again at begin(), because removing a group invalidates its iterator. The
    // key is passed by reference from the very node being removed; that works because the
    // extracted node keeps it alive until removeGroup() returns.
    while (!_groups.empty())
        removeGroup(_groups.begin()->first);
}

// Lookups still work afterwards and find nothing, while textureBuilder() throws. A second call
// changes nothing more.
void VantuAssetManager::dispose() {
    removeAllGroup();
    _sources.clear();
    _lastLibraryName.clear();
    _textureBuilder.reset();
}

QString VantuAssetManager::getAssetsInfo() const {
    // Group names and lists of names alternate: group "a" with "x" and "y" and group "b" with "z"
    // give "a", [x, y], "b", [z]. The maps keep both levels sorted.
    rt::Value tree = rt::Value::list();
    for (const auto& [group, items] : _groups) {
        rt::Value names = rt::Value::list();
        for (const auto& [libraryName, asset] : items)
            names.append(libraryName);
        tree.append(group);
        tree.append(names);
    }
    return StringUtils::getArrayStr(tree);
}

// The reference points into the store, so it is good only while the item stays there. The
// complaint covers a missing item; an empty library name fails earlier, in find(), with an
// argument error.
const rt::Value& VantuAssetManager::require(const QString& libraryName, const QString& group,
                                            const QString& complaint) const {
    if (const rt::Value* asset = find(libraryName, group)) return *asset;
    throw rt::Error(complaint);
}

rt::Value VantuAssetManager::getAsset(const QString& libraryName, const QString& group) const {
    return require(
        libraryName, group,
        "Item not registered in library with the id: " + libraryName + ", group:" + shown(group));
}

rt::Texture::Ptr VantuAssetManager::getTexture(const QString& libraryName,
                                               const QString& group) const {
    // Null has two meanings here: a missing item is logged below, while an item of another kind
    // gives null without a message.
    if (const rt::Value* asset = find(libraryName, group)) return asset->as<rt::Texture>();
    log().error("Texture " + placeOf(libraryName, group) + " was not found");
    return nullptr;
}

rt::TextureAtlas::Ptr VantuAssetManager::getTextureAtlas(const QString& libraryName,
                                                         const QString& group) const {
    const QString complaint = "TextureAtlas " + placeOf(libraryName, group) + "was not found.";
    return require(libraryName, group, complaint).as<rt::TextureAtlas>();
}

rt::XmlElement::Ptr VantuAssetManager::getXML(const QString& libraryName,
                                              const QString& group) const {
    const QString complaint = "XML " + placeOf(libraryName, group) + " was not found.";
    return require(libraryName, group, complaint).as<rt::XmlElement>();
}

// The kind is not checked: whatever is stored under the name is the answer. getText() builds on
// this and tests for text itself.
rt::Value VantuAssetManager::getJSON(const QString& libraryName, const QString& group) const {
    return require(libraryName, group,
                   "No JSON Object available for libraryName " + placeOf(libraryName, group));
}

QString VantuAssetManager::getText(const QString& libraryName, const QString& group) const {
    const rt::Value text = getJSON(libraryName, group);
    if (!text.isText()) throw rt::Error("no text: " + placeOf(libraryName, group));
    return text.text();
}

rt::Sound::Ptr VantuAssetManager::getSound(const QString& libraryName, const QString& group) const {
    // Checked before the built-in lookup, so an empty name is an argument error in either case. A
    // built-in sound hides a stored one of the same name, whatever the group; getBitmap() searches
    // in the opposite order.
    requireName(libraryName);
    if (const auto sound = builtInIfAny<rt::Sound>(libraryName)) return sound;
    const QString complaint = "Sound " + placeOf(libraryName, group) + " was not found.";
    return require(libraryName, group, complaint).as<rt::Sound>();
}

rt::BitmapFont::Ptr VantuAssetManager::getBitmapFont(const QString& libraryName,
                                                     const QString& group) const {
    const auto font = getAsset(libraryName, group).as<rt::BitmapFont>();
    if (!font) throw rt::Error("BitmapFont {" + libraryName + "} was not found.");
    return font;
}

rt::SkeletonFactory::Ptr VantuAssetManager::getLoadedMovie(const QString& libraryName,
                                                           const QString& group) const {
    const QString complaint = "Movie " + placeOf(libraryName, group) + " was not found.";
    return require(libraryName, group, complaint).as<rt::SkeletonFactory>();
}

std::shared_ptr<rt::ZipArchive> VantuAssetManager::getZip(const QString& libraryName,
                                                          const QString& group) const {
    // An empty name is caught here because find() would throw. VantuPreloader::loadedArchive()
    // passes an asset's zipSource unchecked and relies on null for an empty one.
    const rt::Value* asset = libraryName.isEmpty() ? nullptr : find(libraryName, group);
    return asset ? ofKind<rt::ZipArchive>(*asset, "archive", placeOf(libraryName, group)) : nullptr;
}

QByteArray VantuAssetManager::getByteArray(const QString& libraryName, const QString& group) const {
    return ofKind<rt::Bytes>(getAsset(libraryName, group), "bytes", placeOf(libraryName, group))
        ->data;
}

rt::Bitmap::Ptr VantuAssetManager::getBitmap(const QString& libraryName, bool smooth,
                                             const QString& group, bool clone) const {
    const QString place = placeOf(libraryName, group);
    const rt::Value* asset = find(libraryName, group);
    // The built-in picture is tried only when nothing is stored; a stored item of another kind is
    // an error and does not fall back.
    auto bitmap =
        asset ? ofKind<rt::Bitmap>(*asset, "bitmap", place) : builtInIfAny<rt::Bitmap>(libraryName);
    if (!bitmap) {
        log().error("Bitmap " + place + " was not found.");
        return nullptr;
    }
    // Smoothing is set on the object that is handed out. Without a clone that is the stored
    // bitmap, so if one caller asks for smooth and the next does not, both end up with an
    // unsmoothed one. A clone has its own flag over the same image.
    if (clone) bitmap = std::make_shared<rt::Bitmap>(bitmap->image);
    bitmap->smoothing = smooth;
    return bitmap;
}

std::shared_ptr<rt::StyleSheet> VantuAssetManager::getStyleSheet(const QString& libraryName,
                                                                 const QString& group) const {
    const QString place = placeOf(libraryName, group);
    return ofKind<rt::StyleSheet>(
        require(libraryName, group, "Stylesheet " + place + " not found."), "style sheet", place);
}

void VantuAssetManager::getBitmapFromZip(const rt::ZipArchive& zip, const QString& fileName,
                                         const BitmapReceiver& receiver, int timeout) const {
    // The picture is read and decoded at once; only the delivery waits. A missing file therefore
    // throws straight to the caller, and the receiver is not called.
    const QImage picture = QImage::fromData(zip.require(fileName));
    const auto bitmap = picture.isNull() ? nullptr : std::make_shared<rt::Bitmap>(picture);
    // The lambda copies the name, the receiver and the bitmap, since the references passed in may
    // be gone when the time is up.
    rt::clock().after(timeout, _life, [=] { receiver(fileName, bitmap); });
}

rt::Texture::Ptr VantuAssetManager::getTextureFromBitmap(const QString& libraryName,
                                                         const QString& group, bool smooth) const {
    // No clone is asked for, so the smooth flag is set on the stored bitmap as a side effect. The
    // texture is built from the image with the store's mipmap setting and scale.
    const rt::Bitmap::Ptr bitmap = getBitmap(libraryName, smooth, group);
    return bitmap ? textureBuilder().fromBitmap(bitmap->image, useMipmaps, scaleFactor) : nullptr;
}

rt::Texture::Ptr VantuAssetManager::getATFTextureFromByteArray(const QString& libraryName,
                                                               const QString& group,
                                                               bool isPremultiplied) const {
    // Takes mipmaps and scale from the store, whereas UnpackedATFTextureWorker uses the asset's
    // flag and a fixed scale of 1. Missing bytes are an error from getByteArray().
    return textureBuilder().fromAtfData(getByteArray(libraryName, group), useMipmaps, scaleFactor,
                                        isPremultiplied);
}

// ---- Definitions

Definition VantuAssetManager::getClassFromMovieLibrary(const QString& libraryName,
                                                       const QString& exportName,
                                                       const QString& group) const {
    requireName(libraryName);
    requireExportName(exportName);
    // One message serves two failures, a movie that is not stored and an export name that it does
    // not define.
    const QString complaint =
        "Definition {" + exportName + "} of " + placeOf(libraryName, group) + " was not found.";
    const auto movie = require(libraryName, group, complaint).as<rt::SkeletonFactory>();
    if (const auto definition = Definition::inMovie(movie, exportName)) return *definition;
    throw rt::Error(complaint);
}

rt::Armature::Ptr VantuAssetManager::getClipFromMovieLibrary(const QString& libraryName,
                                                             const QString& exportName,
                                                             const QString& group) const {
    return getClassFromMovieLibrary(libraryName, exportName, group).make<rt::Armature>();
}

rt::DisplayObject::Ptr VantuAssetManager::getSpriteFromMovieLibrary(const QString& libraryName,
                                                                    const QString& exportName,
                                                                    const QString& group) const {
    // Only the display is handed out; a caller that needs the armature itself uses
    // getClipFromMovieLibrary().
    return getClassFromMovieLibrary(libraryName, exportName, group).make<rt::Armature>()->display();
}

QFont VantuAssetManager::getFontFromMovieLibrary(const QString& libraryName,
                                                 const QString& exportName,
                                                 const QString& group) const {
    return getClassFromMovieLibrary(libraryName, exportName, group).makeFont();
}

rt::Sound::Ptr VantuAssetManager::getSoundFromMovieLibrary(const QString& libraryName,
                                                           const QString& exportName,
                                                           const QString& group) const {
    return getClassFromMovieLibrary(libraryName, exportName, group).make<rt::Sound>();
}

rt::Bitmap::Ptr VantuAssetManager::getBitmapFromMovieLibrary(const QString& libraryName,
                                                             const QString& exportName, bool smooth,
                                                             const QString& group) const {
    const auto bitmap = getClassFromMovieLibrary(libraryName, exportName, group).make<rt::Bitmap>();
    // The bitmap was made for this call, so its smoothing affects no other holder, unlike in
    // getBitmap().
    bitmap->smoothing = smooth;
    return bitmap;
}

Definition VantuAssetManager::getClass(const QString& exportName) {
    return builtIn("Class", exportName);
}

rt::Armature::Ptr VantuAssetManager::getClip(const QString& exportName) {
    return builtIn("Clip", exportName).make<rt::Armature>();
}

rt::DisplayObject::Ptr VantuAssetManager::getSprite(const QString& exportName) {
    return builtIn("Sprite", exportName).make<rt::Armature>()->display();
}

QFont VantuAssetManager::getFont(const QString& exportName) {
    return builtIn("Font", exportName).makeFont();
}

// ---- Videos

void VantuAssetManager::saveVideoMetaData(const QString& libraryName, const rt::Value& data,
                                          const QString& group) {
    // Writes to the map directly instead of through addAsset(), so the source and the last library
    // name stay those of the video, and earlier data is simply overwritten.
    _groups[groupKey(group)][libraryName + METADATA] = data;
}

rt::Value VantuAssetManager::getVideoMetaData(const QString& libraryName,
                                              const QString& group) const {
    const rt::Value* data = find(libraryName + METADATA, group);
    return data ? *data : nullptr;
}

void VantuAssetManager::saveVideoXMPMetaData(const QString& libraryName, const rt::Value& data,
                                             const QString& group) {
    _groups[groupKey(group)][libraryName + XMP_METADATA] = data;
}

rt::Value VantuAssetManager::getVideoXMPMetaData(const QString& libraryName,
                                                 const QString& group) const {
    const rt::Value* data = find(libraryName + XMP_METADATA, group);
    return data ? *data : nullptr;
}

std::shared_ptr<VideoPlayer> VantuAssetManager::getVideo(const QString& libraryName,
                                                         const QString& group) const {
    requireName(libraryName);
    // The group selects only the metadata, as sources are kept by name alone. An unknown name is
    // no error: the player is made with an empty source and null metadata.
    return std::make_shared<VideoPlayer>(sourceOf(libraryName),
                                         getVideoMetaData(libraryName, group), QSizeF(320, 240));
}

std::shared_ptr<rt::VideoStream> VantuAssetManager::getVideoStream(const QString& libraryName,
                                                                   const QString& group) const {
    const QString complaint = "Video stream " + placeOf(libraryName, group) + " was not found.";
    return require(libraryName, group, complaint).as<rt::VideoStream>();
}

bool VantuAssetManager::isVideoStreamLoaded(const QString& libraryName,
                                            const QString& group) const {
    // A stream that is not stored throws here; false means that it is not loaded yet or that the
    // item is of another kind.
    const auto stream = getVideoStream(libraryName, group);
    return stream && stream->isLoaded();
}

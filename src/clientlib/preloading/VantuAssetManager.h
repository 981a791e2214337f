#pragma once

#include "clientlib/preloading/Definition.h"
#include "runtime/base/Value.h"
#include "runtime/base/Xml.h"
#include "runtime/base/ZipArchive.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Texture.h"
#include "runtime/media/Sound.h"
#include "runtime/skeleton/SkeletonFactory.h"
#include "runtime/text/BitmapFont.h"

#include <QFont>
#include <QString>
#include <QStringList>

#include <functional>
#include <map>
#include <memory>

class TextureBuilder;
class VideoPlayer;
namespace rt {
class StyleSheet;
class VideoStream;
}  // namespace rt

/// The asset store of one application (the shell, or one sub-app): loaded objects by group and
/// library name. It owns what it holds; a getter hands out the stored object itself. An empty group
/// stands for GROUP_DEFAULT, but for removeGroup(), which takes the name as it is.
///
/// Missing items: most getters throw rt::Error, getTexture() and getBitmap() log an error and
/// answer null, getZip() just answers null. An item of another kind gives null too, except where a
/// text, bytes, a bitmap, a bitmap font, a style sheet or an archive is asked for: that is an
/// error.
class VantuAssetManager : public rt::SharedObject {
public:
    using Ptr = std::shared_ptr<VantuAssetManager>;
    static inline const QString GROUP_DEFAULT = "group_default";

    /// A negative scale takes that of the screen, without its fraction.
    explicit VantuAssetManager(int scaleFactor = -1, bool useMipmaps = false);
    ~VantuAssetManager() override;

    /// Registers the app's loaders with the preloading kit; every owner of a store calls it.
    static void RegisterExtendWorkers();

    int scaleFactor;  // of textures made from bitmaps
    bool useMipmaps;
    bool useATFTexture = false;
    const QString& lastLibraryName() const { return _lastLibraryName; }
    TextureBuilder& textureBuilder() const;

    /// An object that is replaced is released.
    void addAsset(const QString& libraryName, const rt::Value& asset, const QString& source = {},
                  const QString& group = {});
    /// Where the last asset of that name came from; empty once it is removed.
    QString sourceOf(const QString& libraryName) const;
    void removeAsset(const QString& libraryName, const QString& group = {}, bool dispose = true);
    bool isAvailable(const QString& libraryName, const QString& group = {}) const;
    void removeGroup(const QString& group, bool dispose = true);
    void removeAllGroup();
    void dispose() override;
    /// The store's content as a tree, for the log.
    QString getAssetsInfo() const;

    rt::Value getAsset(const QString& libraryName, const QString& group = {}) const;
    rt::Texture::Ptr getTexture(const QString& libraryName, const QString& group = {}) const;
    rt::TextureAtlas::Ptr getTextureAtlas(const QString& libraryName,
                                          const QString& group = {}) const;
    rt::XmlElement::Ptr getXML(const QString& libraryName, const QString& group = {}) const;
    rt::Value getJSON(const QString& libraryName, const QString& group = {}) const;
    QString getText(const QString& libraryName, const QString& group = {}) const;
    /// A sound that is built into the app comes first.
    rt::Sound::Ptr getSound(const QString& libraryName, const QString& group = {}) const;
    rt::BitmapFont::Ptr getBitmapFont(const QString& libraryName, const QString& group = {}) const;
    /// Controls that code puts in place: armatures whose bones are their named parts.
    rt::SkeletonFactory::Ptr getLoadedMovie(const QString& libraryName,
                                            const QString& group = {}) const;
    std::shared_ptr<rt::ZipArchive> getZip(const QString& libraryName,
                                           const QString& group = {}) const;
    /// Bytes are shared implicitly: changing the answer leaves the stored ones as they are.
    QByteArray getByteArray(const QString& libraryName, const QString& group = {}) const;
    /// A picture that is built into the app serves where none is stored.
    rt::Bitmap::Ptr getBitmap(const QString& libraryName, bool smooth = true,
                              const QString& group = {}, bool clone = false) const;
    std::shared_ptr<rt::StyleSheet> getStyleSheet(const QString& libraryName,
                                                  const QString& group = {}) const;

    /// A new texture that belongs to the caller; null when there is no such bitmap.
    rt::Texture::Ptr getTextureFromBitmap(const QString& libraryName, const QString& group = {},
                                          bool smooth = true) const;
    rt::Texture::Ptr getATFTextureFromByteArray(const QString& libraryName,
                                                const QString& group = {},
                                                bool isPremultiplied = false) const;

    // What a stored movie defines under an export name; each call makes a new object. A movie that
    // is not stored, or a name that it does not define, is an error.
    Definition getClassFromMovieLibrary(const QString& libraryName, const QString& exportName,
                                        const QString& group = {}) const;
    rt::Armature::Ptr getClipFromMovieLibrary(const QString& libraryName, const QString& exportName,
                                              const QString& group = {}) const;
    rt::DisplayObject::Ptr getSpriteFromMovieLibrary(const QString& libraryName,
                                                     const QString& exportName,
                                                     const QString& group = {}) const;
    /// Texts can name the font by its export name from now on.
    QFont getFontFromMovieLibrary(const QString& libraryName, const QString& exportName,
                                  const QString& group = {}) const;
    rt::Sound::Ptr getSoundFromMovieLibrary(const QString& libraryName, const QString& exportName,
                                            const QString& group = {}) const;
    rt::Bitmap::Ptr getBitmapFromMovieLibrary(const QString& libraryName, const QString& exportName,
                                              bool smooth = true, const QString& group = {}) const;

    // The same for what is built into the app.
    static Definition getClass(const QString& exportName);
    static rt::Armature::Ptr getClip(const QString& exportName);
    static rt::DisplayObject::Ptr getSprite(const QString& exportName);
    static QFont getFont(const QString& exportName);

    void saveVideoMetaData(const QString& libraryName, const rt::Value& data,
                           const QString& group = {});
    void saveVideoXMPMetaData(const QString& libraryName, const rt::Value& data,
                              const QString& group = {});
    /// Null when none were saved.
    rt::Value getVideoMetaData(const QString& libraryName, const QString& group = {}) const;
    rt::Value getVideoXMPMetaData(const QString& libraryName, const QString& group = {}) const;
    /// A new player that stands ready at the beginning of the source of that name.
    std::shared_ptr<VideoPlayer> getVideo(const QString& libraryName,
                                          const QString& group = {}) const;
    std::shared_ptr<rt::VideoStream> getVideoStream(const QString& libraryName,
                                                    const QString& group = {}) const;
    bool isVideoStreamLoaded(const QString& libraryName, const QString& group = {}) const;

    /// Reads a picture out of an archive and hands it over after `timeout` ms; null when it is
    /// damaged. Throws rt::Error when there is no such file.
    using BitmapReceiver = std::function<void(const QString& fileName, const rt::Bitmap::Ptr&)>;
    void getBitmapFromZip(const rt::ZipArchive& zip, const QString& fileName,
                          const BitmapReceiver& receiver, int timeout = 100) const;

private:
    using Items = std::map<QString, rt::Value>;
    /// Null when there is none.
    const rt::Value* find(const QString& libraryName, const QString& group) const;
    /// Throws the complaint when there is none.
    const rt::Value& require(const QString& libraryName, const QString& group,
                             const QString& complaint) const;

    std::map<QString, Items> _groups;
    std::map<QString, QString> _sources;
    QString _lastLibraryName;
    std::unique_ptr<TextureBuilder> _textureBuilder;
    rt::Lifetime _life;
};

#pragma once

#include "runtime/base/SharedObject.h"
#include "runtime/base/Xml.h"

#include <QImage>
#include <QPointF>
#include <QRectF>
#include <QStringList>

#include <array>
#include <map>
#include <memory>

namespace rt {

struct Picture;

/// A picture, or a part of one, that images show. It keeps its pixels and reaches the graphics
/// processor at its first drawing, and again after a lost context.
class Texture : public SharedObject {
public:
    using Ptr = std::shared_ptr<Texture>;

    struct Options {
        /// Pixels per design unit: a picture drawn for 2x screens has scale 2.
        double scale = 1;
        bool mipmaps = false;
        bool repeat = false;
    };

    /// Throws Error for an empty picture.
    static Ptr fromImage(const QImage& image, Options options);
    static Ptr fromImage(const QImage& image) { return fromImage(image, Options{}); }
    static Ptr fromColor(double width, double height, quint32 rgb, double alpha = 1);

    /// A rectangle of another texture, in its pixels. The frame, relative to the rectangle, gives
    /// back the transparent border that a packer cut away. `isRotated`: the part lies turned by 90
    /// degrees clockwise in the picture.
    static Ptr part(const Ptr& whole, const QRectF& region, const QRectF& frame = {},
                    bool isRotated = false);

    /// The same part of the same picture; it stays when this one is disposed.
    Ptr clone() const;

    /// The whole of a picture that already exists.
    static Ptr fromPicture(std::shared_ptr<Picture> picture);

    ~Texture() override;
    /// Gives up the pixels once no other part of the picture is in use.
    void dispose() override;
    bool isDisposed() const { return !_picture; }

    /// Size in design units, the frame included.
    double width() const { return _size.width(); }
    double height() const { return _size.height(); }
    double scale() const;
    /// Where the pixels lie inside width x height, in design units.
    const QRectF& content() const { return _content; }
    /// Whether a packer cut a border away.
    bool hasBorder() const { return !_frame.isEmpty(); }

    /// A copy of the pixels of this part, without the frame's border.
    QImage image() const;
    /// Uploads it now, so that no frame waits for it. A copy of the pixels stays only where a lost
    /// context may need it. Throws Error.
    void moveToGpu();
    /// Replaces all pixels; the size may change. Asks for a new frame.
    void setImage(const QImage& image);

    /// Grows whenever the pixels of any texture change, so that whoever keeps a picture of them
    /// knows.
    static quint64 changes();
    static void countChange();

    /// For the painter: the corners of this part in its picture from 0 to 1, in the order top left,
    /// top right, bottom left, bottom right.
    const std::array<QPointF, 4>& corners() const { return _corners; }
    const std::shared_ptr<Picture>& picture() const { return _picture; }

protected:
    Texture(std::shared_ptr<Picture> picture, const QRectF& region, const QRectF& frame,
            bool isRotated);

private:
    void measure();

    std::shared_ptr<Picture> _picture;
    QRectF _region;
    QRectF _frame;
    bool _isRotated;
    QSizeF _size;
    QRectF _content;
    std::array<QPointF, 4> _corners;
};

/// Named parts of one texture, described by
///
///     <TextureAtlas>
///       <SubTexture name="…" x="" y="" width="" height=""
///                   frameX="" frameY="" frameWidth="" frameHeight="" rotated="true"/>
///
/// in pixels; frame and rotation may be absent.
class TextureAtlas : public SharedObject {
public:
    using Ptr = std::shared_ptr<TextureAtlas>;

    TextureAtlas(Texture::Ptr texture, const XmlElement::Ptr& description = nullptr);
    /// The texture is disposed with its atlas.
    void dispose() override;

    void addRegion(const QString& name, const QRectF& region, const QRectF& frame = {},
                   bool isRotated = false);
    /// Null for an unknown name.
    Texture::Ptr getTexture(const QString& name) const;
    /// Those whose names begin with the prefix, in the order of their names.
    std::vector<Texture::Ptr> getTextures(const QString& prefix) const;
    QStringList names(const QString& prefix = {}) const;
    const Texture::Ptr& texture() const { return _texture; }

private:
    Texture::Ptr _texture;
    std::map<QString, Texture::Ptr> _parts;
};

}  // namespace rt

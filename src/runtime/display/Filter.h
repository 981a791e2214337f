#pragma once

#include "runtime/base/SharedObject.h"

#include <QRectF>

#include <array>

namespace rt {

class Painter;
class Texture;

/// Changes the look of one display object and all inside it.
class Filter : public SharedObject {
public:
    /// How far the look reaches beyond the object, in its units.
    virtual double margin() const { return 0; }
    /// `picture` holds the object, drawn into `area` (its own coordinates).
    virtual void render(Painter& painter, const Texture& picture, const QRectF& area) const = 0;
};

/// What a filter made of an object.
struct FilteredPicture {
    std::shared_ptr<Texture> picture;
    QRectF area;
    quint64 changes = 0;  // of textures, when it was made
};

/// Four rows (red, green, blue, alpha) of five factors: of red, green, blue, alpha, and an offset
/// from 0 to 255.
using ColorMatrix = std::array<double, 20>;

class ColorMatrixFilter : public Filter {
public:
    explicit ColorMatrixFilter(const ColorMatrix& matrix) : _matrix(matrix) {}
    const ColorMatrix& matrix() const { return _matrix; }
    void render(Painter& painter, const Texture& picture, const QRectF& area) const override;

private:
    ColorMatrix _matrix;
};

/// A blurred copy in one colour below the object: a shadow with a distance, a glow without.
class ShadowFilter : public Filter {
public:
    static std::shared_ptr<ShadowFilter> dropShadow(double distance = 4, double angle = 0.785,
                                                    quint32 rgb = 0, double alpha = 0.5,
                                                    double blur = 2);
    static std::shared_ptr<ShadowFilter> glow(quint32 rgb = 0xFFFF00, double alpha = 1,
                                              double blur = 4);

    double margin() const override;
    QPointF offset() const;
    double blur() const { return _blur; }
    void render(Painter& painter, const Texture& picture, const QRectF& area) const override;

private:
    double _distance = 0;
    double _angle = 0;  // radians
    quint32 _rgb = 0;
    double _alpha = 1;
    double _blur = 0;
};

}  // namespace rt

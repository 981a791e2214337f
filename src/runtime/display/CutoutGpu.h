#pragma once

#include "runtime/display/Gpu.h"
#include "runtime/display/PackedImage.h"

#include <list>
#include <map>

namespace rt {

/// Stands before a software driver, whose textures lie in the app's own memory.
///
/// Most of what is loaded is not on the screen: the rest of an atlas, the next page, the lobby
/// below a book. So large pictures are kept packed, and the driver gets only cutouts of the parts
/// that are drawn.
class CutoutGpu : public Gpu {
public:
    /// Cutouts beyond `room` bytes are deleted, but not those that have just been drawn.
    CutoutGpu(std::shared_ptr<Gpu> gpu, qint64 room);
    /// A graphics card, which has memory of its own, is answered as it is.
    static std::shared_ptr<Gpu> ifSoftware(std::shared_ptr<Gpu> gpu);

    GpuTexture createTexture(const QImage& image, bool mipmaps) override;
    void updateTexture(GpuTexture texture, const QImage& image) override;
    GpuTexture createTarget(QSize size) override { return _gpu->createTarget(size); }
    void deleteTexture(GpuTexture texture) override;
    void setTarget(GpuTexture target, QSize size) override;
    void clear(quint32 rgb, double alpha) override { _gpu->clear(rgb, alpha); }
    void setClip(const std::optional<QRect>& pixels) override;
    void drawQuads(const DrawState& state, const std::vector<Vertex>& vertices) override;
    QImage read(const QRect& pixels) override { return _gpu->read(pixels); }
    void rest() override;
    int maxTextureSize() const override { return _gpu->maxTextureSize(); }
    QString driver() const override { return _gpu->driver(); }

private:
    struct Cutout {
        GpuTexture of;
        QRect area;
        GpuTexture texture;
        qint64 bytes;
        qint64 lastUse;
    };

    void drawPacked(const DrawState& state, const std::vector<Vertex>& vertices);
    void drawFrom(const QRect& area, DrawState state, std::vector<Vertex> vertices);
    GpuTexture cutout(GpuTexture of, const QRect& area);
    void makeRoomFor(qint64 bytes);
    void forgetPacked(GpuTexture texture);

    std::shared_ptr<Gpu> _gpu;
    qint64 _room;
    QRect _target;
    std::optional<QRect> _clip;
    /// Each bears the number of a texture of one pixel, so that no other can get it.
    std::map<GpuTexture, PackedImage> _packed;
    /// Pictures that have changed since they were packed will do so again: the driver has them
    /// whole.
    std::map<GpuTexture, GpuTexture> _unpacked;
    std::list<Cutout> _cutouts;  // the one that was drawn last is the first
};

}  // namespace rt

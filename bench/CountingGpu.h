/*
 * Answers every call at once with no work behind it, hands out handles for textures and keeps only
 * a sum of the quads it is given.
 */
#pragma once

#include "runtime/display/Gpu.h"

/// Draws nothing, so that only the processor's share of a frame is measured.
class CountingGpu : public rt::Gpu {
public:
    // Counting up first makes the first handle 1; createTarget() shares the counter, so no two
    // handles are equal.
    rt::GpuTexture createTexture(const QImage&, bool) override { return ++_last; }
    rt::GpuTexture createTarget(QSize) override { return ++_last; }
    void deleteTexture(rt::GpuTexture) override {}
    void setTarget(rt::GpuTexture, QSize) override {}
    void updateTexture(rt::GpuTexture, const QImage&) override {}
    void clear(quint32, double) override {}
    void setClip(const std::optional<QRect>&) override {}
    void drawQuads(const rt::DrawState&, const std::vector<rt::Vertex>& vertices) override {
        // Four vertices make a quad: 12 add 3.
        quads += vertices.size() / 4;
    }
    QImage read(const QRect&) override { return {}; }

    size_t quads = 0;

private:
    rt::GpuTexture _last = 0;
};

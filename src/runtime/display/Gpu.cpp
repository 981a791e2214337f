#include "runtime/display/Gpu.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

namespace rt {

namespace {

const char* const blendModeNames[] = {"auto",   "none",  "normal", "add",  "multiply",
                                      "screen", "erase", "mask",   "below"};

}  // namespace

BlendMode blendModeByName(const QString& name) {
    for (int i = 0; i < int(std::size(blendModeNames)); ++i)
        if (name == blendModeNames[i]) return BlendMode(i);
    return BlendMode::Inherit;
}

QString nameOf(BlendMode mode) { return blendModeNames[int(mode)]; }

Picture::~Picture() { releaseFromGpu(); }

GpuTexture Picture::on(Gpu& gpu) {
    const std::shared_ptr<Gpu> present = owner.lock();
    if (uploaded && present.get() == &gpu) return uploaded;
    if (image.isNull()) return 0;
    static const Logger log("textures");
    try {
        if (image.format() != QImage::Format_RGBA8888_Premultiplied)
            image.convertTo(QImage::Format_RGBA8888_Premultiplied);
        uploaded = gpu.createTexture(image, mipmaps);
        owner = gpu.weak_from_this();
    } catch (const Error& error) {
        log.error("upload failed: {0}", {error.message()});
        uploaded = 0;
    }
    return uploaded;
}

void Picture::releaseFromGpu() {
    if (const auto gpu = owner.lock(); gpu && uploaded) gpu->deleteTexture(uploaded);
    uploaded = 0;
}

}  // namespace rt

/*
 * Holds pictures in main memory and brings them to a Gpu when they are first asked for there. on()
 * is the way in: it uploads if needed and gives the texture, or 0 after a failure. A picture
 * belongs to one Gpu at a time and is released from it before another takes over.
 */
#include "runtime/display/Gpu.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

namespace rt {

namespace {

// The order must match that of BlendMode, as names and values are converted by index.
const char* const blendModeNames[] = {"auto",   "none",  "normal", "add",  "multiply",
                                      "screen", "erase", "mask",   "below"};

}  // namespace

BlendMode blendModeByName(const QString& name) {
    for (int i = 0; i < int(std::size(blendModeNames)); ++i)
        if (name == blendModeNames[i]) return BlendMode(i);
    return BlendMode::Inherit;
}

QString nameOf(BlendMode mode) {
    return blendModeNames[int(mode)];
}

Picture::~Picture() {
    releaseFromGpu();
}

void Picture::uploadTo(Gpu& gpu) {
    if (_owner.lock().get() != &gpu) {
        // Must come before the new owner is set, since the old texture can be deleted only through
        // the old one.
        releaseFromGpu();
        _owner = gpu.weak_from_this();
    }
    if (!_needsUpload || image.isNull()) return;
    upload(gpu);
    _needsUpload = false;
}

GpuTexture Picture::on(Gpu& gpu) {
    try {
        uploadTo(gpu);
    } catch (const Error& error) {
        static const Logger log("textures");
        log.error("upload failed: {0}", {error.message()});
        releaseFromGpu();
        // Any other picture would fail again in every frame.
        _needsUpload = error.id() == Gpu::unusable;
    }
    return _uploaded;
}

void Picture::upload(Gpu& gpu) {
    // Rows must follow each other without padding: 3 pixels take exactly 12 bytes.
    const bool isPacked = image.bytesPerLine() == image.width() * 4;
    if (image.format() != QImage::Format_RGBA8888_Premultiplied)
        image.convertTo(QImage::Format_RGBA8888_Premultiplied);
    else if (!isPacked)
        image = image.copy();

    QImage sent = image;
    const int limit = gpu.maxTextureSize();
    if (sent.width() > limit || sent.height() > limit) {
        static const Logger log("textures");
        log.error(
            "a picture of {0} x {1} pixels is too large for the graphics processor and is "
            "shown with fewer",
            {sent.width(), sent.height()});
        // With a limit of 2048, a picture of 4096 x 1024 is sent as 2048 x 512; `image` and `size`
        // keep the full measure.
        sent = sent.scaled(limit, limit, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    }
    if (_uploaded)
        gpu.updateTexture(_uploaded, sent);
    else
        _uploaded = gpu.createTexture(sent, mipmaps);
}

void Picture::makeTarget(Gpu& gpu) {
    releaseFromGpu();
    _uploaded = gpu.createTarget(size);
    _owner = gpu.weak_from_this();
}

void Picture::setImage(const QImage& newImage) {
    // A texture of the same size is kept and later updated in place.
    if (newImage.size() != size) releaseFromGpu();
    image = newImage;
    size = newImage.size();
    _needsUpload = true;
}

void Picture::releaseFromGpu() {
    if (const auto gpu = _owner.lock(); gpu && _uploaded) gpu->deleteTexture(_uploaded);
    _uploaded = 0;
    _needsUpload = true;
}

}  // namespace rt

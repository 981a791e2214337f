/*
 * Turns images and atf bytes into textures that are uploaded at once. The callback route goes
 * through make(), which reports failure as a null texture and may try a second time; the direct
 * routes throw and try once.
 */
#include "clientlib/preloading/TextureBuilder.h"

#include "clientlib/preloading/AtfFile.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <algorithm>

namespace {

const rt::Logger& log() {
    static const rt::Logger logger("TextureBuilder");
    return logger;
}

bool canRetry(const rt::Error& error) {
    const auto& ids = TextureBuilder::CAN_RETRY_ERROR_IDS;
    return std::find(std::begin(ids), std::end(ids), error.id()) != std::end(ids);
}

}  // namespace

rt::Texture::Ptr TextureBuilder::fromBitmap(const QImage& bitmap, bool generateMipMaps,
                                            double scale) const {
    const auto texture = rt::Texture::fromImage(bitmap, {scale, generateMipMaps});
    texture->moveToGpu();
    return texture;
}

void TextureBuilder::fromBitmapByCallback(const Callback& callback, const QImage& bitmap,
                                          bool generateMipMaps, double scale) const {
    // The maker holds its own QImage, which shares the pixels, so a later try does not depend on
    // the caller's.
    make([=, this] { return fromBitmap(bitmap, generateMipMaps, scale); }, callback, false);
}

void TextureBuilder::make(const Maker& maker, const Callback& callback, bool isLastTry) const {
    rt::Texture::Ptr texture;
    try {
        texture = maker();
    } catch (const rt::Error& error) {
        // A first failure with a listed id waits 100 ms and tries again with isLastTry set; a
        // second failure, or another id, ends in a null texture.
        if (!isLastTry && canRetry(error)) {
            log().error("get texture from bitmap :{0}try again wait for {1}ms",
                        {error.message(), RETRY_WAIT_TIME});
            // Tied to _life, as the call uses this builder.
            rt::clock().after(RETRY_WAIT_TIME, _life, [=, this] { make(maker, callback, true); });
            return;
        }
        log().error("get texture from bitmap :{0}", {error.message()});
    }
    // Outside the try block, so that an error thrown by the callback is not taken for a failed
    // texture and retried.
    callback(texture);
}

rt::Texture::Ptr TextureBuilder::fromAtfData(const QByteArray& file, bool useMipMaps, double scale,
                                             bool isPremultiplied) const {
    try {
        AtfFile texture = AtfFile::read(file, isPremultiplied);
        // In place; the upload would need a copy.
        texture.picture.convertTo(QImage::Format_RGBA8888_Premultiplied);
        // A file with a single level gets no mipmaps, even when they are asked for.
        return fromBitmap(texture.picture, useMipMaps && texture.levels > 1, scale);
    } catch (const rt::Error& error) {
        // The id is passed on, so the new error can still be told apart by its kind.
        throw rt::Error("[ERROR] fromAtfData error: " + error.message(), error.id());
    }
}

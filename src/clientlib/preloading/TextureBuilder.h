#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/display/Gpu.h"
#include "runtime/display/Texture.h"

#include <QByteArray>
#include <QImage>

#include <functional>

/// Makes the textures of one asset store. They go to the graphics processor at once, so that no
/// frame has to wait for them.
class TextureBuilder {
public:
    using Callback = std::function<void(const rt::Texture::Ptr&)>;
    static constexpr int RETRY_WAIT_TIME = 100;  // ms
    /// Errors that pass.
    static constexpr int CAN_RETRY_ERROR_IDS[] = {rt::Gpu::unusable};

    /// Throws rt::Error when the picture is empty or the graphics processor does not take it.
    rt::Texture::Ptr fromBitmap(const QImage& bitmap, bool generateMipMaps = true,
                                double scale = 1) const;
    /// Calls back within the call or, when the first try came at a bad moment, after a second one.
    /// Null when there is no texture.
    void fromBitmapByCallback(const Callback& callback, const QImage& bitmap,
                              bool generateMipMaps = true, double scale = 1) const;
    /// From the bytes of an "atf" file; with mipmaps only when it allows them. Throws rt::Error.
    rt::Texture::Ptr fromAtfData(const QByteArray& file, bool useMipMaps = true, double scale = 1,
                                 bool isPremultiplied = false) const;

private:
    using Maker = std::function<rt::Texture::Ptr()>;
    void make(const Maker& maker, const Callback& callback, bool isLastTry) const;

    rt::Lifetime _life;
};

/*
 * Draws quads with OpenGL into the window or into textures. The constructor builds one shader
 * program for each effect, and setTarget() sets the target and size by which later clips, draws
 * and reads are placed. deleteTexture() only notes the texture; createTexture(), setTarget() and
 * rest() later delete it or, if it is a target, may keep it as a spare for createTarget().
 * Software drivers get their mipmaps and the emptying of their queue by ways of their own.
 */
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/display/Gpu.h"

#include <QOffscreenSurface>
#include <QOpenGLBuffer>
#include <QOpenGLContext>
#include <QOpenGLFunctions>
#include <QOpenGLShaderProgram>

#include <array>
#include <map>
#include <vector>

namespace rt {

namespace {

// toClip holds a scale in xy and a shift in zw, which bring pixels of the target into OpenGL's
// range from -1 to 1.
const char* const vertexShader = R"(
    attribute highp vec2 position;
    attribute highp vec2 uv;
    attribute lowp vec4 color;
    uniform highp vec4 toClip;
    varying highp vec2 vUv;
    varying lowp vec4 vColor;
    void main() {
        gl_Position = vec4(position * toClip.xy + toClip.zw, 0.0, 1.0);
        vUv = uv;
        vColor = color;
    })";

// Shrunk pictures are sampled half a mipmap level sharper than usual.
const char* const plainShader = R"(
    uniform sampler2D picture;
    varying highp vec2 vUv;
    varying lowp vec4 vColor;
    void main() { gl_FragColor = texture2D(picture, vUv, -0.5) * vColor; })";

// The matrix is meant for plain colours, so the premultiplied ones are divided by alpha first,
// except where it is 0, and multiplied by the new alpha afterwards. A row starts at its index:
// row(5, c) takes values 5 to 8 as factors and value 9 as the offset.
const char* const colorMatrixShader = R"(
    uniform sampler2D picture;
    uniform highp float values[20];
    varying highp vec2 vUv;
    varying lowp vec4 vColor;
    highp float row(int i, highp vec4 c) {
        return dot(c, vec4(values[i], values[i + 1], values[i + 2], values[i + 3])) + values[i + 4];
    }
    void main() {
        highp vec4 c = texture2D(picture, vUv, -0.5);
        if (c.a > 0.0) c.rgb /= c.a;
        highp vec4 mixed = clamp(vec4(row(0, c), row(5, c), row(10, c), row(15, c)), 0.0, 1.0);
        gl_FragColor = vec4(mixed.rgb * mixed.a, mixed.a) * vColor;
    })";

// Blurs along one direction, that of the step. The weights fall evenly from the middle: a radius
// of 2 gives 1/3, 2/3, 1, 2/3, 1/3, and the sum is divided by their total of 3. The loop has
// constant bounds, as the shader language of ES 2 demands, so samples reach at most 12 steps to
// each side. A tint takes only the blurred alpha from the picture.
const char* const blurShader = R"(
    uniform sampler2D picture;
    uniform highp float values[20];
    varying highp vec2 vUv;
    varying lowp vec4 vColor;
    void main() {
        highp vec4 sum = vec4(0.0);
        highp float weights = 0.0;
        for (int i = -12; i <= 12; ++i) {
            highp float at = float(i);
            if (abs(at) > values[2]) continue;
            highp float weight = 1.0 - abs(at) / (values[2] + 1.0);
            sum += texture2D(picture, vUv + vec2(values[0], values[1]) * at) * weight;
            weights += weight;
        }
        sum /= weights;
        highp vec4 tinted = vec4(values[3], values[4], values[5], 1.0) * sum.a * values[6];
        gl_FragColor = (values[6] > 0.0 ? tinted : sum) * vColor;
    })";

/// Their corners have indexes of 16 bits.
constexpr size_t quadsAtOnce = 16384;

class OpenGlGpu : public Gpu {
public:
    // A context must be current already, as its functions are fetched here and kept.
    OpenGlGpu() : _gl(QOpenGLContext::currentContext()->functions()) {
        const char* const fragmentShaders[] = {plainShader, colorMatrixShader, blurShader};
        for (size_t i = 0; i < _programs.size(); ++i) {
            Program& program = _programs[i];
            program.shader = std::make_unique<QOpenGLShaderProgram>();
            program.shader->addShaderFromSourceCode(QOpenGLShader::Vertex, vertexShader);
            program.shader->addShaderFromSourceCode(QOpenGLShader::Fragment, fragmentShaders[i]);
            // Locations count only when they are bound before link(). With the same three in each
            // program, drawQuads() can set up the attributes without asking.
            program.shader->bindAttributeLocation("position", 0);
            program.shader->bindAttributeLocation("uv", 1);
            program.shader->bindAttributeLocation("color", 2);
            if (!program.shader->link()) throw Error("shader: " + program.shader->log());
            program.toClip = program.shader->uniformLocation("toClip");
            // The plain shader has no values and gets -1 here, a location that OpenGL ignores.
            program.values = program.shader->uniformLocation("values");
        }
        _vertexBuffer.create();
        _vertexBuffer.setUsagePattern(QOpenGLBuffer::StreamDraw);
        _indexBuffer.create();
        _gl->glGetIntegerv(GL_MAX_TEXTURE_SIZE, &_maxSize);
        const QString renderer = text(GL_RENDERER);
        // These renderers of Mesa work without a graphics card. The flag decides how mipmaps are
        // made, whether catchUp() waits and what rest() does.
        _isSoftware = renderer.contains("llvmpipe") || renderer.contains("softpipe");
    }

    GpuTexture createTexture(const QImage& image, bool mipmaps) override {
        requireContext();
        // A screen loads its pictures before it draws: those of the last one make room first.
        deleteDoomed();
        const GpuTexture texture = newTexture(image.size(), image.constBits());
        // Without a graphics card they cost the app's memory, so they wait until they are needed.
        if (mipmaps && !_isSoftware) generateMipmaps(texture);
        return texture;
    }

    void updateTexture(GpuTexture texture, const QImage& image) override {
        requireContext();
        _gl->glBindTexture(GL_TEXTURE_2D, texture);
        _gl->glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, image.width(), image.height(), GL_RGBA,
                             GL_UNSIGNED_BYTE, image.constBits());
        // Only the full size has the new pixels. The smaller levels still show the old picture and
        // must be made again before they are sampled.
        _textures[texture].hasMipmaps = false;
    }

    GpuTexture createTarget(QSize size) override {
        requireContext();
        catchUp();
        // Only a spare of exactly this size will do; it brings its frame along, and its old pixels
        // are cleared below.
        const auto spare =
            std::find_if(_spareTargets.begin(), _spareTargets.end(),
                         [&](GpuTexture target) { return _textures[target].size == size; });
        GpuTexture texture = 0;
        if (spare != _spareTargets.end()) {
            texture = *spare;
            _spareTargets.erase(spare);
            _gl->glBindFramebuffer(GL_FRAMEBUFFER, _textures[texture].frame);
        } else {
            texture = newTexture(size, nullptr);
            _textures[texture].frame = bindNewFrame(texture);
        }
        // glClear() keeps to the scissor box, so the clip of the present target would leave old
        // pixels in a reused one. The box itself is not changed, so switching it on again restores
        // the clip.
        _gl->glDisable(GL_SCISSOR_TEST);
        clear(0, 0);
        if (_isClipped) _gl->glEnable(GL_SCISSOR_TEST);
        // The new frame was bound only to be cleared. Draws go on into the former target until
        // setTarget() is called.
        bindTarget();
        return texture;
    }

    void deleteTexture(GpuTexture texture) override {
        // The context may not be current now; it is whenever something is drawn.
        _doomed.push_back(texture);
        // Otherwise bindTarget() would look for the frame of a texture that may be deleted by
        // then.
        if (texture == _target) _target = 0;
    }

    void setTarget(GpuTexture target, QSize size) override {
        if (target != _target) catchUp();
        deleteDoomed();
        _target = target;
        _size = size;
        // Whatever is drawn into the target makes its smaller levels outdated.
        if (target) _textures[target].hasMipmaps = false;
        bindTarget();
    }

    void clear(quint32 rgb, double alpha) override {
        // Here red is in the highest of the three bytes, unlike in Vertex, and the result is
        // premultiplied: 0xFF8000 with alpha 0.5 gives red 0.5, green about 0.25 and blue 0.
        const auto channel = [&](int shift) {
            return float((rgb >> shift & 0xFF) / 255.0 * alpha);
        };
        _gl->glClearColor(channel(16), channel(8), channel(0), float(alpha));
        _gl->glClear(GL_COLOR_BUFFER_BIT);
    }

    // The box depends on _target and _size, so a clip must be set after the target it is meant
    // for.
    void setClip(const std::optional<QRect>& pixels) override {
        _isClipped = pixels.has_value();
        if (!pixels) {
            _gl->glDisable(GL_SCISSOR_TEST);
            return;
        }
        _gl->glEnable(GL_SCISSOR_TEST);
        // OpenGL counts the window's rows from below: in a window 600 high, a clip at y = 10 with
        // a height of 100 starts at 600 - 10 - 100 = 490. Pictures keep y, as their first row is
        // the top one.
        const int bottom = _target ? pixels->y() : _size.height() - pixels->y() - pixels->height();
        // OpenGL refuses negative sizes and would keep the former box; a size of 0 lets nothing be
        // drawn.
        _gl->glScissor(pixels->x(), bottom, std::max(0, pixels->width()),
                       std::max(0, pixels->height()));
    }

    void drawQuads(const DrawState& state, const std::vector<Vertex>& vertices) override {
        Program& program = _programs[size_t(state.effect)];
        program.shader->bind();
        // Pictures and targets have their first row at the top, the window at the bottom.
        const float flip = _target ? 1 : -1;
        // In a window 600 high, y = 0 becomes 1, the upper edge, and y = 600 becomes -1. In a
        // target the signs are reversed, so that its top row is stored first.
        program.shader->setUniformValue(program.toClip, 2.0F / float(_size.width()),
                                        flip * 2.0F / float(_size.height()), -1.0F, -flip);
        if (!state.parameters.empty())
            program.shader->setUniformValueArray(program.values, state.parameters.data(),
                                                 int(state.parameters.size()), 1);
        applyBlend(state.blend);
        // This may make mipmaps, which on a software driver binds another frame for a while;
        // bindTarget() has restored the target before anything is drawn.
        bindTexture(state);

        _vertexBuffer.bind();
        _vertexBuffer.allocate(vertices.data(), int(vertices.size() * sizeof(Vertex)));
        const auto attribute = [&](GLuint index, int size, GLenum type, bool normalized,
                                   size_t offset) {
            _gl->glEnableVertexAttribArray(index);
            _gl->glVertexAttribPointer(index, size, type, normalized, sizeof(Vertex),
                                       reinterpret_cast<const void*>(offset));
        };
        const size_t quads = vertices.size() / 4;
        // The same indexes serve each part of a long list, so they need to cover one part only.
        bindIndexes(std::min(quads, quadsAtOnce));
        for (size_t first = 0; first < quads; first += quadsAtOnce) {
            // Indexes start at 0 again in each part, so the attributes move forward instead. Of
            // 20000 quads, the second part starts at quad 16384 and draws the other 3616 with
            // 21696 indexes.
            const size_t start = first * 4 * sizeof(Vertex);
            attribute(0, 2, GL_FLOAT, false, start + offsetof(Vertex, x));
            attribute(1, 2, GL_FLOAT, false, start + offsetof(Vertex, u));
            attribute(2, 4, GL_UNSIGNED_BYTE, true, start + offsetof(Vertex, color));
            const auto count = GLsizei(std::min(quads - first, quadsAtOnce) * 6);
            _gl->glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_SHORT, nullptr);
        }
    }

    QImage read(const QRect& pixels) override {
        QImage image(pixels.size(), QImage::Format_RGBA8888_Premultiplied);
        // The rectangle counts from the top, so for the window it is turned round as in setClip().
        const int bottom = _target ? pixels.y() : _size.height() - pixels.y() - pixels.height();
        _gl->glPixelStorei(GL_PACK_ALIGNMENT, 4);
        _gl->glReadPixels(pixels.x(), bottom, pixels.width(), pixels.height(), GL_RGBA,
                          GL_UNSIGNED_BYTE, image.bits());
        // Rows of the window arrive from the bottom up and are turned over; those of a target are
        // in order already.
        return _target ? image : image.mirrored();
    }

    void rest() override {
        // This comes before the spares are deleted, since it may add targets to them.
        deleteDoomed();
        for (const GpuTexture target : std::exchange(_spareTargets, {}))
            deleteNow(target);
        // A software driver's last batch holds on to its textures until there is another.
        if (!_isSoftware) return;
        // Clearing the small target gives the driver its other batch, and catchUp() has it carried
        // out. The target itself is only noted for deletion and goes at a later deleteDoomed().
        deleteTexture(createTarget({1, 1}));
        catchUp();
    }

    int maxTextureSize() const override { return _maxSize; }

    QString driver() const override {
        return text(GL_VERSION) + " " + text(GL_RENDERER) + (_isSoftware ? " (software)" : "");
    }

private:
    struct Program {
        std::unique_ptr<QOpenGLShaderProgram> shader;
        int toClip = -1;
        int values = -1;
    };
    struct TextureInfo {
        QSize size;
        // 0 for a plain texture. By this deleteDoomed() tells what can become a spare.
        GLuint frame = 0;  // of a target
        bool hasMipmaps = false;
        qint64 lastUse = 0;  // of a spare target
    };

    QString text(GLenum name) const {
        return QString::fromUtf8(reinterpret_cast<const char*>(_gl->glGetString(name)));
    }

    /// A software driver queues its work in batches, one for each target, and a batch holds on to
    /// its textures until it is filled again. With an empty queue it always takes the same one.
    void catchUp() {
        if (_isSoftware) _gl->glFinish();
    }

    void requireContext() {
        // The id lets a caller tell this passing state from other errors, such as a lack of room.
        if (!QOpenGLContext::currentContext())
            throw Error("the graphics processor cannot be used at the moment", unusable);
    }

    // Null pixels reserve the room and leave the content undefined, so createTarget() clears it.
    // The texture stays bound afterwards, which generateMipmaps() needs.
    GpuTexture newTexture(QSize size, const uchar* pixels) {
        GLuint texture = 0;
        _gl->glGenTextures(1, &texture);
        _gl->glBindTexture(GL_TEXTURE_2D, texture);
        _gl->glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, size.width(), size.height(), 0, GL_RGBA,
                          GL_UNSIGNED_BYTE, pixels);
        if (_gl->glGetError() == GL_OUT_OF_MEMORY) {
            // The texture has no entry in _textures yet, so nothing else could delete it later.
            _gl->glDeleteTextures(1, &texture);
            throw Error(QString("there is no room for a texture of %1 x %2 pixels")
                            .arg(size.width())
                            .arg(size.height()));
        }
        _textures[texture] = {size};
        return texture;
    }

    // The texture must be bound already: both ways write their levels to the bound one.
    void generateMipmaps(GpuTexture texture) {
        if (_isSoftware)
            scaleMipmaps(texture);
        else
            _gl->glGenerateMipmap(GL_TEXTURE_2D);
        _textures[texture].hasMipmaps = true;
    }

    /// A software driver would draw each mipmap, and first compile shaders for that anew in every
    /// run of the app, which can delay the first page by 0.2 s.
    void scaleMipmaps(GpuTexture texture) {
        catchUp();
        QImage image = pixelsOf(texture);
        // The levels must go down to 1 x 1, or OpenGL takes the texture for incomplete when it
        // samples mipmaps. Each is made from the one before: 5 x 2 gives 2 x 1, then 1 x 1.
        for (int level = 1; image.width() > 1 || image.height() > 1; ++level) {
            image = image.scaled(std::max(1, image.width() / 2), std::max(1, image.height() / 2),
                                 Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
            _gl->glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA, image.width(), image.height(), 0,
                              GL_RGBA, GL_UNSIGNED_BYTE, image.constBits());
        }
    }

    QImage pixelsOf(GpuTexture texture) {
        QImage image(_textures[texture].size, QImage::Format_RGBA8888_Premultiplied);
        // OpenGL ES 2 reads pixels only from a frame, so the texture is attached to one for the
        // moment.
        const GLuint frame = bindNewFrame(texture);
        _gl->glReadPixels(0, 0, image.width(), image.height(), GL_RGBA, GL_UNSIGNED_BYTE,
                          image.bits());
        _gl->glDeleteFramebuffers(1, &frame);
        // Deleting a bound frame leaves frame 0 bound, so the present target has to be bound
        // again.
        bindTarget();
        return image;
    }

    // The frame stays bound and belongs to the caller, who stores or deletes it and then returns
    // to the target with bindTarget().
    GLuint bindNewFrame(GpuTexture texture) {
        GLuint frame = 0;
        _gl->glGenFramebuffers(1, &frame);
        _gl->glBindFramebuffer(GL_FRAMEBUFFER, frame);
        _gl->glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture,
                                    0);
        return frame;
    }

    void bindTarget() {
        // Qt may draw a window through a frame other than 0, so its number is asked for each time.
        const GLuint window = QOpenGLContext::currentContext()->defaultFramebufferObject();
        _gl->glBindFramebuffer(GL_FRAMEBUFFER, _target ? _textures[_target].frame : window);
        _gl->glViewport(0, 0, _size.width(), _size.height());
    }

    void bindTexture(const DrawState& state) {
        _gl->glActiveTexture(GL_TEXTURE0);
        _gl->glBindTexture(GL_TEXTURE_2D, state.texture);
        const bool hasMipmaps = _textures[state.texture].hasMipmaps;
        // A texture made without mipmaps, or changed since, gets them at its first smooth, shrunk
        // draw.
        if (state.isShrunk && state.isSmooth && !hasMipmaps) generateMipmaps(state.texture);
        // A filter with mipmaps is chosen only when they exist by now; without them OpenGL would
        // treat the texture as incomplete.
        const GLint smaller = !state.isSmooth                ? GL_NEAREST
                              : state.isShrunk || hasMipmaps ? GL_LINEAR_MIPMAP_LINEAR
                                                             : GL_LINEAR;
        const GLint wrap = state.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        // OpenGL stores these settings with the texture, and two draws of it may differ in them,
        // so they are set for each draw.
        _gl->glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smaller);
        _gl->glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER,
                             state.isSmooth ? GL_LINEAR : GL_NEAREST);
        _gl->glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
        _gl->glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    }

    // The factors expect premultiplied colours: the first applies to what is drawn, the second to
    // what lies in the target. None switches blending off, so even transparent pixels replace the
    // target's.
    void applyBlend(BlendMode mode) {
        if (mode == BlendMode::None) {
            _gl->glDisable(GL_BLEND);
            return;
        }
        _gl->glEnable(GL_BLEND);
        switch (mode) {
            case BlendMode::Add:
                _gl->glBlendFunc(GL_ONE, GL_ONE);
                break;
            case BlendMode::Multiply:
                // An opaque 0.5 over 0.8 gives 0.5 * 0.8 = 0.4, and where the source is
                // transparent the target stays as it is.
                _gl->glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
                break;
            case BlendMode::Screen:
                // 0.5 over 0.5 gives 0.5 + 0.5 * (1 - 0.5) = 0.75, so the sum never passes 1.
                _gl->glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_COLOR);
                break;
            case BlendMode::Erase:
                // Nothing of the source's colour is drawn; an alpha of 0.25 leaves three quarters
                // of the target.
                _gl->glBlendFunc(GL_ZERO, GL_ONE_MINUS_SRC_ALPHA);
                break;
            case BlendMode::Mask:
                // The reverse of Erase: an alpha of 0.25 leaves one quarter of the target.
                _gl->glBlendFunc(GL_ZERO, GL_SRC_ALPHA);
                break;
            case BlendMode::Below:
                // Where the target is opaque it stays, and where it is empty the source fills it.
                _gl->glBlendFunc(GL_ONE_MINUS_DST_ALPHA, GL_DST_ALPHA);
                break;
            // Normal comes here, and so does Inherit if it was not resolved before.
            default:
                _gl->glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        }
    }

    void bindIndexes(size_t quads) {
        // The buffer is bound even when it is large enough, because glDrawElements() reads from
        // the bound one.
        _indexBuffer.bind();
        if (quads <= _indexedQuads) return;
        // Room for twice the need saves filling it again soon: 300 quads make it cover 600. At the
        // upper limit the last index is 16383 * 4 + 3 = 65535, the highest that 16 bits hold.
        _indexedQuads = std::clamp<size_t>(quads * 2, 256, quadsAtOnce);
        std::vector<quint16> indexes;
        indexes.reserve(_indexedQuads * 6);
        for (size_t quad = 0; quad < _indexedQuads; ++quad)
            for (const size_t corner : {0, 1, 2, 1, 3, 2})
                indexes.push_back(quint16(quad * 4 + corner));
        _indexBuffer.allocate(indexes.data(), int(indexes.size() * sizeof(quint16)));
    }

    /// Filters and masks need targets of the same sizes again in the next frame.
    void deleteDoomed() {
        const qint64 now = clock().runTime();
        for (const GpuTexture texture : _doomed) {
            _textures[texture].lastUse = now;
            if (_textures[texture].frame)
                _spareTargets.push_back(texture);
            else
                deleteNow(texture);
        }
        _doomed.clear();
        constexpr int sparePixels = 4'000'000;
        constexpr qint64 spareMs = 500;
        int pixels = 0;
        // The walk goes backwards, so erasing does not shift entries still to be visited, and the
        // latest spares are counted first. With one of 3 million pixels followed by one of 2
        // million, the later stays and the earlier, at a sum of 5 million, goes. Deleted ones
        // remain in the sum, so all before them go too.
        for (size_t i = _spareTargets.size(); i-- > 0;) {
            const TextureInfo& spare = _textures[_spareTargets[i]];
            pixels += spare.size.width() * spare.size.height();
            if (pixels <= sparePixels && now - spare.lastUse < spareMs) continue;
            deleteNow(_spareTargets[i]);
            _spareTargets.erase(_spareTargets.begin() + qptrdiff(i));
        }
    }

    void deleteNow(GpuTexture texture) {
        if (const GLuint frame = _textures[texture].frame) _gl->glDeleteFramebuffers(1, &frame);
        _gl->glDeleteTextures(1, &texture);
        // OpenGL may give the same number out again, so what was known about the old texture must
        // go.
        _textures.erase(texture);
    }

    QOpenGLFunctions* _gl;
    std::array<Program, 3> _programs;
    QOpenGLBuffer _vertexBuffer{QOpenGLBuffer::VertexBuffer};
    QOpenGLBuffer _indexBuffer{QOpenGLBuffer::IndexBuffer};
    // How many quads the content of _indexBuffer covers.
    size_t _indexedQuads = 0;
    std::map<GpuTexture, TextureInfo> _textures;
    // Given up by deleteTexture(), but still present in OpenGL and in _textures.
    std::vector<GpuTexture> _doomed;
    // In the order they were given up, the latest last.
    std::vector<GpuTexture> _spareTargets;
    GpuTexture _target = 0;
    bool _isClipped = false;
    QSize _size;
    GLint _maxSize = 2048;
    bool _isSoftware = false;
};

}  // namespace

std::shared_ptr<Gpu> createOpenGlGpu() {
    // The constructor uses the current context without asking, so its absence is caught here.
    if (!QOpenGLContext::currentContext()) throw Error("there is no graphics context");
    return std::make_shared<OpenGlGpu>();
}

}  // namespace rt

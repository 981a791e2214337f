/*
 * Compares drawing through a GPU layer that holds pictures as pieces with drawing the same
 * pictures whole, and measures how much memory the layer takes. The first test renders each case
 * once through the layer and once straight to the screen's own GPU, and compares the bytes. The
 * second puts a counting GPU that draws nothing under the layer, and follows its textures as pages
 * are shown, released and dropped.
 */
#include "runtime/display/CutoutGpu.h"
#include "runtime/display/Filter.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

#include <QPainter>
#include <QRandomGenerator>

using namespace rt;

namespace {

constexpr qint64 megabyte = 1 << 20;

/// Like drawn art: shapes of one colour, and much that is transparent.
QImage art(quint32 seed = 1) {
    QImage picture(1000, 700, QImage::Format_RGBA8888_Premultiplied);
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    // The seed fixes the picture, so separate calls give the same one and two renderings can be
    // compared.
    QRandomGenerator chance(seed);
    painter.fillRect(500, 0, 500, 400, Qt::cyan);
    for (int i = 0; i < 60; ++i) {
        painter.setBrush(QColor(chance.bounded(0x1000000)));
        painter.drawEllipse(chance.bounded(550) - 30, chance.bounded(700) - 30, 90, 60);
    }
    // One column at the very edge, which would be lost if the pieces ended a pixel early.
    painter.fillRect(999, 0, 1, 700, Qt::red);
    return picture;
}

QImage photograph() {
    QImage picture(600, 400, QImage::Format_RGB32);
    QRandomGenerator(1).fillRange(reinterpret_cast<quint32*>(picture.bits()), 600 * 400);
    return picture;
}

// Both pictures need the same size and format, because only the length of the first ends the loop.
int largestDifference(const QImage& one, const QImage& other) {
    int largest = 0;
    const uchar *a = one.constBits(), *b = other.constBits();
    for (const uchar* end = a + one.sizeInBytes(); a < end; ++a, ++b)
        if (*a != *b) largest = std::max(largest, std::abs(*a - *b));
    return largest;
}

/// Draws nothing, and knows what its textures weigh.
class Scales : public Gpu {
public:
    // Ids count up from 1 and are not used again, so the last id is also the number of uploads so
    // far.
    GpuTexture createTexture(const QImage& image, bool) override {
        _bytes[++uploads] = image.sizeInBytes();
        return uploads;
    }
    void updateTexture(GpuTexture, const QImage&) override {}
    GpuTexture createTarget(QSize) override { return 0; }
    void deleteTexture(GpuTexture texture) override { EXPECT_TRUE(_bytes.erase(texture)); }
    void setTarget(GpuTexture, QSize) override {}
    void clear(quint32, double) override {}
    void setClip(const std::optional<QRect>&) override {}
    void drawQuads(const DrawState& state, const std::vector<Vertex>&) override {
        EXPECT_TRUE(_bytes.contains(state.texture));
    }
    QImage read(const QRect&) override { return {}; }

    qint64 bytes() const {
        qint64 sum = 0;
        for (const auto& [texture, bytes] : _bytes)
            sum += bytes;
        return sum;
    }

    GpuTexture uploads = 0;

private:
    std::map<GpuTexture, qint64> _bytes;
};

using CutoutTest = testing_support::DrawingTest;
using CutoutRoomTest = testing_support::ScreenTest;

}  // namespace

TEST_F(CutoutTest, CutoutsLookLikeTheWholePicture) {
    const auto whole = screen.gpu();
    const auto cutouts = std::make_shared<CutoutGpu>(whole, megabyte);
    const auto part = [](QRectF region, bool isRotated = false) {
        return Texture::part(Texture::fromImage(art()), region, {}, isRotated);
    };
    const std::pair<const char*, std::function<void(Image&)>> cases[] = {
        {"as it is", [](Image&) {}},
        {"partly out of sight", [](Image& image) { image.setPosition(-333, 401); }},
        {"stretched", [](Image& image) { image.setScale(1.3); }},
        {"turned", [](Image& image) { image.setRotation(0.2); }},
        {"without blending", [](Image& image) { image.setBlendMode("none"); }},
        {"filtered", [](Image& image) { image.setFilter(ShadowFilter::dropShadow(5)); }},
        {"a part",
         [&](Image& image) {
             image.setTexture(part({101, 203, 300, 217}));
         }},
        {"a turned part",
         [&](Image& image) {
             image.setTexture(part({3, 5, 690, 690}, true));
         }},
        {"warped",
         [](Image& image) {
             image.setTextureCoordinates(3, {0.6, 0.7});
         }},
        {"repeated",
         [](Image& image) {
             // Coordinates up to 1.4 show the picture once across and then its first 0.4 again.
             image.setTexture(Texture::fromImage(art(), {.repeat = true}));
             image.setTextureCoordinates(1, {1.4, 0});
             image.setTextureCoordinates(3, {1.4, 1});
         }},
        {"a photograph", [](Image& image) { image.setTexture(Texture::fromImage(photograph())); }},
        {"changed twice",
         [&](Image& image) {
             for (const quint32 seed : {2, 3}) {
                 // Draws the present picture before replacing it, so its pieces are already on the
                 // GPU when art 2 and then art 3 take over.
                 screen.snapshot();
                 image.texture()->setImage(art(seed));
             }
         }},
    };
    for (const auto& [name, prepare] : cases) {
        const auto pictureThrough = [&](const std::shared_ptr<Gpu>& gpu) {
            screen.setGpu(gpu);
            const auto image = std::make_shared<Image>(Texture::fromImage(art()));
            addToStage(image);
            prepare(*image);
            const QImage picture = screen.snapshot();
            image->removeFromParent(true);
            return picture;
        };
        // Allows each colour byte to differ by 3 of 255, since scaled or turned pieces may round
        // differently.
        EXPECT_LE(largestDifference(pictureThrough(cutouts), pictureThrough(whole)), 3) << name;
    }
}

TEST_F(CutoutRoomTest, TheDriverHoldsLittleMoreThanWhatIsOnTheScreen) {
    const auto scales = std::make_shared<Scales>();
    screen.setGpu(std::make_shared<CutoutGpu>(scales, megabyte));
    std::vector<Texture::Ptr> pages;
    for (const quint32 seed : {1, 2, 3, 4}) {
        pages.push_back(Texture::fromImage(art(seed)));
        pages.back()->picture()->uploadTo(*screen.gpu());
    }
    // Uploading alone sends almost nothing on: one page is 1000 x 700 x 4 = 2,800,000 bytes, yet
    // all four together stay under 100.
    EXPECT_LT(scales->bytes(), 100);

    for (const Texture::Ptr& page : pages) {
        screen.stage()->removeChildren();
        addToStage(std::make_shared<Image>(page));
        clock.advance(1000);
        screen.render();
        EXPECT_LT(scales->bytes(), 3 * megabyte);

        // It overfills the room, and stays all the same.
        const GpuTexture uploads = scales->uploads;
        clock.advance(1000);
        screen.render();
        EXPECT_EQ(scales->uploads, uploads);

        // Gives the pieces up, and the next render has to bring them back by itself; more than a
        // megabyte then shows that the page alone overfills the room.
        screen.gpu()->rest();
        EXPECT_LT(scales->bytes(), 100);
        screen.render();
        EXPECT_GT(scales->bytes(), megabyte);
    }

    screen.stage()->removeChildren();
    // Drops the test's references to the pages; after that even the few bytes left for them have
    // to go.
    pages.clear();
    EXPECT_EQ(scales->bytes(), 0);
}

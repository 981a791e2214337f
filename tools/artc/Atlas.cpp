/*
 * Packs the drawings of a folder on one sheet and writes the XML that tells where each of them
 * lies. drawingsOf fills the templates and sorts them by name; packAtlas draws them, cuts off
 * transparent borders, arranges what is left and copies it to the sheet. atlasWorks wraps this in
 * one cached work, from which the picture and the description are taken as parts. The frames keep
 * their order by name, since arranging sorts pointers to them.
 */
#include "tools/artc/Atlas.h"

#include "tools/artc/Files.h"
#include "tools/artc/Picture.h"

#include <QDir>
#include <QPainter>
#include <QXmlStreamWriter>

#include <algorithm>
#include <numeric>
#include <vector>

namespace artc {

namespace {

// Gives each frame one pixel of its own on every side, which drawExtended fills with repeated
// edges.
constexpr int SPACING = 2;
constexpr int LARGEST_SIDE = 4096;

struct Frame {
    QString name;
    QImage picture;
    QRect content;  // without the transparent border
    QPoint place;   // of the content on the sheet
};

bool isRowClear(const QImage& picture, int y) {
    // Pixels are read as 32-bit values, so the picture must have such a format.
    const auto* row = reinterpret_cast<const QRgb*>(picture.constScanLine(y));
    return std::all_of(row, row + picture.width(), [](QRgb pixel) { return qAlpha(pixel) == 0; });
}

/// What is left without the transparent border. One transparent pixel stays on each side, so that
/// soft outlines remain soft when the picture is drawn enlarged or turned.
QRect contentOf(const QImage& picture) {
    const auto edges = [](const QImage& lines) {
        int first = 0;
        int last = lines.height() - 1;
        // The search stops when one line is left, so a fully transparent picture keeps a tiny
        // content instead of an empty one.
        while (first < last && isRowClear(lines, first))
            ++first;
        while (last > first && isRowClear(lines, last))
            --last;
        return std::pair(first, last);
    };
    const auto [top, bottom] = edges(picture);
    // A quarter turn makes column x row x, so the same search finds the left and right edges.
    const auto [left, right] = edges(picture.transformed(QTransform().rotate(90)));
    return QRect(QPoint(left, top), QPoint(right, bottom)).adjusted(-1, -1, 1, 1) & picture.rect();
}

std::vector<Frame> drawFrames(const Drawings& drawings, double scale) {
    std::vector<Frame> frames;
    for (const Template::Filled& drawing : drawings) {
        const QImage picture = within(drawing.name, [&] { return draw(drawing.text, scale); });
        frames.push_back({drawing.name, picture, contentOf(picture), {}});
    }
    return frames;
}

/// Puts every frame at the lowest free place of a sheet of that width and gives the height needed.
int place(std::vector<Frame*>& frames, int width) {
    // Holds for each column the first free y below all that was placed so far.
    std::vector<int> filled(width, 0);
    // Frames are tried at the left edge and at the right end of each frame already placed. On a
    // width of 64, a content of 30 by 20 takes 32 by 22 at x 0; the next one, 20 by 10, would
    // start at y 22 there but at y 0 at x 32, and so goes to 33, 1 with its spacing.
    std::vector<int> candidates{0};
    for (Frame* frame : frames) {
        const QSize size = frame->content.size() + QSize(SPACING, SPACING);
        // Lies lower than any real place, so the first candidate that fits replaces it. The width
        // must be at least that of the widest frame, so that x 0 fits.
        QPoint best(0, LARGEST_SIDE * 100);
        for (const int x : candidates) {
            if (x + size.width() > width) continue;
            const int y = *std::max_element(&filled[x], &filled[x] + size.width());
            if (y < best.y()) best = {x, y};
        }
        std::fill_n(&filled[best.x()], size.width(), best.y() + size.height());
        candidates.push_back(best.x() + size.width());
        frame->place = best + QPoint(SPACING / 2, SPACING / 2);
    }
    return *std::max_element(filled.begin(), filled.end());
}

/// Arranges the frames on the sheet with the shortest sides that holds them.
QSize arrange(std::vector<Frame>& frames) {
    std::vector<Frame*> byHeight;
    int widest = 0;
    for (Frame& frame : frames) {
        byHeight.push_back(&frame);
        widest = std::max(widest, frame.content.width() + SPACING);
    }
    // Tall frames go first and lower ones fill the room beside them. Equal heights keep their
    // order by name, so the same drawings give the same sheet.
    std::stable_sort(byHeight.begin(), byHeight.end(), [](const Frame* one, const Frame* other) {
        return one->content.height() > other->content.height();
    });

    // The longer side counts first and the area only between equals: 100 by 60 beats 128 by 40,
    // although it is larger in area.
    const auto cost = [](QSize size) {
        return std::pair(std::max(size.width(), size.height()), size.width() * size.height());
    };
    // A size beyond the limit stands for no sheet found yet.
    QSize best(LARGEST_SIDE + 1, LARGEST_SIDE + 1);
    for (int width = widest; width <= LARGEST_SIDE; width += 16) {
        const QSize size(width, place(byHeight, width));
        if (cost(size) < cost(best)) best = size;
    }
    if (best.width() > LARGEST_SIDE) throw rt::Error("the drawings do not fit on one sheet");
    // Each width tried has overwritten the places in the frames, so the best one is run once more
    // to leave its own.
    place(byHeight, best.width());
    return best;
}

/// Draws the content with its outermost pixels repeated around it, so that nothing of a neighbour
/// and no transparency shines in where the picture is drawn enlarged.
void drawExtended(QPainter& painter, const Frame& frame) {
    const QRect target(frame.place, frame.content.size());
    // Stretches the content by a pixel on each side. The second drawing then covers all but that
    // outer ring, so the two must keep this order.
    painter.drawImage(target.adjusted(-1, -1, 1, 1), frame.picture, frame.content);
    painter.drawImage(target, frame.picture, frame.content);
}

void describe(QXmlStreamWriter& xml, const Frame& frame) {
    const auto attribute = [&xml](const char* name, int value) {
        xml.writeAttribute(name, QString::number(value));
    };
    xml.writeEmptyElement("SubTexture");
    xml.writeAttribute("name", frame.name);
    attribute("x", frame.place.x());
    attribute("y", frame.place.y());
    attribute("width", frame.content.width());
    attribute("height", frame.content.height());
    // A picture without a border to cut off needs no frame, as its size is that of the content.
    if (frame.content == frame.picture.rect()) return;
    // The offset is that of the whole picture seen from its content, hence negative: content
    // starting at x 5 gives frameX -5.
    attribute("frameX", -frame.content.x());
    attribute("frameY", -frame.content.y());
    attribute("frameWidth", frame.picture.width());
    attribute("frameHeight", frame.picture.height());
}

}  // namespace

Drawings drawingsOf(const Template& sources, const QString& folder, const Names& names) {
    Drawings drawings;
    for (const QFileInfo& file : QDir(folder).entryInfoList({"*.svg"}, QDir::Files, QDir::Name))
        if (!file.fileName().endsWith(SINGLE_PICTURE))
            std::ranges::move(
                sources.fillVariants(file.filePath(), {file.completeBaseName(), names}),
                std::back_inserter(drawings));
    if (drawings.empty()) throw rt::Error(folder + " has no drawings");
    // Sorting brings equal names together, as adjacent_find needs, and two different files can
    // yield the same name.
    std::ranges::sort(drawings, {}, &Template::Filled::name);
    const auto twice = std::ranges::adjacent_find(drawings, {}, &Template::Filled::name);
    if (twice != drawings.end()) throw rt::Error(folder + " has two frames " + twice->name);
    return drawings;
}

QByteArrayList inputsOf(const Drawings& drawings) {
    QByteArrayList inputs;
    for (const Template::Filled& drawing : drawings)
        inputs << drawing.name.toUtf8() << drawing.text;
    return inputs;
}

AtlasWorks atlasWorks(const Drawings& drawings, double scale) {
    // The key of the cache covers names, texts and scale, so a change to any of them packs the
    // sheet anew.
    const auto inputs = inputsOf(drawings) << "atlas" << QByteArray::number(scale);
    // The drawings are copied into the work, which thus does not depend on how long the caller's
    // list lives.
    const Work both = cached(Craft::Pictures, inputs, [=] {
        const Atlas atlas = packAtlas(drawings, scale);
        return joined({toPng(atlas.sheet), atlas.description});
    });
    return {partOf(both, 0), partOf(both, 1)};
}

Atlas packAtlas(const Drawings& drawings, double scale) {
    std::vector<Frame> frames = drawFrames(drawings, scale);
    Atlas atlas;
    // Arranging also sets the place of each frame, which drawing and describing below rely on.
    atlas.sheet = QImage(arrange(frames), QImage::Format_ARGB32_Premultiplied);
    atlas.sheet.fill(Qt::transparent);
    QPainter painter(&atlas.sheet);
    // Pixels replace what lies beneath instead of blending with it; otherwise half-transparent
    // edges would mix with the stretched copy under them.
    painter.setCompositionMode(QPainter::CompositionMode_Source);

    QXmlStreamWriter xml(&atlas.description);
    xml.setAutoFormatting(true);
    xml.writeStartDocument();
    xml.writeStartElement("TextureAtlas");
    for (const Frame& frame : frames) {
        drawExtended(painter, frame);
        describe(xml, frame);
    }
    xml.writeEndElement();
    return atlas;
}

}  // namespace artc

/*
 * Checks that redrawing just the changed parts gives the same picture as drawing a whole frame. A
 * FrameWatch on the screen tells which pixels are stale, how many were drawn and which frames were
 * needless. Jumble grows a random tree from a seed and alters it step by step, while the smaller
 * tests pin down single cases: a moved quad, a texture that changes while it is drawn, and masks
 * of equal size.
 */
#include "pupil/FrameWatch.h"
#include "runtime/display/Filter.h"
#include "runtime/display/PixelMask.h"
#include "runtime/display/RenderTexture.h"
#include "runtime/display/Shape.h"
#include "runtime/text/TextField.h"
#include "testing/Testing.h"

#include <QRandomGenerator>

using namespace rt;

namespace {

// 120000 pixels, the measure for what counts as a partial frame below.
constexpr QSize screenSize(400, 300);

/// Gives its texture other pixels between two quads of it.
class Fickle : public Image {
public:
    Fickle() : Image(Texture::fromColor(20, 20, 0xFF0000)) {}

    void render(Painter& painter) override {
        for (const double x : {0, 30}) {
            QImage pixels = texture()->image();
            pixels.fill(x == 0 ? Qt::red : Qt::blue);
            // The earlier quad may still be waiting to be drawn when its texture gets new pixels.
            // It has to come out red all the same, and this one blue.
            texture()->setImage(pixels);
            painter.drawTexture(*texture(), {x, 0, 20, 20});
            painter.drawRect({x, 30, 5, 5}, 0);
        }
    }
};

/// A tree of all kinds of things, which changes by chance.
class Jumble {
public:
    // The seed fixes the sequence of choices, so a failure can be repeated from the seed and step
    // in its message.
    Jumble(Screen& screen, quint32 seed) : _screen(screen), _chance(seed) {
        screen.stage()->addChild(_root);
        for (int i = 0; i < 30; ++i)
            add();
    }
    // The screen serves the next seed as well, so this tree has to leave its stage.
    ~Jumble() { _root->removeFromParent(true); }

    // Applies one of 17 changes to one thing; changeContent stands twice in the list and so has 2
    // chances in 17. Things taken off the tree stay in _things, so they go on changing out of
    // sight until reorder brings them back.
    void change() {
        const DisplayObject::Ptr thing = anyThing();
        const std::function<void()> changes[] = {
            [&] { add(); },
            [&] { thing->removeFromParent(); },
            [&] { place(*thing); },
            [&] { thing->setX(thing->x() + upTo(1)); },
            [&] { thing->setRotation(isHeads() ? upTo(6) : 0); },
            [&] { thing->setSkewX(isHeads() ? upTo(0.5) : 0); },
            [&] { thing->setScale(0.3 + upTo(1.5)); },
            [&] { thing->setVisible(!thing->visible()); },
            [&] { thing->setAlpha(0.2 + upTo(1)); },
            [&] { thing->setBlendMode(nameOf(BlendMode(_chance.bounded(9)))); },
            [&] { thing->setFilter(anyFilter()); },
            [&] { reorder(thing); },
            [&] { changeContent(*thing); },
            [&] { changeContent(*thing); },
            [&] { _film->setImage(anyPicture()); },
            [&] { _canvas.draw(*thing); },
            [&] { changeScreen(); },
        };
        changes[_chance.bounded(int(std::size(changes)))]();
    }

private:
    // The bound itself is never reached: upTo(6) stays below 6.
    double upTo(double most) { return _chance.bounded(most); }
    bool isHeads() { return _chance.bounded(2); }
    quint32 anyColor() { return _chance.bounded(0x1000000); }
    DisplayObject::Ptr anyThing() { return _things[_chance.bounded(quint32(_things.size()))]; }
    void place(DisplayObject& thing) {
        // Children of the root spread over the screen, others stay near their parent. With 350, x
        // runs from -20 to just below 330 and y from -20 to just below 242.5, so things also hang
        // over the left and upper edges.
        const double reach = thing.parent() == _root.get() ? 350 : 80;
        thing.setPosition(upTo(reach) - 20, upTo(reach) * 0.75 - 20);
    }

    QImage anyPicture() {
        QImage picture(40, 30, QImage::Format_RGBA8888_Premultiplied);
        picture.fill(colorOf(anyColor(), 0.5 + upTo(0.5)));
        // One black pixel at a random spot makes pictures differ in more than their colour.
        picture.setPixelColor(_chance.bounded(40), _chance.bounded(30), Qt::black);
        return picture;
    }

    std::shared_ptr<Filter> anyFilter() {
        // One entry is null, so a thing can also lose its filter. The matrix, read in rows of
        // five, takes red from green, green from blue and blue from red, adds up to 99 to the new
        // red and keeps alpha.
        const std::shared_ptr<Filter> filters[] = {
            nullptr, ShadowFilter::dropShadow(upTo(10)),
            std::make_shared<ColorMatrixFilter>(
                ColorMatrix{0, 1, 0, 0, upTo(99), 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 1, 0})};
        return filters[_chance.bounded(3)];
    }

    DisplayObject::Ptr newThing() {
        // Several images may share _film or the texture of _canvas, so one change of those pixels
        // has to reach each place that shows them.
        const std::function<DisplayObject::Ptr()> kinds[] = {
            [&] { return std::make_shared<Sprite>(); },
            [&] { return std::make_shared<PixelMask>(isHeads()); },
            [&] { return std::make_shared<Quad>(upTo(90), upTo(90), anyColor()); },
            [&] { return std::make_shared<Image>(Texture::fromImage(anyPicture())); },
            [&] { return std::make_shared<Image>(isHeads() ? _film : _canvas.texture()); },
            [&] { return std::make_shared<TextField>(80, 30, "kite"); },
            [&] { return std::make_shared<Shape>(); },
        };
        return kinds[_chance.bounded(int(std::size(kinds)))]();
    }

    void add() {
        // Chosen before the new thing joins the list, so a parent is always older than its child.
        // As reorder keeps an existing parent, the tree can't close into a ring. The first thing
        // finds an empty list and goes to the root.
        const auto other = _things.empty() ? nullptr : anyThing();
        const auto sprite = std::dynamic_pointer_cast<Sprite>(other);
        // A TextField could pass as a Sprite, so it is ruled out by name.
        const bool takesChildren = sprite && !std::dynamic_pointer_cast<TextField>(other);
        _things.push_back(newThing());
        (takesChildren ? sprite : _root)->addChild(_things.back());
        place(*_things.back());
    }

    void reorder(const DisplayObject::Ptr& thing) {
        // A thing without a parent comes back under the root. The + 1 makes the place behind the
        // last child possible too.
        Sprite& parent = thing->parent() ? *thing->parent() : *_root;
        parent.addChildAt(thing, _chance.bounded(parent.numChildren() + 1));
    }

    void changeContent(DisplayObject& thing) {
        // The order matters: the special kinds are asked for before Sprite and Quad, whose
        // branches would otherwise take what derives from them.
        if (auto* text = dynamic_cast<TextField*>(&thing))
            text->setText(QString::number(anyColor()));
        else if (auto* mask = dynamic_cast<PixelMask*>(&thing))
            mask->setMask(std::make_shared<Quad>(upTo(90), upTo(90)));
        else if (auto* sprite = dynamic_cast<Sprite*>(&thing))
            isHeads() ? sprite->setClipRect(QRectF(0, 0, upTo(90), upTo(90))) : sprite->flatten();
        else if (auto* shape = dynamic_cast<Shape*>(&thing))
            shape->drawCircle({upTo(40), upTo(40)}, 1 + upTo(20), colorOf(anyColor(), 1));
        else if (auto* quad = dynamic_cast<Quad*>(&thing))
            quad->setColor(anyColor());
    }

    void changeScreen() {
        if (isHeads())
            _screen.stage()->color = anyColor();
        else
            _screen.setPixels(screenSize + QSize(_chance.bounded(50), _chance.bounded(50)));
    }

    Screen& _screen;
    // Must stay declared before _film, whose first picture already draws on it.
    QRandomGenerator _chance;
    Sprite::Ptr _root = std::make_shared<Sprite>();
    std::vector<DisplayObject::Ptr> _things;
    Texture::Ptr _film = Texture::fromImage(anyPicture());
    RenderTexture _canvas{120, 90, 1};
};

class FramesTest : public testing_support::DrawingTest {
protected:
    FramesTest() { screen.setPixels(screenSize); }

    scripted::FrameWatch frames{screen};
};

}  // namespace

TEST_F(FramesTest, DrawingTheChangesGivesThePictureOfAWholeFrame) {
    constexpr int seeds = 12, steps = 100;
    int partial = 0;
    for (quint32 seed = 1; seed <= seeds; ++seed) {
        Jumble jumble(screen, seed);
        for (int step = 0; step < steps; ++step) {
            // One, two or three changes fall into a step, as step % 3 is 0, 1 or 2.
            for (int change = 0; change <= step % 3; ++change)
                jumble.change();
            ASSERT_TRUE(frames.stalePixels().isEmpty()) << "seed " << seed << ", step " << step;
            const int drawn = frames.drawnPixels();
            // Counts the steps that drew something but fewer than 60000 pixels, half of the
            // starting size.
            partial += drawn > 0 && drawn < screenSize.width() * screenSize.height() / 2;
        }
    }
    // Guards the test itself: if each frame were drawn whole, no pixel would be stale and the loop
    // would prove nothing. More than 400 of the 1200 steps have to be partial.
    EXPECT_GT(partial, seeds * steps / 3);
}

TEST_F(FramesTest, OnlyWhereThingsWereAndAreIsDrawn) {
    addToStage(std::make_shared<Quad>(400, 300, 0x00FF00));
    const auto ball = std::make_shared<Quad>(10, 10);
    addToStage(ball);
    // Gets the first frame, which shows both quads anew, out of the way before pixels are counted.
    clock.advance(20);

    ball->setPosition(380, 280);
    clock.advance(20);
    // 10 by 10 pixels where the ball was and as many where it is now; the space between is left
    // alone.
    EXPECT_EQ(frames.drawnPixels(), 200);

    // Asks for a frame though nothing looks different: it draws no pixel and is counted as
    // needless.
    ball->invalidate();
    clock.advance(20);
    EXPECT_EQ(frames.drawnPixels(), 0);
    EXPECT_EQ(frames.needlessFrames(), 1);
}

TEST_F(FramesTest, ATextureMayChangeInTheMiddleOfAFrame) {
    addToStage(std::make_shared<Fickle>());
    // The second round begins with the texture left blue by the first, and the left quad must be
    // red again.
    for (int frame = 0; frame < 2; ++frame)
        EXPECT_TRUE(frames.stalePixels().isEmpty());
}

TEST_F(FramesTest, APictureThatIsGivenUpInTheMiddleOfAFrameIsStillDrawn) {
    // Each is drawn through pictures of the same size, which the next one would get again.
    for (const quint32 rgb : {0xFF0000, 0x00FF00, 0x0000FF}) {
        const auto masked = std::make_shared<PixelMask>(true);
        masked->addChild(std::make_shared<Quad>(50, 50, rgb));
        masked->setMask(std::make_shared<Quad>(30, 30));
        // Each one before it moves the next by 60, so the quads, 50 wide, lie side by side and
        // none hides another's fault.
        masked->setX(60 * screen.stage()->numChildren());
        addToStage(masked);
    }
    EXPECT_TRUE(frames.stalePixels().isEmpty());
}

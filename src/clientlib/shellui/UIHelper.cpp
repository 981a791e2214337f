/*
 * Static helpers for laying out views, drawing simple textures and handling display trees.
 * Coordinates from layouts are read as numbers, percentages of the screen or expressions over a
 * target. The gravity functions place a view within its parent or the screen, while the align
 * functions shift it around the position it already has; both use the same place words and
 * share(). Positions and scales are computed from the current size of a view, so its content has
 * to be complete before they are called.
 */
#include "clientlib/shellui/UIHelper.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/utils/StringUtils.h"
#include "runtime/base/ClassName.h"
#include "runtime/base/Expression.h"
#include "runtime/base/Heap.h"
#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Shape.h"

#include <QPainter>

#include <cmath>
#include <limits>

namespace shellui {

namespace {

// Tells a text that could not be read or calculated from a real 0.
constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();

const rt::Logger& logger() {
    static const rt::Logger instance("UIHelper");
    return instance;
}

double calculate(const QString& expression, const rt::DisplayObject& target) {
    // Small letters stand for the target, capitals for the screen: "W-w" with a screen width of
    // 1000 and a target 200 wide gives 800. The target's values are those of this moment, so later
    // changes to its size have no effect on the result.
    const auto result = rt::evaluate(expression, {{"w", target.width()},
                                                  {"h", target.height()},
                                                  {"W", UIHelper::screenWidth},
                                                  {"H", UIHelper::screenHeight},
                                                  {"scaleX", target.scaleX()},
                                                  {"scaleY", target.scaleY()}});
    if (!result) logger().warn("cannot calculate {0}", {expression});
    return result.value_or(notANumber);
}

double resolve(const QString& text, const rt::DisplayObject* target, double screenLength) {
    const bool isExpression = text.size() > 3 && text.startsWith("${") && text.endsWith('}');
    // Cuts off "${" and "}": of the 6 characters of "${W-w}", the 3 from index 2 remain. Without a
    // target the text is read as a plain number instead.
    if (isExpression && target) return calculate(text.mid(2, text.size() - 3), *target);
    if (text.isEmpty()) return 0;
    // "50%" of a screen length of 800 gives 50 * 0.01 * 800 = 400.
    if (text.endsWith('%'))
        return rt::Value(text.chopped(1)).toNumber(notANumber) * 0.01 * screenLength;
    return rt::Value(text).toNumber(notANumber);
}

enum class Place { Start, Center, End };

/// Nothing, and a warning, for any other word.
std::optional<Place> placeByName(const QString& name, const QString& start, const QString& end,
                                 const QString& attribute) {
    if (name == start) return Place::Start;
    if (name == "center") return Place::Center;
    if (name == end) return Place::End;
    logger().warn("unknown " + attribute + ": {0}", {name});
    return {};
}

/// Which part of a length lies before the place.
double share(Place place, double length) {
    // A length of 101 gives 0 for Start, 50 for Center and 101 for End.
    return place == Place::Start ? 0 : place == Place::Center ? UIHelper::half(length) : length;
}

QString classNameOf(const rt::DisplayObject& object) {
    // Drops the namespaces: "shellui::SUTabBar" becomes "SUTabBar".
    return rt::classNameOf(typeid(object)).section("::", -1);
}

QString nameOf(const rt::DisplayObject& object) {
    // Containers built from a layout go by the name of their node, which need not be the name of
    // the display object.
    const auto* container = dynamic_cast<const SUContainer*>(&object);
    return container ? container->getUIName() : object.name();
}

rt::Value structure(const rt::Sprite& container, const QStringList& properties) {
    rt::Value entries = rt::Value::list();
    for (const rt::DisplayObject::Ptr& child : container.children()) {
        QString entry = classNameOf(*child) + ":" + nameOf(*child);
        for (const QString& name : properties) {
            const rt::NumberProperty property = child->numberProperty(name);
            entry += " ," + name + ":" + (property ? rt::Value(property.get()).toText() : " null");
        }
        entries.append(entry);
        const auto* sprite = dynamic_cast<const rt::Sprite*>(child.get());
        // The list of a child's own children follows directly after its entry; a childless one
        // adds no empty list.
        if (sprite && sprite->numChildren() > 0) entries.append(structure(*sprite, properties));
    }
    return entries;
}

}  // namespace

// The three colour rows are equal, so red, green and blue come out the same. Their weights add up
// to 1, which keeps white white; the last row passes alpha through.
const rt::ColorMatrix UIHelper::GRAY_MATRIX = {0.3086, 0.6094, 0.082, 0, 0,  //
                                               0.3086, 0.6094, 0.082, 0, 0,  //
                                               0.3086, 0.6094, 0.082, 0, 0,  //
                                               0,      0,      0,     1, 0};
const QRectF UIHelper::UI_BORDER_SCALE9GRID(4, 4, 2, 2);
const rt::TextFormat UIHelper::DEFAULT_TEXTFORMAT = [] {
    rt::TextFormat format;
    format.font = "黑体";
    format.size = 14;
    format.color = 0x333333;
    return format;
}();

double UIHelper::resolveCoordinateX(const QString& text, bool allowExpression,
                                    const rt::DisplayObject* target) {
    // Passing no target is what turns expressions off in resolve().
    return resolve(text, allowExpression ? target : nullptr, screenWidth);
}

double UIHelper::resolveCoordinateY(const QString& text, bool allowExpression,
                                    const rt::DisplayObject* target) {
    return resolve(text, allowExpression ? target : nullptr, screenHeight);
}

int UIHelper::half(double length) {
    // The shift rounds down, also below zero: 101 gives 50 and -5 gives -3. Negative lengths occur
    // when a view is larger than the room it is centred in.
    return rt::Value(length).toInt() >> 1;
}

double UIHelper::rounded(double value) {
    // Halves go up: 2.5 becomes 3 and -2.5 becomes -2. NaN and infinities become 0, so an
    // unreadable coordinate does not reach the view.
    return std::isfinite(value) ? std::floor(value + 0.5) : 0;
}

void UIHelper::scaleToFitScreen(rt::DisplayObject& view, bool fitX, bool fitY) {
    const double width = view.width();
    const double height = view.height();
    // The factor is applied to the present scale, since width() includes it: a view 200 wide at
    // scale 2 on a screen of 1000 gets 2 * 1000 / 200 = 10. An empty view is left alone, as it
    // would divide by zero.
    if (fitX && width > 0) view.setScaleX(view.scaleX() * screenWidth / width);
    if (fitY && height > 0) view.setScaleY(view.scaleY() * screenHeight / height);
}

void UIHelper::coverScreen(rt::Image& image) {
    // Back to the size of the texture first, so that a second call or a new texture starts from
    // the same measure. An image of 500 by 500 on a screen of 1000 by 600 gets the larger factor,
    // 2, and hangs over by 200 at the top and bottom.
    image.setScale(1);
    image.readjustSize();
    image.setScale(std::max(screenWidth / image.width(), screenHeight / image.height()));
    gravityHorizontal(image, "center", false);
    gravityVertical(image, "center", false);
}

void UIHelper::scaleHeightFirst(rt::DisplayObject& view, double wMax, double hMax,
                                double wTestLimit, double hTestLimit) {
    constexpr double largest = 1.3;
    // Sizes without the present scale, so that repeated calls do not add up. A scale of zero
    // yields no finite size and ends the function below.
    const double width = view.width() / view.scaleX();
    const double height = view.height() / view.scaleY();
    if (!std::isfinite(width * height) || width * height == 0) return;

    double scale = hMax / height;
    double across = scale;
    // The height fills hMax unless that makes the view wider than wTestLimit. A view of 400 by 200
    // with hMax 300 starts at 1.5, which is 600 wide; a wTestLimit of 500 brings it down to 1.25,
    // 250 high. With an hTestLimit of 260 that is too low, so the scale goes up to 1.3. A wMax of
    // 480 then holds the width at 1.2, and the two directions differ.
    if (scale * width > wTestLimit) {
        scale = wTestLimit / width;
        if (scale * height <= hTestLimit) scale = hTestLimit / height;
        across = std::min(scale, wMax / width);
    }
    // The upper bound holds for both directions, even where the limits would allow more.
    view.setScaleX(std::min(across, largest));
    view.setScaleY(std::min(scale, largest));
}

void UIHelper::gravityHorizontal(rt::DisplayObject& view, const QString& align, bool alignParent) {
    const auto place = placeByName(align, "left", "right", "hgravity");
    // "left" moves nothing: x stays as it is rather than becoming 0. An unknown word has the same
    // effect after its warning.
    if (!place || place == Place::Start) return;
    const double room = alignParent && view.parent() ? view.parent()->width() : screenWidth;
    // In a room of 1000 a view 200 wide goes to 400 for "center" and to 800 for "right". A view
    // wider than the room gets a negative x.
    view.setX(share(*place, room - view.width()));
}

void UIHelper::gravityVertical(rt::DisplayObject& view, const QString& align, bool alignParent) {
    const auto place = placeByName(align, "top", "bottom", "vgravity");
    if (!place || place == Place::Start) return;
    const double room = alignParent && view.parent() ? view.parent()->height() : screenHeight;
    view.setY(share(*place, room - view.height()));
}

std::optional<double> UIHelper::anchorX(const rt::DisplayObject& view, const QString& align) {
    const auto place = placeByName(align, "left", "right", "halign");
    // No value means that there is nothing to shift, which alignHorizontal() takes as 0.
    if (!place || place == Place::Start) return {};
    return share(*place, view.width());
}

std::optional<double> UIHelper::anchorY(const rt::DisplayObject& view, const QString& align) {
    const auto place = placeByName(align, "top", "bottom", "valign");
    if (!place || place == Place::Start) return {};
    return share(*place, view.height());
}

void UIHelper::alignHorizontal(rt::DisplayObject& view, const QString& align) {
    // x is taken as the place that the word names and becomes the left edge: at x 500 a view 200
    // wide moves to 400 for "center" and to 300 for "right". Each call shifts again, so call it
    // once per position.
    view.setX(view.x() - anchorX(view, align).value_or(0));
}

void UIHelper::alignVertical(rt::DisplayObject& view, const QString& align) {
    view.setY(view.y() - anchorY(view, align).value_or(0));
}

void UIHelper::intDisplayPos(rt::DisplayObject* view) {
    if (view) view->setPosition(rounded(view->x()), rounded(view->y()));
}

rt::Texture::Ptr UIHelper::getRectTexture(double width, double height, quint32 color, double alpha,
                                          std::optional<Border> border, double x, double y) {
    return rt::Texture::fromImage(rt::drawnImage(width, height, [&](QPainter& painter) {
        const QRectF rect(x, y, width, height);
        // The fill comes first so that the border lies over it. The pen runs along the edge of the
        // rectangle, with half of its width on either side.
        painter.fillRect(rect, rt::colorOf(color, alpha));
        if (!border) return;
        painter.setPen(QPen(rt::colorOf(border->color, border->alpha), border->width, Qt::SolidLine,
                            Qt::SquareCap, Qt::MiterJoin));
        painter.drawRect(rect);
    }));
}

rt::Texture::Ptr UIHelper::getCircleTexture(double radius, quint32 color, double alpha, double w,
                                            double h, double x, double y) {
    // Zero stands for the diameter: a radius of 10 gives an image 20 wide.
    const double width = w == 0 ? 2 * radius : w;
    const double height = h == 0 ? 2 * radius : h;
    return rt::Texture::fromImage(rt::drawnImage(width, height, [&](QPainter& painter) {
        painter.setPen(Qt::NoPen);
        painter.setBrush(rt::colorOf(color, alpha));
        // x and y are the top left corner of the circle's bounding box, hence the radius added to
        // reach the centre.
        painter.drawEllipse(QPointF(x + radius, y + radius), radius, radius);
    }));
}

std::vector<rt::Texture::Ptr> UIHelper::getTextureArrFromFactoryByCfg(
    const QString& textureArgs, const SUComponentFactory& factory) {
    static const rt::Logger log("SUComponentFactory");
    std::vector<rt::Texture::Ptr> textures;
    for (const QString& reference : textureArgs.split(',')) {
        const QStringList names = reference.split(':');
        // A reference that is not "atlas:texture" adds no entry, while a texture that is not found
        // adds a null. "a:b,c,d:e" therefore gives two entries, and callers that go by index must
        // check each for null.
        if (names.size() != 2) continue;
        textures.push_back(factory.getTextureFromAtlas(names[0], names[1]));
        if (!textures.back()) log.error("texture is null:" + names[0] + "," + names[1]);
    }
    return textures;
}

void UIHelper::btnDisable(rt::DisplayObject* view) {
    if (!view) return;
    view->setTouchable(false);
    view->setFilter(greyFilter());
}

void UIHelper::btnEnable(rt::DisplayObject* view) {
    if (!view) return;
    view->setTouchable(true);
    // Clears whatever filter the view has, not just the grey one.
    view->setFilter(nullptr);
}

std::shared_ptr<rt::Quad> UIHelper::customOverlayFactory() {
    auto overlay = std::make_shared<rt::Quad>(100, 100);
    overlay->setAlpha(0.3);
    return overlay;
}

rt::TextField::Ptr UIHelper::generateText(double width, double height, const QString& text,
                                          const QString& fontName, double fontSize, quint32 color,
                                          bool bold, double x, double y, const QString& hAlign) {
    auto field =
        std::make_shared<rt::TextField>(width, height, text, fontName, fontSize, color, bold);
    field->setPosition(x, y);
    field->setHAlign(hAlign);
    field->setVAlign("top");
    return field;
}

void UIHelper::resetVisiableWidth(rt::TextField& field, double maxWidth) {
    QString text = field.text();
    while (!text.isEmpty() && field.textBounds().width() > maxWidth) {
        // The dots go to the field but not into text, so each round shortens the words themselves.
        // When nothing is left to cut, the loop ends with only the dots showing, even if they are
        // wider than maxWidth.
        text = StringUtils::chopped(text, 2);
        field.setText(text + "...");
    }
}

int UIHelper::getStringLength(const QString& text, const rt::TextFormat& format) {
    rt::NativeText native;
    // Without wrapping the width is not bounded by a field. The result drops its fraction: 52.8
    // becomes 52.
    native.wordWrap = false;
    native.setDefaultFormat(format);
    native.setText(text);
    return int(native.textWidth());
}

std::shared_ptr<rt::Tween> UIHelper::createTween(const rt::DisplayObject::Ptr& target,
                                                 double seconds, const rt::Value& arguments,
                                                 bool autoStart) {
    if (!target) return nullptr;
    auto tween = std::make_shared<rt::Tween>(target, seconds);
    for (const auto& [name, value] : arguments.members()) {
        // The tween gets each name first, as one of its own settings. A name it does not take is
        // animated if the target has such a number property; otherwise it is logged and the
        // remaining ones still apply.
        if (tween->set(name, value)) continue;
        if (target->numberProperty(name))
            tween->animate(name, value.toNumber());
        else
            logger().error("Invalid tween property: " + name);
    }
    // Without autoStart the caller has to add the tween to a juggler to make it run.
    if (autoStart) rt::Screen::current().juggler().add(tween);
    return tween;
}

void UIHelper::removeAllChildren(rt::Sprite* container, bool dispose) {
    if (!container) return;
    // Goes backwards so that a removal does not shift the indexes still to come. Each child is
    // emptied before it is removed; for one that is no container the cast gives null and the inner
    // call returns at once.
    for (int index = container->numChildren() - 1; index >= 0; --index) {
        removeAllChildren(dynamic_cast<rt::Sprite*>(container->getChildAt(index).get()), dispose);
        container->removeChildAt(index, dispose);
    }
}

QString UIHelper::getDisplayListStructStr(const rt::Sprite* container,
                                          const QStringList& properties) {
    if (!container) return "target is null!!";
    const auto* named = dynamic_cast<const SUContainer*>(container);
    return "displayList struct:\n" + (named ? named->getUIName() : classNameOf(*container)) + "\n" +
           StringUtils::getArrayStr(structure(*container, properties));
}

void UIHelper::performGC() {
    logger().info("Gargbage Collecting has been invoked.");
    rt::trimHeap();
}

void UIHelper::registerUIRes(SUComponentFactory* factory, VantuAssetManager* assets,
                             const rt::XmlElement::Ptr& layout,
                             const std::vector<rt::Asset::Ptr>& resources, const QString& group) {
    if (!factory || !assets || !layout) return;
    factory->parseCfg(layout);
    // Of two resources with the same name the first one stays.
    for (auto it = resources.rbegin(); it != resources.rend(); ++it)
        factory->registerAssets((*it)->libraryName, assets->getAsset((*it)->libraryName, group));
}

// Takes the same layout and resources as registerUIRes(), since these tell which definitions and
// asset names to give up.
void UIHelper::unRegisterUIRes(SUComponentFactory* factory, const rt::XmlElement::Ptr& layout,
                               const std::vector<rt::Asset::Ptr>& resources) {
    if (!factory) return;
    factory->unParseCfg(layout);
    for (const rt::Asset::Ptr& resource : resources)
        factory->unRegisterAssets(resource->libraryName);
}

}  // namespace shellui

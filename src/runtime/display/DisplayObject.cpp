/*
 * Keeps the placement and look of one object in the display tree, and draws it. Setters store
 * plain numbers and mark the matrix stale; transformation() works it out when it is next needed. A
 * change climbs the tree from requestFrame() to the parent's invalidate(), dropping the filtered
 * pictures above it, until a stage is asked for a frame. Drawing goes the other way: draw() pushes
 * the state on the painter and then calls render(), through renderFiltered() if there is a filter.
 */
#include "runtime/display/DisplayObject.h"

#include "runtime/base/Error.h"
#include "runtime/display/Filter.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Sprite.h"

#include <cmath>

namespace rt {

DisplayObject::~DisplayObject() = default;

// Leaves the object's own filtered picture alone, as that is kept in local coordinates; only those
// of its ancestors go.
void DisplayObject::moved() {
    _isMatrixStale = true;
    _hasMoved = true;
    requestFrame();
}

void DisplayObject::move(double& property, double value) {
    if (value == property) return;
    property = value;
    moved();
}

void DisplayObject::setX(double x) {
    move(_x, x);
}
void DisplayObject::setY(double y) {
    move(_y, y);
}
void DisplayObject::setPivotX(double x) {
    move(_pivotX, x);
}
void DisplayObject::setPivotY(double y) {
    move(_pivotY, y);
}
void DisplayObject::setScaleX(double scale) {
    move(_scaleX, scale);
}
void DisplayObject::setScaleY(double scale) {
    move(_scaleY, scale);
}
void DisplayObject::setRotation(double radians) {
    move(_rotation, radians);
}
void DisplayObject::setSkewX(double radians) {
    move(_skewX, radians);
}
void DisplayObject::setSkewY(double radians) {
    move(_skewY, radians);
}

void DisplayObject::setPosition(double x, double y) {
    setX(x);
    setY(y);
}

void DisplayObject::setScale(double scale) {
    setScaleX(scale);
    setScaleY(scale);
}

double DisplayObject::width() const {
    return getBounds().width();
}

double DisplayObject::height() const {
    return getBounds().height();
}

// The scale is changed behind the setter's back, so the matrix has to be marked stale both before
// measuring and after putting the scale back. No frame is asked for.
double DisplayObject::naturalSize(double& scale, double (DisplayObject::*size)() const) const {
    // Measured at a scale of 1, so that an object once set to 0 can come back.
    const double present = std::exchange(scale, 1);
    _isMatrixStale = true;
    const double natural = (this->*size)();
    scale = present;
    _isMatrixStale = true;
    return natural;
}

void DisplayObject::setWidth(double width) {
    const double natural = naturalSize(_scaleX, &DisplayObject::width);
    // An object 50 wide at a scale of 1 gets a scale of 4 for a width of 200. An empty one has
    // nothing to divide by and goes back to 1.
    setScaleX(natural > 0 ? width / natural : 1);
}

void DisplayObject::setHeight(double height) {
    const double natural = naturalSize(_scaleY, &DisplayObject::height);
    setScaleY(natural > 0 ? height / natural : 1);
}

void DisplayObject::setAlpha(double alpha) {
    const double limited = std::clamp(alpha, 0.0, 1.0);
    if (limited == _alpha) return;
    _alpha = limited;
    // Alpha is applied in draw(), outside the filtered picture, so that picture can stay.
    requestFrame();
}

void DisplayObject::setVisible(bool visible) {
    if (visible == _visible) return;
    // requestFrame() does nothing for a hidden object: this call counts when hiding, the one below
    // when showing.
    requestFrame();  // while it still shows
    _visible = visible;
    requestFrame();
}

void DisplayObject::setBlendMode(const QString& name) {
    _blendMode = blendModeByName(name);
    invalidate();
}

void DisplayObject::setFilter(std::shared_ptr<Filter> filter) {
    _filter = std::move(filter);
    invalidate();
}

DisplayObject* DisplayObject::base() const {
    auto* top = const_cast<DisplayObject*>(this);
    while (top->_parent)
        top = top->_parent;
    return top;
}

Stage* DisplayObject::stage() const {
    return base()->asStage();
}

bool DisplayObject::isInside(const DisplayObject& other) const {
    for (const DisplayObject* object = this; object; object = object->_parent)
        if (object == &other) return true;
    return false;
}

void DisplayObject::removeFromParent(bool dispose) {
    // The parent may hold the last reference; this one keeps the object alive until dispose() has
    // returned.
    const auto self = weak_from_this().lock();
    if (_parent) _parent->removeChild(this);
    if (dispose) this->dispose();
}

std::shared_ptr<EventDispatcher> DisplayObject::eventParent() const {
    return _parent ? shared(_parent) : nullptr;
}

QRectF DisplayObject::getBounds(const DisplayObject* targetSpace) const {
    return transformedBounds(transformationTo(targetSpace));
}

const Matrix& DisplayObject::transformation() const {
    if (!_isMatrixStale) return _matrix;
    _isMatrixStale = false;
    // Without turning or skewing no sines are needed. With x = 100, pivotX = 10 and scaleX = 2, tx
    // is 80, so the local point 10 lands on 80 + 20 = 100, which is x.
    if (_rotation == 0 && _skewX == 0 && _skewY == 0) {
        _matrix = {_scaleX, 0, 0, _scaleY, _x - _pivotX * _scaleX, _y - _pivotY * _scaleY};
        return _matrix;
    }
    _matrix.a = _scaleX * std::cos(_rotation + _skewY);
    _matrix.b = _scaleX * std::sin(_rotation + _skewY);
    _matrix.c = -_scaleY * std::sin(_rotation + _skewX);
    _matrix.d = _scaleY * std::cos(_rotation + _skewX);
    _matrix.tx = _x - _pivotX * _matrix.a - _pivotY * _matrix.c;
    _matrix.ty = _y - _pivotX * _matrix.b - _pivotY * _matrix.d;
    return _matrix;
}

// Takes the matrix apart into the properties. Scales come out as lengths and are never negative,
// so a mirrored matrix (a = -1, d = 1) becomes a scale of 1 with a skewY of pi.
void DisplayObject::setTransformation(const Matrix& matrix) {
    if (matrix == transformation() && _pivotX == 0 && _pivotY == 0) return;
    _pivotX = _pivotY = 0;
    _x = matrix.tx;
    _y = matrix.ty;
    _scaleX = std::hypot(matrix.a, matrix.b);
    _scaleY = std::hypot(matrix.c, matrix.d);
    _rotation = 0;
    _skewY = std::atan2(matrix.b, matrix.a);
    _skewX = std::atan2(-matrix.c, matrix.d);
    // Equal skews are a plain rotation: a quarter turn (b = 1, c = -1) gives pi/2 for both and is
    // kept as a rotation of pi/2.
    if (std::abs(_skewX - _skewY) < 1e-9) {
        _rotation = _skewX;
        _skewX = _skewY = 0;
    }
    moved();
    // Must follow moved(), which marks the matrix stale. Keeping the given one spares a
    // recalculation with its rounding.
    _matrix = matrix;
    _isMatrixStale = false;
}

Matrix DisplayObject::transformationTo(const DisplayObject* targetSpace) const {
    if (targetSpace == this) return {};
    if (!targetSpace || targetSpace == _parent) return transformation();

    // Climbs towards the root and stops early if the target is an ancestor, whose own
    // transformation is then left out. Otherwise the way leads up to the root and down again by
    // the inverse of the target's path, which holds only if both share that root.
    Matrix toRoot;
    for (const DisplayObject* object = this; object; object = object->_parent) {
        if (object == targetSpace) return toRoot;
        toRoot = toRoot.then(object->transformation());
    }
    Matrix targetToRoot;
    for (const DisplayObject* object = targetSpace; object; object = object->_parent)
        targetToRoot = targetToRoot.then(object->transformation());
    return toRoot.then(targetToRoot.inverted());
}

QPointF DisplayObject::localToGlobal(QPointF point) const {
    return transformationTo(base()).map(point);
}

QPointF DisplayObject::globalToLocal(QPointF point) const {
    return transformationTo(base()).inverted().map(point);
}

double DisplayObject::pixelScale() const {
    const bool isInPixels = !Screen::exists() || base() == Screen::current().nativeStage().get();
    return isInPixels ? 1 : Screen::current().contentScaleFactor();
}

DisplayObject::Ptr DisplayObject::hitTest(QPointF point, bool forTouch) {
    if (forTouch && (!_visible || !touchable())) return nullptr;
    // An empty matrix argument leaves the bounds in local coordinates, the same as the point's.
    if (!transformedBounds({}).contains(point)) return nullptr;
    return shared(this);
}

void DisplayObject::draw(Painter& painter) {
    if (!_visible || _alpha == 0 || _scaleX == 0 || _scaleY == 0) return;
    const size_t depth = painter.depth();
    // Reading the moved flag also clears it. An object skipped above keeps its flag until it is
    // really drawn.
    painter.push(transformation(), _alpha, _blendMode, std::exchange(_hasMoved, false));
    try {
        if (_filter)
            renderFiltered(painter);
        else
            render(painter);
    } catch (const std::exception&) {
        // Said once, not in every frame; the rest of the tree is drawn.
        if (!std::exchange(_hasFailed, true)) deliver([] { throw; });
    }
    // Also takes off whatever a failed render() had pushed and left behind, so that the siblings
    // are drawn with the right state.
    painter.popTo(depth);
}

// Draws the object into one picture, lets the filter make a second from it, and keeps the second
// for later frames until invalidate() drops it or a texture changes.
void DisplayObject::renderFiltered(Painter& painter) {
    if (_filtered && _filtered->changes == Texture::changes() &&
        painter.isUsable(_filtered->picture, _filtered->area)) {
        painter.drawTexture(*_filtered->picture, _filtered->area);
        return;
    }
    const double margin = _filter->margin();
    const QRectF bounds = transformedBounds({}).adjusted(-margin, -margin, margin, margin);
    const QRectF visible = painter.visiblePart(bounds, margin);
    const QRectF whole = painter.wholePixels(bounds);
    constexpr int largest = 1024;
    const QSize pixels = painter.pixelsOf(whole);
    // Up to 1024 pixels a side the whole object is drawn and kept, even parts out of view, so that
    // it can be reused after a move. A larger one is drawn anew each time, and only its visible
    // part.
    const bool isKept =
        pixels.width() <= largest && pixels.height() <= largest && !visible.isEmpty();

    // What changes while it is drawn takes this one away again.
    _filtered = std::make_shared<FilteredPicture>();
    const QRectF area = isKept ? whole : visible;
    const auto object = painter.capture(area, [&] { render(painter); });
    if (!object) return;
    const auto picture = painter.capture(area, [&] { _filter->render(painter, *object, area); });
    painter.drawTexture(*picture, area);
    // Null here means that invalidate() ran during the captures, so the picture is already out of
    // date and is not kept.
    if (_filtered && isKept) *_filtered = {picture, area, Texture::changes()};
}

void DisplayObject::requestFrame() {
    // Nothing above shows a hidden object, so the climb ends here and the filtered pictures of its
    // ancestors remain valid.
    if (!_visible) return;
    if (_parent)
        _parent->invalidate();
    else if (Stage* stage = asStage())
        stage->requestFrame();
}

void DisplayObject::invalidate() {
    _filtered.reset();
    requestFrame();
}

void DisplayObject::dispose() {
    if (_isDisposed) return;
    // Set first, so that a call coming back here during the clean-up returns at once.
    _isDisposed = true;
    _life.end();
    _filter.reset();
    EventDispatcher::dispose();
}

void DisplayObject::announceStage(const QString& event, bool isOnStage) {
    // A listener may take the object off again; its own event follows then.
    const auto self = weak_from_this().lock();
    onStageChanged(isOnStage);
    dispatchEventWith(event);
    if (auto* sprite = dynamic_cast<Sprite*>(this)) {
        // Listeners may change the list during the loop, hence the copy; children that have left
        // the sprite meanwhile are passed over.
        const auto children = sprite->_children;
        for (const Ptr& child : children)
            if (child->_parent == sprite) child->announceStage(event, isOnStage);
    }
}

NumberProperty DisplayObject::numberProperty(const QString& name) {
    struct Named {
        const char* name;
        double (DisplayObject::*get)() const;
        void (DisplayObject::*set)(double);
    };
    static const Named properties[] = {
        {"x", &DisplayObject::x, &DisplayObject::setX},
        {"y", &DisplayObject::y, &DisplayObject::setY},
        {"width", &DisplayObject::width, &DisplayObject::setWidth},
        {"height", &DisplayObject::height, &DisplayObject::setHeight},
        {"scaleX", &DisplayObject::scaleX, &DisplayObject::setScaleX},
        {"scaleY", &DisplayObject::scaleY, &DisplayObject::setScaleY},
        {"alpha", &DisplayObject::alpha, &DisplayObject::setAlpha},
        {"rotation", &DisplayObject::rotation, &DisplayObject::setRotation},
        {"pivotX", &DisplayObject::pivotX, &DisplayObject::setPivotX},
        {"pivotY", &DisplayObject::pivotY, &DisplayObject::setPivotY},
        {"skewX", &DisplayObject::skewX, &DisplayObject::setSkewX},
        {"skewY", &DisplayObject::skewY, &DisplayObject::setSkewY},
    };
    // The functions hold a bare `this` and must not be called after the object's end. Width and
    // height go through the virtual methods, so overrides in subclasses apply. An unknown name
    // gives an empty property.
    for (const Named& property : properties)
        if (name == property.name)
            return {[this, get = property.get] { return (this->*get)(); },
                    [this, set = property.set](double value) { (this->*set)(value); }};
    return {};
}

}  // namespace rt

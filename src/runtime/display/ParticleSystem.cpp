/*
 * Emits, moves and draws particles that share one texture. The constructor turns the XML
 * description into a constant Emitter; advanceTime then moves the living particles, removes those
 * whose life is over and lets emitFor add new ones, and render draws a quad for each. Colour,
 * size, rotation and alpha are computed from a particle's age when they are needed, so age alone
 * drives them. Nothing is emitted before start, because the emission time begins at 0, which
 * stands for "not emitting".
 */
#include "runtime/display/ParticleSystem.h"

#include "runtime/base/Error.h"
#include "runtime/display/Painter.h"

#include <QColor>
#include <QRandomGenerator>

#include <numbers>

namespace rt {

namespace {

double between(double low, double high) {
    return low + (high - low) * QRandomGenerator::global()->generateDouble();
}

/// A number that is a little different for every particle.
struct Varied {
    Varied(const XmlElement& description, const QString& element, double fallback)
        : value(fallback) {
        const XmlElement::Ptr found = description.child(element);
        if (!found) return;
        value = found->number("value", fallback);
        spread = found->number("spread");
    }
    // Evenly spread on both sides of the value: 90 with a spread of 10 gives 80 to 100.
    double pick() const { return between(value - spread, value + spread); }

    double value;
    double spread = 0;
};

/// A number that changes while a particle lives.
struct Course {
    Course(const XmlElement& description, const QString& element, double fallback)
        : from(fallback), to(fallback) {
        const XmlElement::Ptr found = description.child(element);
        if (!found) return;
        from = found->number("from", fallback);
        // Without "to" the number stays at "from" for the whole life.
        to = found->number("to", from);
        spread = found->number("spread");
    }
    // A straight line between the two ends: from 10 to 30, a share of 0.25 gives 15. The spread is
    // left out here, since each particle draws its own offset once.
    double at(double share) const { return from + (to - from) * share; }

    double from, to;
    double spread = 0;
};

// A missing element or attribute gives the fallback, but a colour that is present and cannot be
// read is an error.
QColor colorOf(const XmlElement::Ptr& element, const QString& attribute, const QColor& fallback) {
    if (!element || !element->hasAttribute(attribute)) return fallback;
    const QColor color(element->attribute(attribute));
    if (!color.isValid()) throw Error("not a colour: " + element->attribute(attribute));
    return color;
}

double radians(double degrees) {
    return degrees * std::numbers::pi / 180;
}

}  // namespace

struct ParticleSystem::Emitter {
    // The y axis points down, so the default direction of -90 degrees sends particles up. The
    // default size is the width of the texture.
    Emitter(const XmlElement& description, const Texture& texture)
        : limit(int(description.number("max", 200))),
          perSecond(description.number("perSecond")),
          life(description, "life", 0),
          direction(description, "direction", -90),
          speed(description, "speed", 0),
          size(description, "size", texture.width()),
          rotation(description, "rotation", 0),
          alpha(description, "alpha", 1) {
        // emitFor divides by this rate, and a negative interval would keep its loop running
        // without end.
        if (perSecond <= 0) throw Error("particles need a number for perSecond");
        // This checks only the middle value; a wide spread can still pick 0 or less, which
        // Particle raises to 0.01.
        if (life.value <= 0) throw Error("particles need a life of more than 0 seconds");
        if (const XmlElement::Ptr element = description.child("area"))
            area = {element->number("width"), element->number("height")};
        if (const XmlElement::Ptr element = description.child("gravity"))
            gravity = {element->number("x"), element->number("y")};
        firstColor = colorOf(description.child("color"), "from", Qt::white);
        lastColor = colorOf(description.child("color"), "to", firstColor);
    }

    // Mixes each channel by itself and packs them as 0xRRGGBB. A channel that goes from 0 to 255
    // is 128 at a share of 0.5.
    quint32 colorAt(double share) const {
        const auto mix = [&](int a, int b) { return quint32(qRound(a + (b - a) * share)); };
        return mix(firstColor.red(), lastColor.red()) << 16 |
               mix(firstColor.green(), lastColor.green()) << 8 |
               mix(firstColor.blue(), lastColor.blue());
    }

    int limit;
    double perSecond;
    Varied life, direction, speed;
    Course size, rotation, alpha;
    QSizeF area;
    QPointF gravity;
    QColor firstColor, lastColor;
};

struct ParticleSystem::Particle {
    // The source is the middle of the area. The offsets for size and rotation are drawn once and
    // kept, so a particle differs from the others by a fixed amount and does not flicker. The
    // lower limit on life keeps share() from dividing by 0.
    explicit Particle(const Emitter& emitter, QPointF source)
        : position(source + QPointF(between(-0.5, 0.5) * emitter.area.width(),
                                    between(-0.5, 0.5) * emitter.area.height())),
          life(std::max(0.01, emitter.life.pick())),
          sizeOffset(between(-1, 1) * emitter.size.spread),
          rotationOffset(between(-1, 1) * emitter.rotation.spread) {
        const double direction = radians(emitter.direction.pick());
        velocity = QPointF(std::cos(direction), std::sin(direction)) * emitter.speed.pick();
    }

    void advance(double seconds, QPointF gravity) {
        age += seconds;
        // Needs the velocity from before this step, so it comes ahead of the next line. With
        // constant gravity the path does not depend on the frame rate: from rest with a gravity of
        // 100, one second moves 50, and two half seconds move 12.5 and 37.5.
        position += velocity * seconds + gravity * (seconds * seconds / 2);
        velocity += gravity * seconds;
    }

    /// How much of its life is over, from 0 to 1.
    double share() const { return age / life; }

    QPointF position;
    QPointF velocity;
    double age = 0;
    double life;
    double sizeOffset;
    double rotationOffset;
};

ParticleSystem::ParticleSystem(const XmlElement::Ptr& description, Texture::Ptr texture)
    : _texture(std::move(texture)) {
    // Both are dereferenced in the next line, so they are checked first.
    if (!description || !_texture) throw Error("particles need a description and a texture");
    _emitter = std::make_shared<const Emitter>(*description, *_texture);
    setBlendMode(description->attribute("blendMode"));
    setTouchable(false);
}

// Stands here because the vector can only be destroyed where Particle is a complete type.
ParticleSystem::~ParticleSystem() = default;

// Particles that already fly stay. The first new one comes a full interval after the start.
void ParticleSystem::start(double seconds) {
    _emissionTime = seconds;
    _sinceLast = 0;
}

// Without clear, the flying particles live on and advanceTime sends COMPLETE after the last. With
// clear, the list is empty at once, advanceTime returns early and COMPLETE is not sent.
void ParticleSystem::stop(bool clear) {
    _emissionTime = 0;
    if (!clear) return;
    _particles.clear();
    invalidate();
}

int ParticleSystem::numParticles() const {
    return int(_particles.size());
}

// Moves only the place where new particles begin; those in flight keep their course.
void ParticleSystem::setEmitter(double x, double y) {
    _position = {x, y};
}

void ParticleSystem::advanceTime(double seconds) {
    // Leaving early when idle also keeps COMPLETE from being sent again in every later frame.
    if (isDisposed() || (!isEmitting() && _particles.empty())) return;
    for (Particle& particle : _particles)
        particle.advance(seconds, _emitter->gravity);
    // Done before emitFor, so that the dead make room below the limit.
    std::erase_if(_particles,
                  [](const Particle& particle) { return particle.age >= particle.life; });
    emitFor(seconds);
    moved();
    invalidate();
    if (!isEmitting() && _particles.empty()) dispatchEventWith(events::COMPLETE);
}

void ParticleSystem::emitFor(double seconds) {
    if (!isEmitting()) return;
    const bool isEndless = _emissionTime < 0;
    // Only the rest of the emission time counts: with 0.1 seconds left, a frame of 0.25 adds 0.1.
    _sinceLast += isEndless ? seconds : std::min(seconds, _emissionTime);
    // Has to stop at exactly 0, since a negative time would mean emitting without end.
    if (!isEndless) _emissionTime = std::max(0.0, _emissionTime - seconds);

    const double interval = 1 / _emitter->perSecond;
    // What is left over waits for the next frame. At 10 per second a frame of 0.25 seconds emits
    // two and keeps 0.05.
    while (_sinceLast >= interval) {
        _sinceLast -= interval;
        // At the limit the particle is dropped, but its interval is used up, so no burst follows
        // once there is room.
        if (numParticles() >= _emitter->limit) continue;
        _particles.emplace_back(*_emitter, _position);
        // Catches up on the time since its birth within the frame; in the example above the two
        // are 0.15 and 0.05 seconds old. Otherwise they would leave in clumps.
        _particles.back().advance(_sinceLast, _emitter->gravity);
    }
}

QRectF ParticleSystem::transformedBounds(const Matrix& matrix) const {
    QRectF bounds(_position, QSizeF());
    for (const Particle& particle : _particles) {
        const QSizeF size = sizeOf(particle);
        // Half the diagonal covers the quad at any angle, so the rotation is not needed: 40 by 30
        // reaches 25.
        const double reach = std::hypot(size.width(), size.height()) / 2;
        const QPointF corner(reach, reach);
        bounds |= QRectF(particle.position - corner, particle.position + corner);
    }
    return matrix.map(bounds);
}

QSizeF ParticleSystem::sizeOf(const Particle& particle) const {
    const Course& size = _emitter->size;
    // A negative offset can outweigh a small size, so the width stops at 0. The height follows the
    // proportions of the texture.
    const double width = std::max(0.0, size.at(particle.share()) + particle.sizeOffset);
    return {width, width * _texture->height() / _texture->width()};
}

void ParticleSystem::render(Painter& painter) {
    if (_texture->isDisposed()) return;
    for (const Particle& particle : _particles) {
        const double share = particle.share();
        const double angle = radians(_emitter->rotation.at(share) + particle.rotationOffset);
        const QSizeF size = sizeOf(particle);
        // Half of the quad's turned width, and below it half of its height at a right angle;
        // adding or subtracting both from the middle gives the four corners.
        const QPointF across = QPointF(std::cos(angle), std::sin(angle)) * (size.width() / 2);
        const QPointF down = QPointF(-std::sin(angle), std::cos(angle)) * (size.height() / 2);
        const QPointF& middle = particle.position;
        const quint32 color = _emitter->colorAt(share);
        const double alpha = std::clamp(_emitter->alpha.at(share), 0.0, 1.0);
        painter.drawQuad(_texture.get(),
                         {Painter::Corner{middle - across - down, {0, 0}, color, alpha},
                          Painter::Corner{middle + across - down, {1, 0}, color, alpha},
                          Painter::Corner{middle - across + down, {0, 1}, color, alpha},
                          Painter::Corner{middle + across + down, {1, 1}, color, alpha}});
    }
}

void ParticleSystem::dispose() {
    if (isDisposed()) return;
    stop(true);
    DisplayObject::dispose();
}

}  // namespace rt

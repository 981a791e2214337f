#pragma once

#include "runtime/base/Xml.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Juggler.h"
#include "runtime/display/Texture.h"

#include <vector>

namespace rt {

/// Many small pictures that spring from one place, as an XML description of the emitter says; see
/// docs/formats.md. It moves while a juggler holds it, and sends "complete" when the last has gone.
class ParticleSystem : public DisplayObject, public Animatable {
public:
    using Ptr = std::shared_ptr<ParticleSystem>;

    /// Throws Error when the description lacks what an emitter needs.
    ParticleSystem(const XmlElement::Ptr& description, Texture::Ptr texture);
    ~ParticleSystem() override;

    /// Emits for so many seconds, or without end.
    void start(double seconds = -1);
    /// Emits no more; `clear` also removes those that fly.
    void stop(bool clear = false);
    bool isEmitting() const { return _emissionTime != 0; }
    int numParticles() const;
    void setEmitter(double x, double y);

    void advanceTime(double seconds) override;
    QRectF transformedBounds(const Matrix& matrix) const override;
    void render(Painter& painter) override;
    void dispose() override;

private:
    struct Particle;
    struct Emitter;
    void emitFor(double seconds);
    QSizeF sizeOf(const Particle& particle) const;

    std::shared_ptr<const Emitter> _emitter;
    Texture::Ptr _texture;
    std::vector<Particle> _particles;
    QPointF _position;
    double _emissionTime = 0;  // below 0: without end
    double _sinceLast = 0;
};

}  // namespace rt

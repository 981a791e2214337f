#pragma once

#include "clientlib/preloading/GroupLoadWorker.h"

/// "xml|png": a texture atlas in the scale of the store.
class UnpackedTextureWorker : public GroupLoadWorker {
protected:
    QString typeOf(const QString& extension) const override;
    rt::Value build(const rt::XmlElement::Ptr& description, const rt::Value& picture) override;
};

/// "xml|atf": a texture atlas in scale 1, with mipmaps only when the asset asks for them.
class UnpackedATFTextureWorker : public GroupLoadWorker {
protected:
    rt::Value build(const rt::XmlElement::Ptr& description, const rt::Value& picture) override;
};

/// "fnt|png": a bitmap font.
class UnpackedBitMapFontWorker : public GroupLoadWorker {
protected:
    rt::Value build(const rt::XmlElement::Ptr& description, const rt::Value& picture) override;
};

/// "pex|png": a particle system.
class UnpackedParticleWorker : public GroupLoadWorker {
protected:
    rt::Value build(const rt::XmlElement::Ptr& description, const rt::Value& picture) override;
};

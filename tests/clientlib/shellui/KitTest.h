#pragma once

#include "clientlib/shellui/SUComponentFactory.h"
#include "clientlib/shellui/UIHelper.h"
#include "testing/Testing.h"

/// Builds single items, with an atlas "a" of squares "t0" to "t9", 20 wide, each in a colour of its
/// own.
template <class Factory>
class KitTestWith : public testing_support::ScreenTest {
protected:
    KitTestWith() {
        shellui::UIHelper::screenWidth = 1024;
        shellui::UIHelper::screenHeight = 768;
        QImage squares(200, 20, QImage::Format_ARGB32);
        const auto atlas = std::make_shared<rt::TextureAtlas>(rt::Texture::fromImage(squares));
        for (int i = 0; i < 10; ++i)
            atlas->addRegion("t" + QString::number(i), {i * 20.0, 0, 20, 20});
        factory.registerTextureAtlas("a", atlas);
    }

    template <class T = rt::DisplayObject>
    std::shared_ptr<T> build(const QByteArray& xml) {
        return std::dynamic_pointer_cast<T>(factory.createComponent(rt::XmlElement::parse(xml)));
    }

    Factory factory;
};

using KitTest = KitTestWith<shellui::SUComponentFactory>;

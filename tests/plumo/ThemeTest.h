/*
 * A base for tests of themed components that tells which numbered textures a view shows, by
 * walking its tree.
 */
#pragma once

#include "clientlib/shellui/KitTest.h"
#include "plumo/Components.h"
#include "plumo/SUComponentFactory.h"
#include "plumo/UIHelper.h"

class ThemeTest : public KitTestWith<plumo::SUComponentFactory> {
protected:
    rt::Texture::Ptr texture(int number) const {
        return factory.getTextureFromAtlas("a", "t" + QString::number(number));
    }
    /// The numbers of the textures that are to be seen in it.
    QString shownIn(const rt::DisplayObject& view) const {
        // Goes depth first in child order, so the digits follow the order of the children. A
        // hidden parent hides all below it.
        QString shown;
        if (!view.visible()) return shown;
        // Called for its effect alone, as the result is dropped.
        view.getBounds();
        // Compares pointers, so the factory must hand out the same texture for the same name.
        if (const auto* image = dynamic_cast<const rt::Image*>(&view))
            for (int number = 0; number < 10; ++number)
                if (image->texture() == texture(number)) shown += QString::number(number);
        if (const auto* sprite = dynamic_cast<const rt::Sprite*>(&view))
            for (const auto& child : sprite->children())
                shown += shownIn(*child);
        return shown;
    }
};

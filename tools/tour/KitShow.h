#pragma once

#include "clientlib/preloading/VantuAssetManager.h"
#include "clientlib/shellui/SUComponentFactory.h"
#include "runtime/preload/Asset.h"
#include "tour/Tour.h"

/// Shows the components of a layout kit without the app: sets the screen up as the app does, and
/// holds what is loaded.
class KitShow {
public:
    KitShow(scripted::Pupil& pupil, const QString& layoutAddress);
    ~KitShow() { _store->dispose(); }

    const rt::XmlElement::Ptr& layout() const { return _layout; }
    /// Loads them, and gives them to the factory with the layout.
    void prepare(shellui::SUComponentFactory& factory,
                 const std::vector<rt::Asset::Ptr>& resources);
    /// Shows the view for a picture, and disposes it.
    void look(const QString& picture, const rt::DisplayObject::Ptr& view);

private:
    scripted::Pupil& _pupil;
    rt::XmlElement::Ptr _layout;
    VantuAssetManager::Ptr _store;
};

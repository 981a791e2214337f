#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "orvel/views/BackgroundSprite.h"

#include <map>

namespace orvel {

/// Gives an entity its display object: made when it is first needed, put into the parent at init,
/// and disposed with the plugin.
class GpuViewPlugin : public OrvelPlugin {
public:
    /// The parent is not held.
    explicit GpuViewPlugin(rt::Sprite* parentView = nullptr) : _parentView(parentView) {}

    const rt::DisplayObject::Ptr& view();
    const rt::DisplayObject::Ptr& d_view() { return view(); }
    rt::Sprite* parentView() const { return _parentView; }
    void setParentView(rt::Sprite* parentView);

    /// While the count is above 0 the view takes no touches; an unlock too many counts too.
    /// An rt::TouchLock on view() does the same and cannot be forgotten.
    void lockView();
    void unLockView();
    void clearLockView();
    bool isViewLocked() const { return _locks > 0; }

protected:
    virtual rt::DisplayObject::Ptr createDefaultView() { return nullptr; }
    virtual void addToDisplayList();
    void onInit() override;
    void onDestroy() override;

private:
    void setLocks(int locks);

    rt::DisplayObject::Ptr _view;
    rt::Sprite* _parentView;
    int _locks = 0;
};

using IViewObjectPlugin = GpuViewPlugin;

class SpriteViewPlugin : public GpuViewPlugin {
public:
    using GpuViewPlugin::GpuViewPlugin;
    rt::Sprite::Ptr s_view() { return std::static_pointer_cast<rt::Sprite>(view()); }

protected:
    rt::DisplayObject::Ptr createDefaultView() override { return std::make_shared<rt::Sprite>(); }
};

/// The app's view. AppSettings has the indexes of its layers.
class LayersViewPlugin : public SpriteViewPlugin {
public:
    using SpriteViewPlugin::SpriteViewPlugin;
    /// Made when it is first asked for, above those of lower indexes.
    rt::Sprite::Ptr getLayer(int index);

protected:
    virtual rt::Sprite::Ptr createDefaultLayer(int index);

private:
    std::map<int, rt::Sprite::Ptr> _layers;
};

/// A scene's view.
class BackgroundSpriteViewPlugin : public GpuViewPlugin {
public:
    using GpuViewPlugin::GpuViewPlugin;
    BackgroundSprite::Ptr b_view() { return std::static_pointer_cast<BackgroundSprite>(view()); }

protected:
    rt::DisplayObject::Ptr createDefaultView() override {
        return std::make_shared<BackgroundSprite>();
    }
};

}  // namespace orvel

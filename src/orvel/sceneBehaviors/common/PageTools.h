#pragma once

#include "orvel/plugins/scene/SceneHelperPlugin.h"
#include "orvel/sceneBehaviors/common/OneAtATime.h"
#include "orvel/sceneBehaviors/common/PageSteps.h"
#include "orvel/sceneBehaviors/common/uiComponents/SoundView.h"
#include "orvel/sceneBehaviors/common/utils/PageOptions.h"

namespace orvel {

class OrvelEntity;

/// What a PageBehavior and its PageViews have at hand from their onInit() on.
class PageTools {
protected:
    /// A sequence that a reset of the page ends, with all its locks.
    PageSteps steps() { return _pending.steps(); }
    /// The same lifetime, for listeners and timers.
    const rt::Lifetime& untilReset() const { return _pending.life(); }
    /// Ends the steps of this one object, as a reset would.
    void cancelSteps() { _pending.cancel(); }
    /// Calls at every reset, before the page's own onReset() goes on.
    void onEveryReset(const rt::Lifetime& life, std::function<void()> call);

    /// Shared by the page and all its views; a reset stops it.
    OneAtATime& oneSound() { return _page->oneSound; }
    /// A sound of the page's theme or of the shared one; a missing one is passed over.
    void playEffect(const QString& name);
    SoundObject::Ptr effectNamed(const QString& name) const;

    // The media of the courseware; null for one that is not loaded.
    SoundObject::Ptr soundOf(const QString& path) const;
    std::vector<SoundObject::Ptr> soundsOf(const QStringList& paths) const;
    plumo::SUSkeletonMovie::Ptr movieOf(const QString& path, const QString& armature = {}) const;

    PageOptions pageOptions() const { return PageOptions(_page->exercise); }

    /// A view of this page, initialised.
    template <class View, class... Arguments>
    std::shared_ptr<View> makeView(Arguments&&... arguments) const {
        return adopted(std::make_shared<View>(std::forward<Arguments>(arguments)...));
    }
    /// The same from a component of the layout, whose type getComponentBuilderMap() names.
    template <class View>
    std::shared_ptr<View> makeComponent(const QString& name) const {
        return adopted(_page->assets->createComponentByName<View>(name));
    }
    /// The same, whatever type the layout gives the component.
    template <class View>
    std::shared_ptr<View> makeComponentAs(const QString& name) const {
        return adopted(
            _page->assets->createComponentByName<View>(name, plumo::Factory::builderOf<View>()));
    }
    /// The same for one that is built already.
    template <class View>
    std::shared_ptr<View> adopted(std::shared_ptr<View> view) const {
        view->entity = _page->entity;
        view->init();
        return view;
    }
    /// Another copy of an item of the page's layout, at 0, 0.
    template <class T = rt::DisplayObject>
    std::shared_ptr<T> copyOfItem(const QString& name) const {
        return _page->assets->createComponentItemByName<T>(_page->layout, name);
    }
    /// The shared speaker, 85 x 85.
    SoundView::Ptr makeSoundView() const;
    /// Black, in the scene font, in the middle of its box; it takes no touches.
    std::shared_ptr<plumo::SUSTextField> makeText(double width, double height, const QString& text,
                                                  double size) const;

private:
    friend class PageBehavior;
    friend class PageView;

    /// What belongs to the page as a whole.
    struct Page {
        OrvelEntity* entity = nullptr;
        ViewAssetsBundlePlugin* assets = nullptr;
        SceneHelperPlugin* helper = nullptr;
        const ExerciseVO* exercise = nullptr;
        QString layout;
        QString font;
        PendingSteps::Page forSteps;
        OneAtATime oneSound;
        std::shared_ptr<rt::EventDispatcher> resets = std::make_shared<rt::EventDispatcher>();
    };

    static std::shared_ptr<Page> pageOf(OrvelEntity& scene);
    void join(const std::shared_ptr<Page>& page, const rt::Lifetime& life);
    void tellOfReset();

    std::shared_ptr<Page> _page;
    PendingSteps _pending;
};

}  // namespace orvel

#pragma once

#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "pupil/pages/Pages.h"

namespace ways {

/// An empty view in the place of a real page's content, with all that a page's views have at hand:
/// for trying the shared pieces. It has the media of the quiz's first question.
class Workbench : public orvel::PageView {
public:
    using PageTools::cancelSteps, PageTools::makeSoundView, PageTools::makeView, PageTools::movieOf,
        PageTools::oneSound, PageTools::soundOf, PageTools::steps;

    /// She must be signed in.
    static std::shared_ptr<Workbench> open(Tablet& tablet) {
        const auto bench = std::make_shared<Workbench>();
        bench->question = openModule(tablet, "LB_QAP_MC_v2").exercise().questions.front();
        bench->entity = openedBook()->getPlugin(orvel::SCENE_MANAGER_PLG)->curSceneEntity();
        const auto page = tablet.pupil.waitFor<rt::Sprite>("LB_QAP_MC_v2");
        page->setVisible(false);
        page->parent()->addChildAt(bench, 0);
        return bench;
    }

    orvel::SceneHelperPlugin& helper() const { return *mSceneHelperPlugin; }
    orvel::RecordControlPlugin& recorder() const { return *mRecordControlPlugin; }
    const orvel::QuestionComponentVO& choice(size_t index) const {
        return *question->questionComponents.at(index);
    }

    template <class View>
    std::shared_ptr<View> put(std::shared_ptr<View> view, double x, double y) {
        view->setPosition(x, y);
        addChild(view);
        return view;
    }

    orvel::QuestionVO::Ptr question;
};

}  // namespace ways

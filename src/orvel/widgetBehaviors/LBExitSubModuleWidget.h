#pragma once

#include "orvel/widgetBehaviors/WidgetViewBehavior.h"
#include "plumo/SUContainer.h"

namespace orvel {

/// The close button of every page. It leads to the book's first page, after a question where work
/// would be lost; from there it leads out of the book.
class LBExitSubModuleWidget : public SceneWidgetViewBehavior {
public:
    static inline const QString NAME = "LB_EXIT_SUB_MODULE";

    void hideCloseBtn() { mCloseBtn->setVisible(false); }
    void showCloseBtn() { mCloseBtn->setVisible(true); }

protected:
    void onInit() override;
    void onDestroy() override;

private:
    void onClose();
    void askToQuit();
    void gotoFirstScene();
    void showPanel();
    void hidePanel();

    rt::DisplayObject::Ptr mCloseBtn;
    plumo::SUContainer::Ptr mExitPanel;
};

}  // namespace orvel

#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::phonicspop {

/// What is left of a word that was not asked for. It is hidden until fadeIn(), and after a reset.
class StoneView : public PageView {
public:
    explicit StoneView(QuestionComponentVO::Ptr component) : mComponentVo(std::move(component)) {}

    void fadeIn();

protected:
    void onInit() override;

private:
    QuestionComponentVO::Ptr mComponentVo;
};

}  // namespace orvel::phonicspop

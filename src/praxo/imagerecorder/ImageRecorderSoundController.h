#pragma once

#include "praxo/imagerecorder/ImageRecorderBaseController.h"

namespace praxo::imagerecorder {

/// The order is heard: from the question, or from one component after the other.
class ImageRecorderSoundController : public ImageRecorderBaseController {
public:
    using ImageRecorderBaseController::ImageRecorderBaseController;

protected:
    std::vector<int> rightComponents() const override;
    void refreshUI() override;
    void showSolution(Verdict verdict) override;
    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    /// Only the keys belong into the slots.
    bool hasDistractors() const { return _curtExe->module() == "IM4_IAP_IRO"; }
    QStringList soundList() const;
    /// For each slot the position of a component, or -1.
    std::vector<int> placedComponents() const;
};

}  // namespace praxo::imagerecorder

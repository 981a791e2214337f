#pragma once

#include "praxo/board/SlotController.h"
#include "praxo/imagerecorder/ItemContainer.h"

namespace praxo::imagerecorder {

/// The components' pictures are put into numbered slots.
class ImageRecorderBaseController : public board::SlotController {
public:
    explicit ImageRecorderBaseController(LearningBaseApp& app);

protected:
    /// The positions of the components that belong into the slots, in their order.
    virtual std::vector<int> rightComponents() const = 0;
    const std::vector<learning::Component>& components() const {
        return exercise().cell(0).components;
    }

    void registerUiBuilder() override;
    bool isPlayable() const override { return !rightComponents().empty(); }
    void refreshUI() override;
    void releaseBoard() override;
    void placeRightMark(rt::DisplayObject& mark) override;
    void showSolution(Verdict verdict) override;

private:
    void addAnswerPicture(const QString& name, QPointF place, double side);

    board::Cards _answerPictures;
};

}  // namespace praxo::imagerecorder

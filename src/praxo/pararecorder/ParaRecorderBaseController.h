#pragma once

#include "praxo/board/SlotController.h"

namespace praxo::pararecorder {

/// Strips with the sentences of a paragraph, or with words, are put into numbered slots.
class ParaRecorderBaseController : public board::SlotController {
public:
    explicit ParaRecorderBaseController(LearningBaseApp& app);

protected:
    /// In their right order.
    virtual QStringList rightTexts() const;

    void registerUiBuilder() override;
    bool isPlayable() const override;
    void refreshUI() override;
    void releaseBoard() override;
    void placeRightMark(rt::DisplayObject& mark) override;
    void showSolution(Verdict verdict) override;
    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    bool hasSerial() const { return _curtExe->module().startsWith("REA_"); }
    void writeSentences(const QRectF& column);
    void writeWords(const QRectF& column);
    rt::TextField& addAnswerText(const QString& text, const QRectF& box);

    std::vector<rt::TextField::Ptr> _answerTexts;
};

}  // namespace praxo::pararecorder

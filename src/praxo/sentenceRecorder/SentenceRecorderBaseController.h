#pragma once

#include "praxo/board/TileController.h"
#include "praxo/sentenceRecorder/AnswerLine.h"

namespace praxo::sentenceRecorder {

/// A sentence is built from its words. Once it is decided it is read aloud, and Next waits for
/// that.
class SentenceRecorderBaseController : public board::TileController {
public:
    explicit SentenceRecorderBaseController(LearningBaseApp& app);

protected:
    virtual PoolStart poolStart() const;
    const learning::Question& question() const { return exercise().cell(0).question; }

    void registerUiBuilder() override;
    bool isPlayable() const override { return !sentence().text.isEmpty(); }
    void buildBoard() override;
    void onArrived() override;
    void clearAroundBoard() override;
    void releaseBoard() override;

    board::Cards placedTiles() const override { return _line->words(); }
    rt::DisplayObject::Ptr answerArea() const override { return board().layer(); }
    void putDown() override { _line->putDown(); }
    void showVerdict(Verdict verdict) override;
    void placeRightMark(rt::DisplayObject& mark) override;
    void showSolution(Verdict verdict) override;
    void playVerdictSound(Verdict verdict) override;
    void awaitNext(Verdict verdict, const rt::Steps::Done& done) override;
    void resetAnswer() override { _line->resetData(); }
    void onAnswerAgain() override { _speakerLock.release(); }

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    const learning::Component& sentence() const { return exercise().cell(0).component(0); }
    /// The words of a long sentence are smaller.
    void makeRoom(ItemContainer& words, const QRectF& ground) const;
    void readAloud(const rt::Steps::Done& done);

    std::optional<AnswerLine> _line;
    QStringList _checkedWords;
    /// The play button is free again before the sentence has been read.
    rt::TouchLock _speakerLock;
};

}  // namespace praxo::sentenceRecorder

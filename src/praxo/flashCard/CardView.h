#pragma once

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "learning/exercise/ExerciseQueueCell.h"
#include "praxo/common/view/McMicMdt.h"

namespace praxo::flashCard {

/// A card that shows only its picture.
class CardView : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<CardView>;
    using Exercise = learning::ExerciseQueueCell::Ptr;
    static constexpr double BASE_W = 300;

    virtual void updateData(const Exercise& exercise);
    /// Null changes nothing.
    virtual void updateImg(const shellui::SUSkeletonMovie::Ptr& movie);
    void clean();
    /// Only the current card has buttons and takes touches.
    virtual void setCurrent(bool isCurrent);

    void startOverTurn();
    /// Swaps what the card shows.
    virtual void middleOverTurn();
    void endOverTurn();
    /// Back to the first side, at once.
    void recoverTurn();
    bool isTurnOver() const { return _isTurnOver; }

    /// The picture repeats its movement for as long as `loop` is set.
    void imgPlay(bool isOn);
    bool loop = true;
    /// Its alpha holds for a plain background only, and the picture stays opaque.
    bool fadesOnlyGround = false;

    const Exercise& curtExe() const { return _curtExe; }
    const shellui::SUSkeletonMovie::Ptr& curtImg() const { return _curtImg; }
    QString getCuctSoundUrl() const { return _curtExe ? curtData().question.sound : QString(); }
    rt::DisplayObject::Ptr btnPlay() const { return sampleContainer().getItem("btnPlay"); }
    McMicMdt& mcMic();

    void render(rt::Painter& painter) override;
    void dispose() override;

protected:
    const learning::ExerciseCell& curtData() const { return _curtExe->exerciseData.cell(0); }
    virtual const SUContainer& sampleContainer() const { return *this; }
    rt::Sprite::Ptr imgContainer() const { return getItem<rt::Sprite>("imgContainer"); }
    /// Keeps the picture, standing still, for the middle of its holder.
    void takeImg(const shellui::SUSkeletonMovie::Ptr& movie, double scale = 1);

    Exercise _curtExe;
    shellui::SUSkeletonMovie::Ptr _curtImg;
    QString _txt_en, _txt_cn;

private:
    std::optional<McMicMdt> _mcMic;
    bool _isTurnOver = false;
    rt::Lifetime _loopLife;
};

/// English on the first side; the picture with both languages on the second.
class CardView2 : public CardView {
public:
    void updateData(const Exercise& exercise) override;
    void updateImg(const shellui::SUSkeletonMovie::Ptr& movie) override;
    void middleOverTurn() override { showSide(!isTurnOver()); }

protected:
    virtual void showSide(bool isSecond);
    bool hasPicture() const { return _curtExe && !curtData().question.image.isEmpty(); }
};

/// The same with an inner panel, which leaves the texts of the second side below it.
class CardView3 : public CardView2 {
protected:
    void showSide(bool isSecond) override;
};

}  // namespace praxo::flashCard

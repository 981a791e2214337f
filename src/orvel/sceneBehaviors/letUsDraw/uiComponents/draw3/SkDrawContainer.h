#pragma once

#include "orvel/sceneBehaviors/letUsDraw/uiComponents/ColouringBoard.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw3/SkDraw3Item.h"

namespace orvel::letUsDraw {

/// A frame that fills part by part, above the board on which the next part is painted.
class SkDrawContainer : public ColouringBoard {
public:
    /// The whole picture begins to grow.
    static inline const QString ON_DRAW_ALL_COMPLETE = "on draw all complete";
    /// It has played, and its sound has ended.
    static inline const QString ON_PLAY_COMPLETE_SOUND_END = "on play complete sound end";

    SkDrawContainer(rt::DisplayObject::Ptr imgUp, rt::DisplayObject::Ptr imgDown,
                    plumo::SUSkeletonMovie::Ptr shine, const QuestionVO& question);

    QRectF getRectToShowDraw() const { return mImageDown->getBounds(); }

protected:
    void onInit() override;
    void restart() override;

private:
    struct Part {
        SkDraw3Item::Ptr item;
        SoundObject::Ptr sound;
    };

    void takeParts();
    void addPart(const QuestionComponentVO& component, const BonePicture& coloured,
                 const BonePicture& outline);
    void placeFrame();
    void showBoards(bool areShown);
    void putIntoFrame(const SkDraw3Item::Ptr& item);
    const Part& current() const { return _parts[mIndexToDraw[mCurrentIndex]]; }
    void showCurrent();
    void onPainted();
    void flyIntoFrame();
    void showNext();
    void growPicture();
    void playPicture();

    rt::DisplayObject::Ptr mImageUp, mImageDown;
    plumo::SUSkeletonMovie::Ptr mSkMovie;
    /// The parts in the frame, in the picture's own measures.
    const rt::Sprite::Ptr mSkMovieContainer = std::make_shared<rt::Sprite>();
    /// The picture's size, without and with the room before its first part.
    QSizeF _size, _sizeWithMargin;
    std::vector<Part> _parts;
    std::vector<size_t> mIndexToDraw;
    size_t mCurrentIndex = 0;
    bool _isFinished = false;
};

}  // namespace orvel::letUsDraw

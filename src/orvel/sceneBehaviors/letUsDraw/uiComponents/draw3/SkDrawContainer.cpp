/*
 * Takes a picture apart and lets its parts be painted one after another on the lower board, each
 * flying into a small copy of the picture on the upper one. Key parts sit in that frame from the
 * start. After the last part the boards give way to the movie itself, which grows from the frame's
 * place to the middle of the page and plays; then a tap on it says the sound of the question. The
 * parts change parent on the way, between this container and the frame, and restart brings them
 * back.
 */
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw3/SkDrawContainer.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/views/SceneCommonUIConst.h"

namespace orvel::letUsDraw {
namespace {

constexpr QSizeF PAGE{1024, 768}, FRAME{305, 175};
constexpr QPointF UPPER_BOARD{345.5, 66}, LOWER_BOARD{178, 295};
/// The top of the upper board is kept for a heading.
constexpr double FRAME_DROP = 8;
constexpr double FLIGHT_SECONDS = 0.4;

// The place in the slot list serves as depth. A name that is not in the list gets the list's size,
// and so lies in front of all that are.
int rankOf(const rt::Armature& armature, const QString& slot) {
    const auto& all = armature.data()->slots;
    return int(std::ranges::find(all, slot, &rt::SkeletonData::Slot::name) - all.begin());
}

}  // namespace

SkDrawContainer::SkDrawContainer(rt::DisplayObject::Ptr imgUp, rt::DisplayObject::Ptr imgDown,
                                 plumo::SUSkeletonMovie::Ptr shine, const QuestionVO& question)
    : ColouringBoard(question, std::move(shine)),
      mImageUp(std::move(imgUp)),
      mImageDown(std::move(imgDown)) {}

void SkDrawContainer::onInit() {
    ColouringBoard::onInit();
    mImageUp->setPosition(UPPER_BOARD);
    mImageDown->setPosition(LOWER_BOARD);
    mSkMovie = pictureOf(*_question.questionStem);
    // Measured before takeParts takes bones out of the movie, so that it covers the whole picture.
    _size = mSkMovie->getBounds().size();
    addChild(mImageUp);
    addChild(mImageDown);
    addChild(mSkMovieContainer);
    addChild(mSkMovie);
    takeParts();
    placeFrame();
    onRelease(
        *mSkMovie, _life, [this] { oneSound().play(soundOf(_question.questionStem->soundPath)); },
        [this] { return _isFinished; });
    onEveryReset(_life, [this] { mSkMovie->stop(false); });
}

void SkDrawContainer::takeParts() {
    rt::Armature& armature = *mSkMovie->armature();
    // This start value counts only for a question without components; the first part replaces it.
    QPointF margin(-1, -1);
    for (const QuestionComponentVO::Ptr& component : _question.questionComponents) {
        const auto coloured = BonePicture::takenFrom(armature, component->text + "1", *mSkMovie);
        const auto outline = BonePicture::takenFrom(armature, component->text, *mSkMovie);
        margin = _parts.empty() ? coloured.bounds.topLeft()
                                : QPointF(std::min(margin.x(), coloured.bounds.x()),
                                          std::min(margin.y(), outline.bounds.y()));
        addPart(*component, coloured, outline);
    }
    _sizeWithMargin = _size + QSizeF(margin.x(), margin.y());
}

void SkDrawContainer::addPart(const QuestionComponentVO& component, const BonePicture& coloured,
                              const BonePicture& outline) {
    const int rank = rankOf(*mSkMovie->armature(), component.text);
    const auto item = std::make_shared<SkDraw3Item>(coloured, outline, rank, component.isKey);
    // The callback need not say which part was painted: the open parts are shown one at a time,
    // and onPainted takes the current one.
    addCanvas(item->pencil(), [this] { onPainted(); });
    addChild(item);
    // Notes the index the part is about to get. With a key part in the middle of three,
    // mIndexToDraw becomes 0, 2.
    if (!component.isKey) mIndexToDraw.push_back(_parts.size());
    _parts.push_back({item, soundOf(component.soundPath)});
}

// One scale serves both directions, so the picture keeps its shape. A size of 610 by 300 fits the
// 305 by 175 frame as 305 by 150, which gives a scale of 0.5; it is then centred on the upper
// board and moved down by 8.
void SkDrawContainer::placeFrame() {
    const QSizeF framed = _sizeWithMargin.scaled(FRAME, Qt::KeepAspectRatio);
    const QPointF middle = mImageUp->getBounds().center();
    mSkMovieContainer->setScale(framed.width() / _sizeWithMargin.width());
    mSkMovieContainer->setPosition(middle.x() - framed.width() / 2,
                                   middle.y() - framed.height() / 2 + FRAME_DROP);
}

void SkDrawContainer::restart() {
    _isFinished = false;
    mSkMovie->setCurtMovement("animation");
    // The hidden movie waits exactly where the frame is, so that it can take the frame's place
    // unnoticed when it starts to grow.
    mSkMovie->setTransformation(mSkMovieContainer->transformation());
    showBoards(true);
    for (const auto& [item, sound] : _parts) {
        // Must come before putIntoFrame, which marks key parts as coloured again.
        item->reset();
        item->setVisible(item->isAutoShow);
        // Open parts may still sit in the frame from the last round, and addChild takes them back
        // into this container.
        item->isAutoShow ? putIntoFrame(item) : addChild(item);
    }
    mCurrentIndex = 0;
    if (!mIndexToDraw.empty()) showCurrent();
}

void SkDrawContainer::showBoards(bool areShown) {
    mImageUp->setVisible(areShown);
    mImageDown->setVisible(areShown);
    mSkMovieContainer->setVisible(areShown);
    mSkMovie->setVisible(!areShown);
}

void SkDrawContainer::putIntoFrame(const SkDraw3Item::Ptr& item) {
    item->setComplete();
    // The frame scales its children itself, so the small scale and page position from the flight
    // are replaced by full size and the part's own place in the picture.
    item->setScale(1);
    item->setPosition(item->origin.x(), item->origin.y());
    mSkMovieContainer->addChild(item);
    // Parts arrive in the order of painting, not of depth, so they are sorted after each arrival.
    // The casts require that the frame holds nothing but SkDraw3Item.
    mSkMovieContainer->sortChildren(
        [](const rt::DisplayObject& one, const rt::DisplayObject& other) {
            return static_cast<const SkDraw3Item&>(one).index <
                   static_cast<const SkDraw3Item&>(other).index;
        });
}

void SkDrawContainer::showCurrent() {
    SkDraw3Item& item = *current().item;
    // Half the extent back from the middle: for a middle at 512, 500 and a part of 200 by 100 the
    // corner is 412, 450.
    const QPointF corner = getRectToShowDraw().center() - item.extent() / 2;
    item.setPosition(corner);
    item.setVisible(true);
}

void SkDrawContainer::onPainted() {
    // The outline gives way at once, so the sparkle plays over the coloured image.
    current().item->setComplete();
    proceed([this] {
        PageSteps feedback = steps();
        sparkle(feedback, current().item->pencil()).then([this] { flyIntoFrame(); }).run();
    });
}

void SkDrawContainer::flyIntoFrame() {
    proceed([this] {
        const auto [item, sound] = current();
        // The part still lies in this container, so its goal is its origin seen through the frame:
        // with the frame at 100, 50 and a scale of 0.5, an origin of 40, 20 becomes 120, 60.
        // putIntoFrame then shows it at the same spot and size, without a jump.
        const QPointF goal = mSkMovieContainer->transformation().map(item->origin);
        const double scale = mSkMovieContainer->scaleX();
        // A part already in the frame has the frame's coordinates, where this goal would be wrong,
        // so it is not flown again.
        const bool hasLanded = item->parent() != this;
        oneSound().play(sound);
        steps()
            .tween(hasLanded ? nullptr : item, FLIGHT_SECONDS,
                   {{"x", goal.x()}, {"y", goal.y()}, {"scaleX", scale}, {"scaleY", scale}})
            .then([this] { putIntoFrame(current().item); })
            .await(until([this] { return !oneSound().plays(current().sound); }))
            .then([this] { showNext(); })
            .run();
    });
}

void SkDrawContainer::showNext() {
    // Stops at the last index instead of stepping past it, so current() stays valid until restart.
    if (mCurrentIndex + 1 == mIndexToDraw.size()) return growPicture();
    ++mCurrentIndex;
    rest();
    playEffect(Effect::NEXT_QUESTION);
    showCurrent();
}

void SkDrawContainer::growPicture() {
    showBoards(false);
    dispatchEventWith(ON_DRAW_ALL_COMPLETE);
    proceed([this] {
        // Half of what the page leaves free: a size of 424 by 368 gives 300 by 200 as the upper
        // left corner.
        const QSizeF around = (PAGE - _sizeWithMargin) / 2;
        steps()
            .tween(mSkMovie, FLIGHT_SECONDS,
                   {{"x", around.width()},
                    {"y", around.height()},
                    {"scaleX", _sizeWithMargin.width() / _size.width()},
                    {"scaleY", _sizeWithMargin.height() / _size.height()}})
            .then([this] { playPicture(); })
            .run();
    });
}

// Both the sound and the movie have to end before the picture counts as finished. _isFinished is
// set ahead of the event, so taps already work for whoever receives it.
void SkDrawContainer::playPicture() {
    const auto tell = [this] {
        rest();
        _isFinished = true;
        dispatchEventWith(ON_PLAY_COMPLETE_SOUND_END);
    };
    proceed([this, tell] {
        mSkMovie->play(1);
        steps()
            .hear("complete", GO_ON)
            .await(until([this] { return !mSkMovie->isPlaying(); }))
            .then(tell)
            .run();
    });
}

}  // namespace orvel::letUsDraw

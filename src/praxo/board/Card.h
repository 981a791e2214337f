#pragma once

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "runtime/display/TouchLock.h"
#include "runtime/text/TextField.h"

namespace praxo::board {

enum class Look { Normal, Touched, Placed, Conflict, Right, Wrong };

/// How a dragged card hangs on the finger: by the middle of its width, and this far down.
struct Hold {
    double shareAbove = 1;
    /// Its top stays below this.
    std::optional<double> ceiling{};
};

/// A tile, a slot or an item to join, with a text or a picture. Its layout has
///
/// - "bg" with a frame for each look, named "normal", "touched", "placed" … ;
/// - payloads of the same names with the colour of the text. What is missing is as in "normal";
/// - perhaps the text "txt", and the cross "wrong".
class Card : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<Card>;
    static constexpr double PICTURE_SHARE = 0.92;

    void onCreateComplete() override;

    Look look() const { return _look; }
    virtual void showLook(Look look);
    /// A step of blinking: odd ones hide what it shows.
    virtual void WrongShow(int step);
    /// For a slot: whether a tile lies on it.
    virtual void setCovered(bool isCovered) { setVisible(!isCovered); }

    /// Its text, or the name of its picture.
    const QString& content() const { return _content; }
    void setText(const QString& text);
    rt::TextField::Ptr textField() const { return getItem<rt::TextField>("txt"); }
    /// A null movie leaves the frame empty.
    void addImg(const QString& name, const shellui::SUSkeletonMovie::Ptr& movie);
    void clearImg();
    void playImg();

    /// Of its frame, in the parent.
    QRectF area() const { return {corner(), _size * scaleX()}; }
    QPointF corner() const { return {x(), y()}; }
    /// Frames and text keep their margins; a text beside the frame stays as it is.
    void resize(double width);

    /// A card that glides there already goes on.
    void putAt(QPointF place);
    /// It takes no touches for so many milliseconds, after which `done` is called.
    void glideTo(QPointF place, double seconds, qint64 lockMs, std::function<void()> done = {});
    bool isGliding() const { return _goal.has_value(); }
    /// At its goal, without a call.
    void endGlide();
    /// The finger is in the parent's space.
    void hangOn(QPointF finger, const Hold& hold);
    void moveOnTop();

    void dispose() override;

protected:
    shellui::SUContainer::Ptr frames() const { return getItem<shellui::SUContainer>("bg"); }
    QSizeF size() const { return _size; }

private:
    void showFrame(const QString& name);
    void showCross(bool isShown);

    Look _look = Look::Normal;
    QSizeF _size;
    QString _content;
    shellui::SUSkeletonMovie::Ptr _movie;
    std::optional<QPointF> _goal;
    rt::TouchLock _glideLock;
    rt::Lifetime _glideLife;
};

using Cards = std::vector<Card::Ptr>;

/// The largest size, up to the one given, at which every text fits.
void shareFontSize(const Cards& cards, double largest);

}  // namespace praxo::board

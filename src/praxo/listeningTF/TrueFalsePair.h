#pragma once

#include "learning/exercise/ExerciseCell.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Sprite.h"

namespace praxo::listeningTF {

/// The two icons of a statement. A finger on one chooses it, or takes that choice back; the pair
/// then sends "change". When it turns out that the finger scrolls, all is as before.
class TrueFalsePair : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<TrueFalsePair>;
    /// The numbers are those of the record.
    enum class Choice { False = -1, None = 0, True = 1 };

    /// How the names of the icons' frames begin in the atlas.
    TrueFalsePair(const learning::Component& statement, const rt::TextureAtlas& atlas,
                  const QString& trueFrames, const QString& falseFrames);

    QSizeF iconSize() const { return {_true->width(), _true->height()}; }
    /// The true icon stands at the origin; the tick's place is counted from the key icon.
    void arrange(double falseX, QPointF tickAt);
    const rt::Image::Ptr& tick() const { return _tick; }

    int codeID() const { return _codeID; }
    Choice key() const { return _key; }
    Choice choice() const { return _choice; }
    bool isRight() const { return _choice == _key; }
    /// Marks the key and a wrong choice, and takes no more touches.
    void show();

private:
    enum Frame { NORMAL, CHOSEN, CORRECT, WRONG };

    const rt::MovieClip::Ptr& icon(Choice side) const {
        return side == Choice::True ? _true : _false;
    }
    void choose(Choice choice);

    int _codeID;
    Choice _key;
    Choice _choice = Choice::None;
    Choice _former = Choice::None;  // before the finger came
    rt::MovieClip::Ptr _true, _false;
    rt::Image::Ptr _tick;
};

}  // namespace praxo::listeningTF

/*
 * Keeps the pupil's choice for one statement and shows it on two icons. Touches go through choose,
 * which stores the choice, redraws both icons and sends the change that the controller listens to.
 * At the end, show closes the pair and reveals the key.
 */
#include "praxo/listeningTF/TrueFalsePair.h"

#include "clientlib/shellui/Controls.h"
#include "praxo/reading/ReadingStyle.h"
#include "runtime/display/LastTap.h"

namespace praxo::listeningTF {

TrueFalsePair::TrueFalsePair(const learning::Component& statement, const rt::TextureAtlas& atlas,
                             const QString& trueFrames, const QString& falseFrames)
    : _codeID(statement.cid()),
      _key(statement.is_key ? Choice::True : Choice::False),
      _true(std::make_shared<rt::MovieClip>(atlas.getTextures(trueFrames))),
      _false(std::make_shared<rt::MovieClip>(atlas.getTextures(falseFrames))),
      _tick(reading::makeTick(atlas)) {
    for (const Choice side : {Choice::True, Choice::False}) {
        icon(side)->setName(side == Choice::True ? "true" : "false");
        shellui::onTouch(*icon(side), rt::TouchPhase::Began, _life, [this, side] {
            // Kept so that a cancelled touch can bring back what was chosen before it.
            _former = _choice;
            // A touch on the chosen icon clears it: with True chosen, the true icon gives None and
            // the false icon gives False.
            choose(side == _choice ? Choice::None : side);
            rt::LastTap::current().changeMeaning();
        });
        shellui::onTouch(*icon(side), rt::TouchPhase::Cancelled, _life,
                         [this] { choose(_former); });
        addChild(icon(side));
    }
    _tick->setVisible(false);
    addChild(_tick);
}

void TrueFalsePair::arrange(double falseX, QPointF tickAt) {
    _false->setX(falseX);
    // The false icon has to be in place first, since the tick may hang on it. With falseX 60 and a
    // tick offset of 2, the tick stands at 62 when the key is false and at 2 when it is true.
    _tick->setPosition(icon(_key)->x() + tickAt.x(), tickAt.y());
}

void TrueFalsePair::choose(Choice choice) {
    _choice = choice;
    for (const Choice each : {Choice::True, Choice::False})
        icon(each)->setCurrentFrame(each == _choice ? CHOSEN : NORMAL);
    // Also sent when a cancelled touch restores the former choice, so listeners can correct what
    // they made of the first change.
    dispatchEventWith(rt::events::CHANGE);
}

void TrueFalsePair::show() {
    setTouchable(false);
    // The key is drawn second on purpose: when the choice equals the key, CORRECT replaces the
    // WRONG set here.
    if (_choice != Choice::None) icon(_choice)->setCurrentFrame(WRONG);
    icon(_key)->setCurrentFrame(CORRECT);
    _tick->setVisible(isRight());
}

}  // namespace praxo::listeningTF

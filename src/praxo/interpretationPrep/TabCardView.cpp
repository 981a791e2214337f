/*
 * Draws one tab as a title over a grey or a white face, and reports a finger lifted from it as
 * CLICKED. setExerciseCell() finds the title and shrinks it to fit; the panel may later set a
 * smaller size and the width of the face. Everything is laid out around x = 0, so the tab is
 * placed by its middle.
 */
#include "praxo/interpretationPrep/TabCardView.h"

#include "runtime/display/Touch.h"
#include "text/model/FontFit.h"

#include <QRegularExpression>

namespace praxo::interpretationPrep {

namespace {

constexpr QSizeF TITLE_BOX(180, 40);
constexpr double WIDEST_TITLE = 174;
constexpr int TITLE_SIZE = 26;
constexpr int SMALLEST_SIZE = 4;
/// The panel hides the bottom of a tab that is not chosen.
constexpr double TITLE_LIFT = 3;
constexpr double CHOSEN_LIFT = 10;

}  // namespace

void TabCardView::onCreateComplete() {
    _title = std::make_shared<rt::TextField>(TITLE_BOX.width(), TITLE_BOX.height(), "", "Arial",
                                             TITLE_SIZE, 0x666666);
    _title->setPosition(-TITLE_BOX.width() / 2, -TITLE_LIFT);
    _title->setWordWrap(false);
    // The title lies over the "touch" part and would otherwise catch the fingers meant for it.
    _title->setTouchable(false);
    addChild(_title);
    getItem("touch")->on(rt::events::TOUCH, _life, [this](const rt::TouchEvent& event) {
        if (event.touch(*this, rt::TouchPhase::Ended)) dispatchEventWith(CLICKED, true);
    });
}

void TabCardView::setFaceWidth(double width) {
    for (const char* const part : {"grey", "white", "touch"}) {
        getItem(part)->setWidth(width);
        getItem(part)->setX(-width / 2);
    }
}

void TabCardView::setExerciseCell(const learning::ExerciseCell& cell) {
    _cell = cell;
    static const QRegularExpression brackets(R"(\[([^\]]*)\])");
    const auto title = brackets.match(cell.question.text);
    // "[News] Read this" gives "News". Without brackets index 0 gives "1", so the index must be
    // set before this call.
    _title->setText(title.hasMatch() ? title.captured(1) : QString::number(index + 1));
    const auto fits = [this](int size) {
        // Measuring needs the size to be applied, so each try changes the title itself.
        setFontSize(size);
        return _title->textBounds().width() <= WIDEST_TITLE;
    };
    text::shrinkFontUntil(TITLE_SIZE, fits, SMALLEST_SIZE);
}

void TabCardView::show(bool isChosen) {
    // A smaller y is higher up: with normalY at -34 the chosen tab stands at -44.
    setY(normalY - (isChosen ? CHOSEN_LIFT : 0));
    getItem("grey")->setVisible(!isChosen);
    getItem("white")->setVisible(isChosen);
}

}  // namespace praxo::interpretationPrep

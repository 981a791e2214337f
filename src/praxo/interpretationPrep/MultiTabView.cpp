/*
 * Shows one cell of an exercise at a time, chosen by its tab. setApp() must come first, as it
 * creates the player and the text views that the rest relies on. setExerciseCells() then builds
 * the tabs, spreads them over the row and shows the first. Each choice goes through showAtIndex(),
 * which restacks the tabs and lays out the content from top to bottom: sound and question, line,
 * then the scrolling body.
 */
#include "praxo/interpretationPrep/MultiTabView.h"

#include "text/model/FontFit.h"
#include "text/parser/VisualParser.h"

#include <QRegularExpression>

namespace praxo::interpretationPrep {

namespace {

constexpr double ROW_X = 23.5;
constexpr double ROW_WIDTH = 753;
constexpr size_t FEW_TABS = 4;
constexpr double WIDTH_OF_FEW = 183;
constexpr double GAP = 3;
constexpr double ROOM_BESIDE_TITLE = 16;
constexpr double TAB_Y = -34;

constexpr double TEXT_SIZE = 26;
constexpr double LEADING = 9;
constexpr double TEXT_X = 40;
constexpr double TEXT_WIDTH = 720;
constexpr double ROOM_BELOW_TEXT = 6;
constexpr double AREA_GAP = 20;
constexpr double BODY_WIDTH = 740;
constexpr double BODY_BOTTOM = 460;
constexpr double SOUND_X_ALONE = 364;
constexpr double SOUND_X_BESIDE_TEXT = 30;
constexpr double TEXT_X_BESIDE_SOUND = 107;
constexpr double TEXT_WIDTH_BESIDE_SOUND = 655;

/// The skin has its own names for the parts that a PromptPlayer takes.
struct SoundParts : shellui::ISUContainer {
    explicit SoundParts(const shellui::SUContainer& sound) : sound(sound) {}
    rt::DisplayObject::Ptr getItem(const QString& name) const override {
        // "btnPlay" becomes "btn", and any other name becomes "mc".
        return sound.getItem(name == "btnPlay" ? "btn" : "mc");
    }
    const shellui::SUContainer& sound;
};

std::shared_ptr<rt::NativeTextRenderer> newText() {
    rt::TextFormat format;
    format.font = "Arial";
    format.size = TEXT_SIZE;
    format.color = 0x666666;
    format.leading = LEADING;
    const auto view = std::make_shared<rt::NativeTextRenderer>();
    view->setFormat(format);
    view->setHtml(true);
    view->setWordWrap(true);
    return view;
}

void fill(rt::NativeTextRenderer& view, const QString& markup, double width) {
    view.setText(text::ParserUtils::parse(markup, text::VisualParser()));
    // The width must be set before the height is measured, because it decides where the lines
    // wrap.
    view.setWidth(width);
    view.setHeight(view.textHeight() + ROOM_BELOW_TEXT);
}

}  // namespace

void MultiTabView::setApp(LearningBaseApp& app) {
    _app = &app;
    _sound.emplace(app.soundManager(), SoundParts(*getItem<SUContainer>("sound")),
                   PromptPlayer::Button::Restarts);
    _question = newText();
    _body = newText();
    // The box is empty for now; showContent() sets it for each cell, since it depends on the
    // height of the question.
    _bodyArea = std::make_shared<ScrollArea>(QRectF(), getItem("in"), getItem("out"));
    _bodyArea->addChild(_body);
    addChild(_question);
    addChild(_bodyArea);
}

void MultiTabView::setExerciseCells(const std::vector<learning::ExerciseCell>& cells) {
    for (const auto& tab : std::exchange(_tabs, {}))
        tab->removeFromParent(true);
    const int count = int(cells.size());
    for (int i = 0; i < count; ++i) {
        const auto tab = _app->uiFactory().createComponetByName<TabCardView>("TabCardView");
        // Set before the cell, whose title falls back on the index when the question has no
        // brackets.
        tab->index = i;
        tab->normalY = TAB_Y;
        tab->setExerciseCell(cells[i]);
        tab->on(TabCardView::CLICKED, _life, [this, i] {
            if (i != _chosen) showAtIndex(i);
        });
        _tabs.push_back(tab);
    }
    placeTabs();
    showAtIndex(0);
}

/// A few tabs are equally wide. More would hide each other's titles, so each has the width that its
/// own needs.
void MultiTabView::placeTabs() {
    // Starts from the smallest size that a tab chose for its own title, so no title grows again
    // and all end up alike.
    double fontSize = TEXT_SIZE;
    for (const auto& tab : _tabs)
        fontSize = std::min(fontSize, tab->fontSize());
    double free = 0;
    // Tries a size on all tabs and leaves in `free` what the titles do not use; the code below
    // relies on both effects. Five titles of 600 in total leave 153, which is enough for 5 * 16 =
    // 80, and each tab then gets 30.6 of room.
    const auto fits = [&](int size) {
        free = ROW_WIDTH;
        for (const auto& tab : _tabs) {
            tab->setFontSize(size);
            free -= tab->titleWidth();
        }
        return free >= double(_tabs.size()) * ROOM_BESIDE_TITLE;
    };
    text::shrinkFontUntil(int(fontSize), fits);

    const bool areFew = _tabs.size() <= FEW_TABS;
    const double room = free / double(_tabs.size());
    double x = ROW_X;
    for (const auto& tab : _tabs) {
        // Four tabs of 183 take 732 of the 753. Wider sets fill the row exactly, as the titles and
        // their shares of the free room add up to it.
        const double width = areFew ? WIDTH_OF_FEW : tab->titleWidth() + room;
        // A tab's x is its middle: the first of a few stands at 23.5 + 91.5 = 115, with a face 180
        // wide.
        tab->setX(x + width / 2);
        tab->setFaceWidth(width - GAP);
        x += width;
    }
}

void MultiTabView::showAtIndex(int index) {
    // Also covers an exercise without cells, where index 0 does not exist.
    if (index < 0 || index >= std::ssize(_tabs)) return;
    _chosen = index;
    stackTabs(index);
    showContent(_tabs[index]->exerciseCell());
}

/// The chosen tab lies on the panel, the others behind it: the farther away, the deeper.
void MultiTabView::stackTabs(int chosen) {
    // Sorted as a copy, because _tabs must stay in index order for showAtIndex() and placeTabs().
    auto tabs = _tabs;
    std::ranges::stable_sort(tabs, {},
                             [chosen](const auto& tab) { return std::abs(tab->index - chosen); });
    for (const auto& tab : tabs) {
        tab->showNormal();
        // Each tab goes to the very bottom and pushes the earlier ones up. With four tabs and 1
        // chosen the order is 1, 0, 2, 3, so 3 ends up deepest.
        addChildAt(tab, 0);
    }
    _tabs[chosen]->showChosen();
    // Lifts the chosen tab above the panel's own parts. The question and the body follow, or the
    // tab could cover them.
    addChild(_tabs[chosen]);
    addChild(_question);
    addChild(_bodyArea);
}

void MultiTabView::showContent(const learning::ExerciseCell& cell) {
    const double bottom = showQuestion(cell.question);
    QString body;
    for (const learning::Component& component : cell.components)
        body += component.text;
    fill(*_body, body, TEXT_WIDTH);
    const double top = bottom + AREA_GAP;
    // The body gets what is left down to 460: a question ending at 100 gives a top of 120 and a
    // height of 340. A question that leaves no room gives a height of 0, not a negative one.
    _bodyArea->setBox({TEXT_X, top, BODY_WIDTH, std::max(BODY_BOTTOM - top, 0.0)});
    _bodyArea->scrollToTop();
    _bodyArea->setVisible(!body.isEmpty());
    getItem("line")->setY(bottom + AREA_GAP / 2);
    getItem("line")->setVisible(!body.isEmpty() && bottom > 0);
}

double MultiTabView::showQuestion(const learning::Question& question) {
    static const QRegularExpression brackets(R"(\[[^\]]*\])");
    // The first bracketed part already serves as the tab's title, so the brackets and what they
    // hold are left out here.
    const QString text = QString(question.text).remove(brackets);
    const bool hasSound = !question.sound.isEmpty();
    const auto button = getItem("sound");
    _sound->setSound(question.sound);
    button->setVisible(hasSound);
    button->setX(text.isEmpty() ? SOUND_X_ALONE : SOUND_X_BESIDE_TEXT);

    fill(*_question, text, hasSound ? TEXT_WIDTH_BESIDE_SOUND : TEXT_WIDTH);
    _question->setPosition(hasSound ? TEXT_X_BESIDE_SOUND : TEXT_X, AREA_GAP);
    _question->setVisible(!text.isEmpty());
    return std::max(hasSound ? button->y() + button->height() : 0,
                    text.isEmpty() ? 0 : _question->y() + _question->height());
}

void MultiTabView::dispose() {
    // The player was built on parts of this container, so it goes before they are disposed of.
    // stopSound() must not be called after this.
    _sound.reset();
    _tabs.clear();
    SUContainer::dispose();
}

}  // namespace praxo::interpretationPrep

/*
 * Keeps a passage with blanks and, beside it, the word that each blank holds. createTemp builds
 * both and has to run before the methods that use the passage, as they do not check for it.
 * getBlockOnTouch finds the blank for a word and fill puts it there; a tap on a blank, or a new
 * word for it, sends the old one out through back and onBackItem. checkRight locks the right
 * words, which back and resetData then leave alone.
 */
#include "praxo/readAndMath/AnswerBoard.h"

#include "text/parser/ParagraphParser.h"

#include <QLineF>

namespace praxo::readAndMath {

namespace {

constexpr QRectF BOX(420, 130, 540, 530);
constexpr QPointF TEXT_AT(10, 14);
constexpr double TEXT_WIDTH = 508;
constexpr double BACK_STEP = 10;

const text::DefaultStyleFactory ReadAndMathStyle{.defaultTextColor = reading::TEXT_COLOR,
                                                 .defaultFontSize = 26,
                                                 .defaultMonospacedFont = "Arial"};

QStringList piecesOf(const reading::Cells& cells) {
    QStringList pieces;
    for (const learning::ExerciseCell& cell : cells)
        pieces += reading::withPlainSpaces(cell.question.text);
    return pieces;
}

}  // namespace

QStringList AnswerBoard::keysOf(const reading::Cells& cells) {
    text::ReadAndMatchParser parser;
    parser.parse(piecesOf(cells).join(""));
    return text::ReadAndMatchBlockManager(parser.blocks()).getRights();
}

AnswerBoard::AnswerBoard(const rt::DisplayObject::Ptr& thumb, const rt::DisplayObject::Ptr& track)
    : RollingArea(BOX, thumb, track) {
    setName("passage");
    backStep = BACK_STEP;
    _finger.carries = false;
    _finger.onDrop = [this](const rt::FingerFollower::Grip& grip) {
        // A tap counts only if it starts and ends on the same blank, so a drag across the passage
        // takes no word out.
        const int blank = _passage->blankAt(grip.start);
        if (blank != NONE && blank == _passage->blankAt(grip.global)) back(blank);
    };
}

void AnswerBoard::createTemp(rt::TextureAtlas::Ptr atlas, const reading::Cells& cells) {
    jumpToTop();
    removeItems(true);
    _atlas = std::move(atlas);
    _passage = std::make_shared<reading::BlankText>(piecesOf(cells), text::ReadAndMatchParser(),
                                                    ReadAndMathStyle, TEXT_WIDTH);
    _passage->setPosition(TEXT_AT);
    _words.assign(size_t(_passage->count()), nullptr);
    addChild(_passage);
    _finger.watch(_passage);
}

QStringList AnswerBoard::rightVec() const {
    QStringList keys;
    for (int blank = 0; blank < _passage->count(); ++blank)
        keys += _passage->blank(blank).correct;
    return keys;
}

QStringList AnswerBoard::answer() const {
    QStringList words;
    for (const auto& item : _words)
        words += item ? item->word() : QString();
    return words;
}

int AnswerBoard::getBlockOnTouch(const ChoiceItem& item) {
    const QRectF word = item.getBounds(_passage.get());
    // Only the part of the word inside the board can hit a blank, but the distance is taken from
    // the middle of the whole word. With middles 30 and 18 away, the second blank wins.
    const QRectF inView = word & getBounds(_passage.get());
    int target = NONE;
    double nearest = std::numeric_limits<double>::max();
    for (int blank = 0; blank < _passage->count(); ++blank) {
        if (isLocked(blank)) continue;
        for (const QRectF& box : _passage->boxesOf(blank)) {
            const double distance = QLineF(box.center(), word.center()).length();
            if (!box.intersects(inView) || distance >= nearest) continue;
            nearest = distance;
            target = blank;
        }
    }
    _passage->highlight(target);
    return target;
}

int AnswerBoard::getFirstEmptyBlock() const {
    const auto empty = std::ranges::find(_words, nullptr);
    return empty == _words.end() ? NONE : int(empty - _words.begin());
}

void AnswerBoard::fill(int blank, const ChoiceItem::Ptr& item) {
    // The former word goes back first, or it would be lost when the entry is overwritten. back
    // leaves a locked word in place, so fill must not be called for a locked blank.
    back(blank);
    _words[size_t(blank)] = item;
    item->setVisible(false);
    _passage->fill(blank, item->word());
    if (getFirstEmptyBlock() == NONE) dispatchEventWith(EX_FINISH);
}

void AnswerBoard::back(int blank) {
    if (!_words[size_t(blank)] || isLocked(blank)) return;
    // The entry is cleared before onBackItem runs, so the callback already finds the blank without
    // a word.
    onBackItem(std::exchange(_words[size_t(blank)], nullptr));
    _passage->empty(blank);
    dispatchEventWith(EX_NOT_FINISH);
}

void AnswerBoard::adjustScrollVer(int blank) {
    const std::vector<QRectF> boxes = _passage->boxesOf(blank);
    if (boxes.empty()) return;
    // Box positions count from the passage, which starts 14 below the top: a blank from 100 to 130
    // is shown as 114 to 144.
    rollToShow(TEXT_AT.y() + boxes.front().top(), TEXT_AT.y() + boxes.back().bottom());
}

bool AnswerBoard::checkRight() {
    _finger.letGo();
    const QStringList words = answer();
    const QStringList keys = rightVec();
    for (int blank = 0; blank < _passage->count(); ++blank) {
        // Words are compared as text, so two equal words may change places. Blanks locked earlier
        // are skipped and get no second tick.
        if (!_words[size_t(blank)] || isLocked(blank) || words[blank] != keys[blank]) continue;
        _words[size_t(blank)]->right = true;
        _passage->showRight(blank, reading::makeTick(*_atlas));
    }
    jumpToTop();
    return words == keys;
}

void AnswerBoard::showAnswer() {
    for (int blank = 0; blank < _passage->count(); ++blank)
        if (!isLocked(blank)) _passage->showKey(blank, _passage->blank(blank).correct);
}

void AnswerBoard::resetData() {
    for (int blank = 0; blank < _passage->count(); ++blank) {
        if (isLocked(blank)) continue;
        // onBackItem is not called, so the list has to take the words back itself, as
        // ChoiceBoard::resetData does.
        _words[size_t(blank)] = nullptr;
        _passage->empty(blank);
    }
}

}  // namespace praxo::readAndMath

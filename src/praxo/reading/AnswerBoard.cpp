/*
 * Shows lines with one blank each and lets the options of a blank open and close beneath its line.
 * All lines form one BlankText, and the number of a blank is also the index and id of its group,
 * which ties taps, texts and lists together. A tap on an option fills its blank and closes the
 * list; a tap on a blank only toggles the list. After a check, right groups are locked, and
 * reset() deals with the others.
 */
#include "praxo/reading/AnswerBoard.h"

#include "praxo/reading/ReadingEvent.h"
#include "runtime/base/Error.h"
#include "runtime/display/LastTap.h"
#include "text/parser/ParagraphParser.h"

namespace praxo::reading {

namespace {

constexpr double ROOM_ABOVE_LINES = 6;

}  // namespace

AnswerBoard::AnswerBoard() : SidePanel(MAX_X) {
    _finger.carries = false;
    _finger.onTap = [this](const rt::FingerFollower::Grip& grip) { onTap(grip.global); };
}

void AnswerBoard::onCreateComplete() {
    SidePanel::onCreateComplete();
    _scrollContainer->keepsTimestamp = true;
}

void AnswerBoard::create(const Cells& lines, rt::TextureAtlas::Ptr atlas) {
    clear();
    _groups.clear();
    _atlas = std::move(atlas);
    QStringList texts;
    for (const learning::ExerciseCell& line : lines)
        texts += line.question.text + '\n';
    _lines =
        std::make_shared<BlankText>(texts, text::ReadingParser(), ReadingStyle, AnswerItem::WIDTH);
    _lines->setY(ROOM_ABOVE_LINES);
    _scrollContainer->addChild(_lines);
    // Groups are looked up by blank number, so each line must bring exactly one blank in total; a
    // different count would pair blanks with the wrong options.
    if (_lines->count() != std::ssize(lines)) throw rt::Error("a blank is lost in the markup");

    // The size is read before the new group is added, so the first line gets id 0, the second id
    // 1.
    for (const learning::ExerciseCell& line : lines)
        open(_groups.emplace_back(
            std::make_shared<AnswerItemGroup>(int(_groups.size()), line, *_atlas)));
    _finger.watch(_lines);
}

void AnswerBoard::onTap(QPointF global) {
    // Open lists are asked before the blanks. A closed list returns null and cannot catch the tap.
    for (const auto& group : _groups) {
        const auto item = group->getAnseItemByPoint(global);
        if (!item) continue;
        group->setSelectedItem(item);
        _lines->fill(group->id(), item->text());
        return updateAnswerBoard(group);
    }
    const int blank = _lines->blankAt(global);
    if (blank != BlankText::NONE) updateAnswerBoard(_groups[size_t(blank)]);
}

void AnswerBoard::updateAnswerBoard(const AnswerItemGroup::Ptr& group) {
    if (group->isRight()) return;
    rt::LastTap::current().changeMeaning();
    if (group->isOpen()) {
        close(group);
    } else {
        open(group);
        const double bottom = group->getBounds(_lines->parent()).bottom();
        _scrollContainer->rollToShow(bottom, bottom);
    }
    // Finished means chosen, not right. With three blanks and two choices the submit button is to
    // be hidden, even if the tap merely opened a list.
    const bool isFinished = std::ranges::all_of(
        _groups, [](const auto& each) { return each->selectedItem() != nullptr; });
    dispatchEventWith(isFinished ? ReadingEvent::SHOW_SUBMIT : ReadingEvent::HIDE_SUBMIT);
}

// Open and close check the state first, so callers may ask for either without hanging a list twice
// or taking down one that is not there.
void AnswerBoard::open(const AnswerItemGroup::Ptr& group) {
    if (!group->isOpen()) _lines->hang(group->id(), group);
}

void AnswerBoard::close(const AnswerItemGroup::Ptr& group) {
    if (group->isOpen()) _lines->takeDown(group->id(), group);
}

bool AnswerBoard::checkRight() {
    _finger.letGo();
    _scrollContainer->stopRoll();
    for (const auto& group : _groups) {
        // Groups found right earlier are skipped, or each further check would add another tick. A
        // wrong group keeps its list and its choice.
        if (group->isRight() || !group->checkRight()) continue;
        close(group);
        _lines->showRight(group->id(), makeTick(*_atlas));
    }
    return std::ranges::all_of(_groups, &AnswerItemGroup::isRight);
}

void AnswerBoard::reset(bool showKeys) {
    for (const auto& group : _groups) {
        if (group->isRight()) continue;
        showKeys ? close(group) : open(group);
        if (showKeys) _lines->showKey(group->id(), group->correct());
    }
    // Once the keys are shown the text takes no more taps; a reset for another try makes it
    // touchable again.
    _lines->setTouchable(!showKeys);
    _scrollContainer->jumpToTop();
}

}  // namespace praxo::reading

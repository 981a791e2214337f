/*
 * Keeps a row of slots and decides where a group of letters may go. A slot's place in the row
 * equals the correct index of its letter, and a put letter remembers that place. Testing changes
 * no slot; putting and clearing keep the slot's holder, the letter's index and the group's boxes
 * in step.
 */
#include "orvel/sceneBehaviors/segmentTheWord/AnswerBar.h"

#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/MergeBox.h"
#include "plumo/UIHelper.h"

namespace orvel::segmentTheWord {

namespace {

void addOnce(std::vector<LetterGroup*>& groups, LetterGroup* group) {
    if (std::ranges::find(groups, group) == groups.end()) groups.push_back(group);
}

}  // namespace

void AnswerBar::reset(const LetterGroup::List& groups, double scale, double gap,
                      double totalWidth) {
    std::vector<Letter::Ptr> letters;
    for (const auto& group : groups) {
        // Has to run while the old slots exist, because clearing a put letter writes to the slot
        // it remembers.
        clearGroup(*group);
        letters.insert(letters.end(), group->letters.begin(), group->letters.end());
    }
    // Slots are made in this order, so that slot 3 belongs to the letter with correct index 3,
    // whatever group it is in.
    std::ranges::sort(letters, {}, &Letter::correctIndex);

    removeChildren(true);
    _slots.clear();
    const double pitch = gap + ITEM_WIDTH;
    // The row has no gap after its last box, so one gap is added back. With a width of 1000, a gap
    // of 10, a pitch of 100 and 4 letters, it starts at (1000 + 10 - 400) / 2 = 305 and ends at
    // 695.
    const int start = plumo::UIHelper::half(totalWidth + gap - pitch * double(letters.size()));
    for (const Letter::Ptr& letter : letters)
        addSlot(*letter, start + pitch * letter->correctIndex, scale);
}

void AnswerBar::addSlot(const Letter& letter, double x, double scale) {
    const auto add = [&](const auto& view) {
        view->setX(x);
        view->setScale(scale);
        addChild(view);
        return view;
    };
    Slot& slot = _slots.emplace_back();
    slot.box = add(makeView<AnswerBox>());
    if (letter.group->component->isKey) slot.tip = add(makeView<TipLetter>(letter.letter));
}

std::vector<double> AnswerBar::getDesignX() const {
    std::vector<double> places;
    for (const Slot& slot : _slots)
        places.push_back(slot.box->x());
    return places;
}

// Letters with local indices 0 and 2 tried at 3 need slots 3 and 5. In a row of five, slot 5 is
// refused, so both flags stay false and only 3 is listed. A group still lying in the row counts as
// an occupant of its own slots.
DragTestVo AnswerBar::test(const LetterGroup& group, int start) const {
    DragTestVo result;
    for (const Letter::Ptr& letter : group.letters) {
        const int index = start + letter->localIndex;
        if (index < 0 || index >= std::ssize(_slots)) return result;
        const Slot& slot = _slots[index];
        if (slot.tip && slot.tip->visible() && slot.tip->letter != letter->letter) return result;
        result.putIndices.push_back(index);
        if (slot.held) addOnce(result.shouldReplaceGroup, slot.held->group);
    }
    result.canForcePut = true;
    result.canDirectPut = result.shouldReplaceGroup.empty();
    return result;
}

DragTestVo AnswerBar::testAllRelate(QPointF global, const Letter& activeLetter) {
    clearAllRelate();
    const auto under =
        std::ranges::find_if(_slots, [&](const Slot& slot) { return slot.box->covers(global); });
    if (under == _slots.end()) return {};
    // Counts back from the slot under the point to the group's start: a letter with local index 2
    // over slot 4 gives 2. The start may be negative, which test() refuses.
    const DragTestVo result =
        test(*activeLetter.group, int(under - _slots.begin()) - activeLetter.localIndex);
    // A refused group still lights the slots that were accepted before the refusal.
    for (const int index : result.putIndices)
        _slots[index].box->highlight();
    return result;
}

void AnswerBar::clearAllRelate() {
    for (const Slot& slot : _slots)
        slot.box->removeHighlight();
}

std::vector<int> AnswerBar::tryGetBestIndex(const LetterGroup& group) const {
    for (int start = 0; start < std::ssize(_slots); ++start)
        if (const DragTestVo result = test(group, start); result.canDirectPut)
            return result.putIndices;
    return {};
}

// Needs one index for each letter, as a result with canForcePut has. Groups already in these slots
// must be cleared first: the holder is overwritten here, and clearing them later would empty the
// slots of the new group.
void AnswerBar::putToAnswer(LetterGroup& group, const std::vector<int>& putIndices) {
    std::vector<AnswerBox::Ptr> boxes;
    for (const Letter::Ptr& letter : group.letters) {
        // The number of boxes gathered so far is also the position of this letter in its group.
        letter->answerGlobalIndex = putIndices[boxes.size()];
        Slot& slot = _slots[letter->answerGlobalIndex];
        slot.held = letter.get();
        boxes.push_back(slot.box);
        // The letter keeps its parent, so the box's origin is converted to that parent's
        // coordinates. The group must outlive the flight, as the callback refers to it.
        letter->moveTo(letter->parent()->globalToLocal(slot.box->localToGlobal({})),
                       [&group] { group.full(); });
    }
    group.boxList.assign(boxes.begin(), boxes.end());
    // Neighbouring letters share one merged box, which replaces the single boxes in the list.
    if (!group.isContinue()) return;
    const auto merged = makeView<MergeBox>();
    merged->cover(boxes);
    group.boxList = {merged};
}

void AnswerBar::clearGroup(LetterGroup& group) {
    // Acts on the box list, so it comes before the list is taken away.
    group.empty();
    for (const auto& box : std::exchange(group.boxList, {}))
        if (const auto merged = std::dynamic_pointer_cast<MergeBox>(box)) merged->takeApart();
    for (const Letter::Ptr& letter : group.letters)
        if (const int index = std::exchange(letter->answerGlobalIndex, -1); index >= 0)
            _slots[index].held = nullptr;
}

bool AnswerBar::isFinish() const {
    // An empty row would satisfy all_of, hence the first check.
    return !_slots.empty() && std::ranges::all_of(_slots, &Slot::held);
}

std::vector<LetterGroup*> AnswerBar::getWrongBox() const {
    std::vector<LetterGroup*> wrong;
    for (const Slot& slot : _slots)
        if (slot.held && !slot.held->group->isRight()) addOnce(wrong, slot.held->group);
    return wrong;
}

void AnswerBar::showTip() {
    for (const Slot& slot : _slots)
        if (slot.tip) slot.tip->setVisible(true);
}

}  // namespace orvel::segmentTheWord

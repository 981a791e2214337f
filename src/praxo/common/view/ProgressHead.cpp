/*
 * Moves the bar and the head together, measuring from the head's first place so that repeated
 * calls do not add up.
 */
#include "praxo/common/view/ProgressHead.h"

namespace praxo {

namespace {

constexpr int AVATARS = 5;  // the guest's frame follows theirs

}  // namespace

ProgressHead::ProgressHead(const shellui::ISUContainer& parts)
    : _bar(parts.getItem<shellui::SUMaskProgressBar>("finishProgress")),
      _head(parts.getItem<rt::MovieClip>("head")),
      _startX(_head ? _head->x() : 0) {}

void ProgressHead::setHead(int avatar) {
    // Avatar 3 shows frame 2; 0 or 6 shows frame 5.
    if (_head) _head->setCurrentFrame(avatar >= 1 && avatar <= AVATARS ? avatar - 1 : AVATARS);
}

void ProgressHead::setProgress(int done, int total) {
    if (!_bar) return;
    // A total of 0 leaves the bar empty instead of dividing by it.
    _bar->setRatio(total > 0 ? double(done) / total : 0);
    if (_head) _head->setX(_startX + _bar->getProgressOffset());
}

}  // namespace praxo

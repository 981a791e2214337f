#pragma once

#include "pupil/pages/Pages.h"

/// What the pages have in common on which she joins things by lines.
namespace ways {

/// Things to be joined, by question: the i-th of one set belongs to the i-th of the next.
using Sets = std::vector<std::vector<rt::DisplayObject::Ptr>>;

/// The items of the line kit, of the cards, or of horns and blocks, whichever the page has.
Sets setsOnShow(const Reading& page);
/// By drags and by taps in turn. With `mixesUp` the first two of the first set change partners.
void linkAll(const Reading& page, const Sets& sets, bool mixesUp = false);
/// Links, submits, and waits for the answers, which she asks for after a wrong submit.
void playLinking(const Reading& page, const Thing& answer);

}  // namespace ways

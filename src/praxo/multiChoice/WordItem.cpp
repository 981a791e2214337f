/*
 * Fills options that are a line of text or a true-or-false picture, and colours the line to suit
 * its frame. Lines get their data first; shareFontSize() then brings them to a common size.
 */
#include "praxo/multiChoice/WordItem.h"

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "runtime/display/MovieClip.h"

namespace praxo::multiChoice {

namespace {

constexpr int LARGEST_SIZE = 34;

}  // namespace

void WordItem::setCurtData(const learning::Component& option) {
    OptionItem::setCurtData(option);
    // A subclass with another kind of "txt" draws the text itself.
    if (field()) field()->setText(option.text);
}

// Leaves the field at the largest size, so setFontSize() has to follow, as it does in
// shareFontSize().
int WordItem::calFontSize() {
    setFontSize(LARGEST_SIZE);
    return int(field()->fittedFontSize());
}

void WordItem::setFontSize(int size) {
    field()->setFontSize(size);
}

void WordItem::shareFontSize(const Options& options) {
    std::vector<WordItem*> lines;
    for (const auto& option : options)
        if (auto* line = dynamic_cast<WordItem*>(option.get())) lines.push_back(line);
    int size = std::numeric_limits<int>::max();
    for (WordItem* line : lines)
        size = std::min(size, line->calFontSize());
    for (WordItem* line : lines)
        line->setFontSize(size);
}

void WordItem::showFrame(Frame frame) {
    OptionItem::showFrame(frame);
    setTextColor(frame == Frame::Right ? TEXT_COLOR_WHEN_RIGHT : TEXT_COLOR);
}

void WordItem::setTextColor(quint32 color) {
    field()->setColor(color);
}

void TFItem::setCurtData(const learning::Component& option) {
    OptionItem::setCurtData(option);
    // Any text other than "T" shows the second frame.
    getItem<rt::MovieClip>("tf")->setCurrentFrame(option.text == "T" ? 0 : 1);
}

void TFItem::playChild() {
    if (const auto movie = getItem<shellui::SUSkeletonMovie>("movie")) movie->play();
}

void TFItem::stopChild() {
    if (const auto movie = getItem<shellui::SUSkeletonMovie>("movie")) movie->stop();
}

}  // namespace praxo::multiChoice

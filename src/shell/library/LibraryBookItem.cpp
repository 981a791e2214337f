/*
 * Shows one book of the library as a tile with cover, name, mark and activity buttons. setData()
 * puts a book in and redraws all but the cover, which updateCover() sets separately. The update
 * methods read the states and links in the shared book, so they must be called again after these
 * change.
 */
#include "shell/library/LibraryBookItem.h"

using Mark = LibraryBook::Mark;

namespace {

// The values are the frame numbers of the button's clip, so their order matters.
enum ButtonFrame { Enabled, Disabled };

void setEnable(rt::MovieClip& button, bool isEnabled, bool isVisible) {
    button.setCurrentFrame(isEnabled ? Enabled : Disabled);
    button.setTouchable(isEnabled);
    button.setVisible(isVisible);
}

}  // namespace

void LibraryBookItem::onCreateComplete() {
    NamedTile::onCreateComplete();
    _cover = getItem<rt::Image>("cover");
    // Kept so that updateCover() can put it back when it is given no cover.
    _defaultCover = _cover->texture();
    _dlProgress = getItem<shellui::SUProgressBar>("dlProgress");
}

void LibraryBookItem::setData(const LibraryBook::Ptr& book) {
    _data = book;
    setShown(bool(book));
    // A tile without a book is hidden and keeps its old texts; the lookups below then find no
    // activity.
    if (!book) return;
    txtName()->setText(book->name);
    hidenDownloadUi();
    updateUgcBtnState();
    updateTipState();
}

void LibraryBookItem::updateCover(const rt::Texture::Ptr& cover) {
    _cover->setTexture(cover ? cover : _defaultCover);
}

void LibraryBookItem::updateUgcBtnState() {
    const auto* record = templateOf(LibraryBook::MODULE_RECORD);
    const auto* rebus = templateOf(LibraryBook::MODULE_REBUS);
    // A button is visible if the book has the activity and enabled once a work exists. An activity
    // without a link gives a visible button that cannot be touched.
    setRecordEnable(record && record->shareUrl, record);
    setRebusEnable(rebus && rebus->shareUrl, rebus);
}

void LibraryBookItem::setRecordEnable(bool isEnabled, bool isVisible) {
    setEnable(*mcRecord(), isEnabled, isVisible);
}

void LibraryBookItem::setRebusEnable(bool isEnabled, bool isVisible) {
    setEnable(*mcRebus(), isEnabled, isVisible);
}

void LibraryBookItem::updateTipState() {
    showMark(_data ? _data->mark() : Mark::None);
}

void LibraryBookItem::showMark(Mark mark) {
    getItem("tipDownload")->setVisible(mark == Mark::Download);
    getItem("tipUpdate")->setVisible(mark == Mark::Update);
    getItem("tipNew")->setVisible(mark == Mark::New);
}

void LibraryBookItem::showDownloadUi() {
    // The mark gives way to the progress bar; updateTipState() brings back whichever mark then
    // applies.
    showMark(Mark::None);
    _dlProgress->setRatio(0);
    _dlProgress->setVisible(true);
}

const LibraryBook::Template* LibraryBookItem::templateOf(const QString& module) const {
    return _data ? _data->templateOf(module) : nullptr;
}

QString LibraryBookItem::getShareUrl(const QString& module) const {
    // No book, no activity and no work all give the same empty text.
    return templateOf(module) ? templateOf(module)->shareUrl.value_or("") : "";
}

int LibraryBookItem::getTemplateId(const QString& module) const {
    // An activity whose record had no id also gives -1.
    return templateOf(module) ? templateOf(module)->id : -1;
}

void LibraryBookItem::dispose() {
    _data.reset();
    _defaultCover.reset();
    NamedTile::dispose();
}

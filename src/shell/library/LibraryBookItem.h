#pragma once

#include "clientlib/shellui/bars/SUProgressBar.h"
#include "runtime/display/MovieClip.h"
#include "shell/library/LibraryBook.h"
#include "shell/lists/TilePage.h"

/// A book on the shelf: its cover, its mark, the bar of its download and the buttons to the videos
/// of the pupil's works.
class LibraryBookItem : public NamedTile {
public:
    using Ptr = std::shared_ptr<LibraryBookItem>;

    void onCreateComplete() override;

    const LibraryBook::Ptr& data() const { return _data; }
    /// Shows the book, but for its cover; null hides the tile.
    void setData(const LibraryBook::Ptr& book);
    int bookId() const { return _data ? _data->id : -1; }

    /// Null gives the default cover.
    void updateCover(const rt::Texture::Ptr& cover);
    void updateUgcBtnState();
    void setRecordEnable(bool isEnabled, bool isVisible);
    void setRebusEnable(bool isEnabled, bool isVisible);
    void updateTipState();

    void showDownloadUi();
    void updateDlProgress(double ratio) { _dlProgress->setRatio(ratio); }
    void hidenDownloadUi() { _dlProgress->setVisible(false); }

    /// Empty and -1 when the book has no work of that module.
    QString getShareUrl(const QString& module) const;
    int getTemplateId(const QString& module) const;

    rt::DisplayObject::Ptr bookBg() const { return getItem("bookBg"); }
    rt::MovieClip::Ptr mcRecord() const { return getItem<rt::MovieClip>("mcRecord"); }
    rt::MovieClip::Ptr mcRebus() const { return getItem<rt::MovieClip>("mcRebus"); }

    void dispose() override;

private:
    const LibraryBook::Template* templateOf(const QString& module) const;
    void showMark(LibraryBook::Mark mark);

    LibraryBook::Ptr _data;
    rt::Image::Ptr _cover;
    rt::Texture::Ptr _defaultCover;
    std::shared_ptr<shellui::SUProgressBar> _dlProgress;
};

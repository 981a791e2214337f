#pragma once

#include "praxo/common/view/SkeletonItem.h"
#include "praxo/multiChoice/ItemContainer.h"
#include "runtime/controls/TextRenderer.h"
#include "runtime/text/TextField.h"

namespace praxo::multiChoice {

/// The question above the options: whichever of play button, picture, plain text and rich text the
/// skin's "questionContainer" has. It arranges them for each exercise.
class Stem {
public:
    Stem(shellui::SUContainer::Ptr view, QString module, QString style);

    const shellui::SUContainer::Ptr& view() const { return _view; }
    /// Null when the skin has none.
    const SkeletonItem::Ptr& picture() const { return _picture; }
    bool hasSound() const { return bool(_button); }

    void show(const QString& question, const Options& options);

private:
    bool isTrueOrFalse() const { return _module.startsWith("TF"); }
    bool isTeens() const;
    void restoreLayout();
    void placePicture(const QString& question, const OptionItem& first);
    void placePictureAndText();
    void placeButton(const QString& question, const OptionItem& first);
    void placeButtonBesideWords(const OptionItem& first);
    void alignText(const Options& options);
    void showRichText(const QString& question, double optionsTop);
    void fitRichText(const QSizeF& room);

    shellui::SUContainer::Ptr _view;
    QString _module;
    QString _style;
    rt::DisplayObject::Ptr _button;
    SkeletonItem::Ptr _picture;
    rt::TextField::Ptr _text;
    std::shared_ptr<rt::NativeTextRenderer> _richText;
    // As the layout has them.
    QPointF _buttonPlace;
    QRectF _textBox;
};

}  // namespace praxo::multiChoice

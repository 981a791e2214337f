#pragma once

#include "praxo/multiChoice/WordItem.h"

namespace praxo::multiChoice {

/// A line of rich text, in the place of the hidden "txt": [words] are red and underlined.
class WordHtmlItem : public WordItem {
public:
    int calFontSize() override;
    /// Shows the text.
    void setFontSize(int size) override;
    void clearContent() override;

protected:
    void setTextColor(quint32 color) override;

private:
    QString html() const;
    void showText();

    rt::DisplayObject::Ptr _view;
    int _size = 0;
    quint32 _color = TEXT_COLOR;
};

}  // namespace praxo::multiChoice

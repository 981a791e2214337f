/*
 * Passes text, size and colour on to a single text field. The field is fetched from the layout in
 * onInit(), along with the default font, so the setters can be used only after that.
 */
#pragma once

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/views/CustomPlumoView.h"
#include "plumo/Components.h"

namespace orvel::wordList {

/// What the pupil is to say, above the dimmed card.
class RecordTextView : public CustomPlumoView {
public:
    void setText(const QString& text, int size) {
        _field->setText(text);
        _field->setFontSize(size);
    }
    void setColor(quint32 color) { _field->setColor(color); }

protected:
    void onInit() override {
        CustomPlumoView::onInit();
        _field = getItem<rt::TextField>("textField");
        _field->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    }

private:
    rt::TextField::Ptr _field;
};

}  // namespace orvel::wordList

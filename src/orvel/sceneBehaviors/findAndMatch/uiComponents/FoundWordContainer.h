/*
 * Shows one slot of the word search as empty or filled. Both states go through showFilled(), which
 * swaps the two backgrounds and shows the word on a filled slot only.
 */
#pragma once

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::findAndMatch {

/// The slot that a found word goes into.
class FoundWordContainer : public PageView {
public:
    using Ptr = std::shared_ptr<FoundWordContainer>;

    void setWord(const QString& word) {
        const auto field = getItem<rt::TextField>("word");
        field->setFontName(mAppConfigPlugin->sceneDefaultFontName);
        field->setText(word);
        showFilled(true);
    }
    // The old text stays in the hidden field until setWord() writes over it.
    void resetStatus() { showFilled(false); }

private:
    void showFilled(bool isFilled) {
        getItem("bg1")->setVisible(!isFilled);
        getItem("bg2")->setVisible(isFilled);
        getItem("word")->setVisible(isFilled);
    }
};

}  // namespace orvel::findAndMatch

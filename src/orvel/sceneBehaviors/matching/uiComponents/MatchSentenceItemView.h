#pragma once

#include "orvel/sceneBehaviors/matching/uiComponents/SpiderObjectBaseView.h"

namespace orvel::matching {

/// An item with a text, "tfText", whose pivot is its centre. It shows its half of a stem that a bar
/// cuts in two.
class MatchSentenceItemView : public SpiderObjectBaseView {
public:
    using Ptr = std::shared_ptr<MatchSentenceItemView>;

    MatchSentenceItemView() { rightLook = CommonBlock::PLAIN; }

    /// Filled by validate(); TextFieldUtil gives all items of a page one size.
    const rt::TextField::Ptr& textField() const { return tfText; }
    void setFontSize(double size) { tfText->setFontSize(size); }
    /// It has the scene's font to begin with.
    void setFontName(const QString& font) { tfText->setFontName(font); }

protected:
    virtual QString textOf(const QuestionVO& question) const;

    void onInit() override;
    void onInitChildren() override;
    void measureSize() override;
    void updateProperties() override;
    void updateLayout() override;

    rt::TextField::Ptr tfText;
};

}  // namespace orvel::matching

#pragma once

#include "orvel/sceneBehaviors/clickAndChoose/uiComponents/ClickBlockContainer.h"
#include "orvel/sceneBehaviors/common/PageBehavior.h"

namespace orvel::clickAndChoose {

/// Numbered sentences in a scrolling column, each with a choice box in place of its bracketed
/// word. A tap on a completed sentence speaks it. Nothing is stored.
class ClickAndChooseBehavior : public PageBehavior {
protected:
    static constexpr double TEXT_WIDTH = 810;

    struct Sentence {
        QuestionVO::Ptr question;
        /// Empty for a question that is only shown; it has no box.
        Options options;
        /// Holds the text view, and is what the column lays out.
        rt::Sprite::Ptr group;
        text::GTextFieldRender::Ptr textView;
        ClickAndChooseRender::Ptr render;
        rt::TextField::Ptr label;
        ClickBlockContainer::Ptr box;

        bool isComplete() const { return box && box->isComplete(); }
    };

    /// The answer first.
    virtual Options optionsOf(const QuestionVO& question) const;
    virtual QString markupOf(const QuestionVO& question, bool hasGap) const;
    /// Shows the blanks that a text itself holds as they are written.
    static QString withoutGaps(QString markup);
    virtual text::IStyleFactory styleFactory() const;
    /// Whether the tap that its text has just told of starts or stops its sound.
    virtual bool maySound(const Sentence& sentence) const { return sentence.isComplete(); }
    /// When its list opens.
    virtual void hushFor(const Sentence&) { oneSound().stop(); }

    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

    SoundObject::Ptr stemSoundOf(const Sentence& sentence) const;
    /// For an event that a box has sent.
    const Sentence& senderOf(const rt::Event& event) const;

    std::vector<Sentence> mSentences;
    std::shared_ptr<plumo::SUFScrollContainer> mQuestionContainer;

private:
    int startNumber() const;
    void addSentence(const QuestionVO::Ptr& question);
    void showSentences();
    void addBox(Sentence& sentence, int index);
    void layout();
    void onListShown(const Sentence& focused);

    size_t _readyCount = 0;
};

}  // namespace orvel::clickAndChoose

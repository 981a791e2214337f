#pragma once

#include "orvel/sceneBehaviors/unscrambleAndMatch/MatchingStage.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/AnswerItem.h"

namespace orvel::unscrambleAndMatch {

/// Sentences on the left, their shuffled pictures on the right. Its answer rows are the strips
/// behind the first stage, and shrink into the left column. It builds its views from the layout
/// "KJ_QAP_UM_v2", so its page needs no builders for them.
///
///     _stage = makeView<SentencePictureStage>(page, settings, exercise().questions);
class SentencePictureStage : public MatchingStage {
public:
    using Ptr = std::shared_ptr<SentencePictureStage>;

    struct Settings {
        UMSceneLayoutHelper rows;
        double stripX;
        /// Without one, that of the image.
        std::optional<double> stripWidth{};
        /// Otherwise the check button appears when the switch ends.
        bool firstStageHasCheck = true;
        double largestFontSize = 100;
    };

    SentencePictureStage(Page page, const Settings& settings,
                         std::vector<QuestionVO::Ptr> questions)
        : MatchingStage(std::move(page)), _settings(settings), _questions(std::move(questions)) {}

    void switchPage() override;
    void reset() override;

protected:
    void onInit() override;
    void showAnswerItems() override;

private:
    void initAnswerItems();
    void initMatchSentenceItems();
    void layoutMatchSentenceItems();
    void showSentences(bool areShown);
    void shrinkStrip(const AnswerItem& row);
    void finishSwitch();

    const Settings _settings;
    const std::vector<QuestionVO::Ptr> _questions;
    std::vector<AnswerItem::Ptr> _rows;
};

}  // namespace orvel::unscrambleAndMatch

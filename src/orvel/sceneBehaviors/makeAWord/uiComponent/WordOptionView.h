#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::makeAWord {

/// A card with a word whose missing letters are dotted frames, until a coconut brings them.
class WordOptionView : public PageView {
public:
    using Ptr = std::shared_ptr<WordOptionView>;

    /// Once, when it is initialised. The text is written as "b[a]n[a]na".
    void setOptionData(bool isSmall, QuestionComponentVO::Ptr word);
    /// Its content stays in the middle.
    void resetBgWidth(double width);

    const QuestionComponentVO::Ptr& data() const { return mData; }
    const rt::DisplayObject::Ptr& bg() const { return mBg; }
    bool isCompleted() const { return _isCompleted; }
    bool checkAnswer(const QString& coconutText) const { return coconutText == _answer; }

    void showAnswer();
    void playSound() { oneSound().play(soundOf(mData->soundPath)); }
    void stopSound();
    void reset();

protected:
    void onInit() override;

private:
    struct Gap {
        rt::TextField::Ptr letters;
        double lettersWidth;
        /// Null when the theme has too few.
        rt::DisplayObject::Ptr frame;
    };

    rt::TextField::Ptr addField(const QString& text, quint32 color);
    void addGap(const QString& letters, const QString& frameName);
    void layout();
    double finishedWidth() const;

    QuestionComponentVO::Ptr mData;
    rt::DisplayObject::Ptr mBg;
    /// Each gap follows the known letters of its index.
    std::vector<rt::TextField::Ptr> _known;
    std::vector<Gap> _gaps;
    QString _answer;
    bool _isSmall = false;
    bool _isCompleted = false;
    double _deviation = 0;
    std::optional<double> _finalWidth;
};

}  // namespace orvel::makeAWord

#pragma once

#include "orvel/sceneBehaviors/rebus/Story.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/OptionView.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/TypingField.h"

namespace orvel::rebus {

/// One sentence with its gap "___". The pupil fills it with an option or a drawing or, where the
/// question has no options, by typing.
class QuestionScreen : public RebusView {
public:
    /// She wants to draw.
    static inline const QString MORE_PICTURE = "MORE_PICTURE";
    /// She has confirmed the answer. Its data is a Parcel<Answer>, and nothing for a drawing.
    static inline const QString NEXT_STEP = "NEXT_STEP";

    int index = 0;
    void setQData(const QuestionVO::Ptr& question);
    void setDrawAnswer(const QImage& drawing);
    /// The keyboard is up only while the page is on show.
    void setOnShow(bool isOnShow);

    /// The sound of the sentence.
    void play();
    void stopSound() { stopPageSounds(); }
    void hideMask() { _mask->setVisible(false); }

    void dispose() override;

protected:
    void onInit() override;

private:
    void clear();
    void addSentence(const QString& stem);
    void fillSlots(const std::vector<QuestionComponentVO::Ptr>& options);
    void closeRow(int options);
    void addTypingField(const QString& stem);

    void choose(const QuestionComponentVO::Ptr& option);
    void putIntoGap(const rt::DisplayObject::Ptr& answer);

    void confirm();
    rt::Value answer() const;
    void addTypedWord();
    void showMask();

    QRectF _panel;
    plumo::SUContainer::Ptr _optionContainer;
    std::vector<OptionView::Ptr> _slots;
    rt::DisplayObject::Ptr _mask;
    bool _isOnShow = false;

    SoundObject::Ptr _stemSound;
    rt::DisplayObject::Ptr _sentence, _gapLine;
    OptionView::Ptr _selectedOption;
    rt::Sprite::Ptr _framedDrawing;
    TypingField::Ptr _typingField;
    rt::Sprite::Ptr _typedWord;
};

}  // namespace orvel::rebus

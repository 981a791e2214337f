#pragma once

#include "orvel/sceneBehaviors/clickAndChoose/textEngine/ClickAndChooseRender.h"
#include "orvel/sceneBehaviors/clickAndChoose/uiComponents/ChooseContainer.h"
#include "text/render/GTextFieldRender.h"

namespace orvel::clickAndChoose {

/// The box over a gap, from the component "block". A tap opens its options under the gap's line,
/// and in the end the key takes its place.
class ClickBlockContainer : public PageView {
public:
    using Ptr = std::shared_ptr<ClickBlockContainer>;

    /// Both bubble, a moment after the change.
    static inline const QString SHOW_LIST = "SHOW_LIST";
    static inline const QString HIDE_LIST = "HIDE_LIST";

    int questionIndex = 0;

    /// After init(): it puts itself over the gap. The first of the options is the answer.
    void initialize(const ClickAndChooseBlock::Ptr& gap, text::GTextFieldRender& textView,
                    Options options);
    bool isOpen() const { return _isOpen; }
    bool isComplete() const { return _isComplete; }
    const ChooseContainer::Ptr& chooseContainer() const { return _list; }
    /// Without its markup.
    QString answerText() const;

    void close();
    void showAnswer();
    void reset();
    void dispose() override;

protected:
    /// What takes the placeholder's place.
    virtual void writeAnswer();
    void setGapText(const QString& text);

private:
    void open();
    void takeListAway();
    void renewList();
    void reversalUpDown();
    void announce(const QString& event);

    ClickAndChooseBlock::Ptr _gap;
    ClickAndChooseRender::Ptr _render;
    Options _options;
    ChooseContainer::Ptr _list;
    rt::DisplayObject::Ptr _arrow;
    bool _isOpen = false;
    bool _isComplete = false;
    rt::Lifetime _turn;
};

}  // namespace orvel::clickAndChoose

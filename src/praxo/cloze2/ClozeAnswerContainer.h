#pragma once

#include "praxo/cloze2/OptionContainer.h"
#include "runtime/text/TextField.h"
#include "text/render/GTextFieldRender.h"
#include "text/render/ParagraphRender.h"

namespace praxo::cloze2 {

/// The box over one gap of a passage. A tap opens its list under the gap's line.
class ClozeAnswerContainer : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<ClozeAnswerContainer>;

    // They bubble. The first choice is told at once, the others when the passage has been redrawn.
    static inline const QString CLICK_OPTION = "CLICK_OPTION";
    static inline const QString SHOW_LIST = "SHOW_LIST";
    static inline const QString HIDE_LIST = "HIDE_LIST";
    static inline const QString REFRESH_SCROLLCONTAINER = "REFRESH_SCROLLCONTAINER";

    /// The passage has a ClozeRender, and will hold the box.
    ClozeAnswerContainer(text::ClozeBlock::Ptr block, text::GTextFieldRender& passage,
                         const std::vector<learning::Component>& components,
                         const ClozeResources& resources);

    const std::shared_ptr<OptionContainer>& optionContainer() const { return _list; }
    const ClozeResources& resources() const { return _resources; }
    bool isOpen() const { return _list->parent(); }
    /// The position of the choice among the components; -1 before the first.
    int selectedIndex() const { return _chosen ? _chosen->optionId() : -1; }
    bool selectRight() const { return _chosen && _chosen->isKey(); }

    void close();
    /// Turns the arrow of the frame.
    void reversalUpDown();
    void refreshSize();
    void stopSound();
    // These three lock it.
    void showRight();
    /// Writes the key behind the gap.
    void showAnswer(text::BlockManager& blocks, const text::IStyleFactory& styles);
    /// Chooses the key. A gap without one stays open.
    void showRightInErrorback();

    void dispose() override;

private:
    std::shared_ptr<text::ClozeRender> passageRender() const {
        return _passage.textFieldRender<text::ClozeRender>();
    }
    void open();
    void onOption(const OptionItem::Ptr& option);
    void choose(const OptionItem::Ptr& option);
    void settle(quint32 color);
    void tellLater(const QString& type);

    text::ClozeBlock::Ptr _block;
    text::GTextFieldRender& _passage;
    ClozeResources _resources;
    std::shared_ptr<OptionContainer> _list;
    std::shared_ptr<rt::Scale9Image> _frame;
    rt::TextField::Ptr _label;
    OptionItem::Ptr _chosen;
    bool _pointsUp = false;
};

}  // namespace praxo::cloze2

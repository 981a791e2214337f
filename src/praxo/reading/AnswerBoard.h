#pragma once

#include "praxo/reading/AnswerItemGroup.h"
#include "praxo/reading/BlankText.h"
#include "praxo/reading/SidePanel.h"
#include "runtime/gestures/FingerFollower.h"

namespace praxo::reading {

/// Lines with one blank each, under which its options open. Sends "SHOW_SUBMIT" or "HIDE_SUBMIT"
/// after every choice.
class AnswerBoard : public SidePanel {
public:
    static constexpr double MAX_X = 975;

    AnswerBoard();
    void onCreateComplete() override;

    /// All blanks are empty, and all lists open.
    void create(const Cells& lines, rt::TextureAtlas::Ptr atlas);
    const std::vector<AnswerItemGroup::Ptr>& itemArray() const { return _groups; }

    /// Whether every blank holds a key. Those that do are marked, and stay as they are.
    bool checkRight();
    /// Opens the wrong blanks for another try, or shows their keys and takes no more choices.
    void reset(bool showKeys);

private:
    void onTap(QPointF global);
    void updateAnswerBoard(const AnswerItemGroup::Ptr& group);
    void open(const AnswerItemGroup::Ptr& group);
    void close(const AnswerItemGroup::Ptr& group);

    rt::TextureAtlas::Ptr _atlas;
    BlankText::Ptr _lines;
    std::vector<AnswerItemGroup::Ptr> _groups;
    rt::FingerFollower _finger;
};

}  // namespace praxo::reading

#pragma once

#include "orvel/sceneBehaviors/makeASentence/uiComponent/SentenceListRender.h"
#include "runtime/controls/ScrollAxis.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::makeASentence {

/// A wheel of options that repeat without end; the one in its middle is selected. It is turned
/// downwards and rests on whole rows. At its start the middle and all below it are blank.
class SentenceList : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<SentenceList>;

    static constexpr double ROW_HEIGHT = 50;

    SentenceList(const QStringList& options, const QString& font, double width, double fontSize);

    double windowHeight() const { return _rowCount * ROW_HEIGHT; }
    /// Of the row that it stands on or is being turned to; nothing for a blank one.
    std::optional<QString> selection() const { return textOf(selectedRow()); }
    /// It turns to that entry, which is the selection already.
    std::function<void()> onEntryTapped;

    /// It comes to rest on its selection.
    void stopScrolling();
    void reset();

    void dispose() override;

private:
    using Grip = rt::FingerFollower::Grip;

    // Rows count downwards from the one that is in the middle at the start, so it turns to
    // negative ones.
    int rowAt(double belowMiddle) const;
    int selectedRow() const { return _goal.value_or(rowAt(0)); }
    std::optional<QString> textOf(int row) const;
    int blankCount() const { return _rowCount / 2 + 1; }

    void followFinger();
    rt::ScrollAxis::Touch touchOf(const Grip& grip) const;
    void grab(const Grip& grip);
    void drag(const Grip& grip);
    void tap(const Grip& grip);
    void release();
    void turnTo(int row);
    void keepMoving();
    void showRows();

    const int _rowCount;
    QStringList _entries;
    std::vector<SentenceListRender::Ptr> _rows;
    /// The first entries are blank until they have left the window.
    bool lockBelowScroll = true;
    /// How far it has been turned.
    rt::ScrollAxis _axis;
    /// Where the finger would have turned it back to its start.
    double _startUnderFinger = 0;
    std::optional<int> _goal;
    rt::FingerFollower _finger;
    rt::Lifetime _motion;
};

}  // namespace orvel::makeASentence

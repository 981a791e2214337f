#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "learning/exercise/ExerciseCell.h"

namespace praxo {

/// Something to choose: the frame "bg", which shows its state, and the marks "right" and "wrong".
/// Any of them may be missing.
class OptionItem : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<OptionItem>;
    /// The frames of "bg"; only those of words have the last.
    enum class Frame { Normal, Right, Selected, Error };

    void onCreateComplete() override;
    void dispose() override;

    const std::optional<learning::Component>& curtData() const { return _curtData; }
    virtual void setCurtData(const learning::Component& option) { _curtData = option; }
    bool isKey() const { return _curtData && _curtData->is_key; }

    /// When the pupil chose it, the mark pops up; else only its frame turns, a second later.
    void showRight(bool selected = true);
    /// When the pupil chose it, it also gets the mark "wrong".
    void showError(bool selected = false);
    /// The normal or the selected frame, as isSeleted says.
    void showSelection();
    void showSelected() { showFrame(Frame::Selected); }
    void showNormal() { showFrame(Frame::Normal); }
    /// As it was built, without a picture.
    virtual void clearContent();
    /// Takes both marks off.
    void clearRight();

    virtual void playChild() {}
    virtual void stopChild() {}

    bool isSeleted = false;

protected:
    /// Without an error frame the whole option turns grey.
    virtual void showFrame(Frame frame);

private:
    void popMark(const QString& name);

    std::optional<learning::Component> _curtData;
    rt::Lifetime _lookLife;
};

}  // namespace praxo

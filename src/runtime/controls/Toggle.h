#pragma once

#include "runtime/controls/Label.h"
#include "runtime/controls/Press.h"

#include <memory>
#include <vector>

namespace rt {

class Tween;

/// A control that is selected or not, and turns over when tapped. Sends "triggered" for every tap,
/// while the selection is still the one from before, and "change" for every change of the
/// selection.
class Toggle : public Control {
public:
    bool isSelected() const { return _isSelected; }
    void setSelected(bool isSelected);
    /// Off: taps are still reported, but only code changes the selection.
    bool isToggle = true;

    void setEnabled(bool isEnabled) override;

protected:
    Toggle();
    bool isPressed() const { return _press.isDown(); }
    void onStageChanged(bool isOnStage) override;

private:
    void onTouch(const TouchEvent& event);

    bool _isSelected = false;
    Press _press;
};

/// A box with a picture for each state, and a label beside it.
class Check : public Toggle {
public:
    Check();
    enum class Skin { Up, Down, SelectedUp, SelectedDown };
    /// A state without a picture shows that of its resting state.
    void setSkin(Skin state, DisplayObject::Ptr skin);
    void setLabel(const QString& text);
    void setLabelFormat(const TextFormat& format);

protected:
    void layout() override;

private:
    Label& label();
    const DisplayObject::Ptr& shownSkin() const;

    DisplayObject::Ptr _skins[4];
    std::shared_ptr<Label> _label;
};

/// A thumb on a track; it slides to the side of its state.
class ToggleSwitch : public Toggle {
public:
    void setThumb(DisplayObject::Ptr thumb);
    /// The track of the present state shows; they may differ in size.
    void setTracks(DisplayObject::Ptr on, DisplayObject::Ptr off);

protected:
    void layout() override;

private:
    void moveThumbTo(double x);

    DisplayObject::Ptr _thumb, _onTrack, _offTrack;
    std::shared_ptr<Tween> _slide;
    double _thumbGoal = 0;
    bool _isPlaced = false;
};

/// Toggles of which at most one is selected. Sends "change".
class ToggleGroup : public EventDispatcher {
public:
    ToggleGroup();

    void addItem(const std::shared_ptr<Toggle>& item);
    void removeItem(const std::shared_ptr<Toggle>& item);
    const std::vector<std::shared_ptr<Toggle>>& items() const { return _items; }

    /// The first item becomes selected by itself, and a tap on the selected one does not unselect
    /// it.
    bool isSelectionRequired = true;

    int selectedIndex() const { return _selectedIndex; }
    /// -1: none. Throws ArgumentError for an index outside -1 to the last item.
    virtual void setSelectedIndex(int index);
    std::shared_ptr<Toggle> selectedItem() const;
    void setSelectedItem(const std::shared_ptr<Toggle>& item);

protected:
    /// Selects just the one item, without answering to the changes that this makes.
    void select(int index);

private:
    int indexOf(const EventDispatcher* item) const;
    void onItemChange(const Event& event);

    std::vector<std::shared_ptr<Toggle>> _items;
    int _selectedIndex = -1;
    bool _isUpdating = false;
    Lifetime _life;
    Listener _itemListener;
};

}  // namespace rt

#pragma once

#include "runtime/controls/Label.h"

#include <memory>
#include <vector>

namespace rt {

/// A control that is selected or not, and turns over when tapped. Sends "triggered" for every tap and
/// "change" for every change of the selection.
class Toggle : public Control {
public:
    bool isSelected() const { return _isSelected; }
    void setSelected(bool isSelected);
    /// Off: taps are still reported, but only code changes the selection.
    bool isToggle = true;

protected:
    Toggle();
    bool isPressed() const { return _isPressed; }

private:
    void onTouch(const TouchEvent& event);

    bool _isSelected = false;
    bool _isPressed = false;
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
    DisplayObject::Ptr _skins[4];
    std::shared_ptr<Label> _label;
};

/// A thumb on a track; it slides to the side of its state.
class ToggleSwitch : public Toggle {
public:
    void setThumb(DisplayObject::Ptr thumb);
    void setTracks(DisplayObject::Ptr on, DisplayObject::Ptr off);

protected:
    void layout() override;

private:
    DisplayObject::Ptr _thumb, _onTrack, _offTrack;
};

/// Toggles of which at most one is selected. Sends "change".
class ToggleGroup : public EventDispatcher {
public:
    void addItem(const std::shared_ptr<Toggle>& item);
    void removeItem(const std::shared_ptr<Toggle>& item);
    const std::vector<std::shared_ptr<Toggle>>& items() const { return _items; }

    /// The first item becomes selected by itself, and a tap on the selected one does not unselect it.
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
    std::vector<std::shared_ptr<Toggle>> _items;
    int _selectedIndex = -1;
    bool _isUpdating = false;
};

}  // namespace rt

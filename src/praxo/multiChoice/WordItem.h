#pragma once

#include "praxo/multiChoice/ItemContainer.h"
#include "runtime/text/TextField.h"

namespace praxo::multiChoice {

constexpr quint32 TEXT_COLOR = 0x666666;
constexpr quint32 TEXT_COLOR_WHEN_RIGHT = 0xFFFFFF;

/// A line of text, "txt".
class WordItem : public OptionItem {
public:
    void setCurtData(const learning::Component& option) override;

    /// The largest size at which its text fits.
    virtual int calFontSize();
    virtual void setFontSize(int size);
    /// Gives all lines among the options the size of the longest.
    static void shareFontSize(const Options& options);

protected:
    void showFrame(Frame frame) override;
    virtual void setTextColor(quint32 color);

private:
    /// Null in a subclass whose "txt" is of another kind.
    rt::TextField::Ptr field() const { return getItem<rt::TextField>("txt"); }
};

/// A picture for true or for false, the clip "tf".
class TFItem : public OptionItem {
public:
    void setCurtData(const learning::Component& option) override;
    void playChild() override;
    void stopChild() override;
};

}  // namespace praxo::multiChoice

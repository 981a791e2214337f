#pragma once

#include "runtime/display/Sprite.h"

namespace rt::dialogs {

/// Stands on the native stage in front of everything else there, and is laid out anew for a screen
/// of another size.
class Notice : public Sprite {
public:
    void open();
    void close() { removeFromParent(true); }

protected:
    static double screenWidth();
    static double screenHeight();

    /// Higher ones lie in front of lower ones.
    virtual int rank() const = 0;
    virtual void build() = 0;
    void rebuild();

private:
    void stayInFront();
};

/// Takes all touches and keys while it is open.
class Dialog : public Notice {
public:
    Dialog();

protected:
    // Design units.
    static constexpr double padding = 36;
    static constexpr double gap = 26;

    static double innerWidth();
    /// Puts a title, a text and other parts below one another into a panel in the middle of the
    /// screen. Empty texts take no room; a text that would leave the screen gets smaller letters.
    void buildPanel(const QString& title, const QString& text, const DisplayObject::Ptr& other,
                    bool isTextLast);

private:
    void addPanel(const std::vector<DisplayObject::Ptr>& parts, QSizeF size);
};

}  // namespace rt::dialogs

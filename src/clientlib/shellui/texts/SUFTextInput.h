#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/TextInput.h"

namespace shellui {

/// "TextInput": a field to type into.
///
/// With autoCheckMax "false" it takes a text of any length, and the screen tells by checkMaxChars()
/// that it is too long. That length is one for all inputs: the one built last decides.
class SUFTextInput : public rt::TextInput {
public:
    static inline int permitMaxChar = 0;  // 0: no limit
    /// Of backgrounds that are drawn in nine parts.
    static const QRectF TEXT_INPUT_SCALE_9_GRID;

    static std::shared_ptr<SUFTextInput> build(const rt::XmlElement::Ptr& item,
                                               SUComponentFactory& factory);

    /// How texts are typed and look.
    void setTextEditorFactory(const QString& font = "Arial", double size = 20,
                              quint32 color = 0x999999, const QString& textAlign = "left",
                              const QString& softKeyboardType = "default", bool multiline = false);

    bool checkMaxChars() const;
    /// At least one character, and only Chinese ones, Latin letters and digits.
    bool checkValid() const;

protected:
    void setUp(const rt::XmlElement& item, const SUComponentFactory& factory,
               const rt::TextFormat& promptFormat);
    virtual int& sharedLimit() const { return permitMaxChar; }
};

}  // namespace shellui

/*
 * Replaces the theme's two text factories; each call of them makes a new renderer or editor.
 */
#include "clientlib/shellui/texts/BaseTheme.h"

#include "runtime/controls/TextInput.h"

namespace shellui {

BaseTheme::BaseTheme() {
    rt::theme().makeTextRenderer = [] { return std::make_shared<rt::NativeTextRenderer>(); };
    rt::theme().makeTextEditor = [] { return std::make_shared<rt::TextEditor>(); };
}

}  // namespace shellui

#pragma once

#include "clientlib/shellui/SUContainer.h"

/// Explains the two counts of a unit, or offers the two ways to practise it.
class ErrorBankInfoPanel : public shellui::SUContainer {
public:
    void showHelpInfo() { show(Content::Help); }
    void showStartExeInfo() { show(Content::Choices); }

    rt::DisplayObject::Ptr btnClose() const { return getItem("btnClose"); }
    rt::DisplayObject::Ptr btnOK() const { return getItem("btnOK"); }
    rt::DisplayObject::Ptr btnAll() const { return getItem("btnAll"); }
    rt::DisplayObject::Ptr btnUnfixed() const { return getItem("btnUnfixed"); }

private:
    enum class Content { Help, Choices };
    void show(Content content);
};

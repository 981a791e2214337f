/*
 * Switches one popup between help and the choice of practice; items in neither list, such as
 * "btnClose", are left alone.
 */
#include "shell/errorBank/component/ErrorBankInfoPanel.h"

void ErrorBankInfoPanel::show(Content content) {
    for (const char* name : {"imgHelpTitle", "imgHelpCast", "imgFixed", "imgError", "btnOK"})
        getItem(name)->setVisible(content == Content::Help);
    for (const char* name : {"imgTitle", "umo", "rivi", "btnAll", "btnUnfixed"})
        getItem(name)->setVisible(content == Content::Choices);
}

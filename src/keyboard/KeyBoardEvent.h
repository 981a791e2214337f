#pragma once

#include "runtime/base/EventDispatcher.h"

namespace keyboard {

/// A key that types or edits.
class KeyBoardEvent : public rt::Event {
public:
    static inline const QString UPDATE = "update";

    explicit KeyBoardEvent(const QString& type, QString character = {}, bool bubbles = false)
        : Event(type, bubbles), character(std::move(character)) {}

    /// The character, or "{del}", "{space}" or "{return}".
    QString character;
};

}  // namespace keyboard

/*
 * Reads texts out of the server's values.
 */
#include "learning/exercise/VoBase.h"

namespace learning {

QString VoBase::textOf(const rt::Value& value) {
    return value.isNone() ? QString() : value.toText();
}

QStringList VoBase::textsOf(const rt::Value& list) {
    QStringList texts;
    // Missing items become empty entries, so the positions match those of the list.
    for (const rt::Value& item : list.items())
        texts += textOf(item);
    return texts;
}

}  // namespace learning

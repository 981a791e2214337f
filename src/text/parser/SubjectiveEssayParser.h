#pragma once

#include "text/parser/Parser.h"

namespace text {

/// A question that is answered in the pupil's own words: "<_>" is a short area for one word, "<=>"
/// a long one.
class SubjectiveEssayParser : public Parser {
protected:
    QStringList cut(const QString& text) const override;
    TextGroup::Ptr createGroup(const QString& segment) const override;
};

}  // namespace text

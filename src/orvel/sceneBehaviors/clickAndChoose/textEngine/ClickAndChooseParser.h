#pragma once

#include "text/parser/Parser.h"

namespace orvel::clickAndChoose {

/// Html in which "___" is a ClickAndChooseBlock and "$@name$@" a tag.
class ClickAndChooseParser : public text::Parser {
protected:
    QStringList cut(const QString& markup) const override;
    text::TextGroup::Ptr createGroup(const QString& segment) const override;
};

}  // namespace orvel::clickAndChoose

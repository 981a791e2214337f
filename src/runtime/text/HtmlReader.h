#pragma once

#include "runtime/text/FormattedText.h"

namespace rt {

/// Reads the html subset of NativeText::setHtml. Blanks and line feeds count as they stand; <br>
/// and the end of a paragraph are one line break each.
FormattedText readHtml(const QString& html);

}  // namespace rt

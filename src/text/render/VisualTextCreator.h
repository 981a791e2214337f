#pragma once

#include "text/render/GTextFieldRender.h"
#include "text/render/VisualTextFieldRender.h"

/// Texts that are only shown, in one call.
namespace text::VisualTextCreator {

/// A bare renderer of the text as one block, laid out at once.
std::shared_ptr<VisualTextFieldRender> create(const QString& text, ITextRender::Width width = {},
                                              const IStyleFactory& style = {},
                                              bool useKeyBoard = false);
/// Reads the tags and coloured runs of essays; the markers of fields are shown as they stand.
GTextFieldRender::Ptr createForGpu(const QString& text, ITextRender::Width width = {},
                                   const IStyleFactory& style = {}, bool useKeyBoard = false);

}  // namespace text::VisualTextCreator

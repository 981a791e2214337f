#pragma once

#include "clientlib/shellui/SCFToggleGroup.h"
#include "clientlib/shellui/SUFCheck.h"
#include "clientlib/shellui/SUFLabel.h"
#include "clientlib/shellui/SUFScale9Image.h"
#include "clientlib/shellui/SUFScrollContainer.h"
#include "clientlib/shellui/SUFScrollText.h"
#include "clientlib/shellui/SUFTextFieldTextRenderer.h"
#include "clientlib/shellui/SUMaskProgressBar.h"
#include "clientlib/shellui/SUPageIndexBar.h"
#include "clientlib/shellui/SUPixelMaskDisplayObejct.h"
#include "clientlib/shellui/SUSImage.h"
#include "clientlib/shellui/SUSMovieClip.h"
#include "clientlib/shellui/SUSTextField.h"
#include "clientlib/shellui/SUTabBar.h"
#include "plumo/SUContainer.h"
#include "runtime/controls/List.h"

/// The components that are the shell's or the runtime's. Where a theme describes one in other
/// attributes, Builders.h reads it.
namespace plumo {

using shellui::SCFToggleGroup;
using shellui::SUFCheck;
using shellui::SUFLabel;
using shellui::SUFScale9Image;
using shellui::SUFScrollContainer;
using shellui::SUFScrollText;
using shellui::SUFTextFieldTextRenderer;
using shellui::SUIconBar;
using shellui::SUMaskProgressBar;
using shellui::SUPageIndexBar;
using shellui::SUPixelMaskDisplayObejct;
using shellui::SUSImage;
using shellui::SUSMovieClip;
using shellui::SUSTextField;

using SUFList = rt::List;
using SUTabBar = shellui::TabBar<SUContainer>;

class SUFTiledImage : public rt::TiledImage, public ILayoutItem {
public:
    using rt::TiledImage::TiledImage;
};

}  // namespace plumo

/*
 * Gathers in one namespace the components that layouts can name, so that a single include serves
 * builders and scenes. Nearly everything is an alias and thus the same type as in the shell or the
 * runtime: casts and overloads see no difference between the names. SUTabBar fixes the container
 * type of the shell's tab bar to SUContainer. SUFTiledImage is the one class defined here.
 */
#pragma once

#include "clientlib/shellui/bars/SUMaskProgressBar.h"
#include "clientlib/shellui/bars/SUPageIndexBar.h"
#include "clientlib/shellui/buttons/SCFToggleGroup.h"
#include "clientlib/shellui/buttons/SUFCheck.h"
#include "clientlib/shellui/buttons/SUTabBar.h"
#include "clientlib/shellui/pictures/SUFScale9Image.h"
#include "clientlib/shellui/pictures/SUPixelMaskDisplayObejct.h"
#include "clientlib/shellui/pictures/SUSImage.h"
#include "clientlib/shellui/pictures/SUSMovieClip.h"
#include "clientlib/shellui/scrolling/SUFScrollContainer.h"
#include "clientlib/shellui/texts/SUFLabel.h"
#include "clientlib/shellui/texts/SUFScrollText.h"
#include "clientlib/shellui/texts/SUFTextFieldTextRenderer.h"
#include "clientlib/shellui/texts/SUSTextField.h"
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

// Adds ILayoutItem to the runtime's image. setLook() in the factory finds "includeInLayout" a home
// by casting to that interface, and would skip the attribute without it.
class SUFTiledImage : public rt::TiledImage, public ILayoutItem {
public:
    using rt::TiledImage::TiledImage;
};

}  // namespace plumo

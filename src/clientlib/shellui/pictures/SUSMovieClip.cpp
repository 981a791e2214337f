/*
 * Builds a movie clip from a layout item, with the textures its attributes name as the frames.
 */
#include "clientlib/shellui/pictures/SUSMovieClip.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUSMovieClip> SUSMovieClip::build(const rt::XmlElement::Ptr& item,
                                                  SUComponentFactory& factory) {
    return std::make_shared<SUSMovieClip>(attributes::textures(*item, factory));
}

}  // namespace shellui

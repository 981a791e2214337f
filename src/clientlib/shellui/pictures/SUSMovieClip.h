#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/MovieClip.h"

namespace shellui {

/// "MovieClip": one texture after another. Shows the first until code selects a frame or gives it
/// to a juggler.
class SUSMovieClip : public rt::MovieClip {
public:
    using rt::MovieClip::MovieClip;
    static std::shared_ptr<SUSMovieClip> build(const rt::XmlElement::Ptr& item,
                                               SUComponentFactory& factory);
};

}  // namespace shellui

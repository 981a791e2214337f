#pragma once

#include "runtime/skeleton/Armature.h"
#include "shell/lists/WaitingTaps.h"

#include <memory>

/// Buttons and other named parts for the native layer, above a video or a camera's picture. They
/// are drawn for a screen of 1024 x 768, as a skeleton in "art/skeleton/controls/", and stand in
/// the middle of a wider one.
class ControlsMovie {
public:
    /// The file of the movie of that name.
    static QString urlOf(const QString& name);

    /// Loads a file into a group of the shell's asset store, unless it is there. The callback gets
    /// null when it is missing or damaged; bind it to a lifetime.
    using Ptr = std::shared_ptr<ControlsMovie>;
    static void load(const QString& url, const QString& group,
                     const std::function<void(const Ptr&)>& onLoaded);

    explicit ControlsMovie(rt::Armature::Ptr armature);
    ~ControlsMovie();

    /// To be put on the native layer; its scale and place are set.
    const rt::Sprite::Ptr& view() const { return _armature->display(); }
    /// Throws rt::Error when there is none of that name.
    rt::DisplayObject::Ptr part(const QString& name) const;

    /// The looks of a part count from 1.
    void setFrame(const QString& name, int frame);
    int frameOf(const QString& name) const;
    void onTap(const QString& name, std::function<void()> action);

private:
    rt::Slot& slot(const QString& name) const;

    rt::Armature::Ptr _armature;
    WaitingTaps _taps;
    rt::Lifetime _life;
};

#pragma once

#include "runtime/skeleton/Armature.h"

namespace orvel {

/// The armatures inside a main armature, which stand on the first frame of "start" until they are
/// played. Those that hang directly on it can be tapped.
class Figures {
public:
    using Figure = rt::Armature::Ptr;

    static inline const QString START = "start";
    static inline const QString END = "end";

    /// Only those whose name contains `namePart`.
    explicit Figures(const rt::Armature::Ptr& main, const QString& namePart = {});

    std::function<void(const Figure&)> onTap;
    const std::vector<Figure>& all() const { return _figures; }

    /// Plays "start" beside any others, then rests on the first frame of `rest`. A figure without
    /// that movement has ended in the next frame.
    void play(const Figure& figure, const QString& rest, std::function<void()> onEnd = {});
    /// All of them; no onEnd follows.
    void stop(const QString& rest = START);
    bool isPlaying() const { return !_playing.empty(); }
    bool plays(const Figure& figure) const;

private:
    std::vector<Figure> _figures, _playing;
    rt::Lifetime _plays, _life;
};

}  // namespace orvel

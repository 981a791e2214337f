/*
 * Collects the child armatures of one main armature by name, plays their "start" movements side by
 * side and brings each back to a still frame. What plays hangs on the lifetime _plays, which
 * stop() restarts, so every running frame callback ends with it. The tap handlers hang on _life,
 * so they outlast a stop.
 */
#include "orvel/sceneBehaviors/common/pictures/Figures.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"
#include "plumo/SUSkeletonMovie.h"
#include "runtime/display/EachFrame.h"

namespace orvel {

Figures::Figures(const rt::Armature::Ptr& main, const QString& namePart) {
    for (const Figure& figure : plumo::SkeletonUtil::getChildArmature(main, false)) {
        if (!figure->name().contains(namePart)) continue;
        _figures.push_back(figure);
        if (figure->display()->parent() != main->display().get()) continue;
        onRelease(*figure->display(), _life, [this, index = _figures.size() - 1] {
            if (onTap) onTap(_figures[index]);
        });
    }
    stop();
}

void Figures::play(const Figure& figure, const QString& rest, std::function<void()> onEnd) {
    if (plays(figure)) return;
    _playing.push_back(figure);
    figure->animation().gotoAndPlay(START, 0);
    rt::eachFrame(_plays.token(), [=, this](double seconds) {
        figure->advanceTime(seconds);
        if (figure->animation().isPlaying()) return true;
        // Taken out before onEnd runs, so that onEnd may play the same figure again; play()
        // returns at once for a figure still listed.
        std::erase(_playing, figure);
        showFirstFrame(*figure, rest);
        if (onEnd) onEnd();
        return false;
    });
}

void Figures::stop(const QString& rest) {
    _plays.restart();
    _playing.clear();
    for (const Figure& figure : _figures)
        showFirstFrame(*figure, rest);
}

bool Figures::plays(const Figure& figure) const {
    return std::ranges::find(_playing, figure) != _playing.end();
}

}  // namespace orvel

#include "shell/lists/PageEffect.h"

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"

void playPageEffect(shellui::SUContainer& page, const QString& name,
                    const std::function<void()>& onEnd) {
    const auto movie = page.getItem<shellui::SUSkeletonMovie>(name);
    if (!movie->armature()) return onEnd();
    // The listener holds its own lifetime, and goes with the movie at the latest.
    const auto once = std::make_shared<rt::Lifetime>();
    movie->armature()->on(rt::Armature::COMPLETE, *once, [once, onEnd, &movie = *movie] {
        once->end();
        movie.stop();
        movie.removeFromParent();
        onEnd();
    });
    page.addChild(movie);
    movie->play(1);
}

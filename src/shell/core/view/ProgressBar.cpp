/*
 * Centres a skeleton movie on a backdrop, takes no touches, and shows progress by switching the
 * movie's movement, so 40 percent selects "movie_40".
 */
#include "shell/core/view/ProgressBar.h"

ProgressBar::ProgressBar(shellui::SUSkeletonMovie::Ptr movie, const rt::Image::Ptr& backdrop)
    : _movie(std::move(movie)) {
    setTouchable(false);
    addChild(backdrop);
    addChild(_movie);
    _movie->setPosition((backdrop->width() - _movie->width()) / 2,
                        (backdrop->height() - _movie->height()) / 2);
}

void ProgressBar::setRatio(int percent) {
    _movie->setCurtMovement("movie_" + QString::number(percent));
}

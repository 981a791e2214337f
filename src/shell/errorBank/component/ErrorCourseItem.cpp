/*
 * Shows one course as its cover and keeps the course's data for the bar.
 */
#include "shell/errorBank/component/ErrorCourseItem.h"

void ErrorCourseItem::onCreateComplete() {
    _cover = getItem<rt::Image>("cover");
    // Kept so that updateCover() can go back to it when a course has no cover.
    _defaultCoverTexture = _cover->texture();
    // Hidden until updateData() brings a course.
    setVisible(false);
}

void ErrorCourseItem::setHighLight(bool isChosen) {
    getItem("coverFg")->setVisible(!isChosen);
    setTouchable(!isChosen);
}

void ErrorCourseItem::updateData(const rt::Value& course) {
    _data = course;
    setVisible(!course.isNone());
    getItem("tipComingSoon")->setVisible(course["isComingSoon"].toFlag());
}

void ErrorCourseItem::updateCover(const rt::Texture::Ptr& cover) {
    _cover->setTexture(cover ? cover : _defaultCoverTexture);
}

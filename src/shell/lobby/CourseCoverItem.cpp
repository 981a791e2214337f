/*
 * Fills a tile with a course and decides which badges it shows and where it takes touches.
 * onCreateComplete() has to come first, because the other methods use the parts it looks up.
 */
#include "shell/lobby/CourseCoverItem.h"

namespace {

/// Between a name and the rim of its plate.
constexpr double nameMargin = 8;

// Only the fields listed here reach data(); whatever else a reader of data() needs must be added.
UserCourseVo::Ptr copyOf(const UserCourseVo& course) {
    const auto copy = std::make_shared<UserCourseVo>();
    copy->courseVo = course.courseVo;
    copy->position = course.position;
    copy->courseId = course.courseId;
    copy->courseName = course.courseName;
    copy->isRecommend = course.isRecommend;
    return copy;
}

}  // namespace

void CourseCoverItem::onCreateComplete() {
    _touchContainer = getItem<SUContainer>("touchContainer");
    _cover = _touchContainer->getItem<rt::Image>("cover");
    _btnAdd = getItem<rt::Button>("btnAdd");
    _name = getItem<rt::TextField>("txtCourseName");
    rt::TextFormat margins;
    margins.leftMargin = margins.rightMargin = nameMargin;
    _name->setFormat(margins);
    // Taken before any course sets its own cover; updateCover() returns to it when there is no
    // texture.
    _defaultCoverTexture = _cover->texture();
}

void CourseCoverItem::updateData(const UserCourseVo::Ptr& data,
                                 const rt::Texture::Ptr& coverTexture) {
    updateCover(coverTexture);
    _data = data ? copyOf(*data) : nullptr;
    if (!data) return;
    const bool isComingSoon = data->isComingSoon();
    // Coming soon wins: a course with both marks shows only that tip, has no add button and keeps
    // its cover touchable.
    const bool isRecommended = data->isRecommend && !isComingSoon;
    setUIVisible(isComingSoon, isRecommended, isRecommended, isRecommended);
    // The add button lies outside this container, so it still works while the cover takes no
    // touches.
    _touchContainer->setTouchable(!isRecommended);
    _name->setText(data->courseName);
}

void CourseCoverItem::updateCover(const rt::Texture::Ptr& texture) {
    _cover->setTexture(texture ? texture : _defaultCoverTexture);
}

void CourseCoverItem::setUIVisible(bool showTipComingSoon, bool showTipRecommend, bool showBtnAdd,
                                   bool showCoverFg) {
    _touchContainer->getItem("tipComingSoon")->setVisible(showTipComingSoon);
    _touchContainer->getItem("tipRecommend")->setVisible(showTipRecommend);
    _touchContainer->getItem("coverFg")->setVisible(showCoverFg);
    _btnAdd->setVisible(showBtnAdd);
}

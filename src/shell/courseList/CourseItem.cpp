/*
 * Draws one tile of the catalogue from a record that may be a category, a course or the offer to
 * join a class. show() first puts the tile back to a bare state, then the fill() for that kind of
 * record switches on what it needs. Real covers are set afterwards from outside through
 * updateCover(), matched by getCoverId().
 */
#include "shell/courseList/CourseItem.h"

#include "runtime/text/TextField.h"

namespace {

// Every part that a fill() may switch on has to be listed here, or it would stay visible when the
// tile is reused for another record.
const QStringList marksAndButtons{"selected_bg",  "underCover",    "downloaded_bg", "coverFg",
                                  "btnJoinClass", "tipComingSoon", "tipSelected",   "tipNew",
                                  "btnAdd",       "txtName"};

bool isOnShelf(int courseId, const CourseItem::Marks& marks) {
    return std::ranges::find(marks.shelf, courseId) != marks.shelf.end();
}

}  // namespace

void CourseItem::onCreateComplete() {
    _cover = getItem<rt::PixelMask>("cover");
    _picture = std::static_pointer_cast<rt::Image>(_cover->getChildAt(0));
    // The picture from the layout is kept, as setting a cover replaces it.
    _defaultCover = _picture->texture();
    addChild(getItem("txtName"));
}

void CourseItem::show(const Record& record, const Marks& marks) {
    _record = record;
    for (const QString& part : marksAndButtons)
        setShown(part, false);
    updateCover(nullptr);
    std::visit([&](const auto& shown) { fill(shown, marks); }, record);
}

void CourseItem::fill(const std::shared_ptr<MockVo>&, const Marks&) {
    // The offer has no caption, and its picture comes from a hidden-away image of the layout
    // rather than from a cover cache.
    updateCover(getItem<rt::Image>("imgNoFind")->texture());
    setShown("btnJoinClass", true);
}

void CourseItem::fill(const CourseCategoryVo::Ptr& category, const Marks& marks) {
    const auto isHers = [&](int courseId) { return isOnShelf(courseId, marks); };
    setCaption(category->name);
    setShown("underCover", true);
    // One course on the shelf is enough to mark the whole category.
    setShown("tipSelected", std::ranges::any_of(category->getCourseIds(), isHers));
    setShown("tipNew", category->needNewTip());
}

void CourseItem::fill(const CourseVo::Ptr& course, const Marks& marks) {
    const bool isHighlighted = course->courseId == marks.highlightedCourseId;
    setCaption(course->name);
    setShown("tipSelected", isOnShelf(course->courseId, marks));
    setShown("tipNew", course->needNewTip());
    setShown("tipComingSoon", course->comingSoon);
    // The same overlay serves a course that is coming soon and one that is highlighted.
    setShown("coverFg", course->comingSoon || isHighlighted);
    setShown("selected_bg", isHighlighted);
    setShown("btnAdd", isHighlighted);
    setShown("downloaded_bg", course->checkAssetsDownloaded());
}

void CourseItem::setCaption(const QString& name) {
    getItem<rt::TextField>("txtName")->setText(name);
    setShown("txtName", true);
}

void CourseItem::hiden() {
    // Having no parent is how CoursePageView tells an unused tile; its old record stays in place.
    removeFromParent();
    updateCover(nullptr);
}

void CourseItem::updateCover(const rt::Texture::Ptr& texture) {
    _picture->setTexture(texture ? texture : _defaultCover);
    // The mask draws its picture once more.
    _cover->setAnimated(true);
    _cover->setAnimated(false);
}

CourseCategoryVo::Ptr CourseItem::category() const {
    // A tile that has not been shown yet holds a null offer, the first alternative of the variant,
    // so category() and course() both give null.
    const auto* category = std::get_if<CourseCategoryVo::Ptr>(&_record);
    return category ? *category : nullptr;
}

CourseVo::Ptr CourseItem::course() const {
    const auto* course = std::get_if<CourseVo::Ptr>(&_record);
    return course ? *course : nullptr;
}

int CourseItem::getCoverId() const {
    // A category and a course may share a number, so the caller must know which kind is listed.
    if (category()) return category()->id;
    return course() ? course()->courseId : -1;
}

bool CourseItem::isSelectable() const {
    // Relies on the mark set by the last show() to know whether the course is on the shelf.
    return course() && !course()->comingSoon && !getItem("tipSelected")->visible();
}

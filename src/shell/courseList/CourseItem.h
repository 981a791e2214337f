#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Image.h"
#include "runtime/display/PixelMask.h"
#include "shell/core/model/account/ClassesVo.h"
#include "shell/core/model/courses/CourseCategoryVo.h"

#include <variant>

/// A tile of the catalogue: a category, a course, or the offer to join a class.
class CourseItem : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<CourseItem>;
    using Record = std::variant<std::shared_ptr<MockVo>, CourseCategoryVo::Ptr, CourseVo::Ptr>;

    struct Marks {
        std::vector<int> shelf;
        int highlightedCourseId = 0;
    };

    void onCreateComplete() override;

    /// With the default cover.
    void show(const Record& record, const Marks& marks);
    void hiden();
    /// Null gives the default cover.
    void updateCover(const rt::Texture::Ptr& texture);

    // Null when it shows something else.
    CourseCategoryVo::Ptr category() const;
    CourseVo::Ptr course() const;
    /// -1 for a tile without a cover of its own.
    int getCoverId() const;
    /// A course that could be put on the shelf.
    bool isSelectable() const;

private:
    void fill(const std::shared_ptr<MockVo>&, const Marks&);
    void fill(const CourseCategoryVo::Ptr& category, const Marks& marks);
    void fill(const CourseVo::Ptr& course, const Marks& marks);
    void setCaption(const QString& name);
    void setShown(const QString& part, bool isShown) { getItem(part)->setVisible(isShown); }

    Record _record;
    rt::PixelMask::Ptr _cover;
    rt::Image::Ptr _picture;
    rt::Texture::Ptr _defaultCover;
};

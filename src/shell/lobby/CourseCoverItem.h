#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Button.h"
#include "runtime/display/Image.h"
#include "runtime/text/TextField.h"
#include "shell/core/model/courses/UserCourseVo.h"

/// One course of the lobby's course selector: its cover, its name and what can be done with it.
class CourseCoverItem : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<CourseCoverItem>;

    void onCreateComplete() override;

    /// Null empties the tile. The course is copied: the shelf uses its records again for others.
    void updateData(const UserCourseVo::Ptr& data, const rt::Texture::Ptr& coverTexture = nullptr);
    /// Null shows the cover that stands for any course.
    void updateCover(const rt::Texture::Ptr& texture);
    void setUIVisible(bool showTipComingSoon, bool showTipRecommend, bool showBtnAdd,
                      bool showCoverFg);

    const shellui::SUContainer::Ptr& touchContainer() const { return _touchContainer; }
    const rt::Image::Ptr& cover() const { return _cover; }
    const rt::Button::Ptr& btnAdd() const { return _btnAdd; }
    const UserCourseVo::Ptr& data() const { return _data; }

private:
    shellui::SUContainer::Ptr _touchContainer;
    rt::Image::Ptr _cover;
    rt::Button::Ptr _btnAdd;
    rt::TextField::Ptr _name;
    rt::Texture::Ptr _defaultCoverTexture;
    UserCourseVo::Ptr _data;
};

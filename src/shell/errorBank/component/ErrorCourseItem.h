#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Image.h"

/// A course of the history, as its cover.
class ErrorCourseItem : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<ErrorCourseItem>;

    void onCreateComplete() override;

    /// The chosen course has no veil and takes no touches.
    void setHighLight(bool isChosen);
    /// None hides the tile.
    void updateData(const rt::Value& course);
    /// Null gives the default cover.
    void updateCover(const rt::Texture::Ptr& cover);

    const rt::Value& data() const { return _data; }
    int courseId() const { return _data["course_id"].toInt(); }

private:
    rt::Value _data;
    rt::Image::Ptr _cover;
    rt::Texture::Ptr _defaultCoverTexture;
};

#pragma once

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "praxo/common/view/OptionItem.h"

namespace praxo {

/// Scales a picture of an exercise, which is drawn 300 x 300, to a share of the frame's width, puts
/// it in the frame's middle and cuts off what is larger. It takes no touches.
void fitPicture(shellui::SUSkeletonMovie& movie, const QRectF& frame, double share);

/// A picture in the frame "bg": an option, or the picture of a question.
class SkeletonItem : public OptionItem {
public:
    using Ptr = std::shared_ptr<SkeletonItem>;
    static constexpr double BASE_W = 300;

    /// In place of the former one. Null leaves the frame empty.
    void addImg(const shellui::SUSkeletonMovie::Ptr& movie);
    /// The name of the picture that the option asks for.
    QString getImgUrl() const { return curtData() ? curtData()->image : QString(); }

    void clearContent() override;
    void playChild() override;
    void stopChild() override;

    /// Of the frame's width that the picture takes.
    double pictureShare = 0.89;

private:
    void removeMovie();

    shellui::SUSkeletonMovie::Ptr _movie;
};

}  // namespace praxo

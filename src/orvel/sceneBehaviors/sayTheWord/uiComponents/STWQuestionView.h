#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/pictures/VoicedPicture.h"

namespace orvel::sayTheWord {

/// A question mark, and in its place the word's picture.
class STWQuestionView : public PageView {
public:
    /// To be set before init().
    QString imagePath;

    void showImagge();
    void reset() { showPicture(false); }

protected:
    void onInit() override;

private:
    void addPicture();
    void showPicture(bool isShown);

    rt::DisplayObject::Ptr _mark, _frame;
    VoicedPicture _picture;
};

}  // namespace orvel::sayTheWord

#pragma once

#include "praxo/reading/PassageBoard.h"

namespace praxo::readingPic {

/// A passage with one picture, which stands at the marker, or else below the text.
class QuestionPicBoard : public reading::PassageBoard {
public:
    static inline const QString INSERT_IMAGE = "[insertimage]";

    /// Without a picture the texts follow each other.
    void create(const reading::Cells& cells, const rt::DisplayObject::Ptr& picture);

protected:
    void fit(rt::DisplayObject& part, double textWidth) override;

private:
    rt::Sprite::Ptr _picture;
};

}  // namespace praxo::readingPic

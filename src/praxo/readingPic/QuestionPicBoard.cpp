/*
 * Shows a passage as text, picture and text, by splitting the joined cells at the marker. The
 * picture is scaled and centred here, while the texts are fitted by the base class.
 */
#include "praxo/readingPic/QuestionPicBoard.h"

#include "praxo/reading/QuestionBoard.h"

namespace praxo::readingPic {

void QuestionPicBoard::create(const reading::Cells& cells, const rt::DisplayObject::Ptr& picture) {
    // A drawing need not begin at its origin; the frame around it does.
    _picture = std::make_shared<rt::Sprite>();
    if (picture) {
        const QRectF bounds = picture->getBounds();
        picture->setPosition(-bounds.x(), -bounds.y());
        _picture->addChild(picture);
    }
    const QStringList texts = reading::QuestionBoard::join(cells, INSERT_IMAGE).split(INSERT_IMAGE);
    // Without a marker the split gives one text and value(1) is empty, so the picture ends up
    // below the text.
    show({reading::makePassage(texts[0], MINI_WIDTH), _picture,
          reading::makePassage(texts.value(1), MINI_WIDTH)},
         {});
}

void QuestionPicBoard::fit(rt::DisplayObject& part, double textWidth) {
    if (&part != _picture.get()) return PassageBoard::fit(part, textWidth);
    // In a width of 400, a picture 600 wide shrinks to two thirds and stands at 0; one 300 wide
    // keeps its scale and stands at 50.
    if (part.width() > textWidth) part.setScale(part.scaleX() * textWidth / part.width());
    part.setX(std::floor((textWidth - part.width()) / 2));
}

}  // namespace praxo::readingPic

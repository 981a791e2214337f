/*
 * Fills a card with an option's picture and caption or with a drawing, and turns a touch on the
 * picture into a PLAY_SND event that carries the stored sound index.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/AnswerImgView.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::rebus {
namespace {

constexpr QRectF PICTURE{10, 3, 62, 62};
constexpr QRectF CAPTION{0, 63, 90, 26};
constexpr int FONT_SIZE = 20;
constexpr QRectF DRAWING{10, 10, 65, 65};

}  // namespace

void AnswerImgView::setData(const Answer& answer, int soundIndex) {
    _soundIndex = soundIndex;
    if (const auto* option = std::get_if<QuestionComponentVO::Ptr>(&answer)) showOption(*option);
    if (const auto* drawing = std::get_if<QImage>(&answer)) showDrawing(*drawing);
}

void AnswerImgView::showOption(const QuestionComponentVO::Ptr& option) {
    showPicture(option, PICTURE, [this] {
        playAnimation();
        playSound();
    });
    // It has to follow showPicture, which stores the component whose text is the caption and takes
    // an earlier caption away.
    showCaption(CAPTION, FONT_SIZE);
}

void AnswerImgView::showDrawing(const QImage& drawing) {
    const rt::Image::Ptr image = imageOf(drawing, DRAWING.width());
    image->setPosition(DRAWING.topLeft());
    addChild(image);
    onRelease(*image, _life, [this] { playSound(); });
}

}  // namespace orvel::rebus

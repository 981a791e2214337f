/*
 * Fills a card with a sentence, its buttons, a definition and perhaps a picture. updateData() sets
 * the sentence before layOut() measures it, and the definition is placed later, when the scroller
 * calls back. Without a picture the parts move to the middle of the card.
 */
#include "praxo/dsrFlashCard/DsrCardView.h"

#include "clientlib/shellui/Controls.h"
#include "praxo/common/view/ScrollTextRenderer.h"
#include "praxo/speech/Assessment.h"
#include "praxo/speech/SentenceAnalysis.h"
#include "runtime/base/Texts.h"

namespace praxo::dsrFlashCard {

namespace {

constexpr double PICTURE_SIZE = 250;
constexpr double DEFINITION_BAND = 120;
constexpr double CENTRED_BELOW = 110;

}  // namespace

void DsrCardView::onCreateComplete() {
    // layOut() starts from these skin positions each time; shifting from the current ones would
    // add up from card to card.
    for (const char* part : {"sampleMic", "txtEn", "speaker", "headset"})
        _skinX[part] = getItem(part)->x();
    shellui::onTouch(*imgContainer(), rt::TouchPhase::Began, _life, [this] { imgPlay(true); });
}

void DsrCardView::updateData(const Exercise& exercise) {
    CardView::updateData(exercise);
    txtQuestion().setText(speech::SentenceAnalysis(curtData().question).sentence());
    speech::colorWords(txtQuestion(), {});
    layOut();
    showDefinition();
}

void DsrCardView::layOut() {
    const bool hasPicture = !curtData().question.image.isEmpty();
    const double cardWidth = getItem("card_bg")->width();
    // On a card 600 wide, a container 200 wide that the skin puts at 40 shifts by 200 - 40 = 160.
    // Speaker and headset take the same shift and so keep their distance from it.
    const double shift =
        hasPicture ? 0 : (cardWidth - sampleContainer().width()) / 2 - _skinX["sampleMic"];
    for (const char* part : {"sampleMic", "speaker", "headset"})
        getItem(part)->setX(_skinX[part] + shift);
    // With a picture the sentence is centred where the skin has its field, otherwise on the whole
    // card.
    const double middle = hasPicture ? _skinX["txtEn"] + txtQuestion().width() / 2 : cardWidth / 2;
    txtQuestion().setX(std::round(middle - txtQuestion().textBounds().width() / 2));
}

void DsrCardView::showDefinition() {
    const auto scroll = getItem<ScrollTextRenderer>("qScroll");
    // The height is read in the callback, since updateText() measures and shows the text only
    // after its delay.
    scroll->updateText(definitionOf(*_curtExe), [text = scroll->textRenderer()] {
        const double height = text->textHeight();
        // A text 60 high goes to (120 - 60) / 2 = 30; from 110 on it starts at the top and
        // scrolls.
        text->setY(height < CENTRED_BELOW ? std::round((DEFINITION_BAND - height) / 2) : 0);
    });
}

QString DsrCardView::definitionOf(const learning::ExerciseQueueCell& exercise) {
    const rt::Value question = exercise.data().at(0)["question"];
    QString html;
    for (const char* key : {"part_of_speech", "english_defination"})
        if (question.has(key)) html += question[key].text() + ' ';
    html += question["chinese_defination"].text() + "<br>";
    // Only the first cell's components are used as examples.
    for (const learning::Component& component : exercise.exerciseData.cell(0).components) {
        QString example = QString(component.text).replace('|', "<br>");
        // The first asterisk opens bold type and the next one closes it, so one marked stretch per
        // example is turned into bold.
        rt::replaceFirst(example, "*", "<b>");
        rt::replaceFirst(example, "*", "</b>");
        html += "<br>" + example;
    }
    // A first field that is present but empty leaves just its space in front, which is cut here.
    return html.startsWith(' ') ? html.mid(1) : html;
}

void DsrCardView::updateImg(const shellui::SUSkeletonMovie::Ptr& movie) {
    // A null picture leaves the card as it is.
    if (!movie) return;
    takeImg(movie, PICTURE_SIZE / BASE_W);
    imgContainer()->addChild(movie);
}

void DsrCardView::setCurrent(bool isCurrent) {
    CardView::setCurrent(isCurrent);
    // Only the hiding is done here; a card that becomes current gets no part shown by this method.
    if (isCurrent) return;
    for (const char* part : {"speaker", "headset", "feedback"})
        getItem(part)->setVisible(false);
}

}  // namespace praxo::dsrFlashCard

/*
 * Lays out a question on its board. initSize stretches the board over the given size, fits the
 * text into the room beside or below the speaker, and centres the two as one block. Without a
 * sound the speaker is not added, and without text it sits alone in the middle.
 */
#include "orvel/sceneBehaviors/aboutYou/uiComponents/QuestionContainer.h"

#include "runtime/base/Texts.h"

#include <QRegularExpression>

namespace orvel::aboutYou {
namespace {

constexpr double MARGIN = 15;
constexpr double SPEAKER_SIDE = 60;
constexpr double TEXT_FROM_SPEAKER = 70;
constexpr int FONT_SIZE = 30;
constexpr double BEYOND_TEXT = 5;

QString leftAligned(QString html) {
    // Changes the first plain paragraph tag only; one that has attributes stays as it is.
    rt::replaceFirst(html, "<p>", R"(<p align="left">)");
    return html;
}

}  // namespace

QuestionContainer::QuestionContainer(SoundView::Ptr soundView, rt::DisplayObject::Ptr background,
                                     QuestionStemVO::Ptr stem)
    : mSoundView(std::move(soundView)),
      mBgImage(std::move(background)),
      mQuestionStemVo(std::move(stem)) {}

void QuestionContainer::initSize(QSizeF size, bool isSpeakerAbove) {
    mBgImage->setPosition(0, 0);
    mBgImage->setWidth(size.width());
    mBgImage->setHeight(size.height());
    addChild(mBgImage);

    const SoundObject::Ptr sound = soundOf(mQuestionStemVo->soundPath);
    const QPointF way = isSpeakerAbove ? QPointF(0, 1) : QPointF(1, 0);
    // How far the text starts after the speaker, along the one axis on which they follow each
    // other; zero without a sound.
    const QPointF lead = way * (sound ? TEXT_FROM_SPEAKER : 0);
    // The place for a speaker without text. With text, one coordinate is replaced below and the
    // other keeps it centred.
    QPointF speaker = QPointF(size.width() - SPEAKER_SIDE, size.height() - SPEAKER_SIDE) / 2;
    if (!mQuestionStemVo->text.trimmed().isEmpty()) {
        const auto text = addText(size - QSizeF(2 * MARGIN + lead.x(), 2 * MARGIN + lead.y()));
        const QPointF free(size.width() - text->width(), size.height() - text->height());
        // Centres speaker and text together: with a width of 575, a text 300 wide and a lead of
        // 70, the text starts at (275 + 70) / 2 = 172.5 and the speaker at 102.5, which is also
        // the room left on the right.
        const QPointF place = (free + lead) / 2;
        text->setPosition(place);
        isSpeakerAbove ? speaker.setY(place.y() - lead.y()) : speaker.setX(place.x() - lead.x());
    }
    mSoundView->setPosition(speaker);
    if (sound) addSpeaker(sound);
}

void QuestionContainer::addSpeaker(const SoundObject::Ptr& sound) {
    mSoundView->setWidth(SPEAKER_SIDE);
    mSoundView->setHeight(SPEAKER_SIDE);
    addChild(mSoundView);
    _speaker.attach(mSoundView, {sound}, &oneSound());
    _speaker.tapRestarts = true;
    _speaker.onStartedByTap = [this] { dispatchEventWith(ON_PLAYING_SOUND); };
}

rt::TextField::Ptr QuestionContainer::addText(QSizeF room) {
    QString html = leftAligned(mQuestionStemVo->text);
    const auto text = makeText(int(room.width()), int(room.height()), html, FONT_SIZE);
    text->setHtml(true);
    text->setHAlign("left");
    text->setAutoScale(true);
    // When the text is too tall with the sizes written in its markup, they are taken out, so that
    // FONT_SIZE applies.
    if (text->textBounds().height() + BEYOND_TEXT > room.height()) {
        static const QRegularExpression ownSize(R"(size="\d+")");
        text->setText(html.remove(ownSize));
    }
    const QSizeF needed = text->textBounds().size();
    // The field shrinks to its text, because initSize centres by the field's width and height; the
    // few units extra keep the text from filling it exactly.
    text->setWidth(needed.width() + BEYOND_TEXT);
    text->setHeight(needed.height() + BEYOND_TEXT);
    addChild(text);
    return text;
}

}  // namespace orvel::aboutYou

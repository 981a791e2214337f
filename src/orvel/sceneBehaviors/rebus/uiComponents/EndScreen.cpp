/*
 * Shows the finished story with its cards, reads it aloud and hands the page over as a JPEG with
 * its list of sounds. Story supplies the markup, the pictures and _sounds; _mp3s runs parallel to
 * _sounds and goes out with FINISH. Reading is a chain: playEntry starts one sound and stores what
 * comes after it, and onEntryEnd goes on from there. Recordings report their end through the
 * record plugin and other sounds through the steps, but both arrive at onEntryEnd.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/EndScreen.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/record/RecordControlPlugin.h"
#include "orvel/sceneBehaviors/common/utils/BookSound.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/rebus/textEngine/RebusStyleFactory.h"
#include "orvel/sceneBehaviors/rebus/textEngine/StoryRender.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/AnswerImgView.h"
#include "orvel/sceneBehaviors/rebus/uiComponents/RebusConst.h"
#include "orvel/utils/GpuDisplayObjectUtil.h"
#include "text/parser/EssayParser.h"

#include <QBuffer>

namespace orvel::rebus {
namespace {

constexpr QRectF SPEAKER{477, 15, 70, 70};
constexpr QPointF TEXT_PLACE{75, 100};
constexpr QSizeF TEXT_ROOM{835, 548};
constexpr double SCALE_STEP = 0.05;
constexpr QPointF CARD_OFFSET{15, 0};
constexpr int JPEG_QUALITY = 80;

const QString DEFAULT_SOUND_URL = "$DEFAULT$sfx02.mp3";

QByteArray jpegOf(const QImage& picture) {
    QBuffer file;
    picture.save(&file, "JPEG", JPEG_QUALITY);
    return file.data();
}

}  // namespace

void EndScreen::onInit() {
    RebusView::onInit();
    onTriggered("btnFinish", [this] { finish(); });
    addSpeaker();
    mRecordControlPlugin->on(RecordControlPlugin::PLAYBACK_FINISH, _life,
                             [this] { onPlaybackFinish(); });
}

void EndScreen::addSpeaker() {
    _speaker = mSceneHelperPlugin->createSceneCommonComponentSoundViewForLibrary<SoundView>();
    _speaker->setName("speaker");
    stretchInto(*_speaker, SPEAKER);
    _speaker->on(SoundView::SOUND_VIEW_CLICKED, _life, [this] { onSpeakerClicked(); });
    addChild(_speaker);
}

// Meant for one call, since _mp3s and the container are added to and not cleared. _sounds has to
// be set before the lists and the playback that read it.
void EndScreen::setData(const QuestionVO& question, const Answers& answers,
                        const Records& records) {
    if (question.questionComponents.empty()) return;
    const Story story(question, answers, records);
    _sounds = story.sounds;
    applyAnswerSounds(records);
    showText(story);
    playSounds(0);
}

void EndScreen::applyAnswerSounds(const Records& records) {
    for (const Story::Sound& sound : _sounds) {
        const auto* name = std::get_if<QString>(&sound);
        if (!name) {
            // Story gives a track number only where a record is present, so there is a value to
            // take.
            _mp3s.push_back(*records[std::get<int>(sound)]);
            continue;
        }
        _mp3s.push_back(bookSoundEntry(*name, soundNamed(*name)));
        // An empty name has no file of its own, so the entry gets the marker of the default sound
        // as its url.
        if (name->isEmpty()) _mp3s.back().url = DEFAULT_SOUND_URL;
    }
}

SoundObject::Ptr EndScreen::soundNamed(const QString& name) const {
    return name.isEmpty() ? effectNamed(RebusConst::DEFAULT_SOUND) : soundOf(name);
}

void EndScreen::showText(const Story& story) {
    text::EssayParser parser;
    parser.parse(story.markup, RebusStyleFactory());
    parser.injectExtraData({});
    const auto blocks = std::make_shared<text::BlockManager>(parser.blocks());

    _text = std::make_shared<text::GTextFieldRender>();
    _text->init<StoryRender>(blocks, parser.styleFactory(), TEXT_ROOM.width(), true);
    _text->setPosition(TEXT_PLACE);
    getItem<rt::Sprite>("container")->addChild(_text);
    _text->on(text::GTextFieldRender::EVENT_RENDER_COMPLETE, _firstRendering, [this] {
        // Ends its own subscription, so the text is centred once. With 1000 of content width, a
        // text 800 wide at scale 0.5 takes up 400 and goes to x = 300.
        _firstRendering.end();
        const double width = _text->textFieldRender()->width() * _text->scaleX();
        _text->setX((mAppConfigPlugin->sceneContentWidth - width) / 2);
    });

    const auto tags = blocks->getBlocksByType<text::TagBlock>();
    // The nth tag belongs to the nth picture; if the counts differ, the surplus is left out.
    for (size_t i = 0; i < std::min(tags.size(), story.pictures.size()); ++i)
        addCard(story.pictures[i], blocks->getIndexByBlock(tags[i]));
    fitText();
}

void EndScreen::fitText() {
    const auto render = _text->textFieldRender();
    render->update();
    for (double scale = 1 - SCALE_STEP;
         render->textHeight() * _text->scaleY() > TEXT_ROOM.height() && scale > 0;
         scale -= SCALE_STEP) {
        _text->setScale(scale);
        // The width grows as the scale shrinks, so the lines still fill the room: at 0.5 it is
        // 1670, which shows as 835. The new width breaks the lines anew, hence the update before
        // the height is measured again.
        render->setWidth(TEXT_ROOM.width() / scale);
        render->update();
    }
}

void EndScreen::addCard(const Story::Picture& picture, int afterBlock) {
    const auto card = makeComponent<AnswerImgView>("AnswerItemView");
    card->setData(picture.answer, picture.soundIndex);
    card->on(AnswerImgView::PLAY_SND, _life, [this](rt::Event& event) {
        stopSound();
        // Without a follow-up, so the card's sound plays alone and the story does not go on from
        // it.
        playEntry(event.data.toInt());
    });
    _text->addDisplayObject(card, afterBlock, true, false, CARD_OFFSET);
}

void EndScreen::playSounds(int from) {
    if (from >= std::ssize(_sounds)) return _speaker->stop();
    if (!_speaker->isPlaying()) _speaker->play();
    playEntry(from, [this, from] { playSounds(from + 1); });
}

void EndScreen::playEntry(int index, std::function<void()> onEnd) {
    // Stored before the sound starts, so that it is in place whenever the end is reported.
    _onEntryEnd = std::move(onEnd);
    if (const auto* track = std::get_if<int>(&_sounds[index])) {
        _playingTrack = *track;
        return mRecordControlPlugin->startPlayback(*track);
    }
    steps()
        .hear(soundNamed(std::get<QString>(_sounds[index])))
        .then([this] { onEntryEnd(); })
        .run();
}

void EndScreen::onPlaybackFinish() {
    // A stopped playback is expected to report its end too, perhaps after the next has begun. Stop
    // track 0 and start track 1: the first report lowers the count from 1 to 0, and the second one
    // ends track 1. A report with no track playing here is passed over.
    if (_stoppedPlaybacks > 0)
        --_stoppedPlaybacks;
    else if (std::exchange(_playingTrack, std::nullopt))
        onEntryEnd();
}

void EndScreen::onEntryEnd() {
    // Emptied before the call, because the call itself stores the follow-up of the next entry.
    if (const auto goOn = std::exchange(_onEntryEnd, nullptr)) goOn();
}

void EndScreen::stopSound() {
    // Dropped first, so that nothing that ends during the stop can carry the reading on.
    _onEntryEnd = nullptr;
    cancelSteps();
    _speaker->stop();
    if (const auto track = std::exchange(_playingTrack, std::nullopt)) {
        // Counted before the call, in case the report comes from within it.
        ++_stoppedPlaybacks;
        mRecordControlPlugin->stopPlayback(*track);
    }
}

void EndScreen::onSpeakerClicked() {
    // Read before stopSound, which stops the speaker as well. While a card's sound plays alone the
    // speaker is idle, so a click ends that sound and reads the story from its beginning.
    const bool wasPlaying = _speaker->isPlaying();
    stopSound();
    if (!wasPlaying) playSounds(0);
}

void EndScreen::finish() {
    stopSound();
    dispatchEventWith(RebusConst::HIDE_EXIT_BUTTON, true);
    const rt::DisplayObject::Ptr button = getItem("btnFinish");
    // Hidden just for the copy, to keep the button out of the page's picture.
    button->setVisible(false);
    const QImage page = GpuDisplayObjectUtil::copyAsBitmapData(*getItem("container"));
    button->setVisible(true);
    dispatchEventWith(FINISH, true, Parcel<Work>::of({jpegOf(page), _mp3s}));
}

void EndScreen::dispose() {
    // There is no speaker if onInit never ran, and a second dispose has nothing left to stop.
    if (_speaker && !isDisposed()) stopSound();
    RebusView::dispose();
}

}  // namespace orvel::rebus

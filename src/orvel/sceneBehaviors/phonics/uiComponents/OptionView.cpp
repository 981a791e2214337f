/*
 * Builds a card from its component and keeps its sounds apart. The horn or a tap on the picture
 * plays the whole word, and a tap on a letter plays one part through _partSound. Each start stops
 * the other kind first and then announces itself with ITEM_SOUND_PLAY. The plate is placed before
 * the word and the horn, as both are centred on it.
 */
#include "orvel/sceneBehaviors/phonics/uiComponents/OptionView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/UIHelper.h"

namespace orvel::phonics {

namespace {

using plumo::UIHelper;

constexpr double CARD_WIDTH = 180;
/// By state.
constexpr std::array PLATES{QSizeF(180, 60), QSizeF(215, 52), QSizeF(300, 65)};
constexpr QRectF PICTURE{5, 5, 170, 170};
/// The word has the room before it.
constexpr double SOUND_VIEW_X = 135;
constexpr double HORN_WIDTH = 35;

}  // namespace

QSizeF OptionView::plateOf(State state) {
    return PLATES[state];
}

void OptionView::onInit() {
    Item::onInit();
    // A component without resources counts as one with no picture and no sounds.
    const ResourcesVO resources = componentVO->resources.value_or(ResourcesVO());
    const QSizeF plate = plateOf(uiState);
    _soundPaths = resources.soundPaths;
    _plate = getItem("word_bg_1");
    _plate->setX((CARD_WIDTH - plate.width()) / 2);
    _plate->setWidth(plate.width());
    _plate->setHeight(plate.height());
    // Without a picture the plate moves to the middle of the card's height, and the picture's
    // background goes.
    if (resources.imagePaths.isEmpty()) {
        _plate->setY(UIHelper::half(height() - plate.height()));
        getItem("image_bg")->removeFromParent(true);
    } else {
        initImage(resources.imagePaths.front());
    }

    initWordView();
    const SoundView::Ptr& horn = addHorn(_soundPaths.value(0), HORN_WIDTH);
    horn->setPosition(SOUND_VIEW_X, _plate->y() + UIHelper::half(plate.height() - horn->height()));
}

void OptionView::initWordView() {
    const PhonicsStyleFactory styles(mAppConfigPlugin->sceneDefaultFontName, fontSize);
    _word = std::make_shared<WordView>(componentVO->text, styles, SOUND_VIEW_X);
    _word->setY(_plate->y() + UIHelper::half(_plate->height() - _word->textHeight()));
    _word->on(WordView::PLAY_LETTER_SOUND, _life,
              [this](rt::Event& event) { onPlayLetterSoundHandler(int(event.data.toNumber())); });
    addChild(_word);
}

void OptionView::initImage(const QString& path) {
    _picture = makeView<SkeletonView>(path, PICTURE, getItem("image_bg"));
    onRelease(*_picture, _life, [this] { playSound(); });
    addChild(_picture);
}

// A part that still sounds is stopped and its letters lose their colour before the picture plays
// once.
void OptionView::onHornStarted() {
    stopPart();
    if (_picture) _picture->play(1);
    Item::onHornStarted();
}

void OptionView::onHornStopped() {
    Item::onHornStopped();
    if (_picture) _picture->stop();
}

// Parts count from 1 and path 0 is the whole word, so the part number is the index of its path. In
// "c[a]k[e],c,a_e,k" a tap on the a or the last e plays path 2. WordView has coloured the letters
// already; they go back to rest when the sound ends.
void OptionView::onPlayLetterSoundHandler(int part) {
    mHorn.stop();
    _partSound.play(ownSound(_soundPaths.value(part)), [this] { _word->reset(); });
    dispatchEventWith(ITEM_SOUND_PLAY);
}

// Needs _word, so it must not run before onInit.
void OptionView::stopPart() {
    _partSound.stop();
    _word->reset();
}

void OptionView::stopSound() {
    Item::stopSound();
    stopPart();
}

// Stops the sound alone rather than through stopPart, which would touch the word, and _word is
// null if onInit never ran.
void OptionView::dispose() {
    _partSound.stop();
    Item::dispose();
}

}  // namespace orvel::phonics

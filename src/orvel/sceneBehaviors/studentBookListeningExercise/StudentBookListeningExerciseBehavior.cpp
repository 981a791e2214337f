/*
 * Sets up a listening page in one of two forms: a single horn with a progress slider, or a horn at
 * each marked place in the picture. The page option "show_process" decides which. Horns at marks
 * take turns through the shared sound slot, while the single horn is run by its progress player.
 * Showing or hiding the answers switches the picture's movement and silences both kinds.
 */
#include "orvel/sceneBehaviors/studentBookListeningExercise/StudentBookListeningExerciseBehavior.h"

#include "clientlib/utils/ResUtil.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::studentBookListeningExercise {
namespace {

using Page = StudentBookListeningExerciseBehavior;

const QString MARK_PREFIX = "sound_";
const QString WITH_ANSWERS = "click";
const QString WITHOUT_ANSWERS = "movie_1";

QPointF placeOf(const rt::Bone& mark) {
    // Mapping the origin leaves only the translation. A mark with a display uses that display's
    // transformation, otherwise the bone's own matrix. A translation of (300, 150) at a scale
    // factor of 2 gives (150, 75).
    const rt::Matrix matrix = mark.display() ? mark.display()->transformation() : mark.matrix();
    return matrix.map(QPointF()) / ResUtil::scaleFactor();
}

}  // namespace

void Page::onReady() {
    PageBehavior::onReady();
    // The steps below look up items in the module view and add children to it, so it comes first.
    // A page needs at least one question, as at(0) throws on an empty list.
    showModuleView();
    const QuestionVO& question = *exercise().questions.at(0);
    addPicture(*question.questionStem);
    initAnswerButtons();
    if (pageOptions().isOn("show_process"))
        addSingleHorn(question.questionComponents);
    else if (_picture)
        addHornsAtMarks(question.questionComponents);
}

void Page::addPicture(const QuestionStemVO& stem) {
    // An empty list of paths gives an empty string here and no exception.
    if (stem.resources) _picture = movieOf(stem.resources->imagePaths.value(0), MainArmature::NAME);
    // Placed at the bottom, so that buttons and horns stay above the picture.
    if (_picture) mModuleView->addChildAt(_picture, 0);
}

void Page::initAnswerButtons() {
    _showAnswerButton = mModuleView->getItem("showAnswerBtn");
    _hideAnswerButton = mModuleView->getItem("hideAnswerBtn");
    _showAnswerButton->setVisible(pageOptions().isOn("show_answer"));
    _showAnswerButton->on(rt::events::TRIGGERED, _life, [this] { showAnswers(true); });
    _hideAnswerButton->on(rt::events::TRIGGERED, _life, [this] { showAnswers(false); });
}

void Page::addHornsAtMarks(const Components& components) {
    rt::Armature& armature = *_picture->armature();
    for (size_t index = 0; index < components.size(); ++index) {
        // Component 0 belongs to the bone "sound_0", component 1 to "sound_1". A missing mark
        // skips only its own component.
        const rt::Bone* mark = armature.getBone(MARK_PREFIX + QString::number(index));
        if (!mark) continue;
        if (const auto& media = components[index]->resources)
            addHorn(media->soundPaths, placeOf(*mark));
        // The mark only shows a position and is removed even if its component has no sounds. Its
        // place has to be read before this.
        armature.removeBone(mark);
    }
}

void Page::addHorn(const QStringList& sounds, QPointF place) {
    const auto horn = std::make_shared<HornView>(makeSoundView(), soundsOf(sounds));
    horn->setPosition(place);
    // The handler holds a plain pointer, so it does not keep alive the horn that it serves.
    onRelease(*horn, _life, [this, tapped = horn.get()] { onHornTapped(*tapped); });
    mModuleView->addChild(horn);
}

void Page::addSingleHorn(const Components& components) {
    QStringList sounds;
    // The sounds of all components are joined in their order and play as one group.
    for (const QuestionComponentVO::Ptr& component : components)
        if (component->resources) sounds += component->resources->soundPaths;
    _progress.emplace(*mModuleView, mAppConfigPlugin->sceneContentWidth,
                      std::make_shared<HornView>(makeSoundView(), soundsOf(sounds)));
    _progress->onStoppedByTap = [this] { mSceneHelperPlugin->playSoundEffect_deselect(); };
}

void Page::onHornTapped(HornView& horn) {
    // Read before the sound slot is taken, since taking it can stop this very horn, and the tap
    // would then start it again.
    const bool stops = horn.isPlaying();
    oneSound().take(_life, [&horn] { horn.stop(); });
    stops ? mSceneHelperPlugin->playSoundEffect_deselect() : horn.playAll();
}

void Page::showAnswers(bool areShown) {
    if (_picture) _picture->setCurtMovement(areShown ? WITH_ANSWERS : WITHOUT_ANSWERS);
    if (areShown) mSceneHelperPlugin->playSoundEffect_show_correct();
    _showAnswerButton->setVisible(!areShown);
    _hideAnswerButton->setVisible(areShown);
    oneSound().stop();
    // The slider stays where it was, so listening can go on from there. Only a page reset rewinds
    // it.
    if (_progress) _progress->stop();
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    if (_progress) _progress->rewind();
}

void Page::onDestroy() {
    // The player and its timer go before the base class takes down the page.
    _progress.reset();
    PageBehavior::onDestroy();
}

}  // namespace orvel::studentBookListeningExercise

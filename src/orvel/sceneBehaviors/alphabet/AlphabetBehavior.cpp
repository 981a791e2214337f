/*
 * Shows one letter on the panel and plays it on a tap. onReady collects a picture and a sound per
 * question, adds thumbnails when there are several, and shows the first letter. A tap on a
 * thumbnail goes through updateResources, which swaps the movie and sound held in _letter;
 * playLetter then works on whatever is held. The movie's name is its picture path, and that is how
 * the current letter is recognised.
 */
#include "orvel/sceneBehaviors/alphabet/AlphabetBehavior.h"

#include "orvel/sceneBehaviors/alphabet/uiComponents/SkeletonContainerView.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::alphabet {
namespace {

constexpr QRectF PICTURE{1, 1, 650, 525};
const QString THUMBNAIL = "SkeletonContainerUI";

}  // namespace

ComponentBuilderMap AlphabetBehavior::getComponentBuilderMap() {
    return {{THUMBNAIL, plumo::Factory::builderOf<SkeletonContainerView>()}};
}

void AlphabetBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    mBg = mModuleView->getItem<rt::Sprite>("bgImg");
    onRelease(*mBg, _life, [this](const rt::Touch& touch) {
        // A finger that slides off the panel before it lifts plays nothing.
        if (QRectF(0, 0, mBg->width(), mBg->height()).contains(touch.location(*mBg))) playLetter();
    });

    for (const QuestionVO::Ptr& question : exercise().questions) {
        const ResourcesVO media = question->questionStem->resources.value_or(ResourcesVO());
        // value(0) gives an empty path when a question has no picture or no sound.
        mResources.push_back({media.imagePaths.value(0), media.soundPaths.value(0)});
        if (exercise().questions.size() > 1) addThumbnail(mResources.size() - 1);
    }
    showFirstLetter();
}

void AlphabetBehavior::addThumbnail(size_t index) {
    const auto thumbnail = makeComponent<SkeletonContainerView>(THUMBNAIL);
    thumbnail->addSkeletonMovie(getSkeletonAnimation(mResources[index].imagePath));
    // A thumbnail without a movie stays in the column but answers no taps.
    if (thumbnail->skeletonMovie())
        thumbnail->on(SkeletonContainerView::CLICKED, _life,
                      [this, index] { onThumbnailTapped(index); });
    _thumbnails.add(*mModuleView, thumbnail);
}

plumo::SUSkeletonMovie::Ptr AlphabetBehavior::getSkeletonAnimation(const QString& path) const {
    const plumo::SUSkeletonMovie::Ptr movie = movieOf(path);
    if (!movie) return nullptr;
    movie->setName(path);
    // Touches must reach the panel or the thumbnail underneath, which do the listening.
    movie->setTouchable(false);
    // The largest float lies past the end of any movement, so the movie stops on its last frame.
    movie->armature()->animation().gotoAndStop(movie->curtMovement(),
                                               std::numeric_limits<float>::max());
    return movie;
}

void AlphabetBehavior::onThumbnailTapped(size_t index) {
    const QString& path = mResources[index].imagePath;
    // A tap on the letter already shown changes nothing, so it does not cut off its playing.
    if (_letter.movie() && _letter.movie()->name() == path) return;
    _thumbnails.choose(index);
    playEffect(Effect::SELECT);
    // Takes the first letter with this picture, so questions that share a picture also share the
    // first one's sound.
    updateResources(*std::ranges::find(mResources, path, &Letter::imagePath));
}

void AlphabetBehavior::showFirstLetter() {
    _thumbnails.choose(0);
    if (!mResources.empty()) updateResources(mResources.front());
}

void AlphabetBehavior::updateResources(const Letter& letter) {
    // The old movie must leave the panel while _letter still holds it; attach replaces it.
    if (_letter.movie()) _letter.movie()->removeFromParent(true);
    _letter.attach(getSkeletonAnimation(letter.imagePath), {soundOf(letter.soundPath)});
    // The letter before may have been playing with the panel locked, so the lock is lifted here,
    // even if the new letter has no movie.
    mBg->setTouchable(true);
    if (!_letter.movie()) return;
    stretchInto(*_letter.movie(), PICTURE);
    mBg->addChild(_letter.movie());
}

void AlphabetBehavior::playLetter() {
    if (!_letter.movie() || !_letter.hasSound()) return;
    // Further taps are refused until the letter is finished, and the callback opens the panel
    // again.
    mBg->setTouchable(false);
    _letter.play([this] { mBg->setTouchable(true); });
}

void AlphabetBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    showFirstLetter();
}

void AlphabetBehavior::onDestroy() {
    _letter.stop();
    PageBehavior::onDestroy();
}

}  // namespace orvel::alphabet

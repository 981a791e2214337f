/*
 * Builds a row of tappable numbers and moves an animal along it as the count grows. setLength
 * chooses one of two sizes and creates the numbers; setCount then turns the counted ones and sends
 * the animal to the last of them through a chain of steps. A new count cancels the chain that is
 * still running. The animal and the front frame are drawn at random for a round and change on
 * reset.
 */
#include "orvel/sceneBehaviors/letUsCount/uiComponents/ProgressContainerView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Random.h"

namespace orvel::letUsCount {
namespace {

using Row = ProgressContainerView;

struct Mode {
    const char* component;
    int length;
    int gap;
};
// Up to 10 things use the large numbers, 11 or more the small ones. The last number starts at 9 *
// 85 = 765 in one and at 19 * 42 = 798 in the other, so both rows are about equally long.
constexpr Mode MODE_LESS{"BigProgressUI", 10, 85};
constexpr Mode MODE_MORE{"SmallProgressUI", 20, 42};
constexpr double RIGHT_MARGIN = 12;

struct Animal {
    const char* name;
    double y;
};
constexpr std::array ANIMALS{Animal{"dog", 1}, Animal{"rabbit", 3}, Animal{"tortoise", 2}};
constexpr double ANIMAL_BEYOND_MIDDLE = 5;
constexpr double ANIMATION_SOUND_VOLUME = 0.2;

// Appearing runs B, then F; a walk runs C, D, E, then F. The skeletons must have movements with
// these names.
const QString APPEAR = "B";
const QString BEFORE_MOVING = "C";
const QString MOVING = "D";
const QString AFTER_MOVING = "E";
const QString WAITING = "F";

const Mode& modeFor(int total) {
    return total > MODE_LESS.length ? MODE_MORE : MODE_LESS;
}

double secondsOfWalk(const plumo::SUSkeletonMovie& animal) {
    const qsizetype index = animal.movementList().indexOf(MOVING);
    // A skeleton without the moving part gives 0 seconds. The index is used for both lists, so
    // they must be in the same order.
    return index < 0 ? 0 : animal.armature()->animation().movements()[size_t(index)].duration;
}

}  // namespace

int Row::lengthFor(int total) {
    return modeFor(total).length;
}

void Row::onInit() {
    PageView::onInit();
    _container = getItem<plumo::SUContainer>("container");
    // One listener on the container serves the whole row, since the click bubbles and its target
    // is the number. The cast throws if anything but a ProgressView sends it.
    _container->on(ProgressView::MOUSE_CLICK, _life, [this](rt::Event& event) {
        onNumberTapped(dynamic_cast<ProgressView&>(*event.target()));
    });
    for (const Animal& animal : ANIMALS)
        getItem(animal.name)->setY(animal.y);
    resetAnimals();
}

void Row::setLength(int total) {
    // The numbers are kept through a reset, so a second call must not add more.
    if (!_numbers.empty()) return;
    const Mode& mode = modeFor(total);
    for (int i = 0; i < mode.length; ++i)
        addNumber(mode.component, mode.gap);
    // Needs the finished numbers, as the width of the container and the height of a number set the
    // place.
    setPosition(mAppConfigPlugin->sceneContentWidth - _container->width() - RIGHT_MARGIN,
                mAppConfigPlugin->sceneContentHeight - _numbers.front()->height());
    setCount(0);
}

void Row::addNumber(const QString& component, int gap) {
    const int index = int(_numbers.size());
    const auto number = makeComponent<ProgressView>(component);
    number->setIndex(index);
    number->setX(index * gap);
    // With 3 sounds, the number at index 3 gets sound 0 again.
    if (!_sounds.empty()) number->soundObject = _sounds[size_t(index) % _sounds.size()];
    _container->addChild(number);
    _numbers.push_back(number);
}

void Row::setCount(int count) {
    const int shown = std::min(count, int(_numbers.size()));
    for (const ProgressView::Ptr& number : _numbers) {
        // For a count of 3 the indexes 0 to 2 are turned and the rest stay at the front. A count
        // beyond the row is cut to its length.
        number->isAtFront = number->index() >= shown;
        number->frontFrame = _frontFrame;
        number->showNormal();
    }
    // Otherwise an older walk could still move the animal or switch its movement.
    cancelSteps();
    // Places start at 0, so a count of 3 means place 2.
    if (shown > 0) return _animal->visible() ? walkTo(shown - 1) : showAnimal(shown - 1);
    _animal->stop();
    _animal->setVisible(false);
}

void Row::setHighLightNum(int highlighted) {
    for (const ProgressView::Ptr& number : _numbers) {
        // 3 lights index 2, while 0 looks for -1, which no number has.
        number->isNormalHighLight = number->index() == highlighted - 1;
        number->showNormal();
    }
}

void Row::onNumberTapped(ProgressView& number) {
    stopSound();
    // Listeners stop the other voices here, before the number speaks.
    dispatchEventWith(SOUND_START);
    number.playSound();
}

void Row::stopSound() {
    for (const ProgressView::Ptr& number : _numbers)
        number->stopSound();
}

void Row::reset() {
    stopSound();
    resetAnimals();
}

void Row::resetAnimals() {
    for (const Animal& kind : ANIMALS) {
        const auto animal = getItem<plumo::SUSkeletonMovie>(kind.name);
        animal->stop();
        animal->setVisible(false);
        if (const auto sound = effectNamed(animal->name() + "_appear")) sound->stop();
    }
    const Animal& chosen = ANIMALS[size_t(rt::randomInt(0, ANIMALS.size() - 1))];
    // Must be set before setCount(0), which stops and hides the chosen animal.
    _animal = getItem<plumo::SUSkeletonMovie>(chosen.name);
    // Also before setCount(0), which hands the frame on to the numbers.
    _frontFrame = ProgressView::drawFrontFrame();
    setCount(0);
}

void Row::showAnimal(int place) {
    if (const auto sound = effectNamed(_animal->name() + "_appear"))
        sound->play(ANIMATION_SOUND_VOLUME);
    _animal->setX(xOfPlace(place));
    steps().then(switchingTo(APPEAR)).watch(_animal).then([this] { letAnimalWait(); }).run();
}

void Row::walkTo(int place) {
    // The tween lasts as long as the moving part, so the animal arrives as its steps end. It
    // starts from the present x, even if an earlier walk was cancelled halfway.
    steps()
        .then(switchingTo(BEFORE_MOVING))
        .watch(_animal)
        .then(switchingTo(MOVING))
        .startTween(_animal, secondsOfWalk(*_animal), {{"x", xOfPlace(place)}})
        .watch(_animal)
        .then(switchingTo(AFTER_MOVING))
        .watch(_animal)
        .then([this] { letAnimalWait(); })
        .run();
}

PageSteps::Call Row::switchingTo(const QString& movement) const {
    // Holds the animal itself, so a step keeps to it even if _animal has changed since.
    return [animal = _animal, movement] { animal->setCurtMovement(movement); };
}

void Row::letAnimalWait() {
    _animal->setCurtMovement(WAITING);
    _animal->play();
}

double Row::xOfPlace(int place) const {
    const ProgressView& number = *_numbers[size_t(place)];
    // A number at x 170 that is 80 wide gives 170 + 40 + 5 = 215. The place must lie within the
    // row, which setCount ensures.
    return number.x() + plumo::UIHelper::half(number.width()) + ANIMAL_BEYOND_MIDDLE;
}

}  // namespace orvel::letUsCount

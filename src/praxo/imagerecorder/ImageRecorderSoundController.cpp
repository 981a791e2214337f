/*
 * Has pictures put into the order that is heard, on top of the slots of the base controller. The
 * module name decides whether only keys belong into the slots, and whether the question or the
 * components bring the sound. rightComponents tells what each slot expects, placedComponents
 * compares the board with that, and fillAnswer sends the outcome in the form that suits the record
 * from createNewRecord.
 */
#include "praxo/imagerecorder/ImageRecorderSoundController.h"

#include "learning/answers/OrderAnswers.h"

namespace praxo::imagerecorder {

namespace {

constexpr QPointF SOUND_ABOVE{468, 130};
constexpr QPointF SOUND_BESIDE{48, 220};

}  // namespace

// Positions, not ids: with keys at 0 and 2 of four components this gives {0, 2} if there are
// distractors, else {0, 1, 2, 3}.
std::vector<int> ImageRecorderSoundController::rightComponents() const {
    std::vector<int> positions;
    for (int i = 0; i < std::ssize(components()); ++i)
        if (components()[i].is_key || !hasDistractors()) positions.push_back(i);
    return positions;
}

void ImageRecorderSoundController::refreshUI() {
    ImageRecorderBaseController::refreshUI();
    const bool isOneRow = std::ssize(components()) <= ItemContainer::MOST_IN_ONE_ROW;
    const QPointF place = isOneRow ? SOUND_ABOVE : SOUND_BESIDE;
    soundGroup()->setPosition(place);
    setPromptSounds(soundList(), exercise().cell(0).question.audio_gap);
}

void ImageRecorderSoundController::showSolution(Verdict verdict) {
    ImageRecorderBaseController::showSolution(verdict);
    // The solution is as wide as the screen, and has made room above itself.
    soundGroup()->setPosition(SOUND_ABOVE);
}

QStringList ImageRecorderSoundController::soundList() const {
    if (_curtExe->module() == "REA_IAP_VI") return {exercise().cell(0).question.sound};
    QStringList sounds;
    for (const learning::Component& component : components())
        if (!component.sound.isEmpty()) sounds += component.sound;
    return sounds;
}

BaseAnswer::Ptr ImageRecorderSoundController::createNewRecord() {
    if (hasDistractors()) return std::make_shared<learning::ImageReorderNewAnswer>();
    return std::make_shared<learning::ImageReorderAnswer>();
}

std::vector<int> ImageRecorderSoundController::placedComponents() const {
    const board::Cards tiles = placedTiles();
    // A picture that looks like the right one is sent as that one.
    std::vector<int> placed = rightComponents();
    // Only empty and wrong slots are changed: if {0, 2} is expected and the second slot holds
    // component 3, the result is {0, 3}.
    for (int slot = 0; slot < std::ssize(tiles); ++slot) {
        if (!tiles[slot])
            placed[slot] = -1;
        else if (!isRightAt(slot))
            placed[slot] = dynamic_cast<const PicItem&>(*tiles[slot]).component;
    }
    return placed;
}

void ImageRecorderSoundController::fillAnswer(BaseAnswer& answer) {
    // The branch must match the one in createNewRecord, as the data differ: positions with -1 for
    // an empty slot here, component ids with nullopt below.
    if (hasDistractors())
        return answer.updateAnswerData(learning::ImageReorderNew{placedComponents()});
    learning::ImageReordering order;
    for (const int position : placedComponents())
        order.data.push_back(position < 0 ? std::nullopt
                                          : std::optional(components()[position].cid()));
    answer.updateAnswerData(order);
}

}  // namespace praxo::imagerecorder

/*
 * Lets a finger drag whole groups of letters from the question row into the boxes, and later
 * sounds the groups that are touched. buildQuestion() makes the letters and has to come before
 * reset(), which lays out both rows and opens the dragging. A drag runs from pickUp() through
 * carry(), which keeps its newest test in _dropTest, to drop(), which acts on that test. Each way
 * to end a drag goes through putDown(), so the boxes lose their marks and GROUP_DROPPED is sent.
 */
#include "orvel/sceneBehaviors/segmentTheWord/WordBoard.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/sound/SoundManagerPlugin.h"
#include "plumo/UIHelper.h"

#include <QLineF>

namespace orvel::segmentTheWord {

namespace {

constexpr double QUESTION_Y = 220;
constexpr double WORD_Y = 400;
constexpr QPointF ANSWER_ROW{50, 500};
constexpr double TAP_DISTANCE = 10;

struct Spacing {
    double scale, gap;
};
/// Of all components together, gaps included.
constexpr int LONGEST_SHORT_WORD = 9;
constexpr Spacing SHORT_WORD{1, 20}, LONG_WORD{0.9, 5};

// Compares only where the finger began and where it is now: 3 across and 4 down is 5, a tap, while
// 6 and 8 make exactly 10, which is none. A finger that strays and comes back counts as a tap.
bool isTap(const rt::FingerFollower::Grip& grip) {
    return QLineF(grip.start, grip.global).length() < TAP_DISTANCE;
}

}  // namespace

void WordBoard::onInit() {
    PageView::onInit();
    _answerBar = makeView<AnswerBar>();
    _answerBar->setPosition(ANSWER_ROW);
    addChild(_answerBar);
    addChild(_questionBar);
    followFinger();
}

void WordBoard::buildQuestion(const QuestionVO& question) {
    // The held letter points to a group of the old question, so it is put down before _groups is
    // replaced.
    letGo();
    // What sayGroup() leaves with oneSound() refers to a group by reference, so it has to run
    // while the old groups exist.
    oneSound().stop();
    qsizetype length = 0;
    for (const auto& component : question.questionComponents)
        length += component->text.size();
    // Nine characters still get full size and gaps of 20; ten get scale 0.9 and gaps of 5.
    _isLongWord = length > LONGEST_SHORT_WORD;
    _groups = LetterGroup::of(question, [this](QChar character) {
        const auto letter = makeView<Letter>(character);
        letter->setScale((_isLongWord ? LONG_WORD : SHORT_WORD).scale);
        _finger.watch(letter);
        return letter;
    });
}

void WordBoard::reset(bool scatters) {
    letGo();
    stopDragSound();
    if (scatters) LetterGroup::scatter(_groups);
    const double pageWidth = mAppConfigPlugin->sceneContentWidth;
    const auto [scale, gap] = _isLongWord ? LONG_WORD : SHORT_WORD;
    _answerBar->reset(_groups, scale, gap, pageWidth - 2 * ANSWER_ROW.x());
    _answerBar->setVisible(true);
    // Uses what the answer bar has worked out in its own reset, so it has to come second.
    _questionBar->reset(_groups, _answerBar->getDesignX(), pageWidth);

    _questionBar->addChild(_speaker);
    _speaker->setX(_questionBar->firstX - _speaker->width());
    // Centres the speaker and the letters as one. With a page of 1000, the speaker at -60 and endX
    // at 740, the row goes to 160 and reaches from 100 to 900.
    _questionBar->setPosition(plumo::UIHelper::half(pageWidth - _questionBar->endX - _speaker->x()),
                              QUESTION_Y);
    input = Input::Drag;
}

void WordBoard::followFinger() {
    // The follower does not move the letter itself, as carry() has to move its whole group.
    _finger.carries = false;
    _finger.slop = 0;
    _finger.mayGrab = [this](const Grip& grip) { return mayGrab(*grip.as<Letter>()->group); };
    _finger.onGrab = [this](const Grip& grip) { pickUp(grip); };
    _finger.onMove = [this](const Grip& grip) { carry(grip); };
    _finger.onDrop = [this](const Grip& grip) { drop(grip); };
    _finger.onCancel = [this](const Grip& grip) {
        stopDragSound();
        putDown(*grip.as<Letter>()->group, {});
    };
}

bool WordBoard::mayGrab(LetterGroup& group) {
    // While listening, the touch itself sounds the group and the grab is refused. While dragging,
    // a second finger gets nothing until the first has let go.
    if (input == Input::Listen) sayGroup(group);
    return input == Input::Drag && !isHeld();
}

void WordBoard::pickUp(const Grip& grip) {
    LetterGroup& group = *grip.as<Letter>()->group;
    _answerBar->clearGroup(group);
    group.active();
    // Kept so that the letter stays under the same point of the finger; without it, its corner
    // would jump there.
    _grabOffset = grip.in(*grip.object);
    stopDragSound();
    _dragSound = soundOf(group.component->soundPath);
    playDragSound(0, std::numeric_limits<int>::max());
    // Fills _dropTest at once, or a drop without any move would act on the test of the drag
    // before.
    carry(grip);
}

void WordBoard::carry(const Grip& grip) {
    const Letter& letter = *grip.as<Letter>();
    _questionBar->moveAllRelate(letter, grip.in(*_questionBar) - _grabOffset);
    _dropTest = _answerBar->testAllRelate(grip.global, letter);
    // A letter that is held by its edge can lie in a box while the finger does not.
    if (_dropTest.putIndices.empty() && !isTap(grip))
        _dropTest = _answerBar->testAllRelate(letter.middle(), letter);
}

void WordBoard::drop(const Grip& grip) {
    LetterGroup& group = *grip.as<Letter>()->group;
    // Goes on from where the sound is, but with one loop, so that it runs out instead of
    // repeating.
    if (_dragSound) playDragSound(_dragSound->position(), 1);
    if (_dropTest.canForcePut) {
        // The groups in the way leave their boxes before the new one takes them.
        for (LetterGroup* other : _dropTest.shouldReplaceGroup)
            sendHome(*other);
        return putDown(group, _dropTest.putIndices);
    }
    // A tap looks for a place by itself; a drag that ends nowhere gives no slots, which sends the
    // group home.
    putDown(group, isTap(grip) ? _answerBar->tryGetBestIndex(group) : std::vector<int>());
}

void WordBoard::putDown(LetterGroup& group, const std::vector<int>& slotsToTake) {
    _answerBar->clearAllRelate();
    slotsToTake.empty() ? group.reset() : _answerBar->putToAnswer(group, slotsToTake);
    dispatchEventWith(GROUP_DROPPED);
}

void WordBoard::letGo() {
    // The cast holds because buildQuestion() has only letters watched.
    const auto letter = std::static_pointer_cast<Letter>(_finger.held());
    if (!letter) return;
    _finger.letGo();
    stopDragSound();
    putDown(*letter->group, {});
}

void WordBoard::sendHome(LetterGroup& group) {
    _answerBar->clearGroup(group);
    group.reset();
}

void WordBoard::showTip() {
    letGo();
    for (const auto& group : _groups)
        if (!group->isRight()) sendHome(*group);
    _answerBar->showTip();
}

void WordBoard::showWord() {
    letGo();
    // letGo() stops the sound only if a letter is held, but one that was just dropped may still be
    // running out.
    stopDragSound();
    input = Input::Listen;
    _answerBar->setVisible(false);
    _questionBar->setY(WORD_Y);
    for (const auto& group : _groups)
        group->moToCorrectPos();
}

void WordBoard::playDragSound(double startTime, int loops) {
    if (!_dragSound) return;
    mSoundManagerPlugin->playSound(_dragSound->refName, _dragSound->group, 1, {}, startTime, loops);
}

void WordBoard::stopDragSound() {
    if (const auto sound = std::exchange(_dragSound, nullptr)) sound->stop();
}

void WordBoard::sayGroup(LetterGroup& group) {
    oneSound().stop();
    const SoundObject::Ptr sound = soundOf(group.component->soundPath);
    if (!sound) return;
    // Whoever stops oneSound() runs this. It drops the SOUND_END listener first, so that the end
    // of an old sound cannot take the colour from a group that is sounded again.
    oneSound().take(_life, [this, sound, &group] {
        _saying.restart();
        sound->stop();
        group.removeHighLight();
    });
    sound->on(SoundObject::SOUND_END, _saying, [&group] { group.removeHighLight(); });
    group.highLight();
    sound->play();
}

void WordBoard::dispose() {
    stopDragSound();
    _saying.end();
    PageView::dispose();
}

}  // namespace orvel::segmentTheWord

/*
 * Runs a word-order exercise: the sentence is cut into tiles, shuffled into a pool and compared,
 * as a list of words, with the original order. buildBoard sets up the key, the tiles and the
 * answer line that the later steps read, and releaseBoard drops the line and the tiles again. A
 * verdict first keeps the placed words and locks the sound group. awaitNext then reads the
 * sentence aloud, during the wait of the base class or after it, and the caller's done hangs on
 * the end of that reading.
 */
#include "praxo/sentenceRecorder/SentenceRecorderBaseController.h"

#include "learning/answers/OrderAnswers.h"
#include "runtime/base/Random.h"

namespace praxo::sentenceRecorder {

namespace {

const board::BoardCourse COURSE{.skin = "SentenceRecorder_skin",
                                .slideDistance = 960,
                                .pace = {.nextAfterRight = 800,
                                         .nextAfterWrong = 1000,
                                         .popAfter = 1200,
                                         .resetAfter = 1200,
                                         .unlockAfter = 2600,
                                         .pop = {0.6, 1000, 0.4}}};

constexpr double SMALLEST_WORDS = 0.4;
constexpr double SCALE_STEP = 0.05;

// Only the first character changes, and an empty text stays empty.
QString capitalised(const QString& text) {
    return text.left(1).toUpper() + text.mid(1);
}

}  // namespace

SentenceRecorderBaseController::SentenceRecorderBaseController(LearningBaseApp& app)
    : TileController(app, COURSE) {}

void SentenceRecorderBaseController::registerUiBuilder() {
    registerItem<WordItem>("WordItem");
    registerItem<WordContainer>("WordContainer");
    registerItem<ItemContainer>("ItemContainer");
    registerItem<SkeletonItem>("SkeletonItem");
}

PoolStart SentenceRecorderBaseController::poolStart() const {
    return _app.isTeens() ? PoolStart{270, 870, 70} : PoolStart{310, 890, 75};
}

void SentenceRecorderBaseController::buildBoard() {
    // The text marks its words with '|', so "i|am|here" gives three tiles. The key must keep this
    // order, since both the solution and the check in fillAnswer use it.
    _key = sentence().text.split('|');
    _checkedWords.clear();
    const auto ground = skinItem("board");
    ground->setVisible(false);
    auto& words = board<ItemContainer>();
    words.createItems(_app.uiFactory(), rt::shuffled(_key), _app.isTeens());
    makeRoom(words, ground->getBounds());
    _line.emplace(words, *moduleSkin(), listener());
}

// Tries the sizes 1, 0.95, 0.9 and so on, and stops at the first that fits, which is the largest.
// If none fits, the words keep the smallest size tried.
void SentenceRecorderBaseController::makeRoom(ItemContainer& words, const QRectF& ground) const {
    const PoolStart start = poolStart();
    for (double scale = 1; scale >= SMALLEST_WORDS; scale -= SCALE_STEP) {
        words.setPosOfItems(start, ground.center().x(), _app.isTeens(), scale);
        const QRectF pool = words.pool();
        // The pool has to lie between the ceiling and the top edge of the ground, and the ground
        // itself must have room for the same tiles as an answer.
        const bool fitsAbove = pool.top() >= start.ceiling && pool.bottom() <= ground.top();
        if (fitsAbove && AnswerLine::hasRoomFor(words.tiles(), ground)) return;
    }
}

void SentenceRecorderBaseController::onArrived() {
    skinItem("board")->setVisible(true);
    TileController::onArrived();
}

void SentenceRecorderBaseController::clearAroundBoard() {
    skinItem("board")->setVisible(false);
    TileController::clearAroundBoard();
}

void SentenceRecorderBaseController::releaseBoard() {
    _speakerLock.release();
    // The line was built on the tiles, so it goes before they do. placedTiles and putDown need it
    // and must wait for the next buildBoard.
    _line.reset();
    tileBoard().removeAll();
}

void SentenceRecorderBaseController::showVerdict(Verdict verdict) {
    // With quick feedback fillAnswer reports these words, even if the line has been reset since.
    _checkedWords = placedContents();
    _speakerLock = rt::TouchLock(soundGroup());
    TileController::showVerdict(verdict);
}

void SentenceRecorderBaseController::placeRightMark(rt::DisplayObject& mark) {
    const QRectF ground = skinItem("board")->getBounds();
    mark.setPosition(ground.right() - mark.width(), ground.bottom() - mark.height());
}

void SentenceRecorderBaseController::showSolution(Verdict verdict) {
    tileBoard().hideHomes();
    showAnswerLayer().getItem<rt::TextField>("rightText")->setText(capitalised(_key.join(' ')));
    // Only a right answer is sure to begin with the first word of the key; in a wrong one the
    // front tile may hold another.
    if (verdict == Verdict::Right)
        placedTiles().front()->textField()->setText(capitalised(_key.first()));
}

void SentenceRecorderBaseController::playVerdictSound(Verdict verdict) {
    // For other verdicts the sentence read in awaitNext is the sound.
    if (verdict == Verdict::TryAgain) TileController::playVerdictSound(verdict);
}

void SentenceRecorderBaseController::awaitNext(Verdict verdict, const rt::Steps::Done& done) {
    // With two tries allowed, an answer decided at the first is read while the base class waits;
    // at the second the reading follows the wait. Either way done is handed to one reading only.
    const bool readsAtOnce = tries() < maxTries();
    if (readsAtOnce) readAloud(done);
    TileController::awaitNext(verdict, [=, this] {
        _speakerLock.release();
        if (!readsAtOnce) readAloud(done);
    });
}

void SentenceRecorderBaseController::readAloud(const rt::Steps::Done& done) {
    _prompt->setSound(sentence().sound);
    _prompt->movesSpeaker = false;
    _prompt->onEnd = [this, done] {
        _prompt->onEnd = {};
        _prompt->movesSpeaker = true;
        _prompt->setSound(question().sound);
        done();
    };
    _prompt->play();
}

BaseAnswer::Ptr SentenceRecorderBaseController::createNewRecord() {
    return std::make_shared<learning::SentenceReorderAnswer>();
}

void SentenceRecorderBaseController::fillAnswer(BaseAnswer& answer) {
    const QStringList words = hasQuickFeedback() ? _checkedWords : placedContents();
    const auto value = rt::Value::list(std::vector<rt::Value>(words.begin(), words.end()));
    // Texts are compared, not tiles, so two tiles with the same word may change places. A missing
    // word or another order makes the answer wrong.
    answer.updateAnswerData(
        learning::AnswerCell::create(value, exercise().cell(0).id, words == _key));
}

}  // namespace praxo::sentenceRecorder

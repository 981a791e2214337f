/*
 * Runs an exercise in which questions on the left are joined to answers on the right. updateItems
 * reads the cells, deals each column in its own random order and hands both columns to
 * PairController. Each card keeps the number of its cell, so its row tells nothing about its
 * partner. The module name decides on the alignment of the texts, a question line and a spoken
 * prompt.
 */
#include "praxo/matching/MatchingBaseController.h"

#include "learning/answers/PairAnswers.h"
#include "praxo/matching/ItemContainer.h"

namespace praxo::matching {

namespace {

const board::BoardCourse COURSE{.skin = "matching_skin",
                                .slideDistance = 1024,
                                .pace = {.nextAfterRight = 1000,
                                         .nextAfterWrong = 1200,
                                         .popAfter = 1200,
                                         .resetAfter = 1200,
                                         .unlockAfter = 2800},
                                .solutionAfter = 1200,
                                .offersExplanation = true,
                                .stopsPromptAtBack = true};
constexpr board::BandRules BAND{.direction = {1, 0}};
constexpr QPointF RIGHT_MARK{-80, -30};  // from the last card's bottom right corner

const QStringList WITH_WORDS{"SA8_I_VMO", "SA8_I_VMS", "SA8_I_VMT", "LA4_IQ_SVM"};
const QString WITH_SOUND = "SA8_IA_SATM";
// This module is also in WITH_WORDS, so it gets centred texts as well as the question line.
const QString WITH_QUESTION = "LA4_IQ_SVM";

QString withBreak(QString text) {
    // Only the first bar becomes a line break: "a|b|c" turns into "a", a break and "b|c".
    if (const auto bar = text.indexOf('|'); bar >= 0) text[bar] = '\n';
    return text;
}

/// The name of the first cell reads "[question line]first left text".
struct Heading {
    explicit Heading(const learning::ExerciseCell& cell) : firstText(cell.name) {
        const auto open = cell.name.indexOf('['), close = cell.name.indexOf(']');
        // Without a proper pair of brackets the whole name stays the first left text and the
        // question stays empty.
        if (open >= 0 && close > open) {
            // One character replaces one character, so the bracket positions found before still
            // hold. "[Q]first" has them at 0 and 2, which gives the question "Q" and the text
            // "first".
            const QString name = withBreak(cell.name);
            question = name.mid(open + 1, close - open - 1);
            firstText = name.mid(close + 1);
        }
        // Covers an empty name as well as one that ends at its closing bracket.
        if (firstText.isEmpty()) firstText = cell.question.text;
    }

    QString question;
    QString firstText;
};

void deal(const board::PairItems& cards, const std::function<QString(int cell)>& textOf) {
    // The cell goes to a random row: with rows {2, 0, 1}, cell 0 lands on the third card and cell
    // 1 on the first.
    const std::vector<int> rows = board::shuffledIndexes(int(cards.size()));
    for (int cell = 0; cell < std::ssize(rows); ++cell) {
        cards[rows[cell]]->cell = cell;
        cards[rows[cell]]->setText(withBreak(textOf(cell)));
    }
}

}  // namespace

MatchingBaseController::MatchingBaseController(LearningBaseApp& app)
    : PairController(app, COURSE, BAND) {}

void MatchingBaseController::registerUiBuilder() {
    registerItem<WordItem>("WordItem");
    registerItem<ItemContainer>("ItemContainer");
}

shellui::SUContainer::Ptr MatchingBaseController::soundGroup() const {
    return skinItem<shellui::SUContainer>("sounditem");
}

bool MatchingBaseController::isPlayable() const {
    // Bounds what createItems has to lay out: two cells are too few and seven too many.
    return cellCount() >= ItemContainer::FEWEST_ROWS && cellCount() <= ItemContainer::MOST_ROWS;
}

MatchingBaseController::Sides MatchingBaseController::updateItems() {
    const QString& module = _curtExe->module();
    const Heading heading(exercise().cell(0));
    auto& columns = board<ItemContainer>();
    columns.createItems(_app.uiFactory(), cellCount(), WITH_WORDS.contains(module));
    // Only cell 0 takes its left text from the heading; the others use their own question.
    deal(columns.litems(), [&](int cell) {
        return cell == 0 ? heading.firstText : exercise().cell(cell).question.text;
    });
    deal(columns.ritems(), [&](int cell) { return exercise().cell(cell).component(0).text; });
    // The shared size depends on the texts of both columns, so both must be dealt before this.
    columns.setFontSize();
    // Set in other modules too, so that no question of an earlier exercise stays on the board.
    columns.txtQuestion()->setText(module == WITH_QUESTION ? heading.question : QString());
    if (module == WITH_SOUND) setPromptSounds({exercise().cell(0).question.sound});
    return {columns.litems(), columns.ritems()};
}

void MatchingBaseController::releaseBoard() {
    PairController::releaseBoard();
    board<ItemContainer>().removeAll();
}

void MatchingBaseController::showVerdict(Verdict verdict) {
    PairController::showVerdict(verdict);
    // It counts from now on, also when the pupil leaves before Next.
    if (verdict != Verdict::TryAgain) recordAnswer();
}

void MatchingBaseController::placeRightMark(rt::DisplayObject& mark) {
    // Follows the lowest card on the right, however many rows there are: a corner at (900, 600)
    // puts the mark at (820, 570).
    const QPointF place = board<ItemContainer>().ritems().back()->area().bottomRight() + RIGHT_MARK;
    mark.setPosition(place);
}

BaseAnswer::Ptr MatchingBaseController::createNewRecord() {
    const auto record = std::make_shared<learning::MatchingAnswer>();
    record->setAnsLength(cellCount());
    return record;
}

void MatchingBaseController::fillAnswer(BaseAnswer& answer) {
    learning::Match match;
    // One entry for each joined pair, with the left id first; cards that are not joined add
    // nothing.
    for (const auto& [left, right] : pairs())
        match.data.push_back({left.id, right.id});
    answer.updateAnswerData(match);
}

}  // namespace praxo::matching

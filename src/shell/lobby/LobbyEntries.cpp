/*
 * Gives the lobby's figures and labels their places in a row and sets the chosen figure moving.
 * The constructor pairs each figure with its label and records where the layout put them. Every
 * arrangement first goes back to those records, then scales the figures and shares the width left
 * over as equal gaps. Sizes and positions therefore do not add up when the row changes between
 * four and five.
 */
#include "shell/lobby/LobbyEntries.h"

#include "clientlib/shellui/UIHelper.h"

namespace {

struct Stand {
    QString entry;
    double scale;
    double rotation;
};
using Row = std::vector<Stand>;

constexpr double exerciseLabelScale = 0.8;

// The order of the stands is the order on the screen, from left to right.
const Row& rowOfFour() {
    static const Row row = {{LobbyEntries::HOMEWORK, 1.15, -0.3},
                            {LobbyEntries::EXERCISE, 0.95, -0.1},
                            {LobbyEntries::MV, 1.19, 0.1},
                            {LobbyEntries::ERRORBANK, 1.2, 0.3}};
    return row;
}

const Row& rowOfFive() {
    static const Row row = {{LobbyEntries::HOMEWORK, 1, -0.35},
                            {LobbyEntries::EXERCISE, 0.8, -0.17},
                            {LobbyEntries::ERRORBANK, 1.05, 0},
                            {LobbyEntries::MV, 1, 0.17},
                            {LobbyEntries::LIBRARY, 1, 0.35}};
    return row;
}

LobbyEntries::Entry entryOf(const shellui::SUContainer& lobby, const QString& figure,
                            const QString& label) {
    LobbyEntries::Entry entry;
    entry.figure = lobby.getItem<shellui::SUSkeletonMovie>(figure);
    entry.label = lobby.getItem(label);
    entry.figure->clearFadeInTime();
    // Recorded before anything is moved, because restoreLayout returns to these places each time.
    entry.figurePlace = entry.figure->transformation();
    entry.labelPlace = entry.label->transformation();
    return entry;
}

/// `x` is where the place of the entry begins in the row.
void put(const LobbyEntries::Entry& entry, double x, double rotation, QPointF shift,
         QPointF labelShift) {
    rt::DisplayObject& figure = *entry.figure;
    rt::DisplayObject& label = *entry.label;
    // Centres the label on its figure: with x 100, a figure 200 wide and a label 120 wide it
    // begins at 140.
    const double labelX = x + (figure.width() - label.width()) / 2;
    // The x is new, but the y is shifted from where it stands, so the layout must have been
    // restored before, or the shifts would pile up.
    figure.setPosition(std::round(x + shift.x()), figure.y() + shift.y());
    figure.setRotation(rotation);
    label.setPosition(std::round(labelX + labelShift.x()), label.y() + labelShift.y());
    label.setRotation(rotation);
}

}  // namespace

LobbyEntries::LobbyEntries(shellui::SUContainer::Ptr lobby) : _lobby(std::move(lobby)) {
    for (const auto& [figure, label] :
         {std::pair(HOMEWORK, "lblHomework"), std::pair(EXERCISE, "lblExercise"),
          std::pair(ERRORBANK, "lblErrorbank"), std::pair(MV, "lblMv"),
          std::pair(LIBRARY, "lblLibrary")})
        _entries.emplace(figure, entryOf(*_lobby, figure, label));
}

void LobbyEntries::restoreLayout(bool withLibrary) {
    for (const auto& [name, entry] : _entries) {
        const bool isShown = withLibrary || name != LIBRARY;
        entry.figure->setTransformation(entry.figurePlace);
        entry.label->setTransformation(entry.labelPlace);
        entry.figure->setVisible(isShown);
        entry.label->setVisible(isShown);
    }
    // Comes after setTransformation, which would overwrite the scale.
    _entries.at(EXERCISE).label->setScale(exerciseLabelScale);
}

void LobbyEntries::arrange(bool withLibrary) {
    restoreLayout(withLibrary);
    const Row& row = withLibrary ? rowOfFive() : rowOfFour();
    double free = shellui::UIHelper::screenWidth;
    for (const Stand& stand : row) {
        const auto& figure = _entries.at(stand.entry).figure;
        figure->setScale(stand.scale);
        free -= figure->width();
    }
    const QString count = QString::number(row.size());
    const QList<QPointF> shifts = _lobby->getPayloadPoints("shift_" + count);
    const QList<QPointF> labelShifts = _lobby->getPayloadPoints("labelShift_" + count);
    // One gap more than figures, as both ends of the row have one too: 200 left over among four
    // figures gives gaps of 40. Figures wider than the screen make it negative, and they overlap.
    const double gap = free / double(row.size() + 1);
    double x = gap;
    for (int i = 0; i < int(row.size()); ++i) {
        const Entry& entry = _entries.at(row[size_t(i)].entry);
        // Read before put() turns the figure, so that it is the width that was taken from the free
        // space.
        const double width = entry.figure->width();
        // value() gives a zero shift where the layout lists fewer points than there are entries.
        put(entry, x, row[size_t(i)].rotation, shifts.value(i), labelShifts.value(i));
        x += width + gap;
    }
}

// An empty name matches no entry, so all of them stop.
void LobbyEntries::animate(const QString& name) {
    for (const auto& [other, entry] : _entries) {
        if (other == name)
            entry.figure->play();
        else if (entry.figure->isPlaying())
            entry.figure->stop();
    }
}

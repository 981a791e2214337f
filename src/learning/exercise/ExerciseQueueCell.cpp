/*
 * Holds one exercise of a run together with the package it belongs to, and finds components in it.
 * Questions about the current cell go through localIndex, whereas getComponent() searches all
 * cells by id and ignores that index.
 */
#include "learning/exercise/ExerciseQueueCell.h"

#include <algorithm>

namespace learning {

ExercisePackage::ExercisePackage(const rt::Value& record)
    : packageId(record["package_id"].toInt()),
      canChallenge(record["canChallenge"].toFlag()),
      level(textOf(record["level"])),
      book_name(textOf(record["book_name"])),
      unit_name(textOf(record["unit_name"])),
      package_name(textOf(record["package_name"])),
      tag(textOf(record["tag"])),
      name(textOf(record["name"])),
      type(record["type"].toInt()),
      unfinished(record["last_unfinished"].toInt()),
      subjective(record["isSubjective"].toFlag()),
      needDsr(record["needDsr"].toFlag()),
      canUploadSubjective(record["canUploadSubjective"].toFlag()),
      segamentation_ready(record["segamentation_ready"].toFlag()) {}

ExerciseQueueCell::ExerciseQueueCell(ExerciseData exercise,
                                     std::shared_ptr<ExercisePackage> package)
    : exerciseData(std::move(exercise)), pkg(std::move(package)) {}

int ExerciseQueueCell::fCid() const {
    const auto& components = currentCell().components;
    // The -1 means that there is no component; a first component whose id is no number gives 0
    // instead.
    return components.empty() ? -1 : components.front().cid();
}

bool ExerciseQueueCell::hasExplain() const {
    const auto& explain = exerciseData.explain;
    // Blanks alone do not count as an explanation, so a text of " " with an empty sound gives
    // false.
    return explain && !(explain->text.trimmed().isEmpty() && explain->sound.trimmed().isEmpty());
}

const Component* ExerciseQueueCell::getComponent(int qid, int cid) const {
    for (const ExerciseCell& cell : exerciseData.exerciseCells) {
        if (cell.id != qid) continue;
        // Without a cid the first cell with this qid decides: one component is returned, while
        // none or several give null because the choice would be ambiguous.
        if (cid == -1) return cell.components.size() == 1 ? &cell.components.front() : nullptr;
        const auto found = std::ranges::find(cell.components, cid, &Component::cid);
        // When the cid is not found, the search goes on to later cells with the same qid. The
        // pointer leads into this object's own components and must not outlive them.
        if (found != cell.components.end()) return &*found;
    }
    return nullptr;
}

}  // namespace learning

#pragma once

#include "learning/exercise/ExerciseData.h"

#include <memory>

namespace learning {

/// The package that a run plays; all cells of its queue share one.
struct ExercisePackage : VoBase {
    explicit ExercisePackage(const rt::Value& record = {});

    int packageId = 0;
    bool canChallenge = false;
    QString level;
    QString book_name;
    QString unit_name;
    QString package_name;
    QString tag;
    QString name;
    int type = 0;
    int unfinished = 0;  // where the run starts; may be no position of the queue
    bool subjective = false;
    bool needDsr = false;
    bool canUploadSubjective = false;
    bool segamentation_ready = false;
};

/// One exercise in the queue of a run.
struct ExerciseQueueCell {
    using Ptr = std::shared_ptr<ExerciseQueueCell>;

    explicit ExerciseQueueCell(ExerciseData exercise, std::shared_ptr<ExercisePackage> package =
                                                          std::make_shared<ExercisePackage>());

    const QString& module() const { return exerciseData.params.module; }
    /// The cells as the server sent them.
    rt::Value data() const { return exerciseData.raw["data"]; }
    /// The question at localIndex; an empty one when the exercise has none.
    const ExerciseCell& currentCell() const { return exerciseData.cell(localIndex); }
    int qid() const { return currentCell().id; }
    /// The id of that question's first component, or -1.
    int fCid() const;
    bool isSubjective() const { return exerciseData.is_subjective; }
    SubjectiveStatus subjectiveStatus() const { return exerciseData.subjective_status; }
    /// Whether there is a text or a sound to explain it.
    bool hasExplain() const;

    /// Without a cid, the question's only component. Null when there is no such one.
    const Component* getComponent(int qid = -1, int cid = -1) const;

    ExerciseData exerciseData;
    std::shared_ptr<ExercisePackage> pkg;
    int localIndex = 0;
};

}  // namespace learning

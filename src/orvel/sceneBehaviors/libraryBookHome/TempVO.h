#pragma once

#include "orvel/data/SceneData.h"

namespace orvel::libraryBookHome {

/// An activity of a book, as its home page knows it.
struct TempVO {
    using Ptr = std::shared_ptr<TempVO>;

    explicit TempVO(const QuestionComponentVO& component)
        : id(component.id),
          name(component.text),
          post_template(component.post_template),
          premise_templates(component.premise_templates),
          isLock(!premise_templates.isEmpty()) {}

    /// One for each component, up to the first that names a premise which is not before it.
    static std::vector<Ptr> listOf(const QuestionVO& question);

    /// An activity that the book lacks is never finished.
    bool isFinish() const { return sceneGroupData && sceneGroupData->isFinished(); }
    bool checkPremiseFinished() const;
    SceneData* firstScene() const {
        return sceneGroupData ? sceneGroupData->firstSceneData() : nullptr;
    }
    QString shareUrl() const;

    int id;
    QString name;
    /// The module that it opens, and those that must be finished first.
    QString post_template;
    QStringList premise_templates;
    std::vector<Ptr> premise_tempVOs;
    bool isLock;
    SceneGroupData* sceneGroupData = nullptr;
};

}  // namespace orvel::libraryBookHome

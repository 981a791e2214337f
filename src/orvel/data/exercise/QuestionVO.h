#pragma once

#include "runtime/base/Value.h"

#include <QStringList>

#include <memory>
#include <optional>
#include <vector>

namespace orvel {

struct ExerciseVO;
struct QuestionVO;

struct ResourcesVO {
    QStringList videoPaths, soundPaths, imagePaths;
};

/// What stems and components have alike. A text that the courseware lacks is null; media go by
/// their base names, under which the scene's bundle has them.
struct QuestionContentVO {
    QString text;
    /// The text, unless the courseware gives another.
    QString display_text;
    QString imagePath, soundPath, videoPath;
    std::optional<ResourcesVO> resources;
    QuestionVO* question = nullptr;
};

struct QuestionStemVO : QuestionContentVO {
    using Ptr = std::shared_ptr<QuestionStemVO>;

    std::optional<QStringList> lyrics;
    rt::Value rawData;
};

/// An option, a word, a tile of the home page.
struct QuestionComponentVO : QuestionContentVO {
    using Ptr = std::shared_ptr<QuestionComponentVO>;

    int id = 0;
    /// Its place in the courseware, also after a shuffle.
    int index = 0;
    bool isKey = false;
    /// Module ids: the group that a tile opens, and those that must be finished first.
    QString post_template;
    QStringList premise_templates;
};

struct QuestionVO {
    using Ptr = std::shared_ptr<QuestionVO>;

    int id = 0;
    /// Its place in the courseware, also after a shuffle.
    int index = 0;
    QString name, hint;
    /// A question of the courseware always has one.
    QuestionStemVO::Ptr questionStem;
    /// Scenes may reorder them.
    std::vector<QuestionComponentVO::Ptr> questionComponents;
    ExerciseVO* exercise = nullptr;
    rt::Value rawData;
};

}  // namespace orvel

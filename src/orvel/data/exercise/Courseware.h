#pragma once

#include "orvel/data/exercise/QuestionVO.h"

namespace orvel {

// The records of a book. Each holds those below it and only points to those above.

struct ExerciseOwnerVO {
    virtual ~ExerciseOwnerVO() = default;
    /// For units and pages that is the course.
    const ExerciseOwnerVO& root() const { return parent ? parent->root() : *this; }

    ExerciseOwnerVO* parent = nullptr;
    int index = 0;
};

struct TipVO {
    QString cnTip, enTip;
    bool cnTipVisible = false;
    bool enTipVisible = false;
};

struct ExplainVO {
    /// Many kinds of page keep their options here, as JSON.
    QString text;
    QString soundPath, imagePath;
};

struct UnitVO;

/// A page, which becomes a scene.
struct ExerciseVO : ExerciseOwnerVO {
    using Ptr = std::shared_ptr<ExerciseVO>;

    /// Null for a page that stands by itself.
    const UnitVO* unit() const;

    int id = 0;
    int type = 0;
    QString name;
    QString module;
    bool isQuestionShuffle = false;
    quint32 bgColor = 0;
    quint32 bgHoverColor = 0;
    double score = qQNaN();
    std::optional<TipVO> tip;
    std::optional<ExplainVO> explain;
    /// Base names. Only the media among the preloads are loaded.
    QStringList preloads;
    QString bgImgPath, titleImgPath;
    /// Scenes may reorder them.
    std::vector<QuestionVO::Ptr> questions;
    rt::Value rawData;
};

struct NavigationItemVO {
    using Ptr = std::shared_ptr<NavigationItemVO>;

    QString title, iconPath;
    quint32 bgColor = 0;
    quint32 bgHoverColor = 0;
    int exerciseId = 0;
    /// The first page of that id, if there is one.
    ExerciseVO* exercise = nullptr;
    NavigationItemVO* parentItem = nullptr;
    std::vector<Ptr> subItems;
};

struct NavigationVO {
    QString name, module;
    QStringList preloads;
    quint32 bgColor = 0;
    quint32 bgHoverColor = 0;
    std::vector<NavigationItemVO::Ptr> navigationItems;
};

struct UnitVO : ExerciseOwnerVO {
    using Ptr = std::shared_ptr<UnitVO>;

    /// The host knows it as "book_id".
    int id = 0;
    QString className, classDescription, unitName;
    /// Behind every page that has no background of its own.
    QString commonBgImgPath;
    /// Without the navigation page.
    std::vector<ExerciseVO::Ptr> exercises;
    std::optional<NavigationVO> navigation;
    rt::Value rawData;
};

inline const UnitVO* ExerciseVO::unit() const {
    return dynamic_cast<const UnitVO*>(parent);
}

struct CourseVO : ExerciseOwnerVO {
    using Ptr = std::shared_ptr<CourseVO>;

    int id = 0;
    QString categoryName, bgPath, courseStyle;
    QStringList preloads;
    /// Only the first is played.
    std::vector<UnitVO::Ptr> units;
    rt::Value rawData;
};

struct QuarnRootVO : ExerciseOwnerVO {
    using Ptr = std::shared_ptr<QuarnRootVO>;

    QString action;
    bool isDebug = false;
    CourseVO::Ptr course;
};

}  // namespace orvel

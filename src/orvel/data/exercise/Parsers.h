#pragma once

#include "orvel/data/exercise/Courseware.h"

namespace orvel {

/// Reads one object of the courseware and all below it. A value of the wrong kind gives the empty
/// value of its field; Error is thrown where an object or a list that must be there is not.
template <class Record>
struct IParser {
    static Record parse(const rt::Value& json);
};

using QuarnRootParser = IParser<QuarnRootVO::Ptr>;
using CourseParser = IParser<CourseVO::Ptr>;
using UnitParser = IParser<UnitVO::Ptr>;
using ExerciseParser = IParser<ExerciseVO::Ptr>;
using NavigationParser = IParser<NavigationVO>;
using NavigationItemParser = IParser<NavigationItemVO::Ptr>;
using TipParser = IParser<TipVO>;
using ExplainParser = IParser<ExplainVO>;
using QuestionParser = IParser<QuestionVO::Ptr>;
using QuestionStemParser = IParser<QuestionStemVO::Ptr>;
using QuestionComponentsParser = IParser<QuestionComponentVO::Ptr>;

struct ResourcesParser : IParser<ResourcesVO> {
    /// The file name of each entry.
    static QStringList getPaths(const std::vector<rt::Value>& paths);
};

/// How the courseware's values read as texts: null for none.
QString textOf(const rt::Value& value);

}  // namespace orvel

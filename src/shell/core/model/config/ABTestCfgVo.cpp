/*
 * Reads the settings of the recording test from its configuration entry and answers two separate
 * questions with them: whether one of the pupil's schools is left out, and whether a random draw
 * hits.
 */
#include "shell/core/model/config/ABTestCfgVo.h"

#include "runtime/base/Random.h"
#include "runtime/base/Texts.h"
#include "shell/core/model/account/ClassesProxy.h"

#include <limits>

namespace {

constexpr double defaultTimeFactor = 5;

}  // namespace

SASRecordModeTest::SASRecordModeTest(const rt::Value& entry,
                                     const std::shared_ptr<ClassesProxy>& classes)
    : ABTestCfgVo(entry),
      _probability(entry["probability"].toNumber(std::numeric_limits<double>::quiet_NaN())),
      _classes(classes),
      _timeFactor(entry["time_factor"].toNumber()) {
    if (_timeFactor == 0) _timeFactor = defaultTimeFactor;
    _excludedSchools = rt::textsOf(entry["exclude"]);
}

bool SASRecordModeTest::isExclude() const {
    const auto classes = _classes.lock();
    // Once the proxy with the class list is gone, nobody counts as excluded.
    return classes && std::ranges::any_of(classes->classList(), [this](const ClassesVo::Ptr& vo) {
               return _excludedSchools.contains(vo->schoolCode);
           });
}

bool SASRecordModeTest::isRandomTriggered() const {
    // With 0.3, a draw of 0.25 triggers and 0.31 does not. A missing probability is NaN, for which
    // the comparison is false with every draw.
    return rt::random() <= _probability;
}

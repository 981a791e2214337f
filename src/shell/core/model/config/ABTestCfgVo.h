#pragma once

#include "runtime/base/Value.h"

#include <QString>
#include <QStringList>

#include <memory>

class ClassesProxy;

struct ABTestConst {
    static inline const QString NAME_SAS_RECORD_MODE_TEST = "sas_record_mode_test";
};

/// A test that divides the pupils into groups, which see the app in different ways.
struct ABTestCfgVo : rt::SharedObject {
    using Ptr = std::shared_ptr<ABTestCfgVo>;

    explicit ABTestCfgVo(const rt::Value& entry) : name(entry["name"].text()), rawData(entry) {}

    QString name;
    rt::Value rawData;
};

/// Whether scored speech is recorded for a fixed time or until the pupil falls silent.
class SASRecordModeTest : public ABTestCfgVo {
public:
    SASRecordModeTest(const rt::Value& entry, const std::shared_ptr<ClassesProxy>& classes);

    /// Whether a school of the pupil takes no part.
    bool isExclude() const;
    /// Draws anew with each call.
    bool isRandomTriggered() const;
    /// Seconds for each word.
    double timeFactor() const { return _timeFactor; }

private:
    QStringList _excludedSchools;
    double _probability;
    std::weak_ptr<ClassesProxy> _classes;
    double _timeFactor;
};

/*
 * Downloads the test list and turns it into an object of tests by name, which replaces the data of
 * the record. An unreadable file clears that data, whereas a failed request leaves it as it was.
 */
#include "shell/core/controller/config/UpdateABTestCfgCmd.h"

#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/config/ABTestCfgVo.h"
#include "shell/core/model/config/EnvProxy.h"

void UpdateABTestCfgCmd::update() {
    const QString base = facade().proxy<EnvProxy>()->baseURL();
    fetchText(base + AssetsConstant::CFG_AB_TEST, [this](const QString& file) {
        const auto cfg = decode(file.toUtf8(), "cannot read the test groups: ");
        record()->cfgData = cfg ? testsOf(*cfg) : rt::Value();
        closeUpdate();
    });
}

rt::Value UpdateABTestCfgCmd::testsOf(const rt::Value& cfg) const {
    const auto classes = facade().proxy<ClassesProxy>();
    rt::Value tests = rt::Value::object();
    for (const rt::Value& entry : cfg["test_list"].items()) {
        const bool isRecordModeTest = entry["clazz"].text() == "SASRecordModeTest";
        // This kind also gets the classes; the others are built from their entry alone. Both are
        // kept as ABTestCfgVo.
        const auto test = isRecordModeTest ? std::make_shared<SASRecordModeTest>(entry, classes)
                                           : std::make_shared<ABTestCfgVo>(entry);
        tests.set(test->name, test);
    }
    return tests;
}

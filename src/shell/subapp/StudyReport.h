#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

/// Offers the report for a package that the teacher has marked.
inline const QString SEE_REPORT_MSG = "老师已经批改过了,去看看学习报告吧。";

/// Opens the teachers' report on the current pupil in the browser, signed in.
void openStudyReport(rt::Facade& facade, const std::function<void()>& onOpened = {},
                     const OnFail& onFail = {});

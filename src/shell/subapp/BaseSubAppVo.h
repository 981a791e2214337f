#pragma once

#include <QString>

/// One row of configs/subapp.xml.
struct BaseSubAppVo {
    QString name;
    QString urlbase;  // the folder of its own assets
    QString mainclass;
};

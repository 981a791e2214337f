#pragma once

#include <QString>

/// What several parts of the shell tell the pupil in the same words.
struct Messages {
    static inline const QString WEB_CONNECT_ERROR_MSG = "网络好像有问题，检查下网络吧！";
    static inline const QString MSG_DOWNLOAD_NO_WIFI = "没有连接Wifi，下载会产生流量，是否继续？";
};

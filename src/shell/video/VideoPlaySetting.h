#pragma once

#include <QString>
#include <QStringList>

#include <map>

/// The play list: its owner fills it, and the player window moves through it.
struct VideoPlaySetting {
    QStringList keyList;
    /// The stored file of each key.
    QStringList urlList;
    std::map<QString, bool> downloadedMap;
    int curtPlayIndex = 0;
    /// At its end a video is followed by the next one, or else by itself.
    bool isPlayAll = true;
    /// For a window that plays one video only: it begins again at its end.
    bool isCycel = true;

    /// Empties the list. What was downloaded, and the two switches, stay.
    void reset() {
        keyList.clear();
        urlList.clear();
        curtPlayIndex = 0;
    }
    void add(const QString& key, const QString& url, bool isDownloaded) {
        keyList += key;
        urlList += url;
        downloadedMap[key] = isDownloaded;
    }

    QString getCurtPlayVideo() const { return keyList.value(curtPlayIndex); }
    QString getCurtPlayVideoUrl() const { return urlList.value(curtPlayIndex); }
    bool checkDownloaded(const QString& key) const {
        const auto found = downloadedMap.find(key);
        return found != downloadedMap.end() && found->second;
    }
};

#pragma once

#include "tools/artc/Work.h"

#include <QString>

#include <map>
#include <mutex>

namespace artc {

/// The files that one run puts into a folder. A list of the last run tells which of them are there
/// already and which are no longer wanted; files that others put there stay.
class Output {
public:
    Output(QString folder, QString listFile);

    /// Any thread may call it. Throws rt::Error when the path has another work already.
    void add(const QString& path, Work work);
    /// Adds the files below the folder as they are.
    void addFolder(const QString& folder);

    /// Does the works whose files are out of date. Throws rt::Error with what they complain of.
    void write();

private:
    using Keys = std::map<QString, QByteArray>;

    Keys readList() const;
    void writeList(const Keys& keys) const;

    QString _folder;
    QString _listFile;
    std::map<QString, Work> _works;
    std::mutex _adding;
};

}  // namespace artc

#pragma once

#include "clientlib/storage/StorageDirectory.h"

#include <QByteArray>
#include <QFileInfo>
#include <QString>

#include <functional>
#include <memory>
#include <optional>

class QFile;

/// The app's files. Each path is relative to one of the base directories of StorageDirectory;
/// another number is an ArgumentError. A path that leaves its base directory counts as missing, and
/// nothing can be written there.
class LocalStorageUtil {
public:
    using Progress = std::function<void(double)>;

    /// Whether backups of the device leave the files out. A desktop makes none.
    static inline bool preventBackup = true;

    /// The file or folder, whether it exists or not.
    static QFileInfo getFileByPath(const QString& filePath, int storageDirType);
    static bool checkFileExist(const QString& filePath, int storageDirType);
    /// Free bytes on the volume that holds the file; 0 when it does not exist.
    static qint64 getSpaceAvailable(const QString& filePath, int storageDirType);

    /// An open file, or null. Writing empties the file; a missing one is made only with needCreat.
    /// With isAsync what is written reaches the file later, at the latest when it is closed.
    static std::unique_ptr<QFile> getFileStream(const QString& filePath, int storageDirType,
                                                bool isWrite = false, bool needCreat = false,
                                                bool isAsync = false);

    /// False when the bytes could not be written or the file exists and may not be overwritten; it
    /// then is as it was.
    static bool writeByteArrayToFile(const QByteArray& ba, const QString& filePath, int storageType,
                                     bool overwrite = true);

    /// Copies a file, or a folder with all that it holds. An Android device always overwrites.
    static bool copyFile(const QString& sourcePath, int storageDirType, const QString& destDir,
                         int destStorageDirType, bool overwrite = true);

    static std::optional<QByteArray> pickFileByteArrayFromZip(const QString& itemPathInZip,
                                                              const QString& zipFilePath,
                                                              int storageType);

    /// Unpacks an archive into a folder and deletes it, unless keepOriginFile. Archives inside it
    /// are unpacked into folders of their names, recursiveDepth levels deep. Members that would lie
    /// outside the folder are left out. False when the archive or a part of it could not be
    /// unpacked.
    static bool unzipFileToDirectory(const QString& zipFilePath, int zipStorageDirType,
                                     const QString& destDir, int destStorageDirType,
                                     bool keepOriginFile = false, int recursiveDepth = 0,
                                     const Progress& onProgress = {});
    /// The same with an archive that is written to filePath first. No bytes: nothing happens.
    static bool saveAndUnzipFile(const QByteArray& fileData, const QString& filePath,
                                 int storageDirType, const QString& destDir, int destStorageDirType,
                                 bool keepOriginFile = false, int recursiveDepth = 0,
                                 const Progress& onProgress = {});

    static void printDirectories();
};

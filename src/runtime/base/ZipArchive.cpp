/*
 * Opens a zip archive from memory or from disk through QuaZip and reads its members. Both
 * factories hand a device to the source and then call open(), which checks the end record before
 * the library sees the archive and lists the entries once. Lookups use that list. Reading moves
 * the single current member of the shared QuaZip, so even the const methods change common state
 * and two reads must not overlap.
 */
#include "runtime/base/ZipArchive.h"

#include "runtime/base/Error.h"

#include <QBuffer>
#include <QFile>
#include <QtEndian>
#include <quazip.h>
#include <quazipfile.h>

#include <array>
#include <functional>

namespace rt {

// Members are destroyed in reverse order, so the QuaZip goes before the device it points to.
struct ZipArchive::Source {
    std::unique_ptr<QIODevice> device;
    std::unique_ptr<QuaZip> zip;

    ~Source() {
        if (zip) zip->close();
    }
};

namespace {

/// Whether the record that every archive ends with is whole, ends it, and knows where its directory
/// is. The library reads what is missing of the record as zeros, and sees an empty archive; in one
/// that was cut short it finds the record of an archive inside.
bool hasWholeEnd(QIODevice& device) {
    constexpr qsizetype recordSize = 22;
    constexpr qint64 longestComment = 65535;
    // A comment of up to 65535 bytes may follow the 22 bytes of the record, so reading the last
    // 65557 bytes is enough. Smaller archives are read from 0.
    device.seek(std::max<qint64>(0, device.size() - recordSize - longestComment));
    const QByteArray tail = device.readAll();
    const qsizetype found = tail.lastIndexOf("PK\5\6");
    if (found < 0 || tail.size() - found < recordSize) return false;
    const char* record = tail.constData() + found;
    const auto directory = qFromLittleEndian<quint32>(record + 16);
    const auto commentSize = qFromLittleEndian<quint16>(record + 20);
    // Record and comment must fill the tail exactly. With 100 bytes before the record and a
    // comment of 5, the tail must have 127 bytes.
    const bool endsIt = found + recordSize + commentSize == tail.size();
    // The stored offset must lead to a zip signature. In the record of an archive inside a cut
    // one, it counts from the inner start and normally points elsewhere.
    return endsIt && device.seek(directory) && device.read(2) == "PK";
}

/// Hands the current member over piece by piece, and throws when it is not what its entry says.
void readCurrent(QuaZip& zip, const std::function<void(QByteArrayView)>& take) {
    QuaZipFile file(&zip);
    if (file.open(QIODevice::ReadOnly)) {
        std::array<char, 65536> piece;
        qint64 left = file.usize();
        // Counts down from the size the entry states. Data that are too short leave a rest and
        // data that are too long go below zero, so both fail the test for 0.
        for (qint64 size; (size = file.read(piece.data(), piece.size())) > 0; left -= size)
            take({piece.data(), size});
        // The checksum is compared on closing, so the error is asked for only afterwards.
        file.close();
        if (file.getZipError() == UNZ_OK && left == 0) return;
    }
    throw Error("the member " + zip.getCurrentFileName() + " of the zip archive is damaged");
}

}  // namespace

ZipArchive::ZipArchive() : _source(std::make_unique<Source>()) {}

ZipArchive::~ZipArchive() = default;

std::shared_ptr<ZipArchive> ZipArchive::fromBytes(const QByteArray& content) {
    // The constructor is private, which rules out make_shared.
    std::shared_ptr<ZipArchive> archive(new ZipArchive);
    auto buffer = std::make_unique<QBuffer>();
    buffer->setData(content);
    archive->_source->device = std::move(buffer);
    archive->open();
    return archive;
}

std::shared_ptr<ZipArchive> ZipArchive::fromFile(const QString& path) {
    std::shared_ptr<ZipArchive> archive(new ZipArchive);
    archive->_source->device = std::make_unique<QFile>(path);
    archive->open();
    return archive;
}

void ZipArchive::open() {
    QIODevice& device = *_source->device;
    _source->zip = std::make_unique<QuaZip>(&device);
    QuaZip& zip = *_source->zip;
    // The order matters: the check reads from the opened device, and QuaZip then uses the same
    // one.
    if (!device.open(QIODevice::ReadOnly) || !hasWholeEnd(device) || !zip.open(QuaZip::mdUnzip))
        throw Error("the zip archive cannot be opened");
    for (bool more = zip.goToFirstFile(); more; more = zip.goToNextFile()) {
        QuaZipFileInfo64 info;
        if (!zip.getCurrentFileInfo(&info)) break;
        _entries.push_back({info.name, info.name.endsWith('/'), qint64(info.uncompressedSize)});
    }
    // The walk also ends early at an entry it cannot read; the count then falls short of what the
    // directory states.
    if (int(_entries.size()) != zip.getEntriesCount())
        throw Error("the zip archive has a damaged directory");
}

bool ZipArchive::has(const QString& name) const {
    return std::any_of(_entries.begin(), _entries.end(),
                       [&](const Entry& entry) { return entry.name == name; });
}

std::optional<QByteArray> ZipArchive::read(const QString& name) const {
    // After dispose() there are no entries, so this returns before the missing QuaZip is touched.
    if (!has(name) || name.endsWith('/')) return std::nullopt;
    QuaZip& zip = *_source->zip;
    if (!zip.setCurrentFile(name, QuaZip::csSensitive)) return std::nullopt;
    // Starts as empty but not null, so an empty member does not give a null array.
    QByteArray content("");
    readCurrent(zip, [&](QByteArrayView piece) { content += piece; });
    return content;
}

QByteArray ZipArchive::require(const QString& name) const {
    const auto content = read(name);
    if (!content) throw Error("the archive has no " + name);
    return *content;
}

void ZipArchive::verify() const {
    // This also covers the disposed state, in which there is no QuaZip.
    if (_entries.empty()) return;
    QuaZip& zip = *_source->zip;
    // The pieces are thrown away; the checks are in readCurrent(), and the first damaged member
    // ends the walk.
    for (bool more = zip.goToFirstFile(); more; more = zip.goToNextFile())
        readCurrent(zip, [](QByteArrayView) {});
}

void ZipArchive::dispose() {
    _entries.clear();
    // A fresh source closes the old one and keeps _source itself from being null.
    _source = std::make_unique<Source>();
}

}  // namespace rt

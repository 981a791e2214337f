#pragma once

#include <QString>

#include <vector>

namespace rt {

/// Work that takes the machine's own time whatever the clock says: a request on the network,
/// another thread or program. It is under way for as long as this object lives. Whoever moves a
/// ManualClock looks here, so as not to run into time-outs that a pupil would never meet.
class Errand {
public:
    enum class Kind {
        /// It ends by itself, and soon: the clock waits for it.
        Awaited,
        /// It goes on beside the clock, as a video does: the clock keeps in step with real time.
        Alongside
    };
    struct Entry {
        quint64 id;
        QString what;
        Kind kind;
    };

    /// In any thread. A request goes by its address.
    explicit Errand(const QString& what, Kind kind = Kind::Awaited);
    ~Errand();
    Errand(const Errand&) = delete;
    Errand& operator=(const Errand&) = delete;

    /// The oldest first.
    static std::vector<Entry> underWay();

private:
    quint64 _id;
};

}  // namespace rt

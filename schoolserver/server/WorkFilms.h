#pragma once

#include "schoolserver/server/Files.h"
#include "schoolserver/server/Work.h"

#include <map>
#include <memory>

namespace school {

/// Lets ffmpeg join the pictures of a work with the pupil's recordings.
class WorkFilms {
public:
    enum class State { Failed, BeingMade, Ready };
    struct Order {
        State state = State::Failed;
        /// Path and query; the query changes with the work.
        QString address;
    };

    explicit WorkFilms(Files& files);
    ~WorkFilms();

    /// Begins the film, unless it is there or under way for the work as it is now. A failure is
    /// told once, and the next order begins anew.
    Order order(const Work& work);

private:
    struct Shooting;

    void begin(Shooting& shooting, const Work& work, const QString& path);
    void finish(Shooting& shooting, const QString& path, bool hasSucceeded);

    Files& _files;
    std::map<QString, std::unique_ptr<Shooting>> _byPath;
};

}  // namespace school

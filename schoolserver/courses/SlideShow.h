#pragma once

#include <QStringList>

#include <vector>

namespace school {

/// A film of still pictures, each with its sound. All names are files; sounds are wav or mp3.
struct SlideShow {
    struct Slide {
        QString picture;
        /// May be empty. It begins a moment after the picture and is cut off with it.
        QString sound;
        double seconds = 0;
    };
    static constexpr double SECONDS_BEFORE_SOUND = 0.25;

    std::vector<Slide> slides;
    /// Plays from the first slide on; may be empty.
    QString music;

    /// What makes ffmpeg write the film as an mp4.
    QStringList ffmpegArguments(const QString& output) const;
};

}  // namespace school

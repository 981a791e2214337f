#include "schoolserver/courses/SlideShow.h"

namespace school {

namespace {

const QString pictureFilter =
    "[%1:v]scale=800:600:force_original_aspect_ratio=decrease,pad=800:600:-1:-1:0xFFF9EC,setsar=1,"
    "tpad=stop_mode=clone:stop=-1,trim=duration=%2[v%1];";
const QString soundFilter =
    "[%1:a]aresample=22050,aformat=channel_layouts=mono,adelay=%3,apad,atrim=duration=%2[a%1];";
const QString outputOptions =
    "-map [v] -map [a] -c:v libx264 -preset veryfast -g 24 -pix_fmt yuv420p -c:a aac -b:a 48k "
    "-movflags +faststart -fflags +bitexact -f mp4 -y";

// Formats are named, so that no upload can pass for a play list that reads other files.
QStringList pictureInput(const QString& file) {
    return {"-f", "image2", "-pattern_type", "none", "-framerate", "12", "-i", file};
}

QStringList soundInput(const QString& file) {
    if (file.isEmpty()) return {"-f", "lavfi", "-i", "anullsrc=r=22050:cl=mono"};
    return {"-f", file.endsWith(".wav") ? "wav" : "mp3", "-i", file};
}

}  // namespace

QStringList SlideShow::ffmpegArguments(const QString& output) const {
    QStringList arguments{"-v", "error", "-nostdin"};
    QString filters, parts;
    int input = 0;
    for (const Slide& slide : slides) {
        arguments << pictureInput(slide.picture) << soundInput(slide.sound);
        filters += pictureFilter.arg(input).arg(slide.seconds);
        filters += soundFilter.arg(input + 1).arg(slide.seconds).arg(SECONDS_BEFORE_SOUND * 1000);
        parts += QString("[v%1][a%2]").arg(input).arg(input + 1);
        input += 2;
    }
    filters += parts + QString("concat=n=%1:v=1:a=1[v]").arg(slides.size());
    if (music.isEmpty()) {
        filters += "[a]";
    } else {
        arguments << soundInput(music);
        filters += QString("[said];[said][%1:a]amix=duration=first:normalize=0[a]").arg(input);
    }
    return arguments << "-filter_complex" << filters << outputOptions.split(' ') << output;
}

}  // namespace school

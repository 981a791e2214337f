// Whether a 720p video is drawn picture by picture and in step with the clock of its sound. It
// plays in the app's window, in real time, so it needs a display and a machine that is not busy:
//     tools/with-display build/…/bench/video_bench [WIDTHxHEIGHT] [SECONDS]

#include "Figures.h"
#include "app/KidoraStage.h"
#include "runtime/app/Window.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Directories.h"
#include "runtime/net/HttpClient.h"
#include "schoolserver/server/SchoolServer.h"
#include "shell/core/KidoraFacade.h"
#include "shell/video/VideoSurface.h"
#include "testing/AppFiles.h"

#include <QAudioDevice>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QMediaDevices>
#include <QOpenGLContext>
#include <QOpenGLFunctions>
#include <QProcess>
#include <QUrl>

#include <cstdio>

namespace {

constexpr int picturesASecond = 30;
/// For the app to reach its lobby.
constexpr qint64 startMs = 4000;
/// The player window shows a video this long after its first picture.
constexpr qint64 hiddenMs = 200;
/// Nobody notices a picture that is this far from its sound.
constexpr double allowedMs = 80;

// Each picture bears its number in binary, as a row of squares.
constexpr int bits = 12;
constexpr int square = 16;

bool makeFilm(const QString& file, int seconds) {
    const QString sources =
        QString(
            "testsrc2=s=1280x720:r=%1[scene];"
            "nullsrc=s=%2x2:r=%1,format=gray,geq=lum='255*mod(floor(N/pow(2,X)),2)',"
            "scale=%3:%4:flags=neighbor[number];[scene][number]overlay;sine=440")
            .arg(picturesASecond)
            .arg(bits)
            .arg(bits * square)
            .arg(square);
    return QProcess::execute("ffmpeg", {"-v", "error", "-filter_complex", sources, "-t",
                                        QString::number(seconds), "-c:v", "libx264", "-preset",
                                        "veryfast", "-pix_fmt", "yuv420p", "-c:a", "aac", file}) ==
           0;
}

int numberOf(const QImage& picture) {
    int number = 0;
    for (int bit = 0; bit < bits; ++bit)
        if (qGray(picture.pixel(bit * square + square / 2, square / 2)) > 128) number |= 1 << bit;
    return number;
}

/// Is drawn with every frame of the window, and notes which picture that shows.
class Witness : public rt::Quad {
public:
    explicit Witness(rt::VideoStream& stream) : Quad(1, 1), _stream(stream) {
        stream.on("frame", _life, [this] { _sinceArrival.start(); });
    }

    void render(rt::Painter&) override {
        if (_stream.picture().isNull() || !_sinceArrival.isValid()) return;
        const int number = numberOf(_stream.picture());
        const double soundMs = _stream.time() * 1000 + double(_sinceArrival.nsecsElapsed()) / 1e6;
        _lateMs.try_emplace(number, soundMs - number * 1000.0 / picturesASecond);
    }

    void report(int pictures) const {
        if (_lateMs.empty()) return figures::fail("the film", "was not drawn");
        const int due = pictures - _lateMs.begin()->first;
        std::vector<double> late;
        for (const auto& [number, ms] : _lateMs)
            late.push_back(ms);
        std::ranges::sort(late);
        std::printf("%zu of %d pictures drawn; behind the clock by %.0f to %.0f ms, median %.0f\n",
                    late.size(), due, late.front(), late.back(), late[late.size() / 2]);
        figures::tell(QString("pictures drawn, of %1").arg(due), 100.0 * double(late.size()) / due,
                      "%", figures::atLeast(100));
        figures::tell("furthest from its sound", std::max(-late.front(), late.back()), "ms",
                      figures::under(allowedMs));
    }

private:
    rt::VideoStream& _stream;
    QElapsedTimer _sinceArrival;
    std::map<int, double> _lateMs;  // by picture, when it was first drawn
    rt::Lifetime _life;
};

void pass(qint64 ms) {
    QEventLoop loop;
    const rt::Lifetime life;
    rt::clock().after(ms, life, [&] { loop.quit(); });
    loop.exec();
}

void play(const QString& film, int seconds) {
    VideoSurface surface;
    const auto stream = std::make_shared<rt::VideoStream>();
    const auto witness = std::make_shared<Witness>(*stream);
    QEventLoop loop;
    const rt::Lifetime life;
    stream->on("frame", life, [&] { loop.quit(); });
    stream->on("status", life, [&](const rt::Event& event) {
        if (event.data.text() != "NetStream.Play.Start") loop.quit();
    });
    surface.attach(stream);
    stream->play(QUrl::fromLocalFile(film).toString());
    loop.exec();
    if (stream->picture().isNull()) return figures::fail("the film", "does not play");

    pass(hiddenMs);
    surface.setGpuLayerMode(false);
    KidoraFacade::getInstance().shellSprite()->addChild(witness);
    const std::clock_t start = std::clock();
    pass(seconds * 1000 + 500);
    witness->removeFromParent();
    figures::tell("of one processor",
                  100.0 * double(std::clock() - start) / CLOCKS_PER_SEC / seconds, "%");
    witness->report(seconds * picturesASecond);
}

}  // namespace

int main(int argc, char** argv) {
    const QGuiApplication application(argc, argv);
    const QString size = argc > 1 ? argv[1] : "1280x800";
    const int seconds = argc > 2 ? QByteArray(argv[2]).toInt() : 20;
    const school::SchoolServer server;
    const AppFiles files(server.environment());
    const QString film = files.folder() + "/film.mp4";
    if (!makeFilm(film, seconds)) return 2;

    rt::setDirectories(files.folder() + "/app", files.folder());
    rt::trustCertificates(server.authority());
    rt::Screen screen({size.section('x', 0, 0).toInt(), size.section('x', 1).toInt()});
    rt::Window window(screen, "Kidora");
    window.show();
    const KidoraStage stage(screen);
    pass(startMs);
    std::printf("drawn by %s, %s a sound device\n",
                QOpenGLContext::currentContext()->functions()->glGetString(GL_RENDERER),
                QMediaDevices::defaultAudioOutput().isNull() ? "without" : "with");
    play(film, seconds);
    return figures::exitCode;
}

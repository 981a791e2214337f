/*
 * Plays a film of 0.8 seconds in real time and checks what a VideoStream reports: status codes,
 * metadata, pictures and its time. The fixture gathers these from events, and since statuses keeps
 * growing until a case clears it, waitForStatus is also content with a code that came earlier.
 * Waiting with waitUntil lets events arrive, whereas QThread::msleep blocks this thread, so that
 * what the decoder brings meanwhile piles up until the next wait.
 */
#include "runtime/media/VideoStream.h"
#include "testing/Testing.h"

#include <QFile>
#include <QTemporaryDir>
#include <QThread>

using namespace rt;
using testing_support::waitUntil;

class VideoStreamTest : public testing::Test {
protected:
    VideoStreamTest() {
        stream->on("status", life, [this](Event& event) { statuses += event.data.toText(); });
        stream->on("metadata", life, [this](Event& event) { metadata = event.data; });
        stream->on("frame", life, [this] { ++frames; });
    }
    bool waitForStatus(const QString& code) {
        return waitUntil([&] { return statuses.contains(code); });
    }

    std::shared_ptr<VideoStream> stream = std::make_shared<VideoStream>();
    Lifetime life;
    QStringList statuses;
    Value metadata;
    int frames = 0;
};

TEST_F(VideoStreamTest, PlaysInRealTimeToTheEndAndAgain) {
    stream->play(FIXTURES "/film.mp4");
    ASSERT_TRUE(waitForStatus("NetStream.Play.Start"));
    const qint64 start = rt::clock().runTime();
    ASSERT_TRUE(waitForStatus("NetStream.Play.Stop"));
    EXPECT_GT(rt::clock().runTime() - start, 600);
    EXPECT_EQ(metadata.toJson(), "{\"duration\":0.8,\"width\":128,\"height\":64}");
    EXPECT_EQ(stream->time(), 0.8);
    EXPECT_GT(frames, 2);

    const QColor left = stream->picture().pixelColor(20, 30);
    const QColor right = stream->picture().pixelColor(100, 30);
    // Wide limits instead of exact colours, for compressed video changes them slightly.
    EXPECT_TRUE(left.red() > 240 && left.blue() < 15) << left.name();
    EXPECT_TRUE(right.blue() > 240 && right.red() < 15) << right.name();

    frames = 0;
    stream->seek(0);
    stream->resume();
    EXPECT_TRUE(waitUntil([&] { return frames > 2; }));
    EXPECT_LT(stream->time(), 0.8);
}

TEST_F(VideoStreamTest, APauseAtTheStartHoldsItOnlyUntilItIsResumed) {
    const auto hasEnded = [&] { return statuses.contains("NetStream.Play.Stop"); };
    // Stays connected for the forty rounds, so the later ones are paused by it as well.
    stream->on("metadata", life, [this] { stream->pause(); });
    // The decoder is caught in the wrong moment about once in twenty times.
    for (int go = 0; go < 40; ++go) {
        // Without this the start of the round before would satisfy the wait at once.
        statuses.clear();
        stream->play(FIXTURES "/film.mp4");
        ASSERT_TRUE(waitForStatus("NetStream.Play.Start"));
        // A second is longer than the film, so an end would have shown if the pause had not held.
        if (go == 0) EXPECT_FALSE(waitUntil(hasEnded, 1000));
        frames = 0;
        stream->resume();
        ASSERT_TRUE(waitUntil([&] { return frames > 0 || hasEnded(); })) << go;
    }
}

TEST_F(VideoStreamTest, GoesOnWhenTheDecoderGivesUpAGoodFile) {
    const QTemporaryDir folder;
    QFile opened(folder.filePath("film.mp4"));
    ASSERT_TRUE(QFile::copy(FIXTURES "/film.mp4", opened.fileName()));
    stream->play(opened.fileName());
    ASSERT_TRUE(waitForStatus("NetStream.Play.Stop"));

    // The file that the decoder holds goes bad, and a good one takes its name.
    ASSERT_TRUE(opened.open(QIODevice::ReadWrite | QIODevice::Unbuffered));
    // Overwrites the bytes in place and unbuffered, so the zeros reach the file already open in
    // the decoder; removing it then takes away just the name.
    opened.write(QByteArray(opened.size(), 0));
    QFile::remove(opened.fileName());
    ASSERT_TRUE(QFile::copy(FIXTURES "/film.mp4", opened.fileName()));

    statuses.clear();
    stream->seek(0.3);
    stream->resume();
    ASSERT_TRUE(waitUntil([&] { return !statuses.isEmpty(); }));
    EXPECT_EQ(statuses, QStringList{"NetStream.Play.Stop"});
}

TEST_F(VideoStreamTest, TellsWhyItCannotPlay) {
    stream->play("/nowhere/film.mp4");
    EXPECT_TRUE(waitForStatus("NetStream.Play.StreamNotFound"));
    stream->play(FIXTURES "/../VideoStreamTest.cpp");
    EXPECT_TRUE(waitForStatus("NetStream.Play.Failed"));
    EXPECT_EQ(statuses.size(), 2);
}

TEST_F(VideoStreamTest, OneThatWasCutOffBeforeItsFirstPictureIsBroken) {
    const QTemporaryDir folder;
    const QString cut = folder.filePath("film.mp4");
    ASSERT_TRUE(QFile::copy(FIXTURES "/film.mp4", cut));
    ASSERT_TRUE(QFile::resize(cut, 2000));
    stream->play(cut);
    EXPECT_TRUE(waitForStatus("NetStream.Play.Failed"));
}

TEST_F(VideoStreamTest, AClosedStreamIsSilent) {
    stream->play(FIXTURES "/film.mp4");
    ASSERT_TRUE(waitUntil([&] { return frames > 0; }));
    stream->close();
    frames = 0;
    // The second of waiting outlasts the film, so a picture or an end that slipped through would
    // be seen.
    EXPECT_FALSE(
        waitUntil([&] { return frames > 0 || statuses.contains("NetStream.Play.Stop"); }, 1000));
    EXPECT_TRUE(stream->picture().isNull());
}

TEST_F(VideoStreamTest, APausedVideoEndsOnItsLastSeekHoweverBusyTheScreenIs) {
    stream->play(FIXTURES "/film.mp4");
    ASSERT_TRUE(waitForStatus("NetStream.Play.Stop"));
    frames = 0;
    // Each brings a picture, and nobody takes the first before the second is there.
    stream->pause();
    QThread::msleep(200);
    stream->seek(0.4);
    QThread::msleep(200);
    // The time must be that of the seek, not of the picture queued before it.
    EXPECT_TRUE(waitUntil([&] { return frames > 0 && std::abs(stream->time() - 0.4) < 0.11; }))
        << stream->time();
}

TEST_F(VideoStreamTest, AListenerMayLetItGo) {
    // Destroys the stream in the middle of its own event, which it has to get through.
    stream->on("status", life, [this] { stream.reset(); });
    stream->play(FIXTURES "/film.mp4");
    EXPECT_TRUE(waitUntil([&] { return !stream; }));
}

TEST_F(VideoStreamTest, WhatWasUnderWayDuringASeekIsOfThePast) {
    stream->play(FIXTURES "/film.mp4");
    ASSERT_TRUE(waitForStatus("NetStream.Play.Start"));
    ASSERT_TRUE(waitUntil([&] { return stream->time() > 0.2; }));
    QThread::msleep(200);  // brings a picture
    stream->pause();
    stream->seek(0);
    // The picture queued before the seek would set the time above 0 if it were still taken.
    EXPECT_FALSE(waitUntil([&] { return stream->time() > 0; }, 500));

    stream->resume();
    // Once with a pause around the seek and once in full run. The long sleep lets the film end
    // unseen; the seek must throw that queued end away, or Stop would turn up in statuses.
    for (const bool isPaused : {true, false}) {
        ASSERT_TRUE(waitUntil([&] { return stream->time() > 0.2; }));
        QThread::msleep(1000);  // brings the end
        if (isPaused) stream->pause();
        stream->seek(0);
        if (isPaused) stream->resume();
        ASSERT_TRUE(waitUntil([&] { return stream->time() > 0; }));
        EXPECT_LT(stream->time(), 0.6);
    }
    EXPECT_FALSE(statuses.contains("NetStream.Play.Stop"));
}

TEST_F(VideoStreamTest, ARewindAtTheVeryEndPlaysItWholeAgain) {
    stream->play(FIXTURES "/film.mp4");
    ASSERT_TRUE(waitForStatus("NetStream.Play.Start"));
    // The decoder has ended, and tells so only after the rewind.
    for (int go = 0; go < 10; ++go) {
        ASSERT_TRUE(waitUntil([&] { return stream->time() > 0.7; }));
        // Sleeps from 60 to 150 ms in steps of 10, so that the rewind falls on different moments
        // around the end.
        QThread::msleep(60 + 10 * go);
        stream->pause();
        stream->seek(0);
        stream->resume();
    }
    // Ten rewinds must leave no end behind; the Stop awaited next comes from the last run, which
    // is left alone.
    EXPECT_FALSE(statuses.contains("NetStream.Play.Stop"));
    EXPECT_TRUE(waitForStatus("NetStream.Play.Stop"));
}

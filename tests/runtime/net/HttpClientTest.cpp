/*
 * Drives an HttpClient through whole requests against local servers over HTTP and HTTPS. The
 * callbacks gather the body, the final answer and the failure in the fixture, and send() clears
 * them, starts a request and waits until one of the two ends has come. Tests that need to act in
 * the middle of a request call the client directly and wait for a sign from the server or the body
 * before they move the manual clock or cancel. What the server saw is read from its list of
 * requests, which grows over a whole test.
 */
#include "runtime/net/HttpClient.h"
#include "testing/LocalServer.h"
#include "testing/Testing.h"

using namespace rt;
using namespace testing_support;
using testing::HasSubstr;
using testing::Not;
using Fault = LocalAnswer::Fault;

namespace {

class HttpClientTest : public testing::Test {
protected:
    HttpClientTest() {
        client.onData = [this](const QByteArray& chunk) { body += chunk; };
        client.onComplete = [this](const HttpResponse& response) { answer = response; };
        client.onFail = [this](const HttpFailure& reason) { failure = reason; };
    }

    /// Runs the request to its end; answers whether an answer came.
    bool send(const HttpRequest& request) {
        // The body is appended to chunk by chunk, so without this a second request in the same
        // test would show the text of both.
        body.clear();
        answer.reset();
        failure.reset();
        client.send(request);
        // Neither end may be told before client.send() has returned.
        EXPECT_FALSE(answer || failure) << "inside send()";
        EXPECT_TRUE(waitUntil([this] { return answer || failure; }));
        EXPECT_FALSE(client.isRunning());
        return answer.has_value();
    }

    ManualClock clock;
    LocalServer server;
    HttpClient client;
    QByteArray body;
    std::optional<HttpResponse> answer;
    std::optional<HttpFailure> failure;
};

}  // namespace

TEST_F(HttpClientTest, SendsTheRequestAsItStandsAndBringsTheWholeAnswer) {
    server.on("/words", [](const LocalRequest& request) {
        // The body has 300000 + 5 bytes, which both numbers of the last progress call must show.
        // Status 418 still counts as an answer: an error status alone is no failure.
        return LocalAnswer{QByteArray(300000, 'x') + request.body, 418, {{"X-Count", "3"}}};
    });
    qint64 received = 0;
    qint64 total = 0;
    client.onProgress = [&](qint64 now, qint64 all) { received = now, total = all; };
    HttpRequest request{server.url("/words?page=2"), "PUT", "apple"};
    // "Path=/" looks like a cookie attribute but has to reach the server untouched, as part of the
    // header's text.
    request.headers = {{"Content-Type", "text/plain"}, {"Cookie", "a=1; Path=/"}};
    ASSERT_TRUE(send(request));

    ASSERT_EQ(server.requests.size(), 1u);
    const LocalRequest& seen = server.requests[0];
    EXPECT_EQ(seen.method + " " + seen.query.toUtf8() + " " + seen.body, "PUT page=2 apple");
    EXPECT_EQ(seen.headers.at("content-type"), "text/plain");
    EXPECT_EQ(seen.headers.at("cookie"), "a=1; Path=/");
    EXPECT_EQ(answer->status, 418);
    EXPECT_EQ(answer->header("x-count"), "3");
    EXPECT_EQ(body, QByteArray(300000, 'x') + "apple");
    EXPECT_EQ(received, 300005);
    EXPECT_EQ(total, 300005);
}

TEST_F(HttpClientTest, ReadsCompressedAnswersAlsoWhereTheyAreLongerThanTheText) {
    for (const QByteArray& text : {QByteArray("a"), QByteArray(9000, 'a')}) {
        // qCompress() puts a four-byte length before the zlib stream, which mid(4) removes. The
        // stream's own header and checksum make "a" longer packed than plain, while the 9000
        // letters shrink.
        server.on("/", {qCompress(text).mid(4), 200, {{"Content-Encoding", "deflate"}}});
        ASSERT_TRUE(send({server.url("/")})) << failure->text;
        EXPECT_EQ(body, text);
    }
}

TEST_F(HttpClientTest, ATransportFailureIsNeverAnAnswerAndItsTextShowsNoQuery) {
    server.on("/short", {"abc", 200, {}, Fault::Short});
    // The broken transfer outweighs the status: a 404 whose body is cut short is a failure, not an
    // answer.
    server.on("/short404", {"abc", 404, {}, Fault::Short});
    server.on("/hung-up", {"", 200, {}, Fault::HungUp});
    // Redirects to itself without end, so the client has to give up by itself.
    server.on("/round", {"", 302, {{"Location", "/round?token=s%20ecret"}}});
    server.on("/away", {"", 302, {{"Location", "file:///etc/hostname?token=s%20ecret"}}});
    // The temporary server is destroyed at the end of this statement, so the address outlives the
    // server behind it.
    const QString closed = LocalServer().url("/");
    for (const QString& url : {server.url("/short"), server.url("/short404"),
                               server.url("/hung-up"), server.url("/round"), server.url("/away"),
                               closed, QString("http://no-such-host.invalid/"),
                               QString("file:///etc/hostname"), QString("nonsense"), QString()}) {
        EXPECT_FALSE(send({url + "?token=s%20ecret"})) << url;
        ASSERT_TRUE(failure) << url;
        EXPECT_EQ(failure->kind, HttpFailure::Kind::Io) << url;
        // The part "ecret" is found both in the encoded form "s%20ecret" and in the decoded "s
        // ecret", so neither may stand in the text.
        EXPECT_THAT(failure->text.toStdString(), Not(HasSubstr("ecret")));
    }
}

TEST_F(HttpClientTest, GivesUpAfterItsTimesOnTheClock) {
    server.on("/slow", {"late", 200, {}, Fault::None, 5000});
    server.on("/stalled", {"abc", 200, {}, Fault::Stalled});
    HttpRequest request{server.url("/slow")};
    request.timeoutMs = 4000;
    // Leaves the limit for the whole request as the one under test: it still runs at 3999 ms and
    // fails at 4000.
    request.idleTimeoutMs = 0;
    client.send(request);
    ASSERT_TRUE(waitUntil([this] { return server.requests.size() == 1; }));
    clock.advance(3999);
    EXPECT_TRUE(client.isRunning());
    clock.advance(1);
    ASSERT_TRUE(failure);
    EXPECT_EQ(failure->kind, HttpFailure::Kind::Timeout);

    failure.reset();
    // Assigning a new request also brings both time limits back to their defaults.
    request = {server.url("/stalled")};
    request.idleTimeoutMs = 1000;
    client.send(request);
    clock.advance(900);
    // The bytes must have arrived before the clock moves on, because they start the idle time
    // anew. At 1800 ms in all, 900 have passed since the last byte, and the next 100 reach the
    // limit of 1000.
    ASSERT_TRUE(waitUntil([this] { return body == "abc"; }));
    clock.advance(900);
    EXPECT_TRUE(client.isRunning()) << "the last byte came 900 ms ago";
    clock.advance(100);
    ASSERT_TRUE(failure);
    EXPECT_EQ(failure->kind, HttpFailure::Kind::Timeout);
}

TEST_F(HttpClientTest, ReachesAServerThatDidNotAnswerManyRequests) {
    server.on("/", {.body = "late", .delayMs = 1'000'000});
    for (size_t count = 1; count <= 10; ++count) {
        client.send({server.url("/")});
        // Cancels only once the request has reached the server. Ten requests given up in this way
        // must not use up the connections that the next one needs.
        ASSERT_TRUE(waitUntil([&] { return server.requests.size() == count; })) << count;
        client.cancel();
    }
    server.on("/", {"here again"});
    EXPECT_TRUE(send({server.url("/")}));
}

TEST_F(HttpClientTest, FollowsRedirectsAndKeepsCredentialsFromOtherHosts) {
    // The same server under another host name: the client must treat it as a foreign host, yet its
    // requests land in the same list.
    const QString elsewhere = QString(server.url("/end")).replace("localhost", "127.0.0.1");
    server.on("/end", {"the end"});
    server.on("/here", {"moved", 303, {{"Location", "end?x=1"}}});
    server.on("/there", {"moved", 307, {{"Location", elsewhere.toUtf8()}}});
    HttpRequest request{server.url("/here"), "POST", "word"};
    request.headers = {{"Cookie", "session=1"}, {"X-App", "kidora"}};
    int statuses = 0;
    client.onStatus = [&](const HttpResponse&) { ++statuses; };

    ASSERT_TRUE(send(request));
    EXPECT_EQ(body, "the end");
    // The status of the redirect itself is not reported, only that of the answer it leads to.
    EXPECT_EQ(statuses, 1);
    EXPECT_EQ(server.requests[1].method, "GET");
    EXPECT_EQ(server.requests[1].query, "x=1");
    EXPECT_TRUE(server.requests[1].headers.contains("cookie"));

    request.url = server.url("/there");
    ASSERT_TRUE(send(request));
    // Each send() leaves two requests, so index 3 is the second hop of the second one. A 307 keeps
    // method and body, where the 303 before turned the POST into a GET.
    EXPECT_EQ(server.requests[3].method + server.requests[3].body, "POSTword");
    EXPECT_FALSE(server.requests[3].headers.contains("cookie"));
    EXPECT_TRUE(server.requests[3].headers.contains("x-app"));
}

TEST_F(HttpClientTest, ChecksCertificatesAndHostNamesWhateverTheSettings) {
    LocalServer secure(LocalServer::Scheme::Https);
    secure.on("/", {"safe"});
    secure.on("/open", {"", 302, {{"Location", server.url("/").toUtf8()}}});
    const QSslConfiguration system = QSslConfiguration::defaultConfiguration();
    QSslConfiguration careless = system;
    careless.setPeerVerifyMode(QSslSocket::VerifyNone);
    HttpRequest request{secure.url("/")};
    // A request that asks for no verification must still be refused while the authority is
    // unknown.
    request.tls = careless;
    EXPECT_FALSE(send(request)) << "unknown authority";
    EXPECT_EQ(failure->kind, HttpFailure::Kind::Security);

    trustCertificates(LocalServer::authorityFile());
    EXPECT_TRUE(send({secure.url("/")}));
    EXPECT_EQ(body, "safe");
    // Once the authority is trusted, two things still fail: a host name the certificate does not
    // cover, and a redirect from HTTPS to plain HTTP. The empty request list at the end shows that
    // the plain server was not even asked.
    for (const QString& url :
         {QString(secure.url("/")).replace("localhost", "127.0.0.1"), secure.url("/open")}) {
        EXPECT_FALSE(send({url})) << url;
        EXPECT_EQ(failure->kind, HttpFailure::Kind::Security);
    }
    // The default configuration belongs to the whole process, so later tests would go on trusting
    // the test authority. An ASSERT further up would return before this line.
    QSslConfiguration::setDefaultConfiguration(system);
    EXPECT_TRUE(server.requests.empty());
}

TEST_F(HttpClientTest, KeepsNoCookiesOfItsOwn) {
    server.on("/", {"", 200, {{"Set-Cookie", "a=1"}, {"Set-Cookie", "b=2"}}});
    ASSERT_TRUE(send({server.url("/")}));
    EXPECT_EQ(answer->header("Set-Cookie"), "a=1");
    ASSERT_TRUE(send({server.url("/")}));
    EXPECT_FALSE(server.requests[1].headers.contains("cookie"));
}

TEST_F(HttpClientTest, ServesFromTheCacheOnlyWhenARequestAsksForIt) {
    // The body is the number of requests the server has seen, so a repeated number means that the
    // answer came from the cache.
    server.on("/", [this](const LocalRequest&) {
        return LocalAnswer{QByteArray::number(qint64(server.requests.size())),
                           200,
                           {{"Cache-Control", "max-age=3600"}}};
    });
    const auto load = [this](bool useCache) {
        HttpRequest request{server.url("/")};
        request.useCache = useCache;
        EXPECT_TRUE(send(request));
        return body;
    };
    EXPECT_EQ(load(false), "1");
    EXPECT_EQ(load(true), "2") << "the first answer was not kept";
    EXPECT_EQ(load(true), "2");
    // Going past the cache also drops what was kept: the next cached load gets "4", not the "2"
    // from before.
    EXPECT_EQ(load(false), "3");
    EXPECT_EQ(load(true), "4") << "what was kept before the third answer is out of date";
}

TEST_F(HttpClientTest, AnAnswerThatTheServerConfirmsComesFromTheCacheAsAWhole) {
    server.on("/", [](const LocalRequest& request) {
        // The first request gets the words and their tag, the later ones send the tag and get an
        // empty 304. The client must turn that into status 200 with the kept body, though the
        // server is asked each time.
        const bool isKnown = request.headers.contains("if-none-match");
        return LocalAnswer{isKnown ? "" : "words", isKnown ? 304 : 200, {{"ETag", "\"1\""}}};
    });
    HttpRequest request{server.url("/")};
    request.useCache = true;
    for (size_t count : {1u, 2u, 3u}) {
        ASSERT_TRUE(send(request));
        EXPECT_EQ(answer->status, 200);
        EXPECT_EQ(body, "words");
        EXPECT_EQ(server.requests.size(), count);
    }
    EXPECT_EQ(server.requests.back().headers["if-none-match"], "\"1\"");
}

TEST_F(HttpClientTest, ACallbackMayDestroyOrReuseTheClient) {
    server.on("/", {"text"});
    for (int callback = 0; callback < 5; ++callback) {
        auto own = std::make_unique<HttpClient>();
        int calls = 0;
        // Each callback holds its own copy of this lambda, which destroys the client that stores
        // it and then reads its capture. The client must therefore keep a running callback alive
        // beyond itself. A sum of exactly 100 also shows that no second call followed.
        const auto destroy = [&, keepsCapture = QByteArray(100, 'x')] {
            own.reset();
            calls += int(keepsCapture.size());
        };
        if (callback == 0) own->onStatus = [=](const HttpResponse&) { destroy(); };
        if (callback == 1) own->onData = [=](const QByteArray&) { destroy(); };
        if (callback == 2) own->onProgress = [=](qint64, qint64) { destroy(); };
        if (callback == 3) own->onComplete = [=](const HttpResponse&) { destroy(); };
        if (callback == 4) own->onFail = [=](const HttpFailure&) { destroy(); };
        own->send({callback == 4 ? QString("nonsense") : server.url("/")});
        EXPECT_TRUE(waitUntil([&] { return !own; })) << callback;
        EXPECT_EQ(calls, 100);
    }

    int answers = 0;
    client.onComplete = [&](const HttpResponse&) {
        // A new request from within onComplete must be accepted, so the former one has to be
        // finished by then.
        if (++answers < 3) client.send({server.url("/")});
    };
    client.send({server.url("/")});
    EXPECT_TRUE(waitUntil([&] { return answers == 3; }));
}

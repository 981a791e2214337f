/*
 * Sends requests through the HTTP service to a local server and checks what reaches its handlers:
 * decoded answers, failures with their reason, and the cookies that a later request carries. Most
 * tests go through answerOf, which sets both handlers, sends and waits until one of them has run;
 * the failure field then tells why nothing was returned. The requests that the server records are
 * the second source of evidence, used for queries, headers and for showing that nothing was sent.
 */
#include "clientlib/net/BusinessLogicErrorEvent.h"
#include "clientlib/net/HttpClientServerErrorEvent.h"
#include "clientlib/net/VantuHttpService.h"
#include "runtime/base/Error.h"
#include "runtime/base/Xml.h"
#include "testing/LocalServer.h"
#include "testing/Testing.h"

using namespace testing_support;
using rt::Value;

namespace {

class HttpServiceTest : public testing::Test {
protected:
    /// What the service hands over; null when it reports a failure.
    std::optional<Value> answerOf(VantuHttpService& service,
                                  const std::function<void()>& send = {}) {
        std::optional<Value> data;
        // A failure left from an earlier call would end the wait below at once.
        failure.reset();
        service.successHandler = [&](const Value& value, const rt::HttpResponse&) { data = value; };
        service.failHandler = [&](const ErrorEvent::Ptr& event) { failure = event; };
        if (send)
            send();
        else
            service.get();
        // The cost reads zero while a request is under way, even if the service has finished an
        // earlier one.
        EXPECT_EQ(service.timeCost(), 0U);
        EXPECT_TRUE(waitUntil([&] { return data || failure; }));
        return data;
    }
    Value answerTo(const QByteArray& body, const QByteArray& contentType) {
        server.on("/typed", {body, 200, {{"Content-Type", contentType}}});
        VantuHttpService service(server.url("/typed"));
        return answerOf(service).value();
    }

    LocalServer server;
    ErrorEvent::Ptr failure;
};

QByteArray bytesOf(const Value& value) {
    const auto bytes = value.as<rt::Bytes>();
    return bytes ? bytes->data : "no bytes";
}

}  // namespace

TEST_F(HttpServiceTest, DecodesAnswersByTheirType) {
    EXPECT_EQ(answerTo(R"({"a": [1]})", "application/json; charset=utf-8")["a"].at(0), Value(1));
    EXPECT_EQ(answerTo("你好", "text/plain"), Value("你好"));
    EXPECT_EQ(answerTo("<a b='1'/>", "text/xml").as<rt::XmlElement>()->attribute("b"), "1");
    // These stay bytes and count as successes: the first two name a decoded type but do not parse,
    // and the others have types that are not decoded, even where the body is well-formed XML.
    const std::pair<const char*, const char*> raw[] = {{"{1", "application/json"},
                                                       {"<a>", "text/xml"},
                                                       {"\1\2", "application/octet-stream"},
                                                       {"<p/>", "text/html"},
                                                       {"<p/>", "application/xml"}};
    for (const auto& [body, type] : raw)
        EXPECT_EQ(bytesOf(answerTo(body, type)), body) << type;

    server.on("/untyped", {"[2]"});
    VantuHttpService service(server.url("/untyped"));
    EXPECT_EQ(bytesOf(*answerOf(service)), "[2]");
    // An explicit processor decides in place of the missing type: the same three bytes now become
    // a list whose first element is 2.
    service.dataProcessor = DataProcessor::of<JSONDataProcessor>();
    EXPECT_EQ(answerOf(service)->at(0), Value(2));
}

TEST_F(HttpServiceTest, EncodesBodiesByTheirType) {
    server.on("/echo", [](const LocalRequest& request) { return LocalAnswer{request.body}; });
    VantuHttpService service(server.url("/echo"));
    const auto sent = [&](const Value& data, const QString& type) {
        return bytesOf(*answerOf(service, [&] { service.put(data, type); }));
    };
    const QByteArray xml = "<a b=\"1\">x<c/></a>";
    const Value bytes = std::make_shared<rt::Bytes>("\1\2");
    EXPECT_EQ(sent(Value::object({{"a", "ä"}}), ContentType::JSON), R"({"a":"ä"})");
    EXPECT_EQ(sent("text", ContentType::PLAIN_TEXT), "\"text\"");
    EXPECT_EQ(sent(rt::XmlElement::parse(xml), ContentType::XML), xml);
    EXPECT_EQ(sent(bytes, ContentType::BINARY), "\1\2");
    EXPECT_EQ(sent("a=1&b=2", "application/x-www-form-urlencoded"), "a=1&b=2");
    EXPECT_EQ(server.requests.back().method, "PUT");
    EXPECT_EQ(server.requests.back().headers["content-type"], "application/x-www-form-urlencoded");

    const size_t requests = server.requests.size();
    // Binary data must be bytes; text makes the call itself throw before anything is sent.
    EXPECT_THROW(service.post("text", ContentType::BINARY), rt::Error);
    EXPECT_EQ(server.requests.size(), requests);
}

TEST_F(HttpServiceTest, AQueryMapStaysForLaterRequests) {
    server.on("/", {"ok"});
    VantuHttpService service(server.url("/?old=1"));
    // The map replaces the query of the URL, so old=1 is gone, and the next request still uses it.
    // Inside a name or value a space becomes %20, & becomes %26 and + becomes %2B.
    answerOf(service, [&] { service.get(Value::object({{"a b", "1&2+3"}, {"n", 4}})); });
    answerOf(service);
    for (const LocalRequest& request : server.requests)
        EXPECT_EQ(request.query, "a%20b=1%262%2B3&n=4");
    EXPECT_EQ(server.requests.size(), 2U);
}

TEST_F(HttpServiceTest, ReportsAStatusThatIsNoSuccess) {
    server.on("/gone", {"the body", 404});
    VantuHttpService service(server.url("/gone"));
    EXPECT_FALSE(answerOf(service));
    const auto event = std::dynamic_pointer_cast<HttpClientServerErrorEvent>(failure);
    ASSERT_TRUE(event);
    EXPECT_EQ(event->type, "http_client_or_server_error");
    EXPECT_EQ(event->text, "Response:404, Status 404");
    EXPECT_EQ(event->httpResponse.status, 404);
}

TEST_F(HttpServiceTest, ReportsWhyNoAnswerCame) {
    // Time stands still under this clock, so neither case can end as a timeout.
    const rt::ManualClock clock;
    // The temporary server is gone after this line, so nothing listens at its address any more.
    VantuHttpService closed(LocalServer().url("/"));
    EXPECT_FALSE(answerOf(closed));
    EXPECT_EQ(failure->type, ErrorEvent::IO_ERROR);

    LocalServer secure(LocalServer::Scheme::Https);
    VantuHttpService untrusted(secure.url("/"));
    EXPECT_FALSE(answerOf(untrusted));
    EXPECT_EQ(failure->type, ErrorEvent::SECURITY_ERROR);
}

TEST_F(HttpServiceTest, GivesUpAfterItsTimeAndTellsHowLongItTook) {
    rt::ManualClock clock;
    server.on("/slow", {"late", 200, {}, LocalAnswer::Fault::None, 9000});
    VantuHttpService service(server.url("/slow"));
    service.timeout = 8000;
    service.failHandler = [&](const ErrorEvent::Ptr& event) { failure = event; };
    service.get();
    ASSERT_TRUE(waitUntil([&] { return server.requests.size() == 1; }));
    // The request has arrived by now, so the whole 8000 fall into its waiting time; the timeout is
    // reported during the advance, without another wait.
    clock.advance(8000);
    ASSERT_TRUE(failure);
    EXPECT_EQ(failure->type, ErrorEvent::TIMEOUT_ERROR);
    EXPECT_EQ(service.timeCost(), 8000U);
}

TEST_F(HttpServiceTest, TellsFailuresInWordsWhenAskedTo) {
    server.on("/", {"ok"});
    server.on("/gone", {"", 404});
    std::optional<VantuHttpFailResponse> told;
    const auto failureOf = [&](const QString& url) {
        told.reset();
        VantuHttpService service(url);
        // An exception from the receiver counts as a failure too: its number and name form the
        // code 7:ArgumentError, although the server answered 200.
        service.successHandler = [](const Value&, const rt::HttpResponse&) {
            throw rt::ArgumentError("broken", 7);
        };
        service.failResponseHandler = [&](const VantuHttpFailResponse& failed) { told = failed; };
        service.get();
        EXPECT_TRUE(waitUntil([&] { return told.has_value(); }));
        return told->code;
    };
    EXPECT_EQ(failureOf(server.url("/gone")), "404");
    EXPECT_EQ(failureOf(server.url("/")), "7:ArgumentError");
    EXPECT_EQ(told->message, "broken");
    EXPECT_EQ(told->httpResponse->status, 200);
    // The invalid top-level domain never resolves, so there is no response to hand over and the
    // code comes from the event.
    EXPECT_EQ(failureOf("http://no-such-host.invalid/"), "ioError:3");
    EXPECT_FALSE(told->httpResponse);
}

TEST_F(HttpServiceTest, KeepsOneCookieForEachHostAndNoSecretOneInTheOpen) {
    LocalServer secure(LocalServer::Scheme::Https);
    // The TLS defaults hold for the whole process; they are put back at the end, or later tests
    // would trust the test authority as well.
    const QSslConfiguration system = QSslConfiguration::defaultConfiguration();
    rt::trustCertificates(LocalServer::authorityFile());
    const auto cookieAfter = [&](LocalServer& setter, const QByteArray& cookie, int status,
                                 LocalServer& reader) {
        setter.on("/set", {"", status, {{"Set-Cookie", cookie}}});
        reader.on("/read", {"ok"});
        VantuHttpService set(setter.url("/set"));
        answerOf(set);
        VantuHttpService read(reader.url("/read"));
        EXPECT_TRUE(answerOf(read));
        return reader.requests.back().headers["cookie"];
    };
    LogCapture log;
    // The text is sent back as it came, attributes included. A failed answer does not replace it,
    // but one from the same host on another port does.
    EXPECT_EQ(cookieAfter(server, "id=s1; Path=/", 200, server), "id=s1; Path=/");
    EXPECT_EQ(cookieAfter(server, "id=s2", 500, server), "id=s1; Path=/") << "a failure";
    EXPECT_EQ(cookieAfter(secure, "id=s3", 200, server), "id=s3") << "another port";
    EXPECT_EQ(cookieAfter(secure, "id=s4; secure; Path=/", 200, secure), "id=s4; secure; Path=/");
    // A secure cookie is withheld from plain HTTP, yet it stays stored, as the last check of this
    // test shows.
    EXPECT_EQ(cookieAfter(secure, "id=s5; Secure", 200, server), "");
    EXPECT_FALSE(log.lines.join('\n').contains("id=s"));

    // Without handlers the end shows only in the log. The cookie s6 is then not stored, nor does
    // the empty one in the next call replace s5.
    VantuHttpService idle(server.url("/set"));
    server.on("/set", {"", 200, {{"Set-Cookie", "id=s6"}}});
    idle.get();
    ASSERT_TRUE(waitUntil([&] { return log.lines.last().contains("SUCCESS"); }));
    EXPECT_EQ(cookieAfter(server, "", 200, secure), "id=s5; Secure") << "nobody received s6";
    QSslConfiguration::setDefaultConfiguration(system);
}

TEST_F(HttpServiceTest, AReceiverMayKeepTheBytesSendAnewOrEndTheService) {
    server.on("/", [this](const LocalRequest&) {
        // The request is recorded before this runs, so the first letter is a + 1 = b. Had later
        // answers reused the buffer, kept[0] would no longer read bbbbb.
        return LocalAnswer{QByteArray(5, char('a' + server.requests.size()))};
    });
    auto service = std::make_unique<VantuHttpService>(server.url("/"));
    std::vector<Value> kept;
    // Runs inside the service: twice it starts a new request, the third time it destroys the
    // service, which may therefore not touch itself after the handler returns.
    service->successHandler = [&](const Value& data, const rt::HttpResponse&) {
        kept.push_back(data);
        if (kept.size() < 3)
            service->get();
        else
            service.reset();
    };
    service->get();
    ASSERT_TRUE(waitUntil([&] { return !service; }));
    EXPECT_EQ(bytesOf(kept[0]), "bbbbb");
    EXPECT_EQ(bytesOf(kept[2]), "ddddd");
}

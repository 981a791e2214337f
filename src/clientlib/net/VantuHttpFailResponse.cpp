/*
 * Flattens failures into a code and a message, keeping the answer where there was one.
 */
#include "clientlib/net/VantuHttpFailResponse.h"

#include "clientlib/net/HttpClientServerErrorEvent.h"
#include "runtime/base/Error.h"

VantuHttpFailResponse VantuHttpFailResponse::of(const ErrorEvent& failure) {
    // Tested before the type, since here the HTTP status is the code, such as "404".
    if (const auto* answered = dynamic_cast<const HttpClientServerErrorEvent*>(&failure)) {
        const rt::HttpResponse& response = answered->httpResponse;
        return {QString::number(response.status), response.statusMessage, response};
    }
    if (failure.type == ErrorEvent::TIMEOUT_ERROR) return {failure.type, failure.text};
    // The number tells failures of one type apart: an ioError with ID 7 gives "ioError:7".
    return {failure.type + ":" + QString::number(failure.errorID), failure.text};
}

VantuHttpFailResponse VantuHttpFailResponse::of(const std::exception& error,
                                                const rt::HttpResponse& response) {
    const auto* own = dynamic_cast<const rt::Error*>(&error);
    const bool isArgument = dynamic_cast<const rt::ArgumentError*>(&error);
    const QString name = isArgument ? "ArgumentError" : "Error";
    // An exception that is no rt::Error has no ID, so a std::runtime_error gives "0:Error".
    return {QString::number(own ? own->id() : 0) + ":" + name, QString::fromUtf8(error.what()),
            response};
}

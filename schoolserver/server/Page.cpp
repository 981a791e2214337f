/*
 * Puts a title and an HTML body into one fixed frame for the school's pages.
 */
#include "schoolserver/server/Page.h"

namespace school {

Reply pageOf(const QString& title, const QString& body) {
    static const QString frame = R"(<!DOCTYPE html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<link rel="stylesheet" href="/school.css">
<title>%1</title>
<h1>%1</h1>
%2
)";
    // Both go in with one arg call, so a "%2" inside the title stays as it is.
    return {.type = "text/html", .body = frame.arg(title.toHtmlEscaped(), body).toUtf8()};
}

}  // namespace school

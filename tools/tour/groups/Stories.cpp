#include "pupil/pages/Stories.h"

#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

TOUR(Stories, "story-") {
    ways::signInAtOnce(tablet);
    for (const school::Book& book : tablet.server.school().curriculum.books) {
        const QString pictures = QString("story-%1-").arg(book.id);
        if (book.pagesOf("LB_QAP_HOME_v2").empty() || !pupil.isAskedFor(pictures)) continue;
        ways::openBookAtOnce(tablet, book.id);
        pupil.look(pictures + "home");
        ways::hearStory(pupil, pictures + "page");
        ways::closeBook(pupil);
    }
}

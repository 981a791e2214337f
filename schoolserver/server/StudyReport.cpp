/*
 * Builds the page on which parents read what a teacher has marked. The login token and the
 * passport id must name the same pupil; otherwise the page only asks them to open the report again
 * from the app. Marked results are matched with their exercises, sorted, and written as one
 * article each with score, unit, date, question and answer.
 */
#include "schoolserver/server/StudyReport.h"

#include "schoolserver/server/Page.h"
#include "schoolserver/server/Work.h"

#include <QRegularExpression>

namespace school {

namespace {

// Both point into the pupil's results and the curriculum, which must stay unchanged while the page
// is built.
struct MarkedAnswer {
    const Exercise* exercise;
    const Result* result;
};

/// The newest first.
std::vector<MarkedAnswer> markedAnswers(const Pupil& pupil, const Curriculum& curriculum) {
    std::vector<MarkedAnswer> marked;
    // A result whose exercise is not in the curriculum is skipped.
    for (const auto& [id, result] : pupil.results)
        if (const Exercise* exercise = curriculum.exercise(id);
            exercise && result.subjectiveStatus == Result::Marked)
            marked.push_back({exercise, &result});
    // Compares ISO texts, which sort like the times they name when written in one form. Equal
    // times keep the order of the results.
    std::ranges::stable_sort(marked, std::greater(),
                             [](const MarkedAnswer& answer) { return answer.result->sentAt; });
    return marked;
}

/// Without the marks for titles and colours. A gap is a line.
QString questionOf(const Exercise& exercise) {
    static const QRegularExpression title("\\*([^*]+)\\*"), tag("<[^>]*>"),
        lineEnds("\\s*\\|[|\\s]*");
    QString text = exercise.data["params"]["instruction_en"].text() + '|';
    const rt::Value cells = exercise.data["data"];
    for (const rt::Value& cell : cells.items())
        text += cell["question"]["text"].text() + '|';
    // Must come before the tags are removed, because "<_>" looks like a tag and would vanish.
    text.replace("<_>", "____");
    return text.replace(title, "\\1|").remove(tag).replace(lineEnds, "\n").trimmed();
}

/// What she has written or spoken, part by part.
QString answerOf(const Pupil& pupil, const rt::Value& sent) {
    // A single answer is treated as a list of one part.
    const rt::Value parts = sent.isList() ? sent : rt::Value::list({sent});
    QString html;
    for (const rt::Value& part : parts.items()) {
        // Empty when the part is no upload of hers; then it is shown as text.
        const QString recording = uploadOf(pupil, part);
        html += recording.isEmpty()
                    ? "<blockquote>" + part.text().toHtmlEscaped() + "</blockquote>\n"
                    : "<audio controls src=\"" + recording + "\"></audio>\n";
    }
    return html;
}

QString entryOf(const Pupil& pupil, const MarkedAnswer& answer, const Curriculum& curriculum) {
    const auto& [exercise, result] = answer;
    const Unit* unit = curriculum.unitOfPackage(exercise->packageId);
    const QDateTime sentAt = QDateTime::fromString(result->sentAt, Qt::ISODate);
    // One arg call fills all five places in a single pass, so a "%1" inside a question or an
    // answer stays as it is. The answer is HTML already and must not be escaped again.
    return QString(R"(<article>
<strong>%1 分</strong>
<h2>%2</h2>
<time>%3</time>
<p>%4</p>
%5</article>
)")
        .arg(QString::number(result->bestScore), unit->title().toHtmlEscaped(),
             sentAt.toString("yyyy年M月d日"), questionOf(*exercise).toHtmlEscaped(),
             answerOf(pupil, result->sentAnswer));
}

}  // namespace

bool isStudyReport(const Request& request) {
    return request.method == "GET" && request.path == "/studentreport/subjective_homework";
}

Reply studyReport(const Request& request, School& school) {
    const QString title = "学习报告";
    const Pupil* pupil = school.ownerOfKey(request.fields["login_token"].text());
    if (!pupil || pupil->passportId != request.fields["passport_id"].text())
        return pageOf(title, "<p>请回到 Kidora，重新打开学习报告。</p>");
    QString body;
    for (const MarkedAnswer& answer : markedAnswers(*pupil, school.curriculum))
        body += entryOf(*pupil, answer, school.curriculum);
    if (body.isEmpty()) body = "<p>老师还没有批改作业。批改完以后，这里会显示成绩。</p>";
    return pageOf(title, "<p>" + pupil->name.toHtmlEscaped() + "</p>\n" + body);
}

}  // namespace school

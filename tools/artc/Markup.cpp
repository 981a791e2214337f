/*
 * Turns a source into a tree of template tags and the text between them. The parameters are taken
 * from a comment at the very start, so this happens before comments are cut out. One pass over the
 * tags then keeps a stack of the nodes still open, and a node that closes moves into the children
 * of the one below it. Finished trees stay in a table that all threads share.
 */
#include "tools/artc/Markup.h"

#include "tools/artc/Files.h"

#include <QRegularExpression>

#include <map>
#include <mutex>

namespace artc {

namespace {

Markup::Attributes pairs(const QString& text, const QRegularExpression& pattern) {
    Markup::Attributes found;
    for (const QRegularExpressionMatch& match : pattern.globalMatch(text))
        found.emplace_back(match.captured(1), match.captured(2));
    return found;
}

Markup::Attributes parametersOf(const QString& source) {
    static const QRegularExpression head("\\A\\s*<!--([\\s\\S]*?)-->");
    static const QRegularExpression parameter("([\\w-]+)=(\\S*)");
    return pairs(head.match(source).captured(1), parameter);
}

Markup parse(QString source) {
    static const QRegularExpression comment("<!--[\\s\\S]*?-->");
    // The closing bracket is optional in the pattern, so that a broken tag is still found and
    // reported instead of passing as text.
    static const QRegularExpression tag(
        R"(<(/?)(include|variant|let|if|else|for)(?![\w-])((?:\s+[\w-]+="[^"]*")*)\s*(/?>)?)");
    static const QRegularExpression attribute(R"re(([\w-]+)="([^"]*)")re");

    std::vector<Markup> open{{{}, {}, parametersOf(source), {}}};
    source.remove(comment);
    qsizetype end = 0;
    for (const QRegularExpressionMatch& match : tag.globalMatch(source)) {
        open.back().children.push_back({{}, source.mid(end, match.capturedStart() - end), {}, {}});
        end = match.capturedEnd();
        const bool isEnd = match.captured(1) == "/";
        if (match.captured(4).isEmpty()) throw rt::Error("malformed: " + match.captured());
        if (isEnd && open.back().tag != match.captured(2))
            throw rt::Error("unexpected: " + match.captured());
        if (!isEnd)
            open.push_back({match.captured(2), {}, pairs(match.captured(3), attribute), {}});
        if (isEnd || match.captured(4) == "/>") {
            // The root's tag is empty and matches no end tag, so there is a parent below the node
            // here.
            open[open.size() - 2].children.push_back(std::move(open.back()));
            open.pop_back();
        }
    }
    if (open.size() > 1) throw rt::Error('<' + open.back().tag + "> is not closed");
    open.back().children.push_back({{}, source.mid(end), {}, {}});
    return std::move(open.back());
}

}  // namespace

const Markup& Markup::ofFile(const QString& file) {
    static std::mutex inUse;
    static std::map<QString, Markup> known;
    const std::scoped_lock lock(inUse);
    const auto found = known.find(file);
    // A map never moves its entries, so the reference outlives later insertions. When parsing
    // throws, no entry is left behind.
    return found != known.end() ? found->second : known[file] = parse(read(file));
}

}  // namespace artc

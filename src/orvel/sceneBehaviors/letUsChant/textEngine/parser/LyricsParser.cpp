/*
 * Parses a line of chant markup into a group of timed blocks. parse takes the times out of the
 * brackets, lets unitsOf cut the remaining text into units, and pairs the two lists before it
 * stores anything, so a line that throws leaves the earlier groups alone.
 */
#include "orvel/sceneBehaviors/letUsChant/textEngine/parser/LyricsParser.h"

#include "orvel/sceneBehaviors/letUsChant/textEngine/blocks/LyricsBlock.h"
#include "orvel/sceneBehaviors/letUsChant/textEngine/parser/LyricsConst.h"
#include "runtime/base/Error.h"

namespace orvel::letUsChant {
namespace {

using Sign = LyricsConst;

// Bars open and close in turn: "Hello |my friend|" becomes "Hello [my friend]". An odd bar leaves
// an opening bracket last, which throws.
QString withBarsAsBrackets(QString text) {
    bool opens = true;
    for (QChar& sign : text)
        if (sign == Sign::CONTACT_SIGN)
            sign = std::exchange(opens, !opens) ? Sign::START_SIGN : Sign::END_SIGN;
    if (text.lastIndexOf(Sign::START_SIGN) > text.lastIndexOf(Sign::END_SIGN))
        throw rt::Error("sentence is illegal");
    return text;
}

QStringList unitsOf(const QString& text) {
    QStringList pieces = withBarsAsBrackets(text).trimmed().split(Sign::SPLIT_SIGN_1);
    QStringList units;
    while (!pieces.isEmpty()) {
        QString& unit = units.emplace_back(pieces.takeFirst());
        if (!unit.contains(Sign::START_SIGN)) continue;
        // A bracketed unit was split at its spaces, so "[my" takes back "friend]" and ends up as
        // "my friend".
        while (!unit.contains(Sign::END_SIGN) && !pieces.isEmpty())
            unit += Sign::SPLIT_SIGN_1 + pieces.takeFirst();
        for (const QChar bracket : {Sign::START_SIGN, Sign::END_SIGN})
            if (unit.contains(bracket)) unit.remove(unit.indexOf(bracket), 1);
    }
    return units;
}

int millisecondsOf(const QString& seconds) {
    const double time = seconds.toDouble() * 1000;
    // Text that is no number, or a value too large for int, counts as 0.
    return std::abs(time) < std::numeric_limits<int>::max() ? int(time) : 0;
}

}  // namespace

void LyricsParser::parse(const QString& data, const text::IStyleFactory&) {
    QString line = QString(data).replace(Sign::MULTIPLE_SPACE, Sign::SPLIT_SIGN_1);
    const QStringList times = Sign::p1.match(line).captured(1).split(Sign::SPLIT_SIGN_2);
    // The times must go before unitsOf turns bars into brackets of the same kind.
    const QStringList units = unitsOf(line.remove(Sign::p1));
    // Start and end belong to no unit: four times fit two units. A line without times yields one
    // empty entry, and 1 - 2 matches no count.
    if (units.size() != times.size() - 2) throw rt::Error("data is illegal");

    const auto group = std::make_shared<text::TextGroup>();
    group->add(std::make_shared<LyricsHeadAndTailBlock>(millisecondsOf(times.first()), true));
    for (qsizetype i = 0; i < units.size(); ++i)
        group->add(std::make_shared<LyricsContentBlock>(millisecondsOf(times[i + 1]), units[i]));
    group->add(std::make_shared<LyricsHeadAndTailBlock>(millisecondsOf(times.last()), false));
    _groups.push_back(group);
}

text::TextBlock::List LyricsParser::blocks() const {
    text::TextBlock::List all;
    for (const text::TextGroup::Ptr& group : _groups)
        std::ranges::copy(group->textBlocks(), std::back_inserter(all));
    return all;
}

}  // namespace orvel::letUsChant

/*
 * Joins the sentences of a question into one markup string and puts the answer in place of the
 * first bracketed number of each. Beside the markup it builds a list of sounds in reading order
 * and a list of pictures, one for each TAG it writes. A picture refers to its sound by index, so
 * the three have to grow together, sentence by sentence.
 */
#include "orvel/sceneBehaviors/rebus/Story.h"

#include <QRegularExpression>

namespace orvel::rebus {
namespace {

/// Only the first digit counts, unless the page has a gap of the whole number.
int gapIndexOf(const QString& number, size_t gapCount) {
    const int whole = number.toInt();
    // With 3 gaps "12" counts as gap 1, index 0; with 12 gaps it is index 11. "0" ends as -1,
    // which soundOf passes over, and a text that starts with no digit gives 0.
    if (whole >= 1 && size_t(whole) <= gapCount) return whole - 1;
    return number[0].isDigit() ? number[0].digitValue() - 1 : 0;
}

/// Of all escapes only numeric ones get through the parser.
QString withoutMarkup(const QString& typed) {
    QString escaped;
    for (const QChar character : typed) {
        const bool isHarmless = character.isLetterOrNumber() || character == u' ';
        escaped += isHarmless ? character : QString("&#%1;").arg(int(character.unicode()));
    }
    return escaped;
}

/// Empty for an answer that is shown as a picture.
QString wordsOf(const Answer& answer) {
    if (const auto* option = std::get_if<QuestionComponentVO::Ptr>(&answer))
        return (*option)->imagePath.isEmpty() ? (*option)->text : QString();
    const auto* typed = std::get_if<QString>(&answer);
    return typed ? withoutMarkup(*typed) : QString();
}

Story::Sound soundOf(const Answer& answer, int gap, const Records& records) {
    // A recording wins over the option's own sound, and the index of the gap serves as the track
    // number.
    if (gap >= 0 && gap < std::ssize(records) && records[gap]) return gap;
    const auto* option = std::get_if<QuestionComponentVO::Ptr>(&answer);
    return option ? (*option)->soundPath : QString();
}

}  // namespace

Story::Story(const QuestionVO& question, const Answers& answers, const Records& records) {
    for (const QuestionComponentVO::Ptr& sentence : question.questionComponents) {
        const bool beginsLine = markup.isEmpty() || markup.endsWith(u'*');  // as after a title
        if (!beginsLine) markup += u' ';
        addSentence(*sentence, answers, records);
    }
    // Done last, since the space may come from the sentence itself or from the joint between two.
    markup.replace(u' ' + TAG, TAG);
}

void Story::addSentence(const QuestionComponentVO& sentence, const Answers& answers,
                        const Records& records) {
    static const QRegularExpression gapNumber(R"(\[(.+?)\])");
    const QRegularExpressionMatch number = gapNumber.match(sentence.text);
    if (!number.hasMatch()) {
        markup += sentence.text;
        return addOwnSound(sentence);
    }

    const int gap = gapIndexOf(number.captured(1), records.size());
    const Answer answer = answers.contains(gap) ? answers.at(gap) : Answer();
    const QString words = wordsOf(answer);
    markup += sentence.text.left(number.capturedStart());
    markup += words.isEmpty() ? TAG : "<u>" + words + "</u>";
    markup += sentence.text.mid(number.capturedEnd());

    const bool opensSentence = number.capturedStart() == 0;
    if (!opensSentence) addOwnSound(sentence);
    // Taken just before the push, so the index is that of the answer's sound: 0 for a first
    // sentence "[1] runs", but 1 for "The [1]" if that sentence has a sound of its own.
    if (words.isEmpty()) pictures.push_back({answer, int(sounds.size())});
    sounds.push_back(soundOf(answer, gap, records));
    if (opensSentence) addOwnSound(sentence);
}

void Story::addOwnSound(const QuestionComponentVO& sentence) {
    if (!sentence.soundPath.isEmpty()) sounds.emplace_back(sentence.soundPath);
}

}  // namespace orvel::rebus

#include "schoolserver/assessment/Words.h"

#include "runtime/base/Error.h"
#include "tools/voice/Voice.h"

#include <QFile>
#include <QRegularExpression>

namespace school {

namespace {

/// Lines such as "read R EH D" and "read(2) R IY D". Searching them for the few words of a take is
/// much quicker than having the recogniser read them all.
const QByteArray& dictionary() {
    static const QByteArray lines = [] {
        QFile file(SPEECH_MODEL "/cmudict-en-us.dict");
        if (!file.open(QIODevice::ReadOnly)) throw rt::Error("cannot read " + file.fileName());
        return "\n" + file.readAll() + "\n";
    }();
    return lines;
}

QByteArrayList lookUp(const QByteArray& word) {
    const QByteArray& lines = dictionary();
    QByteArrayList found;
    QByteArray head = "\n" + word + " ";
    for (qsizetype at = lines.indexOf(head); at >= 0; at = lines.indexOf(head, at)) {
        at += head.size();
        found += lines.mid(at, lines.indexOf('\n', at) - at);
        head = "\n" + word + "(" + QByteArray::number(found.size() + 1) + ") ";
    }
    return found;
}

QByteArray guess(const QString& word) {
    QStringList phones;
    for (const QString& phoneme : voice::phonemesOf(word))
        phones += phoneme == "ax" ? "AH" : phoneme == "axr" ? "ER" : phoneme.toUpper();
    return phones.join(' ').toLatin1();
}

}  // namespace

QStringList wordsOf(const QString& text) {
    // Also "don't", "T-shirt" and "7:30".
    static const QRegularExpression word(
        R"([\p{Latin}0-9]+(?:(?:['’-]|(?<=[0-9])[.,:](?=[0-9]))[\p{Latin}0-9]+)*)");
    QStringList words;
    for (const QRegularExpressionMatch& match : word.globalMatch(text))
        words += match.captured();
    return words;
}

std::vector<ExpectedWord> expectedWordsOf(const QString& text) {
    std::vector<ExpectedWord> words;
    for (const QString& word : wordsOf(text)) {
        const QByteArrayList known = lookUp(word.toLower().replace(u'’', '\'').toUtf8());
        words.push_back({word, known.isEmpty() ? QByteArrayList{guess(word)} : known});
    }
    return words;
}

}  // namespace school

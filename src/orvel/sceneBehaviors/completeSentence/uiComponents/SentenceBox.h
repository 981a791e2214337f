#pragma once

#include "orvel/views/CustomPlumoView.h"
#include "plumo/VantuTextField.h"

namespace orvel::completeSentence {

/// A sentence without its brackets, and where the answers stand in it.
struct TreatedSentence {
    /// Up to and not including the end.
    struct Blank {
        int beginIndex, endIndex;
        bool operator==(const Blank&) const = default;
    };

    /// "I [am] a [student]."
    explicit TreatedSentence(const QString& sentence);

    QString text;
    std::vector<Blank> blanks;
};

/// One numbered sentence, with its answers covered or in blue.
class SentenceBox : public CustomPlumoView {
public:
    struct Data {
        int number = 0;
        QString question;
        bool isQuestion = false;
    };

    void setData(const Data& data) { _data = data; }
    void setFontName(const QString& font) { _font = font; }
    /// Builds it, once. Without a sentence it stays as the layout made it.
    void active();

private:
    void showNumber(double lineHeight);
    plumo::VantuTextField::Ptr addText(const rt::TextField& model);
    void cover(plumo::VantuTextField& text, const TreatedSentence::Blank& blank);

    Data _data;
    QString _font;
};

}  // namespace orvel::completeSentence

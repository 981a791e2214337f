/*
 * Checks how markup is cut into blocks. The common rules for line breaks and titles are compared
 * as markup, the parsers for essays, typing and passages as a list of blocks written out by
 * describe(). That short form shows in one text which parts are given, which are fields and what
 * each field expects. Most cases stand in tables, so a new rule needs one more row.
 */
#include "Texts.h"
#include "text/parser/ParagraphParser.h"
#include "text/parser/SubjectiveEssayParser.h"
#include "text/parser/VisualParser.h"

using namespace text;

namespace {

/// The blocks with commas between them: what a field shows and, in braces, expects.
QString describe(const TextBlock::List& blocks) {
    // Slots for pen become ###{pen}, given text stands bare and a tag is named. Tags and match
    // blanks are told apart by their type first, since the general form would not show the name of
    // the tag or the right word.
    QStringList parts;
    for (const TextBlock::Ptr& block : blocks) {
        if (const auto* tag = dynamic_cast<TagBlock*>(block.get()))
            parts << "tag " + tag->tag;
        else if (const auto* blank = dynamic_cast<ReadAndMatchBlock*>(block.get()))
            parts << "{" + blank->correct + "}";
        else
            parts << block->characters() + (block->isPlain() ? "" : "{" + block->text() + "}");
    }
    return parts.join(u',');
}

template <class Parser>
QString parsed(const QString& markup) {
    return describe(blocksOf<Parser>(markup)->blocks());
}

const QString red = R"(<font color="#FF0000">red</font>)";
// Written without the # on purpose of the cases below, which still expect 0x0000FF.
const QString blue = R"(<font color="0000FF">blue</font>)";
const QString title = "<p align='center'><b>Hi</b></p>";

}  // namespace

TEST(CommonParser, MakesLineBreaksAndTitles) {
    // A bar and a line feed both become a break, and blanks after the bar are dropped. A title
    // gets a break before it when other text comes first, but not when just a blank parts it from
    // another title. Stars with blanks inside, as in 2 * 3, make no title.
    const std::pair<QString, QString> cases[] = {
        {"a|  b\nc", "a<br>b<br>c"},
        {"*Hi* you", title + " you"},
        {"Say: *Hi* *Hi*", "Say: <br>" + title + " " + title},
        {"a|*Hi*", "a<br>" + title},
        {"2 * 3 &lt; 7", "2 * 3 &lt; 7"},
        {"", ""},
    };
    for (const auto& [markup, html] : cases)
        EXPECT_EQ(ParserUtils::parse(markup, VisualParser()), html);
}

TEST(MultiChoiceOptionParser, MarksBracketsAndKeepsBars) {
    EXPECT_EQ(ParserUtils::parse("c[a]t|s", MultiChoiceOptionParser()),
              "c<font color='#960C0C'><u>a</u></font>t|s");
    // Unlike with the common rules, a second title gets a break of its own here.
    EXPECT_EQ(ParserUtils::parse("*Hi* *Hi*", MultiChoiceOptionParser()), title + " <br>" + title);
}

TEST(EssayParser, BuildsFieldsFromTheirAnswers) {
    // Three underscores make a field and a fourth stays text. In b|ird the part before the bar is
    // given and the rest is typed. Words in brackets are given too, and an answer that is given
    // completely leaves no field at all. An empty answer removes the field as well.
    const struct {
        QString markup, answer, blocks;
    } cases[] = {
        {"I ___ it.", "like", "I ,####{like}, it."},
        {"I ____", "go", "I ,##{go},_"},
        {"x &lt;_&gt; y", "big dog", "x ,#####{big dog}, y"},
        {"<?>", "big dog", "#####{big}, ,#####{dog}"},
        {"___", "b|ird|x a|", "b,###{ird}, ,a"},
        {"___", "I [am  so] fine[]", "#{I}, ,am, ,so, ,####{fine}"},
        {"___", "c[a]t", "#{c},a,#{t}"},
        {"<_>", "[am so]", "am so"},
        {"$@0$@___", "a", "tag 0,#{a}"},
        {"a___b", "", "a,b"},
        {red + " ___ " + blue, "or", "red, ,##{or}, ,blue"},
    };
    for (const auto& [markup, answer, blocks] : cases)
        EXPECT_EQ(describe(blocksOf(markup, {{answer}})->blocks()), blocks);
}

TEST(EssayParser, NeedsOneEntryForEachField) {
    EssayParser parser;
    parser.parse("___ and ___");
    EXPECT_THAT([&] { parser.injectExtraData({{"cat"}}); },
                testing::ThrowsMessage<rt::Error>(testing::StrEq("data not match")));
    // The refused entries must not leave half a result behind: the blocks stay out of reach until
    // the number of entries fits.
    EXPECT_THROW(parser.blocks(), rt::Error);
    parser.injectExtraData({{"cat"}, {"dog"}});
    EXPECT_EQ(parser.blocks().size(), 3U);
}

TEST(EssayParser, GivesARunItsFirstColour) {
    const IStyleFactory styles{.defaultTextColor = 0x666666};
    const auto colors = [&](const QString& markup, const IParser::Answers& answers = {}) {
        std::vector<quint32> found;
        for (const auto& block : blocksOf(markup, answers, styles)->textBlocks())
            found.push_back(block->style.color());
        return found;
    };
    using testing::ElementsAre;
    // With no field between them, blue does not get its own colour, because the run keeps the
    // first one it meets. A field ends the run, so in the next case both colours are found.
    EXPECT_THAT(colors(red + " and " + blue + "."), ElementsAre(0xFF0000, 0x666666));
    EXPECT_THAT(colors(red + "<_>" + blue, {{"or"}}), ElementsAre(0xFF0000, 0x0000FF));
    // A colour in single quotes is not read, and the text falls back to the default.
    EXPECT_THAT(colors("<font color='#FF0000'>single quotes</font>"), ElementsAre(0x666666));
}

TEST(TypingParser, ChoosesSlotsOrFreeInput) {
    // The number of marks tells the kinds apart: ###{pen} has one slot for each letter, while
    // #####{pen} is free input with its fixed padding. Module, question, answers and hint together
    // decide which one is built.
    const struct {
        QString module, question;
        QStringList components;
        bool hint;
        QString blocks;
    } cases[] = {
        {"TAS_IQ_VTT", "", {"pen"}, true, "###{pen}"},
        {"UNKNOWN", "____", {"pen"}, false, "#####{pen}"},
        {"TAS_IQ_STT", "Write ____ here", {"go"}, false, "##{go}"},
        {"TAS_IQ_STT", "Write here", {"go"}, true, "#####{go}"},
        {"TAS_IA_LAID", "", {"go on"}, false, "##{go}, ,##{on}"},
        {"TAS_IQ_VTT", "", {"[I] am", "I'm"}, false, "I, ,##{am}"},
        {"TAS_IA_LAID", "", {"I am", "I'm"}, true, "#####{I am}"},
        {"TAS_IQ_VTT", "", {"I [am] happy"}, false, "#{I },am,#{ happy}"},
    };
    for (const auto& [module, question, components, hint, blocks] : cases)
        EXPECT_EQ(
            describe(TypingParser::getTypingParser(module, question, components, hint).blocks()),
            blocks);
}

TEST(ParagraphParsers, CutAtTheirGaps) {
    // Each gap holds its place with www and gets blanks around it, and several blanks before a gap
    // shrink to one. Six underscores are two gaps with text between them.
    EXPECT_EQ(parsed<ClozeParser>("a___b   ___."), "a ,www{www}, b ,www{www}, .");
    EXPECT_EQ(parsed<ClozeParser>("______"), " ,www{www},  ,www{www}, ");
    EXPECT_EQ(parsed<ClozeParser>(""), "");
    EXPECT_EQ(parsed<ReadingParser>("I ___"), "I ,{___}, ");
    // Underscores are plain text to this parser. Empty brackets and brackets with a line feed
    // inside are no blanks and stay as they are.
    EXPECT_EQ(parsed<ReadAndMatchParser>("[a] or___[b c] []"), "{a}, or ___ ,{b c}, []");
    EXPECT_EQ(parsed<ReadAndMatchParser>("[a\nb]"), "[a\nb]");
}

TEST(SubjectiveEssayParser, MakesShortAndLongAreasAlsoBetweenColours) {
    // The two areas stand between the colours and end the first run, so blue must keep its own
    // colour.
    const auto blocks = blocksOf<SubjectiveEssayParser>(red + "<_><=>" + blue);
    EXPECT_EQ(describe(blocks->blocks()), "red,###{@@},###############{@@@@},blue");
    EXPECT_EQ(blocks->getInputGroup()[0]->type, TextGroup::TYPE_P1);
    EXPECT_EQ(blocks->getInputGroup()[1]->type, TextGroup::TYPE_P2);
    EXPECT_EQ(blocks->blocks().back()->style.color(), 0x0000FFU);
}

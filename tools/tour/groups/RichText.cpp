/*
 * Puts markup through pairs of parsers and renderers straight onto a stage and takes pictures of
 * the result. A Sheet stacks captioned cards, viewOf turns markup into a view, and the functions
 * that take a State bring such a view into one of four states by typing, judging or changing its
 * blocks. The keyboard tour ties one of these views to the virtual keyboard, so that keys tapped
 * on the screen end up in its text.
 */
#include "keyboard/VirtualKeyBoard.h"
#include "pupil/ways/Keyboard.h"
#include "runtime/display/Image.h"
#include "text/parser/EssayParser.h"
#include "text/parser/ParagraphParser.h"
#include "text/parser/SubjectiveEssayParser.h"
#include "text/render/MatchRender.h"
#include "text/render/TypingRender.h"
#include "text/render/VisualTextCreator.h"
#include "tour/Tour.h"

using namespace text;
using keyboard::VirtualKeyBoard;

namespace {

constexpr quint32 ink = 0x3D3560;
constexpr quint32 cream = 0xFFF9EC;
constexpr quint32 paper = 0xFFFFFF;
constexpr quint32 sky = 0x8FD6F5;
constexpr quint32 skyDark = 0x4FB3E3;
constexpr quint32 leafDark = 0x58A95A;
constexpr quint32 coralDark = 0xE9604C;
constexpr quint32 plumDark = 0x7E5FC0;
constexpr quint32 sand = 0xF3DDB3;

// Captions begin at 20 and are 130 wide, so they end at 150, where the text begins. The text ends
// at 150 + 810 = 960 and leaves 24 of the card's 984 free on the right.
constexpr double margin = 20;
constexpr double cardWidth = 984;
constexpr double textLeft = 150;
constexpr double textWidth = 810;

// Empty and Typed are the states before an answer is judged, Right and Wrong the ones after it.
enum class State { Empty, Typed, Right, Wrong };

// The result is a fresh value for each caller, so typingLine can change its alignment without
// touching the other views.
IStyleFactory stylesOn(quint32 background, int size = 28) {
    return {.defaultTextColor = ink,
            .defaultBackgroundColor = background,
            .defaultFontSize = size,
            .defaultHintTextColor = plumDark,
            .cursorColor = coralDark,
            .underlineColor = skyDark,
            .midLineColor = coralDark};
}

rt::Shape::Ptr roundBox(QSizeF size, double radius, quint32 rgb) {
    const auto box = std::make_shared<rt::Shape>();
    box->drawRoundRect({{0, 0}, size}, {radius, radius, radius, radius}, rt::colorOf(rgb));
    return box;
}

// The stroke is given in fractions of the size, so the mark scales as a whole. At 40 it runs from
// (10.8, 20.8) through (17.6, 27.6) to (29.2, 13.6) with a pen 5 wide.
rt::Shape::Ptr tick(double size = 40) {
    // A radius of half the side turns the box into a circle.
    const auto mark = roundBox({size, size}, size / 2, leafDark);
    QPainterPath stroke({size * 0.27, size * 0.52});
    stroke.lineTo(size * 0.44, size * 0.69);
    stroke.lineTo(size * 0.73, size * 0.34);
    mark->drawPath(stroke, Qt::NoBrush, QPen(Qt::white, size / 8, Qt::SolidLine, Qt::RoundCap));
    return mark;
}

rt::DisplayObject::Ptr label(const QString& words, quint32 rgb, int size = 24) {
    return VisualTextCreator::create(words, 130,
                                     {.defaultTextColor = rgb, .defaultFontSize = size});
}

/// Cards below each other, each with a caption and a text.
class Sheet {
public:
    // The stage is made 768 high and its width follows the shape of the screen: 2048 by 1536
    // pixels give 1024. The size must be set before the root is placed, because its x comes from
    // the stage width, here (1024 - 984) / 2 = 20.
    explicit Sheet(double cardHeight) : _cardHeight(cardHeight) {
        rt::Screen& screen = rt::Screen::current();
        screen.setStageSize(screen.pixels().width() * 768.0 / screen.pixels().height(), 768);
        screen.stage()->color = sky;
        _root->setX(int(screen.stage()->stageWidth() - cardWidth) / 2);
        screen.stage()->addChild(_root);
    }
    // Takes the cards off the stage, so the next sheet starts empty. A sheet must therefore still
    // exist when its picture is taken.
    ~Sheet() { _root->removeFromParent(true); }

    void add(const QString& caption, const GTextFieldRender::Ptr& view) {
        const auto card = std::make_shared<rt::Sprite>();
        // The card joins the root only at the end, so numChildren counts the cards above it. Four
        // cards of 167 start at 20, 207, 394 and 581, and the last ends at 748, one margin above
        // the bottom of the stage.
        card->setY(margin + _root->numChildren() * (_cardHeight + margin));
        card->addChild(roundBox({cardWidth, _cardHeight}, 24, cream));
        const auto heading = label(caption, plumDark);
        heading->setPosition(margin, margin + 3);
        card->addChild(heading);
        view->setPosition(textLeft, margin);
        card->addChild(view);
        _root->addChild(card);
    }

private:
    rt::Sprite::Ptr _root = std::make_shared<rt::Sprite>();
    double _cardHeight;
};

template <class Render>
GTextFieldRender::Ptr viewOf(const IParser& parser) {
    // The view has been through one update before it is handed out, so callers add their changes
    // to text that is already laid out.
    const auto view = std::make_shared<GTextFieldRender>();
    view->init<Render>(std::make_shared<BlockManager>(parser.blocks()), parser.styleFactory(),
                       textWidth)
        ->update();
    return view;
}

template <class Parser, class Render>
GTextFieldRender::Ptr viewOf(const QString& markup, const IStyleFactory& styles,
                             const IParser::Answers& answers = {}) {
    // The answers go in after the parsing, since the fields they belong to come from the markup.
    Parser parser;
    parser.parse(markup, styles);
    parser.injectExtraData(answers);
    return viewOf<Render>(parser);
}

// Sends the keys one by one under the names that the view expects: "a b" followed by a newline
// arrives as a, {space}, b, {return}.
void type(GTextFieldRender& view, const QString& keys) {
    for (const QChar key : keys)
        view.keyDown(key == u' ' ? "{space}" : key == u'\n' ? "{return}" : QString(key));
}

/// A tick after every right field, and the key after every wrong one.
void judge(GTextFieldRender& view) {
    const BlockManager::Ptr blocks = view.textFieldRender()->blockManager();
    blocks->lockAll();
    for (const TextGroup::Ptr& field : blocks->getInputGroup()) {
        // The index is looked up anew for each field, because a key pushed in after one field
        // moves the blocks behind it.
        const int last = blocks->getIndexByBlock(field->lastBlock());
        if (field->isCorrect()) {
            view.addDisplayObject(tick(), last, true);
            continue;
        }
        // The wrong letters stay readable, in coral with a line through them, and the key follows
        // in green after a space. Where "cat" was typed for "fox", both words are seen.
        for (const auto& block : field->inputBlocks())
            block->style.setColor(coralDark).setMidLine(true);
        const TextStyle keyStyle = TextStyle().setColor(leafDark);
        blocks->pushAt(std::make_shared<TextBlock>(" " + field->getAnswer(), keyStyle), last);
    }
    // One update at the end brings the new colours and the added blocks into the layout together.
    view.textFieldRender()->update();
}

// The keys to type for each state. A newline stands for the return key, which moves the typing on
// to the next part.
struct Keys {
    QString typed, right, wrong;
};

// Empty and Typed stay open for input and show the cursor. Right and Wrong get a whole answer and
// are then judged, which locks them. The view passed in is changed and returned, so a caller can
// build and return it in one go.
GTextFieldRender::Ptr typedInto(const GTextFieldRender::Ptr& view, State state, const Keys& keys) {
    if (state == State::Typed) type(*view, keys.typed);
    if (state == State::Empty || state == State::Typed) {
        view->setShowCourser(true);
        return view;
    }
    type(*view, state == State::Right ? keys.right : keys.wrong);
    judge(*view);
    return view;
}

GTextFieldRender::Ptr essay(State state) {
    const auto view = viewOf<EssayParser, TextFieldRender>(
        R"(Rivi is a <font color="#E9604C">red</font> ___ with big ___. She lives <_>.|)"
        "What does she say at night? <?>",
        stylesOn(cream), {{"fox"}, {"e|ars"}, {"in [the] forest"}, {"Good night"}});
    // The keys leave out what the answers already give: of "e|ars" only "ars" is typed, and of "in
    // [the] forest" only the parts on both sides of the brackets, with a return between them.
    return typedInto(
        view, state,
        {"fox\nar", "fox\nars\nin \n forest\nGood night", "cat\nars\nin \n sea\nGood morning"});
}

GTextFieldRender::Ptr typingLine(State state) {
    IStyleFactory styles = stylesOn(cream, 48);
    styles.align = "center";
    const auto view = viewOf<TypingRender>(
        TypingParser::getTypingParser("TAS_IA_LAID", {}, {"I [can] swim"}, false, styles));
    view->textFieldRender<TypingRender>()->setAdaptive(true);
    return typedInto(view, state, {"I sw", "I swim", "I swam"});
}

// The gap is filled by code here instead of by keys. A sand-coloured box is laid over it, and that
// box carries either nothing, with the options shown at the gap's line, or the chosen word in the
// colour of its state.
GTextFieldRender::Ptr cloze(State state) {
    const auto view = viewOf<ClozeParser, ClozeRender>(
        "Wanu ___ honey for breakfast. Then he walks to school with his friend Poku.",
        stylesOn(cream));
    const auto render = view->textFieldRender<ClozeRender>();
    const auto gap = render->blockManager()->getBlocksByType<ClozeBlock>().front();
    // Typed and Right use the same word and differ only in the colour of the label.
    const QString word = state == State::Wrong ? "eating" : "eats";
    if (state != State::Empty) gap->setText(word);
    // The word and this extra width must be set before the size is measured below, or the box
    // would be too narrow for the label.
    gap->extraSize = {40, 0};

    const auto box = std::make_shared<rt::Sprite>();
    box->addChild(roundBox({render->updateParagraphBlockSize(*gap).width(), 38}, 12, sand));
    view->addDisplay(box);
    render->addOverlayDisplayObject(box, gap);
    if (state == State::Empty) {
        const auto options = std::make_shared<rt::Sprite>();
        options->addChild(roundBox({400, 44}, 12, paper));
        for (const char* option : {"eat", "eats", "eating"}) {
            const auto choice = label(option, ink, 28);
            // The white background is already child 0, so the count is 1, 2 and 3 here and the
            // options stand at 25, 150 and 275.
            choice->setPosition(options->numChildren() * 125 - 100, 3);
            options->addChild(choice);
        }
        view->addDisplay(options);
        render->addDisplayObjectAtBlockLine(gap, options);
        return view;
    }
    const auto answer = label(word,
                              state == State::Typed   ? ink
                              : state == State::Right ? leafDark
                                                      : coralDark,
                              28);
    answer->setPosition(18, 2);
    box->addChild(answer);
    return view;
}

// Each blank knows its own correct phrase, so the states are made by handing these phrases out,
// either each to its own blank or crosswise.
GTextFieldRender::Ptr readAndMatch(State state) {
    const auto view = viewOf<ReadAndMatchParser, MatchRender>(
        "Umo is an [owl] who sleeps all day. When the sky is dark, he [flies over the hills] and "
        "looks at the moon.",
        stylesOn(sand));
    if (state == State::Empty) return view;
    const auto render = view->textFieldRender<MatchRender>();
    const auto blanks = render->blockManager()->getBlocksByType<ReadAndMatchBlock>();
    for (size_t i = 0; i < blanks.size(); ++i) {
        blanks[i]->isEmpty = false;
        // For Wrong, 1 - i swaps the two phrases: blank 0 gets the one of blank 1 and the other
        // way round. This holds only while the markup has exactly two phrases in brackets.
        blanks[i]->setText(blanks[state == State::Wrong ? 1 - i : i]->correct);
        if (state == State::Wrong) blanks[i]->style.setColor(coralDark);
        if (state == State::Right)
            view->addDisplayObject(tick(), render->blockManager()->getIndexByBlock(blanks[i]),
                                   true);
    }
    render->update();
    if (state != State::Typed) return view;
    // The first frame brings an update, which would put it out.
    static const rt::Lifetime always;
    // The event comes after this function has returned. That is why the lifetime is static and the
    // lambda keeps its own copies of the renderer and the blanks.
    view->on(GTextFieldRender::EVENT_READY, always,
             [=] { render->setGlowView(*render->viewOf(blanks[0])); });
    return view;
}

// The maker is called anew for each state, so no card inherits typing or marks from another. The
// picture is taken while the sheet is still in scope.
void lookAtStates(scripted::Pupil& pupil, const QString& name,
                  GTextFieldRender::Ptr (*make)(State)) {
    Sheet sheet(167);
    sheet.add("empty", make(State::Empty));
    sheet.add("typed", make(State::Typed));
    sheet.add("right", make(State::Right));
    sheet.add("wrong", make(State::Wrong));
    pupil.look(name);
}

void lookAtParagraphs(scripted::Pupil& pupil) {
    // Three cards of 229 with their margins reach down to 747 of the stage's 768.
    Sheet sheet(229);
    sheet.add("passage", viewOf<ClozeParser, ParagraphRender>(
                             u"*My school*I go to school at <b>eight</b> o'clock. In the morning "
                             "we have <u>English</u>, maths and music. After lunch I play "
                             "<i>football</i>.|我八点去上学。"_qs,
                             stylesOn(cream)));
    const auto pictures = VisualTextCreator::createForGpu(
        "A picture can be as small as a letter $@small$@ or it can keep its own size, and then the "
        "lines move apart $@large$@ to make room for it in the middle of a long sentence like "
        "this one.",
        textWidth, stylesOn(cream));
    // Objects are placed by block index, and the later one goes in first so that it cannot shift
    // the place of the earlier one.
    pictures->addDisplayObject(tick(70), 3, true, false);
    pictures->addDisplayObject(tick(), 1, true);
    sheet.add("pictures", pictures);
    const auto answer = viewOf<SubjectiveEssayParser, SubjectiveEssayRender>(
        "My favourite animal is the <_>.|I like it because <=>", stylesOn(cream));
    // The return ends the short first blank after "panda", and the rest goes into the long one,
    // where it has to wrap.
    type(*answer, "panda\nit is black and white, it eats bamboo and it can climb tall trees");
    answer->setShowCourser(true);
    sheet.add("writing", answer);
    pupil.look("text-paragraph");
}

}  // namespace

/// Every renderer, without an exercise around it.
TOUR(RichText, "text-") {
    lookAtParagraphs(pupil);
    lookAtStates(pupil, "text-cloze", cloze);
    lookAtStates(pupil, "text-read-and-match", readAndMatch);
    lookAtStates(pupil, "text-essay", essay);
    lookAtStates(pupil, "text-typing-line", typingLine);
}

TOUR(Keyboard, "keyboard-") {
    // The single card ends at 20 + 298 = 318, which leaves the lower part of the stage to the
    // keyboard.
    Sheet sheet(298);
    const auto letter = viewOf<SubjectiveEssayParser, SubjectiveEssayRender>(
        "*A letter to Sedo*Dear Sedo,|<=>", stylesOn(cream, 36));
    letter->setShowCourser(true);
    sheet.add("write", letter);

    // The keyboard is a shared instance that outlives this tour, while its listener refers to the
    // local letter. Tying the listener to this lifetime ends it together with the tour.
    rt::Lifetime life;
    VirtualKeyBoard& keys = VirtualKeyBoard::getInstance();
    keys.init();
    keys.keyboard()->on(keyboard::KeyBoardEvent::UPDATE, life,
                        [&](keyboard::KeyBoardEvent& key) { letter->keyDown(key.character); });
    keys.setTarget(keyboard::KeyBoardTypes::ALPHABETS_LOWER);
    ways::typeOnKeyboard(pupil, "Come to my party!");
    // The key is held down so that the picture shows it pressed. Cancelling the touch lets go
    // without typing, and the text read at the end indeed has no such g.
    pupil.press(ways::keyboardKey("g"));
    pupil.look("keyboard-lower");
    pupil.cancelTouch();

    pupil.tap(ways::keyboardKey("{shift}"));
    pupil.look("keyboard-upper");
    // Each text ends on the layout that the next picture wants: "3:30" on the digits, and " +"
    // further down on the symbols.
    ways::typeOnKeyboard(pupil, " It's at 3:30");
    pupil.look("keyboard-numeric");
    // This part does not go through taps on the keys of the screen, but it has to arrive in the
    // same text.
    pupil.type(". We have cake");
    ways::typeOnKeyboard(pupil, " +");
    pupil.look("keyboard-symbols");
    ways::typeOnKeyboard(pupil, " juice.");
    // The whole text is compared once at the end, so a key lost in any change of layout would show
    // up here.
    pupil.waitToRead(letter,
                     "A letter to Sedo Dear Sedo, "
                     "Come to my party! It's at 3:30. We have cake + juice.");

    pupil.tap(ways::keyboardKey("{down}"));
    pupil.waitUntilGone("keyboard");
    // A new target brings the keyboard back after {down} has put it away. Waiting for the old one
    // to go first keeps the two apart.
    keys.setTarget(keyboard::KeyBoardTypes::NUMBER_PAD);
    pupil.waitToTouch(ways::keyboardKey("enter"));
    pupil.look("keyboard-number-pad");
}

/*
 * Feeds sound and broken input to the XML parser and the expression evaluator. They report failure
 * differently: XmlElement::parse() throws Error, while evaluate() returns an empty optional.
 */
#include "runtime/base/Error.h"
#include "runtime/base/Expression.h"
#include "runtime/base/Xml.h"
#include "testing/Testing.h"

using namespace rt;

TEST(Xml, KeepsOrderTextAndAttributes) {
    const auto root = XmlElement::parse(R"(<?xml version="1.0"?>
        <layout width="0x10" shown="TRUE" empty="">one<!-- no --> &amp; <![CDATA[<two>]]>
          <item name="b"/><other/><item name="a"/>
        </layout>)");
    // The text on both sides of the comment, the entity and the CDATA section are joined;
    // simplified() evens out line breaks and indents.
    EXPECT_EQ(root->text.simplified(), "one & <two>");
    EXPECT_EQ(root->number("width"), 16);
    // An empty attribute is no number, so the fallback counts, yet attribute() below returns the
    // empty text itself. Likewise "TRUE" in capitals is present but not true: flag() gives false
    // and ignores its fallback.
    EXPECT_EQ(root->number("empty", 5), 5);
    EXPECT_FALSE(root->flag("shown", true));
    EXPECT_TRUE(root->flag("absent", true));
    EXPECT_EQ(root->attribute("empty", "fallback"), "");
    ASSERT_EQ(root->childrenNamed("item").size(), 2u);
    EXPECT_EQ(root->childrenNamed("item")[1]->attribute("name"), "a");

    const auto copy = root->clone();
    copy->child("item")->setAttribute("name", "changed");
    EXPECT_EQ(root->child("item")->attribute("name"), "b");
}

TEST(Xml, WhatIsNotWellFormedIsAnError) {
    for (const char* text : {"", "text", "<a>", "<a></b>", "<a/><b/>", "<a b=1/>", "<a>&none;</a>"})
        EXPECT_THROW(XmlElement::parse(text), Error) << text;
    EXPECT_THROW(XmlElement::parse(QByteArray("<a>").repeated(200000)), Error);
    // Every tag is closed here, so depth alone is the reason to refuse it.
    const QByteArray deep =
        QByteArray("<a>").repeated(200000) + QByteArray("</a>").repeated(200000);
    EXPECT_THROW(XmlElement::parse(deep), Error);
}

TEST(Expression, CalculatesAndNothingElse) {
    // With W = 1024 and w = 200, (1024 - 200) / 2 is 412 and -1024 + 400 is -624. Names differ by
    // case, and a division by zero gives no result rather than infinity.
    const std::pair<const char*, std::optional<double>> cases[] = {
        {"(W - w) / 2", 412}, {"-W+2*w", -624}, {"0.5", 0.5}, {"W/0", {}}, {"", {}},
        {"W w", {}},          {"(W", {}},       {"x+1", {}},  {"W=5", {}}, {"sin(W)", {}},
        {"\"W\"", {}},        {"1;2", {}},      {"1,2", {}},
    };
    for (const auto& [text, result] : cases)
        EXPECT_EQ(evaluate(text, {{"W", 1024}, {"w", 200}}), result) << text;
}

#pragma once

#include "text/model/BlockManager.h"
#include "text/model/DefaultStyleFactory.h"
#include "text/parser/Markup.h"

namespace text {

/// Makes groups of blocks from markup: parse(), then injectExtraData() where the text has answer
/// fields, then blocks() into a BlockManager.
class IParser {
public:
    /// For each answer field, the answers that it accepts.
    using Answers = std::vector<QStringList>;

    virtual ~IParser() = default;

    /// The shown blocks of all groups.
    virtual TextBlock::List blocks() const = 0;
    virtual const TextGroup::List& groups() const = 0;
    virtual const IStyleFactory& styleFactory() const = 0;
    virtual void parse(const QString& text, const IStyleFactory& styleFactory = {}) = 0;
    virtual void dispose() = 0;
    virtual void injectExtraData(const Answers& answers) = 0;
};

/// What the parsers share. Each says how a text is cut, and what its markers become.
class Parser : public IParser {
public:
    /// Throws Error while a field waits for its answers.
    TextBlock::List blocks() const override;
    const TextGroup::List& groups() const override { return _groups; }
    const IStyleFactory& styleFactory() const override { return _styleFactory; }
    void parse(const QString& text, const IStyleFactory& styleFactory = {}) override;
    void dispose() override { _groups.clear(); }
    void injectExtraData(const Answers&) override {}

protected:
    /// The segments of the text; each becomes one group.
    virtual QStringList cut(const QString& text) const = 0;
    /// A plain group, unless a parser knows the segment.
    virtual TextGroup::Ptr createGroup(const QString& segment) const { return plainGroup(segment); }
    TextGroup::List createTextGroups(const QStringList& segments) const;

    /// An empty group of the class that this parser uses.
    virtual TextGroup::Ptr getGroup() const { return std::make_shared<TextGroup>(); }
    TextGroup::Ptr groupOf(const TextBlock::Ptr& block, TextGroup::Type type) const;
    TextGroup::Ptr plainGroup(const QString& html) const;
    /// A plain group, in its first double-quoted colour when it is a coloured run that has one.
    TextGroup::Ptr coloredGroup(const QString& html) const;
    TextGroup::Ptr tagGroup(const QString& segment) const;

    /// Cuts at the markers, and what lies between them at its coloured runs.
    static QStringList splitWithColors(const QString& text, const QRegularExpression& markers);

private:
    TextGroup::List _groups;
    IStyleFactory _styleFactory;
};

namespace ParserUtils {

/// The markup as html, for a text component.
QString parse(const QString& text, IParser& parser);
inline QString parse(const QString& text, IParser&& parser) {
    return parse(text, parser);
}

}  // namespace ParserUtils

}  // namespace text

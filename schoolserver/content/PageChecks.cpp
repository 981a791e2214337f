/*
 * Rejects a book with a page of an unlisted module, with a choosing question that has no right
 * answer, or with a page that a pupil cannot reach. checkPage judges one page by itself, while
 * checkWays needs the whole list in the order of the book, because the first page and the
 * neighbours decide what can be reached. Both return silently when nothing is wrong and throw at
 * the first problem.
 */
#include "schoolserver/content/PageChecks.h"

#include "runtime/base/Error.h"
#include "runtime/base/Texts.h"

namespace school {

namespace {

using rt::Value;

const QStringList allModules = QString(PAGE_MODULES).split(' ');
/// Every question of these has an answer to choose.
const QStringList choosingModules{
    "LB_QAP_MC_v2", "KJMC_Q_CCA_v2", "KJTF_Q_LTF_v2", "KJ_AP_LC_v2", "KJ_AP_LC2_v2",
    "KJ_ATP_CP_v2", "KJ_QAP_LC_v2",  "KJ_QA_LCA_v2",  "KJ_QA_PP_v2", "KJT_AP_COUNT3_v2"};
/// Only this one shows a question without options as plain text.
const QString CLOZE = "KJMC_Q_CCA_v2";

const QString HOME = "LB_QAP_HOME_v2", STORY = "KJ_QAP_ST_v2", READING = "LB_QAP_ST_v2",
              QUIZ = "LB_QAP_MC_v2", WORDS = "LB_QAP_WL_v2", REBUS = "LB_QAP_RBS_v2";
/// What the tiles of a home page can open.
const QStringList activities{STORY, READING, QUIZ, WORDS, REBUS, "LB_QAP_NF_v2"};

QString moduleOf(const Value& page) {
    return page["params"]["module"].text();
}

/// The modules that the tiles of a home page open.
QStringList openedBy(const Value& home, const QStringList& modules) {
    QStringList opened;
    const Value tiles = home["data"].at(0)["components"];
    for (const Value& tile : tiles.items()) {
        const QString module = tile["post_template"].text();
        if (!activities.contains(module) || !modules.contains(module))
            throw rt::Error("the tile \"" + tile["text"].text() + "\" opens no page of the book");
        // The tile's own module joins the list only after this check, so a tile cannot fulfil its
        // own premise.
        for (const QString& premise : rt::textsOf(tile["premise_templates"]))
            if (!opened.contains(premise))
                throw rt::Error("the tile \"" + tile["text"].text() + "\" waits for \"" + premise +
                                "\", which no tile before it opens");
        opened += module;
    }
    return opened;
}

}  // namespace

void checkPage(const Value& page) {
    const QString module = moduleOf(page);
    if (!allModules.contains(module))
        throw rt::Error(
            "books have no such page; src/orvel/data/SceneModuleNamesConst.h lists theirs");
    const Value cells = page["data"];
    for (const Value& cell : cells.items()) {
        const Value answers = cell["components"];
        const bool hasKey = std::ranges::any_of(
            answers.items(), [](const Value& answer) { return answer["is_key"].toFlag(); });
        const bool isPlainText = module == CLOZE && answers.size() == 0;
        if (choosingModules.contains(module) && !hasKey && !isPlainText)
            throw rt::Error("each question needs a right answer");
    }
}

// The list must hold at least one page, as front() and first(1) read it.
void checkWays(const Value& pages) {
    QStringList modules;
    for (const Value& page : pages.items())
        modules += moduleOf(page);
    const bool hasHome = modules.front() == HOME;
    // Without a home page in front, only the module of the first page counts as opened: quiz, quiz
    // passes, but quiz, word list throws. A home page further down throws too, since no tile can
    // open it.
    const QStringList opened =
        modules.first(1) + (hasHome ? openedBy(pages.at(0), modules) : QStringList());
    for (int i = 0; i < modules.size(); ++i) {
        const QString& module = modules[i];
        if (modules.indexOf(module) == i) {
            if (!opened.contains(module)) throw rt::Error("nothing leads to the page " + module);
            continue;
        }
        const bool isInGroup = module == QUIZ || module == READING || (module == STORY && hasHome);
        // Here i is at least 1, as the first page is the first of its module. Behind a home page
        // that opens both, words, words, rebus passes, but words, rebus, words throws.
        const bool isNext = (module == WORDS || module == REBUS) && modules[i - 1] == module;
        if (!isInGroup && !isNext) throw rt::Error("nothing leads to another page " + module);
    }
}

}  // namespace school

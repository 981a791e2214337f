#pragma once

#include <QStringList>

#include <map>

namespace praxo {

/// The families of multiple-choice skins, each named after its options (mcp: pictures, mcw: words,
/// mchw: rich words, mcmw: several words, tf: true or false) and its stem.
class MCModules {
public:
    static inline const QString MCP_PICAUDIO = "mcp_picAudio";
    static inline const QString MCP_WORD = "mcp_word";
    static inline const QString MCP_WORDAUDIO = "mcp_wordAudio";
    static inline const QString MCW_DEFAULT = "mcw_default";
    static inline const QString MCW_PICAUDIO = "mcw_picAudio";
    static inline const QString MCW_PICWORD = "mcw_picWord";
    static inline const QString MCW_WORD = "mcw_word";
    static inline const QString MCW_WORDAUDIO = "mcw_wordAudio";
    static inline const QString MCHW_WORD = "mchw_word";
    static inline const QString MCW_HWORD = "mcw_hword";
    static inline const QString MCMW_WORDAUDIO = "mcmw_wordAudio";
    static inline const QString TF_PICAUDIO = "tf_picAudio";
    static inline const QString TF_PICWORD = "tf_picWord";
    static inline const QString TF_WORDAUDIO = "tf_wordAudio";
    static inline const QString TF_WORD = "tf_word";

    /// The module codes of every family.
    static std::map<QString, QStringList> moduleObj();
    /// The module codes of a family; none for another name.
    static QStringList getModulesByCfg(const QString& family);
};

}  // namespace praxo

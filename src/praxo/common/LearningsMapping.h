#pragma once

#include <QStringList>

#include <optional>

namespace praxo {

/// What plays a kind of exercise.
struct ControllerVo {
    /// The name that it is declared under in ControllerClass.
    QString controllerClazz;
    /// The skin file in "cfg", without its extension.
    QString resCfgName;
    /// The asset group of that skin and its resources.
    QString wrapper;
};

struct ModuleVo : ControllerVo {
    QString module;
};

/// The registry: for a module code and a course style, the controller and the skin.
class LearningsMapping {
public:
    static inline const QString TYPE_DEFAULT = "default";
    static inline const QString TYPE_TOTS = "tots";
    static inline const QString TYPE_KIDS = "kids";
    static inline const QString TYPE_TEENS = "teens";
    static inline const QString TYPE_VORIZEVIZ = "vorizeviz";

    // The codes that controllers ask for by name.
    static inline const QString RA_IQA_SRA = "RA_IQA_SRA";
    static inline const QString RA_IQA_DRA = "RA_IQA_DRA";
    static inline const QString TAS_IAP_PLC = "TAS_IAP_PLC";
    static inline const QString MODULE_CLOZE = "CLZ_IQ_PCLZ";

    /// Whether only the published modules are played.
    static constexpr bool FILTER_MODULES = false;

    /// Nothing for a code that the style does not play.
    static std::optional<ModuleVo> getModuleVoByName(const QString& name,
                                                     const QString& type = TYPE_DEFAULT);
    /// Every code that some style plays, in the order of the alphabet.
    static QStringList modules();
    static bool isTeens(const QString& type) {
        return type == TYPE_TEENS || type == TYPE_VORIZEVIZ;
    }

    /// An empty list publishes all.
    static QStringList getPublishedModules(const QString& type = TYPE_DEFAULT);
    static void setPublishedModules(const QStringList& modules, const QString& type = TYPE_DEFAULT);
};

}  // namespace praxo

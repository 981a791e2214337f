/*
 * Finds the controller, asset group and skin for a module code and a course style. ROWS and
 * FAMILIES are merged on first use into one table with an entry for each code, which does not
 * change afterwards. A lookup takes the controller and group from that entry, then picks the skin
 * by style, with OWN_SKINS going before the columns of the row. The published lists are separate
 * and can be changed at run time; they affect a lookup only when FILTER_MODULES is on.
 */
#include "praxo/common/LearningsMapping.h"

#include "praxo/common/MCModules.h"

#include <map>

namespace praxo {

namespace {

// One line of the registry: codes that share a controller, an asset group and a pair of skins.
struct Row {
    // Codes are separated by exactly one space. The split keeps empty parts, so a doubled space
    // would register an empty code, and a literal continued on a second line needs its trailing
    // space.
    QString codes;
    QString controller;
    // Rows may share a group: RA_IQA_SRA and RA_IQA_DRA have different controllers and skins, but
    // both load into readAloud.
    QString wrapper;
    // Serves each style that is not a teens style and has no entry in OWN_SKINS, including the
    // default.
    QString skin;  // empty: not played
    // Serves teens and vorizeviz, the two styles that isTeens accepts.
    QString teensSkin;
};

// clang-format off
const Row ROWS[] = {
    {"FC_APQT_VFC",
     "FlashCardController", "flashCard", "flashCard_cfg", "flashCard_cfg3"},
    {"FC_APQT_VFC2",
     "DsrFlashCardController", "dsrFlashCard", "dsrFlashCard_cfg", "dsrFlashCard_teens"},
    {"RA_IQA_SRA",
     "ReadAloudController", "readAloud", "ra_tots_cfg", "ra_teens_cfg"},
    {"RA_IQA_DRA",
     "ReadAndDialogueController", "readAloud", "readAndDialogue_teens", "readAndDialogue_teens"},
    {"RAR_IQ_PFR RAR_IQA_PRA",
     "InterpretationFTController", "interpretation", "interpretation_ft_tots", "interpretation_ft_teens"},
    {"RAR_IQ_PFR2",
     "InterpretationReadingController", "interpretation", "interpretation_ft2_tots", "interpretation_ft2_teens"},
    {"RAR_IQ_SECT RAR_IQ_SCET RAR_IQ_PECT RAR_IQ_PCET",
     "InterpretationOralController", "interpretation", "interpretation_oral_tots", "interpretation_oral_teens"},
    {"PREP_Q_INT",
     "InterpretationPrepController", "interpretation_prep", "interpretation_prep_kids", "interpretation_prep_teens"},
    {"MAT_IAP_VSP",
     "PicMatchingSoundController", "picMatching", "picMatching_kids_cfg", "picMatching_teens3_cfg"},
    {"MAT_IAP_PP",
     "PicMatchingPicController", "picMatching", "picMatching_kids1_cfg", "picMatching_teens1_cfg"},
    {"MAT_IAQP_VP MAT_IAQP_SP",
     "PicMatchingWordController", "picMatching", "picMatching_kids2_cfg", "picMatching_teens2_cfg"},
    {"MAT_IQP_VP MAT_IQP_SP",
     "PicMatchingWordController", "picMatching", "picMatching_kids3_cfg", "picMatching_teens4_cfg"},
    {"REA_IA_P VR_IA_VRA",
     "ParaRecorderSoundController", "paragraphReordering", "paraRecorder_kids_cfg", "paraRecorder_teens_cfg"},
    {"REA_I_P VR_I_VAO",
     "ParaRecorderBaseController", "paragraphReordering", "paraRecorder_kids_cfg", "paraRecorder_teens_cfg"},
    {"VR_IA_KVRA",
     "ParaRecorderSoundController2", "paragraphReordering", "paraRecorder_kids_cfg", "paraRecorder_teens_cfg"},
    {"REA_IAP_VI REA_IAP_KVI IM4_IAP_IRO",
     "ImageRecorderSoundController", "imageReordering", "imageRecorder_kids_cfg", "imageRecorder_teens_cfg"},
    {"LR_IA_VS",
     "LetterRearangeSoundController", "letterRearrange", "letterRearrange_kids_cfg", "letterRearrange_teens_cfg"},
    {"LR_IP_VS",
     "LetterRearrangeImageController", "letterRearrange", "letterRearrange_kids_cfg", "letterRearrange_teens_cfg"},
    {"LR_I_VS LR_I_LAO",
     "LetterRearrangeBaseController", "letterRearrange", "letterRearrange_kids_cfg", "letterRearrange_teens_cfg"},
    {"LR_IQ_VS",
     "LetterRearrangeByOrderController", "letterRearrange", "letterRearrange_kids_cfg", "letterRearrange_teens_cfg"},
    {"REA_I_S",
     "SentenceRecorderBaseController", "sentenceReordering", "sentencerecorder_kids_cfg", "sentencerecorder_teens_cfg"},
    {"REA_IA_SAT",
     "SentenceRecorderSoundController", "sentenceReordering", "sentencerecorder_kids_cfg2", "sentencerecorder_teens_cfg2"},
    {"REA_IP_SIC",
     "SentenceRecorderImageController", "sentenceReordering", "sentencerecorder_kids_cfg3", "sentencerecorder_teens_cfg3"},
    {"REA_IQ_SCR",
     "SentenceRecorderOrderController", "sentenceReordering", "sentencerecorder_kids_cfg4", "sentencerecorder_teens_cfg4"},
    {"REA_IQ_ST",
     "SentenceRecorderOrderController", "sentenceReordering", "sentencerecorder_kids_cfg5", "sentencerecorder_teens_cfg5"},
    {"SA8_I_VMO LA8_I_SMO SA8_I_VMS LA8_I_SMS LA8_I_SMT SA8_I_VMT LA8_I_SQA LA8_I_SC "
     "SA8_IA_SATM LA4_IQ_SVM",
     "MatchingBaseController", "matching", "matching_kids_cfg", "matching_teens_cfg"},
    {"LC_IAQ_LAA",
     "ListeningBaseController", "listeningTF", "listening_kids_cfg", "listening_teens_cfg"},
    {"CLZ_IQ_PRC",
     "ReadingBaseController", "reading", "reading_kids_cfg", "reading_teens_cfg"},
    {"CLZ_IPQ_PRC",
     "ReadingPicController", "reading", "reading_kids_cfg", "reading_teens_cfg"},
    {"CLZ_IQ_PRTF",
     "ReadingTFController", "reading", "readingTF_kids_cfg", "readingTF_teens_cfg"},
    {"SA_IAQ_PLC",
     "ChooseByListeningController", "reading", "chooseByListening_kids_cfg", "chooseByListening_teens_cfg"},
    {"CLZ_IQ_RAD",
     "ReadAndMathController", "readAndMath", "readAndMath_kids_cfg", "readAndMath_teens_cfg"},
    {"TAS_IP_VIID TAS_IPQ_SQA",
     "TypingController", "typing", "typing_picWord_1", "typing_picWord_2"},
    {"TAS_IAQ_SGF TAS_IA_VAID TAS_IA_LAID",
     "TypingController", "typing", "typing_wordAudio_1", "typing_wordAudio_2"},
    {"TAS_IQ_SQGF TAS_IQ_SAGF TAS_IQ_STT TAS_IQ_VTT",
     "TypingController", "typing", "typing_word_1", "typing_word_2"},
    {"TAS_IAP_VAIID",
     "TypingController", "typing", "typing_picAudio_1", "typing_picAudio_2"},
    {"CLZ_IQ_PTP CLZ_IQ_PTFT",
     "EssayWriteController", "essay", "essay_write_tots", "essay_write_teens"},
    {"CLZ_IQ_PPP",
     "EssayTransController", "essay", "essay_translation_tots", "essay_translation_teens"},
    {"TAS_IAQ_SGF2",
     "EssayTSoundController", "essay", "essay_typingSnd_tots", "essay_typingSnd_teens"},
    {"TAS_IPQ_SQA2",
     "EssayTPicController", "essay", "essay_typingPic_tots", "essay_typingPic_teens"},
    {"CLZ_IQ_TLG2 TAS_IQ_STT2 TAS_IQ_SAGF2 TAS_IQ_SQGF2",
     "EssayTNController", "essay", "essay_typing_tots", "essay_typing_teens"},
    {"CLZ_IQ_PTS",
     "SubjectiveEssayTNController", "essay", "essay_typing_tots", "essay_typing_teens"},
    {"TAS_IAP_PLC TAS_IP_PLC",
     "EssayLRWController", "essay", "essayLRW_cfg", "essayLRW_cfg"},
    {"CLZ_IA_PTD",
     "IntensiveListeningBaseController", "intensiveListening", "intensiveListening_cfg", "intensiveListening_teens"},
    {"CLZ_IQ_PCLZ",
     "ClozeBaseController2", "cloze", "", "cloze_skin_teens"},
};
// clang-format on

/// Of two families with the same code the later one holds.
const std::pair<QString, QString> FAMILIES[] = {
    {MCModules::MCP_PICAUDIO, "MultiChoiceImgController"},
    {MCModules::MCP_WORD, "MultiChoiceImgController"},
    {MCModules::MCP_WORDAUDIO, "MultiChoiceImgController"},
    {MCModules::MCW_DEFAULT, "MultiChoiceWordController"},
    {MCModules::MCW_PICAUDIO, "MultiChoiceWordController"},
    {MCModules::MCW_PICWORD, "MultiChoiceWordController"},
    {MCModules::MCW_WORD, "MultiChoiceWordController"},
    {MCModules::MCW_WORDAUDIO, "MultiChoiceWordController"},
    {MCModules::MCHW_WORD, "MultiChoiceWordHtmlController"},
    {MCModules::MCW_HWORD, "MultiChoiceWordHtmlController"},
    {MCModules::MCMW_WORDAUDIO, "MultiChoiceMultiWordController"},
    {MCModules::TF_PICAUDIO, "TFController"},
    {MCModules::TF_PICWORD, "TFController"},
    {MCModules::TF_WORDAUDIO, "TFController"},
    {MCModules::TF_WORD, "TFController"},
};

/// Where a style for the younger pupils has a skin of its own: by code and style.
const std::map<std::pair<QString, QString>, QString> OWN_SKINS = {
    {{"RA_IQA_DRA", "tots"}, "readAndDialogue_kids"},
    {{"RA_IQA_DRA", "kids"}, "readAndDialogue_kids"},
    {{"TAS_IAP_PLC", "tots"}, "essayLRW_kids_cfg"},
    {{"TAS_IAP_PLC", "kids"}, "essayLRW_kids_cfg"},
    {{"TAS_IP_PLC", "tots"}, "essayLRW_kids_cfg"},
    {{"TAS_IP_PLC", "kids"}, "essayLRW_kids_cfg"},
    {{"FC_APQT_VFC", "kids"}, "flashCard_cfg2"},
    {{"CLZ_IQ_PCLZ", "kids"}, "cloze_skin_kids"},
};

// The table is a function-local static, built once by the first caller. Nothing alters it later,
// so references and iterators into it stay valid for the rest of the run.
const std::map<QString, Row>& rowsByCode() {
    static const auto table = [] {
        std::map<QString, Row> rows;
        // A row with several codes is stored whole under each of them, so a lookup needs no search
        // through the codes.
        for (const Row& row : ROWS)
            for (const QString& code : row.codes.split(' '))
                rows[code] = row;
        // Families come after the rows and in their listed order, and each assignment replaces an
        // earlier entry. TF_IAP_VTF is in both MCW_PICAUDIO and TF_PICAUDIO; the latter comes
        // later, so the code ends with TFController and the TF_PICAUDIO skins. Moving a family in
        // the list can therefore change what plays a code. The skin names are the family name with
        // _tots or _teens added.
        for (const auto& [family, controller] : FAMILIES)
            for (const QString& code : MCModules::getModulesByCfg(family))
                rows[code] = {code, controller, "multiChoice", family + "_tots", family + "_teens"};
        return rows;
    }();
    return table;
}

// Returns the list itself, so that the setter can assign to it. A style without an entry shares
// the default list: teens has none, so setting its list sets the one for the default style too.
QStringList& published(const QString& type) {
    // There is no entry for the default style here; the indexing below creates it, empty, on first
    // use.
    static std::map<QString, QStringList> lists = {
        {LearningsMapping::TYPE_TOTS,
         {"FC_APQT_VFC", "IM2_IA_VAIM", "TF_IAP_VTF", "MAT_IAP_VSP", "RA_IQA_SRA", "IM_IAQ_VAIM"}},
        {LearningsMapping::TYPE_KIDS, {}},
        {LearningsMapping::TYPE_VORIZEVIZ, {}},
    };
    return lists[lists.contains(type) ? type : LearningsMapping::TYPE_DEFAULT];
}

}  // namespace

std::optional<ModuleVo> LearningsMapping::getModuleVoByName(const QString& name,
                                                            const QString& type) {
    // An empty list lets every code through, so a style is restricted only once its list names
    // something.
    if (FILTER_MODULES && !published(type).isEmpty() && !published(type).contains(name)) return {};
    const auto found = rowsByCode().find(name);
    if (found == rowsByCode().end()) return {};
    const Row& row = found->second;
    // Matches the exact style, not a group of styles, which is why tots and kids have separate
    // entries even where they share a skin.
    const auto own = OWN_SKINS.find({name, type});
    // For FC_APQT_VFC, kids gets flashCard_cfg2 from OWN_SKINS, teens gets flashCard_cfg3 and tots
    // gets flashCard_cfg from the row. The reference binds to a string in one of the static
    // tables, so it does not dangle.
    const QString& skin = own != OWN_SKINS.end() ? own->second
                          : isTeens(type)        ? row.teensSkin
                                                 : row.skin;
    // CLZ_IQ_PCLZ has no general skin, so it yields nothing for tots or the default style, while
    // kids finds its own skin and teens uses the teens column.
    if (skin.isEmpty()) return {};
    // The inner braces fill ControllerVo in its own order, with the skin before the wrapper,
    // unlike Row. All three are strings, so a swap would still compile.
    return ModuleVo{{row.controller, skin, row.wrapper}, name};
}

// Takes the keys of the table, whose map keeps them sorted. The published lists play no part.
QStringList LearningsMapping::modules() {
    QStringList codes;
    for (const auto& [code, row] : rowsByCode())
        codes += code;
    return codes;
}

// Hands out a copy, so changing the result does not change what is published.
QStringList LearningsMapping::getPublishedModules(const QString& type) {
    return published(type);
}

// Replaces the whole list rather than adding to it.
void LearningsMapping::setPublishedModules(const QStringList& modules, const QString& type) {
    published(type) = modules;
}

}  // namespace praxo

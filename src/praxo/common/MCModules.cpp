/*
 * Lists the module codes that belong to each multiple-choice or true-false family. The codes are
 * written as space-separated text and split into lists on request; the mapping walks these lists
 * to register each code under its family's controller and skins.
 */
#include "praxo/common/MCModules.h"

namespace praxo {

std::map<QString, QStringList> MCModules::moduleObj() {
    // A code may stand in two families, as TF_IAP_STF does in MCW_PICAUDIO and TF_PICAUDIO; the
    // caller decides which one holds. Literals continued on the next line need their trailing
    // space, or two codes would merge.
    static const std::map<QString, QString> codes = {
        {MCP_PICAUDIO, "IM4_IAP_VAIM IM_IAP_VAIM"},
        {MCP_WORD, "IM2_IQ_SITM IM4_IQ_VTIM IM_IQ_VTIM IM2_IQ_VITM IM4_IQ_LTIM IM_IQ_LTIM"},
        {MCP_WORDAUDIO,
         "IM4_IQA_VAIM IM4_IA_VAIM IM2_IA_VAIM IM_IA_VAIM IM3_IA_PAIM IM_IAQ_SAIM IM2_IAQ_SAIM "
         "IM_IAQ_VAIM"},
        {MCW_DEFAULT, "LA4_I_SCS LA_I_SCS"},
        {MCW_PICAUDIO, "TF_IAP_STF TF_IAP_VTF"},
        {MCW_PICWORD,
         "SA4_IPQ_VGF SA_IPQ_VGF LA2_IPQ_SCR SA4_IPQ_SQA SA_IPQ_SQA SA2_IP_LATM LA2_IP_SITM "
         "SA4_IP_VITM SA_IP_VITM SA2_IP_VITM SA4_IP_VMI SA4_IP_LIIM SA_IP_LATM SA4_IP_VS "
         "SA_IP_VS LA_IPQ_SITM"},
        {MCW_WORD,
         "LA4_IQ_SCR LA_IQ_SCR LA2_IQ_SCR EA4_IQ_SGF SA4_IQ_SQA SA2_IQ_SGF SA4_IQ_SGF "
         "SA4_IQ_VTT SA4_IQ_VS LA2_IQ_SCS LA_IQ_SCS LA2_IQ_SRO SA4_IQ_SPEC SA_IQ_SPEC"},
        {MCW_WORDAUDIO,
         "SA2_IA_LATM LA2_IA_SATM LA_IA_SATM LA_IA_LATM SA4_IA_VATM SA_IA_VATM SA2_IA_VATM "
         "LA3_IA_SCR LA4_IA_SCR LA_IA_SCR LA2_IA_SCR SA4_IA_LATM SA4_IA_VS SA_IA_VS "
         "SA_IAQ_SATM SA4_IAQ_SATM SA_IA_LATM SA_IAQ_LATM SA_IA_SCR"},
        {MCHW_WORD, "SA4_I_VOOO SA_I_VOOO SA_IQ_VOOO"},
        {MCW_HWORD, "EA_IQ_SGF"},
        {MCMW_WORDAUDIO, "MSA_IAQ_PLC"},
        {TF_PICAUDIO, "TF_IAP_STF TF_IAP_VTF"},
        {TF_PICWORD, "TF_IPQ_VTF TF_IPQ_STF"},
        {TF_WORDAUDIO, "TF_IAQ_STF TF_IAQ_VTF"},
        {TF_WORD, "TF_IQ_VTF TF_IQ_STF"},
    };
    std::map<QString, QStringList> families;
    for (const auto& [family, words] : codes)
        families[family] = words.split(' ');
    return families;
}

// Splits the whole table again on each call. An unknown family gives an empty list, since indexing
// the temporary map adds an empty entry.
QStringList MCModules::getModulesByCfg(const QString& family) {
    return moduleObj()[family];
}

}  // namespace praxo

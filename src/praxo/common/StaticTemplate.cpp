/*
 * Holds the table of English instructions and turns it into a lookup by exercise code. Each row
 * pairs one instruction with the codes that use it, and the constructor spreads the rows over a
 * hash with one entry per code. That happens on the first call of getInstance(), which hands every
 * caller the same object. After that a lookup is a plain read, and nothing here changes the
 * entries. A new code therefore belongs in the table, not in the constructor.
 */
#include "praxo/common/StaticTemplate.h"

#include <QStringList>

namespace praxo {

namespace {

// Grouped by instruction, so that a wording shared by several codes stands once: "Choose the
// correct sentence." serves both LA4_I_SCS and LA_I_SCS. The order of the rows has no meaning as
// long as a code stands in one row. Were it listed in two, the later row would win, because the
// hash keeps one value for a key.
const struct {
    // Plain C strings need no constructor to run, so the table is ready whatever the order in
    // which static objects are built. Text outside ASCII has to be UTF-8, as that is how QString
    // reads a char pointer.
    const char* instruction;
    // Parted by exactly one space. split() keeps empty parts, so two spaces in a row, or one at
    // either end of the whole list, would add an entry under an empty code. Where a list is
    // written as two literals, the compiler joins them with nothing between, hence the space that
    // ends the first: without it ST_WORDLIST and ST_BACK_COVER would run together and neither
    // would be found.
    const char* codes;
} TEMPLATES[] = {
    {"Read the dialogue aloud.", "RA_IQA_DRA"},
    {"Read Aloud", "RA_IQA_SRA"},
    {"Translate the word.", "SA4_IQ_VTT"},
    {"Look and choose the correct word.", "SA4_IP_VITM SA2_IP_VITM SA_IP_VITM"},
    {"Listen and choose the word you hear.", "SA4_IA_VATM SA2_IA_VATM SA_IA_VATM"},
    {"Look and choose the missing letter(s).", "SA4_IPQ_VGF SA_IPQ_VGF"},
    {"Choose the correct spelling.", "SA4_IQ_VS"},
    {"Choose the odd one out.", "SA4_I_VOOO SA_IQ_VOOO"},
    {"Listen to the word and choose the picture.", "IM2_IA_VAIM IM_IAQ_VAIM"},
    {"What's missing?", "SA4_IP_VMI"},
    {"Choose the correct sentence.", "LA4_I_SCS LA_I_SCS"},
    {"Read and choose the correct answer.",
     "SA2_IQ_SGF SA4_IQ_SGF SA4_IQ_SQA EA4_IQ_SGF EA_IQ_SGF"},
    {"Listen to the sentence and choose the picture.",
     "IM2_IAQ_SAIM IM4_IQA_VAIM IM4_IA_VAIM IM_IAQ_SAIM"},
    {"Listen and choose the correct answer.", "SA4_IAQ_SATM SA_IAQ_SATM LA_IA_SCR"},
    {"Choose the correct translation.", "LA2_IQ_SCS LA_IQ_SCS"},
    {"Rearrange the words to make a sentence.", "LA2_IQ_SRO REA_I_S"},
    {"Choose the best question or answer.", "LA2_IQ_SCR LA4_IQ_SCR LA_IQ_SCR"},
    {"Look and choose the correct answer.",
     "LA2_IP_SITM SA4_IPQ_SQA LA2_IPQ_SCR LA_IPQ_SITM SA_IPQ_SQA"},
    {"Listen and choose the sentence you hear, or the sentence with the same meaning.",
     "LA2_IA_SATM LA_IA_SATM"},
    {"Listen and choose the correct spelling.", "SA4_IA_LATM SA4_IA_VS SA_IA_VS"},
    {"Look and choose the correct spelling.", "SA4_IP_LIIM SA4_IP_VS SA_IP_VS"},
    {"Find the mistake in the sentence.", "SA4_IQ_SPEC SA_IQ_SPEC"},
    {"Read the words and choose the picture.", "IM4_IQ_VTIM IM2_IQ_VITM IM_IQ_VTIM"},
    {"Read the sentence and choose the picture.", "IM4_IQ_LTIM IM2_IQ_SITM IM_IQ_LTIM"},
    {"Listen and choose the picture.", "IM4_IAP_VAIM IM_IAP_VAIM"},
    {"Flash Card", "FC_APQT_VFC"},
    {"Read and fill in the blank.", "TAS_IQ_STT"},
    {"Look and fill in the blank.", "TAS_IPQ_SQA"},
    {"Look and write.", "TAS_IP_VIID"},
    {"Write the English word/s.", "TAS_IQ_VTT"},
    {"Listen and fill in the blank.", "TAS_IAQ_SGF"},
    {"Listen, look, and write.", "TAS_IAP_VAIID"},
    {"Listen and write.", "TAS_IA_VAID"},
    {"Listen and write the letter.", "TAS_IA_LAID"},
    {"Match the words that have the opposite meaning.", "SA8_I_VMO"},
    {"Match the sentences that have the opposite meaning.", "LA8_I_SMO"},
    {"Match the words that have the same meaning.", "SA8_I_VMS"},
    {"Match the sentences that have the same meaning.", "LA8_I_SMS"},
    {"Match the sentences with the translations.", "LA8_I_SMT"},
    {"Match the words with the translations.", "SA8_I_VMT"},
    {"Match the questions and answers.", "LA8_I_SQA"},
    {"Match and complete the sentences.", "LA8_I_SC"},
    {"Listen and rearrange the words to make the sentence.", "REA_IA_SAT"},
    {"Look and rearrange the words to make the sentence.", "REA_IP_SIC REA_IQ_ST"},
    {"Rearrange the words to make the correct response.", "REA_IQ_SCR"},
    {"Write the correct form of the word.", "TAS_IQ_SAGF TAS_IQ_SAGF2"},
    {"Rewrite the sentence.", "TAS_IQ_SQGF TAS_IQ_SQGF2"},
    {"Read and fill in the gaps with the correct words.", "CLZ_IQ_PCLZ CLZ_IQ_PRC"},
    {"Look and fill in the blanks.", "CLZ_IQP_PCLZ CLZ_IPQ_TCLZ CLZ_IPQ_TLG TAS_IPQ_SQA2"},
    {"Listen and choose the correct response.", "LA2_IA_SCR LA4_IA_SCR LA3_IA_SCR SA_IA_SCR"},
    {"Listen, then match and complete the sentences.", "SA8_IA_SATM"},
    {"Listen and reorder the words.", "VR_IA_VRA VR_IA_KVRA"},
    {"Put the words into alphabetical order.", "VR_I_VAO"},
    {"Read, look, and choose true or false.", "TF_IPQ_VTF TF_IPQ_STF"},
    {"Listen, look, and choose true or false.", "TF_IAP_VTF TF_IAP_STF"},
    {"Listen, read, and choose true or false.", "TF_IAQ_VTF TF_IAQ_STF"},
    {"Put the letters into alphabetical order.", "LR_I_LAO"},
    {"Listen and move the letters to spell the word.", "LR_IA_VS"},
    {"Look and move the letters to spell the word.", "LR_IP_VS"},
    {"Move the letters to spell the word.", "LR_I_VS"},
    {"Read and move the letters to spell the word.", "LR_IQ_VS"},
    {"Listen and fill in the blanks.", "CLZ_IAQ_TCLZ CLZ_IAQ_TLG TAS_IAQ_SGF2"},
    {"Read and fill in the blanks.",
     "CLZ_IQ_TCLZ CLZ_IQ_TLG CLZ_IQ_TCLZ2 CLZ_IQ_TLG2 TAS_IQ_STT2 CLZ_IQ_RAD"},
    {"Listen and reorder the sentences.", "REA_IA_P"},
    {"Reorder the sentences.", "REA_I_P"},
    {"Read and reorder the sentences.", "REA_IQ_P"},
    {"Listen and choose the (first) letter.", "SA2_IA_LATM SA_IA_LATM"},
    {"Look and choose the initial letter.", "SA2_IP_LATM SA_IP_LATM"},
    {"Listen and reorder the pictures.", "REA_IAP_VI REA_IAP_KVI"},
    {"Read and reorder the pictures.", "REA_IQP_PI"},
    {"Listen and choose the correct picture.", "IM3_IA_PAIM"},
    {"Listen, read, and answer the questions.", "RA_IQA_DFR RA_IQA_DTFR RA_IQA_SFR"},
    {"Intensive listening", "CLZ_IA_PTD"},
    {"Read the translations.", "CLZ_IQ_PPP"},
    {"Translate the sentence using the sentence structure in the example.", "CLZ_IQ_PTP"},
    {"Write a paragraph.", "CLZ_IQ_PTFT"},
    {"Passage reading", "RAR_IQA_PRA"},
    {"Free talk", "RAR_IQ_PFR"},
    {"English-Chinese Sentence Interpretation", "RAR_IQ_SECT"},
    {"Chinese-English Sentence Interpretation", "RAR_IQ_SCET"},
    {"English-Chinese Passage Interpretation", "RAR_IQ_PECT"},
    {"Chinese-English Passage Interpretation", "RAR_IQ_PCET"},
    {"Match the sentences with the pictures.", "MAT_IQP_SP"},
    {"Listen and match the sentences with the pictures.", "MAT_IAQP_SP"},
    {"Match the audio with the pictures.", "MAT_IAP_VSP"},
    {"Listen and match the pictures.", "MAT_IAP_PP"},
    {"Match the words with the pictures.", "MAT_IQP_VP"},
    {"Listen and match the words with the pictures.", "MAT_IAQP_VP"},
    {"Listen and reorder the correct pictures.", "IM4_IAP_IRO"},
    {"Listen to the passage and say whether the following statements are true or false.",
     "LC_IAQ_LAA"},
    {"Get prepared.", "PREP_Q_INT"},
    {"Listen, read, and write.", "TAS_IAP_PLC"},
    {"Listen and choose the correct answers.", "SA_IAQ_PLC MSA_IAQ_PLC"},
    {"Read and choose true or false.", "CLZ_IQ_PRTF"},
    {"Read the passage and answer the following questions.", "CLZ_IQ_PTS"},
    {"Read and Match.", "LA4_IQ_SVM"},
    {"Read the words and decide if the underlined sound is the same (true) or different (false).",
     "TF_IQ_VTF"},
    {"Read the statement and choose true or false.", "TF_IQ_STF"},
    {"Listen and choose the missing letter(s).", "SA_IAQ_LATM"},
    {"Click and record.", "RAR_IQ_PFR2"},
    {"",
     "APP_APQT_VJG APP_AP_VTOJ FC_APQT_VS VID_V_PRE ST_FRONT_COVER ST_WORDLIST "
     "ST_BACK_COVER ST_REFRENCE KJ_QAP_ST3"},
};

}  // namespace

// The row "Listen and reorder the words." becomes two entries with the same text, under VR_IA_VRA
// and VR_IA_KVRA. Keys are compared exactly, so a code in lower case finds nothing.
StaticTemplate::StaticTemplate() {
    // The two names bind to the fields by position. Both fields have the same type, so swapping
    // them in the struct would still compile, but would file the codes under the words of the
    // instructions.
    for (const auto& [instruction, codes] : TEMPLATES)
        for (const QString& code : QString(codes).split(' '))
            _instructions.insert(code, instruction);
}

// The object lives until the program ends, so a caller may keep the reference.
const StaticTemplate& StaticTemplate::getInstance() {
    // Built when first asked for, and only once even if several threads ask together. Being const
    // it can then be read from any of them, and a lookup with value() adds no entry for an unknown
    // code.
    static const StaticTemplate instance;
    return instance;
}

}  // namespace praxo

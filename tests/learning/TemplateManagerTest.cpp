/*
 * Checks how the list of templates is looked up: instructions by module name, media types by
 * template id.
 */
#include "learning/TemplateManager.h"
#include "runtime/base/Error.h"

#include <gtest/gtest.h>

namespace {

rt::Value json(const char* text) {
    return rt::Value::fromJson(text);
}

}  // namespace

// Two templates share a module. The later one supplies the instructions, but the earlier keeps its
// own media types under its id. A null or unknown instruction reads as empty, blanks are kept, and
// the case of the module name counts.
TEST(TemplateManagerTest, TheLastTemplateOfAModuleGivesItsInstructions) {
    const TemplateManager templates(json(R"([
        {"id": 1, "parameter": "SA4_IQ_VTT", "media_types": ["flashcard", "video"],
         "instruction_en": "Old."},
        {"id": 2, "parameter": "SA4_IQ_VTT", "media_types": ["flashcard"],
         "instruction_en": "Translate the word.", "instruction_cn": null},
        {"id": 3, "parameter": "REA_I_P", "instruction_en": "   "}])"));
    EXPECT_EQ(templates.getInstructionEn("SA4_IQ_VTT"), "Translate the word.");
    EXPECT_EQ(templates.getInstructionCn("SA4_IQ_VTT"), "");
    EXPECT_EQ(templates.getInstructionEn("REA_I_P"), "   ");
    EXPECT_EQ(templates.getInstructionEn("sa4_iq_vtt"), "");
    EXPECT_TRUE(templates.isFlashCard(1) && templates.isFlashCard(2) && templates.isExerVideo(1));
    EXPECT_FALSE(templates.isFlashCard(3) || templates.isExerVideo(2) || templates.isStoryTime(1));
}

TEST(TemplateManagerTest, DamagedTemplatesAreRefused) {
    // An object in place of the list counts as no templates at all, while a broken entry inside a
    // list throws.
    EXPECT_EQ(TemplateManager(json("{}")).getInstructionEn("REA_I_P"), "");
    EXPECT_THROW(TemplateManager(json("[null]")), rt::Error);
    EXPECT_THROW(TemplateManager(json(R"([{"media_types": "video"}])")), rt::Error);
}

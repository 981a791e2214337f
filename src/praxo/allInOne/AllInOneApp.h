#pragma once

#include "praxo/common/LearningBaseApp.h"

namespace praxo {

/// The exercise player: it loads the common skin of the course's style, and gives each module the
/// controller that the registry names.
class AllInOneApp : public LearningBaseApp {
public:
    static inline const QString MOCK_DATA_FILE =
        LearningsConst::SKIN_URL_PREFIX + "mockData/dsr_flashcard.json";

    AllInOneApp() : LearningBaseApp("AllInOneApp") {}

    void start(std::shared_ptr<BaseConfig> config, const rt::Value& data) override;

protected:
    void loadMockData() override;
    void loadSkin() override;
    void refreshController() override;

private:
    QString styleSuffix();
    void loadBackground();
    void loadSkinComplete(const LoadedSkin& skin);
    bool startModule();
    void moduleErrorQuit();

    QString _controllerClass;
};

}  // namespace praxo

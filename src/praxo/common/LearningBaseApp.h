#pragma once

#include "clientlib/shellui/SUComponentFactory.h"
#include "clientlib/shellui/TimeoutManager.h"
#include "clientlib/shellui/popups/PopUpDelegate.h"
#include "clientlib/subapp/BaseApp.h"
#include "clientlib/subapp/SubAppMessageConstant.h"
#include "praxo/common/ControllerClass.h"
#include "praxo/common/ExercisesManager.h"
#include "praxo/common/LearningsConst.h"
#include "praxo/common/LearningsLoader.h"
#include "praxo/common/LearningsLogStashProxy.h"
#include "praxo/common/PackageFiles.h"
#include "praxo/common/view/ToolbarSkin.h"
#include "runtime/display/Image.h"

namespace praxo {

class LearningBaseController;
class LearningsServiceProxy;
class TimerOfTest;

/// What the pupil does once her answers are sent.
enum class AfterCommit { Stay, Leave };

/// One run of the exercise player: it gets the exercises, holds the queue, the layers and one
/// controller at a time, and sends the answers to the host.
class LearningBaseApp : public BaseApp {
public:
    /// The area that exercises are laid out in.
    static constexpr int screen_w = 1024;
    static constexpr int screen_h = 768;
    /// Seconds before the end of a test at which its clock turns red.
    static constexpr int WARNING_TIME = 60;

    explicit LearningBaseApp(const QString& name = "LearningBaseApp");
    ~LearningBaseApp() override;

    void start(std::shared_ptr<BaseConfig> config, const rt::Value& data) override;
    /// The exercises of a player that runs alone, from whoever embeds it: {asset_url_base,
    /// exe_data}.
    void dataInitializeExternal(const rt::Value& delivery);
    void onActivate() override;
    void onDeactivate() override;
    void message2app(const QString& key, const rt::Value& data,
                     std::function<void(const rt::Value&)> callback) override;
    void pause() override { stopClock(); }
    void resume() override;
    /// Sends the answers that the host does not have yet, without waiting.
    void forceQuit() override;
    void selfQuit() { destroy(); }
    /// The player and its controller outlive the call that ends them.
    void destroy() override;

    // The run.
    LearningConfig& LearningCfg() const { return *_config; }
    const rt::Value& initData() const { return _initData; }
    QString passportId() const;
    rt::Value moduleConfig() const { return _initData["moduleConfig"]; }
    /// The style of the course.
    const QString& appType();
    void setAppType(const QString& style) { _appType = style; }
    /// Whether it is one of the two styles for older pupils.
    bool isTeens() { return LearningsMapping::isTeens(appType()); }
    /// -1 for a guest.
    int avatarType() const;
    bool isExternalData() const { return _isExternalData; }
    bool isProductionMode() const { return envMode() == LearningsConst::MODE_PRODUCTION; }
    /// Once the exercises have come.
    ExercisesManager& status() const { return *_status; }
    LearningsLoader& learningsLoader() const { return *_loader; }
    const std::shared_ptr<LearningBaseController>& controller() const { return _controller; }
    shellui::TimeoutManager& timeoutManager() { return _timeouts; }

    /// For the read-aloud report: whether it is due, and the words to practise.
    bool doRAExercise = false;
    QStringList failedWords;

    // The host.
    IPlatformProxy& platform() const;
    LearningsLogStashProxy logstashProxy() const { return LearningsLogStashProxy(platform()); }
    /// The host's own panel; the callback runs when the pupil has confirmed it.
    void showMessage(const QString& text, std::function<void()> callback = {});
    /// Sends the answers; the controller shows the report or hears of the failure. Quits when
    /// there are none, and does nothing once they have been sent. A pupil who is leaving after an
    /// earlier failure may go without them.
    void commitResult(AfterCommit then = AfterCommit::Stay);
    /// The answers are neither with the host nor on their way.
    bool isOpen() const { return _commit == Commit::Open; }
    /// The run cannot go on: tells the pupil, and then commits what she has answered.
    void abandonRun(const QString& message);

    // The screen.
    /// Pixels to a design unit when the run was made, without the fraction.
    int scaleFactor;
    /// 1024 wide, in the middle of the screen: for the module skins.
    const rt::Sprite::Ptr& baseLayer() const { return _baseLayer; }
    const rt::Sprite::Ptr& fgLayer() const { return _fgLayer; }
    /// Null in a run without a background of its own.
    const rt::Image::Ptr& bg() const { return _bg; }
    /// Null until the common skin is loaded.
    const std::shared_ptr<ToolbarSkin>& skin() const { return _skin; }
    shellui::SUComponentFactory& uiFactory() { return _uiFactory; }
    shellui::PopUpDelegate& popUpDelegate() { return _popUpDelegate; }

    // The clock of a timed test.
    int time() const;
    void stopClock();

    // Files.
    /// Without an error callback, failures are passed over.
    void addLoadRequest(const std::vector<rt::Asset::Ptr>& assets, std::function<void()> callback,
                        std::function<void()> errorCallback = {});
    /// Of a file that is shipped with the player.
    QString convertUrl(const QString& url) const;
    PackageFiles packageFiles() const { return {*_config, platform(), isRunAlone()}; }

protected:
    virtual void loadMockData() { getExerciseData(); }
    virtual void loadSkin() { beforeEnterExercise(); }
    /// Gives the current exercise a controller.
    virtual void refreshController();

    void getExerciseData();
    void setSkin(std::shared_ptr<ToolbarSkin> skin);
    /// Covers the screen with it, behind all else.
    void setBackground(const rt::Texture::Ptr& picture);
    void beforeEnterExercise();
    void enterExercise();
    /// Destroys the former one.
    void setController(std::shared_ptr<LearningBaseController> controller);

    /// Until the run ends.
    rt::Lifetime _runLife;

private:
    enum class Commit { Open, UnderWay, Done };

    void getDebugData();
    void getExerciseDataComplete(const rt::Value& record);
    void getExerciseDataFail();
    rt::Value processExerciseData(const rt::Value& exercises) const;
    void addTestClock();
    void commitTest();
    void recordOpenAnswer();
    void onCommitFailed(const rt::Value& failure, AfterCommit then);
    void sendAnswers(const rt::Value& records, IPlatformProxy::Callback onDone,
                     IPlatformProxy::Callback onFail);

    std::shared_ptr<LearningConfig> _config = LearningConfig::defaultCfg();
    rt::Value _initData;
    QString _appType;
    bool _isExternalData = false;
    bool _isAbandoned = false;
    Commit _commit = Commit::Open;
    bool _hasFailedToCommit = false;
    rt::Sprite::Ptr _baseLayer, _fgLayer, _popUpLayer;
    shellui::PopUpDelegate _popUpDelegate;
    shellui::SUComponentFactory _uiFactory;
    shellui::TimeoutManager _timeouts;
    rt::Image::Ptr _bg;
    std::shared_ptr<ToolbarSkin> _skin;
    std::shared_ptr<TimerOfTest> _timeClock;
    std::vector<std::shared_ptr<rt::Preloader>> _preloaders;
    std::unique_ptr<LearningsServiceProxy> _debugService;
    std::unique_ptr<ExercisesManager> _status;
    std::unique_ptr<LearningsLoader> _loader;
    std::shared_ptr<LearningBaseController> _controller;
};

}  // namespace praxo

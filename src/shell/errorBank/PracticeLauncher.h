#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/subapp/SubAppContext.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/lists/Waiting.h"

/// Fetches the mistakes of a unit, brings their packages up to date and starts the exercise player
/// on them. Meanwhile the page's item "downloadOverlay" lies over it.
class PracticeLauncher {
public:
    /// What holds for all runs of a screen.
    struct Options {
        QString source;
        QString mode;
        QString descriptionPrefix;
        /// The overlay stays until the player takes the screen's place.
        bool keepsOverlay = false;
    };
    struct Practice {
        int courseId = 0;
        QString unitName;
        /// What the screen gets back after the run; the answers count for its "unit_id".
        rt::Value oldData;
        std::function<void(const OnSuccess&, const OnFail&)> query;
    };

    PracticeLauncher(shellui::SUContainer::Ptr page, Options options);
    ~PracticeLauncher();

    /// Makes the course the current one; false, with a message, when the catalogue lacks it.
    static bool chooseCourse(int courseId);

    /// Does nothing while another practice is being prepared.
    void start(const Practice& practice);
    /// Nothing starts; the overlay and the spinner have gone.
    std::function<void()> onGiveUp;

private:
    using Ids = std::vector<int>;

    void download(const rt::Value& exercises);
    void launch(const rt::Value& exercises, const Ids& packageIds);
    SubAppContext::Ptr contextOf(const rt::Value& exercises, const Ids& packageIds) const;
    void giveUp();

    shellui::SUContainer::Ptr _page;
    rt::Sprite::Ptr _overlay;
    Options _options;
    std::optional<Practice> _practice;
    Waiting _waiting;
    rt::Lifetime _life;
};

#pragma once

#include "orvel/plugins/behavior/ViewBehavior.h"

namespace orvel {

/// The behaviour of the app's entity: it logs the steps of the app.
class AppBehavior : public ViewBehavior {
public:
    /// Nothing is drawn while the app is in the background.
    bool isPauseRendingWhenActivedAndDeactived = false;

protected:
    void onInit() override;
    void onActive() override;
    void onDeactive() override;
    void onReady() override;
    void onDestroy() override;

private:
    void log(const QString& text) const;
    void setRendering(bool isRendering) const;
};

}  // namespace orvel

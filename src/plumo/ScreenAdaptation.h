#pragma once

#include <QRect>

namespace plumo {

/// How the design units lie on a device's pixels. Here a unit is a pixel.
class ScreenAdaptation {
public:
    virtual ~ScreenAdaptation() = default;

    void adaptScreenion(int deviceWidth, int deviceHeight) {
        _viewPort = {0, 0, deviceWidth, deviceHeight};
        _design = designSizeFor(_viewPort.size());
    }

    int designWidth() const { return _design.width(); }
    int designHeight() const { return _design.height(); }
    QRect stageViewPort() const { return _viewPort; }

protected:
    virtual QSize designSizeFor(QSize device) const { return device; }

private:
    QSize _design{0, 0};
    QRect _viewPort;
};

/// Every screen is 768 units high, and as many whole units wide as its shape gives.
class PadFixHeightScreenAdaption : public ScreenAdaptation {
protected:
    QSize designSizeFor(QSize device) const override {
        constexpr int height = 768;
        return {height * device.width() / device.height(), height};
    }
};

}  // namespace plumo

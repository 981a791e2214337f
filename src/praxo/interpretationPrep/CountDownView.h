#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/text/TextField.h"

namespace praxo::interpretationPrep {

/// Counts minutes and seconds down to 0.
class CountDownView : public shellui::SUContainer {
public:
    /// Bubbles.
    static inline const QString COUNT_DOWN_COMPLETE = "COUNT_DOWN_COMPLETE";

    CountDownView(quint32 textColor, quint32 color);

    /// The total, which is shown at once; no more than 99:59.
    void setHour(qint64 hours) { setSecond(hours * 3600); }
    void setMinute(qint64 minutes) { setSecond(minutes * 60); }
    void setSecond(qint64 seconds);

    /// Nothing happens with a total of 0.
    void play();
    void pause() { _ticks.restart(); }
    void resume();
    void stop();
    void dispose() override;

private:
    void tick();
    void show(int seconds);

    rt::TextField::Ptr _digits;
    int _total = 0;
    int _current = 0;
    rt::Lifetime _ticks;
};

}  // namespace praxo::interpretationPrep

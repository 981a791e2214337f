#pragma once

#include "pupil/tablet/Tablet.h"

#include <QRandomGenerator>

/// Does to the running app whatever comes into her head; the same seed gives the same ideas.
class RestlessPupil {
public:
    RestlessPupil(scripted::Tablet& tablet, unsigned seed);

    /// Throws scripted::Stuck when an exception reaches rt::deliver or the screen stays locked.
    /// Answers the steps that she took: fewer when she has left the page that she began on.
    int fidget(int steps);
    /// With school and network mended, by taps alone. Throws Stuck when she does not get there.
    void returnToLobby();

private:
    struct Target {
        QString path;
        QPointF point;
    };

    /// By the spinner, or because nothing takes touches.
    bool isLocked() const;
    void sitOutLock();

    void step();
    void tap();
    void tapHastily();
    void doubleTap();
    void hold();
    void drag();
    void swipe();
    void useTwoFingers();
    void loseFinger();
    void type();
    void pressKey();
    void pressBack();
    bool declineToExit();
    void leaveForAWhile();
    void wait();
    void spoilSchool();
    void cutNetwork();
    void mend();
    void tryWayOut();
    void restartAfterExit();

    /// Something that can be touched and whose name is liked; nothing when there is none.
    std::optional<Target> target(const std::function<bool(const QString& name)>& isLiked);
    QPointF aim();
    QPointF anywhereIn(const QRectF& area);
    int upTo(int most) { return _random.bounded(most + 1); }
    bool oneIn(int times) { return _random.bounded(times) == 0; }
    template <class T>
    T oneOf(std::initializer_list<T> choices) {
        return choices.begin()[_random.bounded(int(choices.size()))];
    }

    scripted::Tablet& _tablet;
    scripted::Pupil& _pupil;
    QRandomGenerator _random;
    bool _hasExited = false;
    rt::Lifetime _life;
};

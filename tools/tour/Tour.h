#pragma once

#include "runtime/display/Screen.h"

#include <QString>
#include <QStringList>

#include <functional>

/// Walks through the app as a pupil does, by touches on things that have a name, and saves a
/// picture of every screen on the way.
class Tour {
public:
    /// Without wanted screens all are saved.
    Tour(QString folder, QStringList wanted);

    /// False once every wanted picture is taken, so that the rest of the way can be spared.
    bool goesOn() const;
    /// Waits until the picture stands still for a moment, then saves it.
    void save(const QString& name);
    /// For what does not stand still.
    void saveAtOnce(const QString& name);

    /// Throws rt::Error when nothing visible of that name comes within the time.
    rt::DisplayObject::Ptr waitFor(const QString& name, int seconds = 15);
    void waitUntilGone(const QString& name, int seconds = 15);
    void waitUntil(const QString& what, const std::function<bool()>& condition, int seconds = 15);
    void rest(int ms);

    /// The name of an object, or the caption of a button.
    void tap(const QString& name);
    void tap(const rt::DisplayObject& object);
    /// Over the middle of the screen, from left to right.
    void swipe();
    void type(const QString& text);

private:
    bool isWanted(const QString& name) const { return _wanted.isEmpty() || _wanted.contains(name); }

    QString _folder;
    QStringList _wanted;
    QStringList _saved;
};

/// The topmost visible object of that name, or button with that caption; null when there is none.
rt::DisplayObject::Ptr findVisible(const QString& name);

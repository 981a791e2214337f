#pragma once

#include "clientlib/subapp/SubAppContext.h"

/// A package that the pupil chose in the exercise list, and what the exercise player and the way
/// back need to know of it.
struct ExerciseRun {
    rt::Value package;
    /// The record that the package list shows: of a homework unit, or of a unit of the course.
    rt::Value unit;
    QString mode;
    bool isRecommended = false;

    /// Keys of the other mode stay as they are.
    void writeListState(rt::Value& state) const;
    SubAppContext::Ptr context(const rt::Value& listState) const;

private:
    bool isHomework() const;
};

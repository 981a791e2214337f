#pragma once

#include "tools/artc/Work.h"

#include <QString>

#include <vector>

namespace school {

struct FilmPage {
    QByteArray drawing;
    /// What is said while the page is shown, or nothing.
    QString words;
};

/// An mp4 that shows the pages one after another.
artc::Work filmWork(const std::vector<FilmPage>& pages);

}  // namespace school

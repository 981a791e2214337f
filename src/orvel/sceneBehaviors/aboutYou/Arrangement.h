#pragma once

#include <QRectF>
#include <QString>

#include <optional>

namespace orvel::aboutYou {

/// How the question and the picture share the page.
struct Arrangement {
    static constexpr QRectF AREA{65, 150, 894, 515};

    /// By the first character of the explain text's first value, as in {"layout":"2"}.
    static Arrangement of(const QString& explainText);

    /// In the coordinates of the area.
    struct Boxes {
        QRectF question, picture;
    };

    /// Where a picture of that size lies in its box, which has as much room on the opposite sides.
    QRectF fit(QSizeF picture) const;
    Boxes place(bool hasQuestion, std::optional<QSizeF> pictureBox) const;

    bool isStacked = false;
    /// The picture comes first.
    bool isSwapped = false;
};

}  // namespace orvel::aboutYou

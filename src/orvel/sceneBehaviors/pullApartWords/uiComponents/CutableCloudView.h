#pragma once

#include "orvel/sceneBehaviors/pullApartWords/uiComponents/CloudView.h"

namespace orvel::pullApartWords {

/// The whole word, with an arrow that points at the first place where it can be cut.
class CutableCloudView : public CloudView {
public:
    explicit CutableCloudView(const QStringList& parts)
        : CloudView(parts.join("")), _parts(parts) {}

    /// On the stage: where the second part begins, and each later one.
    QList<QPointF> cutablePoints() const;

protected:
    void onInit() override;

private:
    const QStringList _parts;
    QList<QPointF> _boundaries;
};

}  // namespace orvel::pullApartWords

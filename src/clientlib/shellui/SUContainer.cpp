/*
 * Ties a view to the layout node it was built from. Parts and payloads are looked up through that
 * node; without one the lookups come back null or empty.
 */
#include "clientlib/shellui/SUContainer.h"

namespace shellui {

rt::DisplayObject::Ptr ISUContainer::getItem(const QString& name) const {
    const SUObject::Ptr part = _vo ? _vo->getSubSUObejct(name) : nullptr;
    return part ? part->view() : nullptr;
}

QString ISUContainer::getUIName() const {
    return _vo ? _vo->name : "null";
}

void ISUContainer::destroyParts() {
    // The node is let go first and loses its link to this view before destroy(), so its teardown
    // disposes the parts but not this view.
    const SUObject::Ptr node = std::exchange(_vo, nullptr);
    if (!node) return;
    node->setView(nullptr);
    node->destroy();
}

SUContainer::Ptr SUContainer::build(const rt::XmlElement::Ptr&, SUComponentFactory&) {
    return std::make_shared<SUContainer>();
}

QString SUContainer::getPayload(const QString& name) const {
    return vo() ? vo()->getPayload(name) : QString();
}

QList<QPointF> SUContainer::getPayloadPoints(const QString& name) const {
    QList<QPointF> points;
    // "10_20,30_40" gives the points (10, 20) and (30, 40).
    for (const QString& point : getPayload(name).split(',', Qt::SkipEmptyParts))
        points.emplace_back(point.section('_', 0, 0).toDouble(), point.section('_', 1).toDouble());
    return points;
}

bool SUContainer::isMeasured(const rt::DisplayObject& child) const {
    if (numChildren() == 1) return true;
    const auto* item = dynamic_cast<const ILayoutItem*>(&child);
    return !item || item->includeInLayout;
}

void SUContainer::dispose() {
    if (isDisposed()) return;
    // Keeps the view alive while its parent and its node let go of it.
    const auto self = weak_from_this().lock();
    if (vo()) removeFromParent();
    destroyParts();
    rt::Sprite::dispose();
}

}  // namespace shellui

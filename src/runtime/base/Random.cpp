/*
 * Draws from Qt's global generator, or from another source while a FixedRandom lives. Each
 * FixedRandom keeps the source it displaced and puts it back at its end, so nested ones must end
 * in reverse order.
 */
#include "runtime/base/Random.h"

#include <QRandomGenerator>

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

FixedRandom::Source fixedSource;

}  // namespace

double random() {
    return fixedSource ? fixedSource() : QRandomGenerator::global()->generateDouble();
}

int randomInt(int minimum, int maximum) {
    const auto [low, high] = std::minmax(minimum, maximum);
    // In double, since the count of numbers can exceed an int. From 1 to 6, a draw of 0.99 gives 1
    // + floor(5.94) = 6.
    return int(low + std::floor(random() * (double(high) - low + 1)));
}

FixedRandom::FixedRandom(quint32 seed)
    : FixedRandom(Source(
          [generator = QRandomGenerator(seed)]() mutable { return generator.generateDouble(); })) {}

FixedRandom::FixedRandom(Source source)
    : _previous(std::exchange(fixedSource, std::move(source))) {}

FixedRandom::~FixedRandom() {
    fixedSource = std::move(_previous);
}

}  // namespace rt

#pragma once

#include <QtGlobal>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

namespace rt {

/// The same sound with `factor` times as many samples. In a header, since the tools of the build
/// use it without the runtime.
inline std::vector<qint16> resampled(const std::vector<qint16>& samples, double factor) {
    const auto sinc = [](double x) {
        return x == 0 ? 1 : std::sin(std::numbers::pi * x) / (std::numbers::pi * x);
    };
    const double band = std::min(1.0, factor);
    const double reach = 8 / band;
    std::vector<qint16> result(size_t(double(samples.size()) * factor));
    for (size_t i = 0; i < result.size(); ++i) {
        const double middle = double(i) / factor;
        const auto last = std::min(size_t(middle + reach), samples.size() - 1);
        double sum = 0;
        for (auto j = size_t(std::max(0.0, std::ceil(middle - reach))); j <= last; ++j) {
            const double distance = double(j) - middle;
            sum += samples[j] * band * sinc(distance * band) * sinc(distance / reach);
        }
        result[i] = qint16(std::lround(std::clamp(sum, -32767.0, 32767.0)));
    }
    return result;
}

}  // namespace rt

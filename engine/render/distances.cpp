#include "engine/render/distances.h"

#include <algorithm>
#include <cmath>
#include <cstddef>

namespace engine {

namespace {

constexpr float kFar = 1e10f;

// Replaces each value by the least of (value + squared distance) over one row or column. The parabolas that stand on
// the values are kept where they are lowest; `stride` leads to the next value.
class LowerEnvelope {
public:
    explicit LowerEnvelope(std::size_t longest) : values(longest), places(longest), starts(longest + 1) {}

    void Apply(float* line, std::size_t count, std::size_t stride) {
        std::size_t last = 0;
        places[0] = 0;
        starts[0] = -kFar, starts[1] = kFar;
        values[0] = line[0];
        for (std::size_t i = 1; i < count; ++i) {
            values[i] = line[i * stride];
            float crossing = Crossing(i, places[last]);
            while (crossing <= starts[last]) crossing = Crossing(i, places[--last]);
            places[++last] = i;
            starts[last] = crossing;
            starts[last + 1] = kFar;
        }
        for (std::size_t i = 0, k = 0; i < count; ++i) {
            while (starts[k + 1] < static_cast<float>(i)) ++k;
            const float distance = static_cast<float>(i) - static_cast<float>(places[k]);
            line[i * stride] = values[places[k]] + distance * distance;
        }
    }

private:
    float Crossing(std::size_t right, std::size_t left) const {
        const auto r = static_cast<float>(right), l = static_cast<float>(left);
        return (values[right] - values[left] + r * r - l * l) / (2 * (r - l));
    }
    std::vector<float> values;
    std::vector<std::size_t> places;
    std::vector<float> starts;
};

}  // namespace

DistancePicture DistancesOf(const std::vector<std::uint8_t>& twiceAsLarge, int width, int height) {
    DistancePicture result{(width + 1) / 2 + 2 * kDistanceMargin, (height + 1) / 2 + 2 * kDistanceMargin, {}};
    const auto columns = static_cast<std::size_t>(result.width) * 2, rows = static_cast<std::size_t>(result.height) * 2;
    // Squared distances to the shape and to what is outside of it. A pixel that is half covered lies on the outline.
    std::vector<float> toShape(columns * rows, kFar), toOutside(columns * rows, 0);
    for (std::size_t i = 0; i < twiceAsLarge.size(); ++i) {
        const std::size_t x = i % static_cast<std::size_t>(width), y = i / static_cast<std::size_t>(width);
        const float covered = static_cast<float>(twiceAsLarge[i]) / 255;
        const std::size_t at = (y + 2 * kDistanceMargin) * columns + x + 2 * kDistanceMargin;
        const float inside = std::max(covered - 0.5f, 0.0f), outside = std::max(0.5f - covered, 0.0f);
        toShape[at] = covered <= 0 ? kFar : outside * outside;
        toOutside[at] = covered >= 1 ? kFar : inside * inside;
    }
    LowerEnvelope envelope(std::max(columns, rows));
    for (std::vector<float>* squares : {&toShape, &toOutside}) {
        for (std::size_t x = 0; x < columns; ++x) envelope.Apply(squares->data() + x, rows, columns);
        for (std::size_t y = 0; y < rows; ++y) envelope.Apply(squares->data() + y * columns, columns, 1);
    }
    for (std::size_t y = 0; y < rows; y += 2)
        for (std::size_t x = 0; x < columns; x += 2) {
            float outwards = 0;  // the mean of four, in pixels of the result
            for (std::size_t at :
                 {y * columns + x, y * columns + x + 1, (y + 1) * columns + x, (y + 1) * columns + x + 1})
                outwards += (std::sqrt(toShape[at]) - std::sqrt(toOutside[at])) / 8;
            const float value = std::clamp(kOutlineValue - outwards * kValuePerPixel, 0.0f, 1.0f);
            result.values.push_back(static_cast<std::uint8_t>(value * 255 + 0.5f));
        }
    return result;
}

}  // namespace engine

/*
 * Blends a plain colour or a gradient onto rows of pixels, weakened by the shape's cover. A
 * gradient's colours are worked out once, in the constructor, with opacity and alpha already
 * multiplied in. Painting then only has to turn the position of a pixel into an index into
 * `_shades`, four pixels at a time. A plain paint fills just the first shade, so `_isPlain` has to
 * be checked before `shade` is called.
 */
#include "engine/drawing/shapes/Paint.h"

#include <cmath>

#include "engine/drawing/Pixels.h"

namespace {

using Four = float __attribute__((vector_size(16)));
using FourWhole = int32_t __attribute__((vector_size(16)));

Four rootsOf(Four squares) {
#ifdef __SSE__
  return __builtin_ia32_sqrtps(squares);
#else
  return Four{std::sqrt(squares[0]), std::sqrt(squares[1]), std::sqrt(squares[2]), std::sqrt(squares[3])};
#endif
}

uint32_t toPremultiplied(Color color, float opacity) {
  // With an alpha of 200 and an opacity of 0.5, `alpha` is 100 and a red of 255 becomes 100 as
  // well.
  const float alpha = std::clamp(color.a * opacity, 0.f, 255.f), share = alpha / 255;
  const auto round = [](float channel) { return uint32_t(channel + 0.5f); };
  return round(alpha) << 24 | round(color.r * share) << 16 | round(color.g * share) << 8 | round(color.b * share);
}

Color mixStops(const Paint::Stop& from, const Paint::Stop& to, float offset) {
  // The caller picks stops with from.offset <= offset < to.offset, so this never divides by zero.
  const float share = (offset - from.offset) / (to.offset - from.offset);
  const auto mix = [=](float Color::*channel) {
    return from.color.*channel + (to.color.*channel - from.color.*channel) * share;
  };
  return {mix(&Color::r), mix(&Color::g), mix(&Color::b), mix(&Color::a)};
}

}  // namespace

Paint::Paint(Color color) : _isPlain(true) { _shades[0] = toPremultiplied(color, 1); }

// Needs at least one stop. In `_toShade` the rightmost factor applies first: it moves to the
// middle of the pixel, then come `toRun` and the scaling from 0..1 to 0..255.
Paint::Paint(Run run, const Affine& toRun, std::span<const Stop> stops, float opacity)
    : _isRound(run == Run::kRound),
      _toShade(Affine{kShades - 1, 0, 0, kShades - 1} * toRun * Affine{1, 0, 0, 1, 0.5f, 0.5f}) {
  // Only moves forward, as the offsets grow. Stops that share an offset are passed together, which
  // makes a hard change of colour. Before the first stop and after the last, that stop's own
  // colour is used.
  size_t next = 0;
  for (int i = 0; i < kShades; ++i) {
    const float offset = float(i) / (kShades - 1);
    while (next < stops.size() && stops[next].offset <= offset) ++next;
    const bool isBetween = next > 0 && next < stops.size();
    const Color color = isBetween ? mixStops(stops[next - 1], stops[next], offset) : stops[next ? next - 1 : 0].color;
    _shades[i] = toPremultiplied(color, opacity);
  }
}

// Writes the colours of `count` pixels, and up to three more, since it writes four at a time.
void Paint::shade(uint32_t* to, int x, int y, int count) const {
  const Vec2 start = _toShade.apply({float(x), float(y)});
  const Four last = Four{} + (kShades - 1);
  Four columns{0, 1, 2, 3};
  for (int i = 0; i < count; i += 4, columns += 4) {
    // Along a row only x changes, so one factor for each coordinate is enough.
    Four steps = start.x + columns * _toShade.a;
    if (_isRound) {
      const Four across = start.y + columns * _toShade.b;
      steps = rootsOf(steps * steps + across * across);
    }
    // Compared this way round, a NaN becomes the last shade.
    steps = steps < last ? steps : last;
    // Negative steps become 0, so that each index lies within 0..255.
    const auto shades = __builtin_convertvector(steps > 0 ? steps : Four{}, FourWhole);
    to[i] = _shades[shades[0]], to[i + 1] = _shades[shades[1]], to[i + 2] = _shades[shades[2]],
    to[i + 3] = _shades[shades[3]];
  }
}

uint32_t Paint::getColor(int x, int y) const {
  if (_isPlain) return _shades[0];
  // Room for four, because `shade` writes that many even for a count of 1.
  uint32_t colors[4];
  shade(colors, x, y, 1);
  return colors[0];
}

void Paint::putOn(uint32_t* row, int x, int y, uint32_t cover) const {
  row[x] = blendPixel(row[x], fadePixel(getColor(x, y), cover));
}

void Paint::putOn(uint32_t* row, int x, int end, int y, uint32_t cover) const {
  // A straight gradient that doesn't change with x has one colour for the whole row.
  const bool isEven = _isPlain || (!_isRound && _toShade.a == 0);
  if (isEven) return blendColor(row + x, fadePixel(getColor(x, y), cover), end - x);
  // Must be a multiple of four, or the extra pixels that `shade` writes would run past the buffer.
  constexpr int kAtOnce = 256;
  for (uint32_t colors[kAtOnce]; x < end; x += kAtOnce) {
    const int count = std::min(kAtOnce, end - x);
    shade(colors, x, y, count);
    // Stretches the upper half of the scale by one, so that 127 stays 127 while 128 becomes 129
    // and 254 becomes 255.
    if (cover < 255) toneRow(colors, count, {.a = uint16_t(cover + (cover >> 7))});
    blendRow(row + x, colors, count);
  }
}

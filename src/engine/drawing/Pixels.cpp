/*
 * Stores pictures as rows of 32-bit pixels and blends, tones, mixes and resizes them. Alpha is in
 * the top byte and the colours are already multiplied by it, so blending can add source and target
 * without clamping. The row functions take four pixels at a time and then deal with the few that
 * remain. Solid runs and halved copies are made when first asked for, and kept. Resizing tries a
 * plain copy first, then a single column or row, and smooths only if neither will do.
 */
#include "engine/drawing/Pixels.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <new>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {

// Four pixels are worked on at once. Their channels go in pairs, red with blue and alpha with green, with room for 16
// bits each.
constexpr int kLanes = 4;
using Lanes = uint32_t __attribute__((vector_size(kLanes * 4)));
using Halves = uint16_t __attribute__((vector_size(kLanes * 4)));

// Picks red and blue, or alpha and green after a shift by 8. The free byte above each channel has
// room for a product.
constexpr uint32_t kPairs = 0x00ff00ff;
constexpr uint64_t kAlphas = 0xff000000ff000000;

Lanes load(const uint32_t* from) {
  Lanes lanes;
  std::memcpy(&lanes, from, sizeof lanes);
  return lanes;
}

void store(uint32_t* to, Lanes lanes) { std::memcpy(to, &lanes, sizeof lanes); }

// Multiplies both channels of each pair by a factor from 0 to 255, where 255 stands for 1, and rounds.
Lanes multiply(Lanes pairs, Lanes factors) {
  // This divides by 255 without a division: 255 * 128 + 128 = 32768, its upper byte 128 is added,
  // and 32896 >> 8 = 128. The largest sum, 65407, still fits 16 bits.
  Halves product = Halves(pairs) * Halves(factors) + 0x80;
  return Lanes((product + (product >> 8)) >> 8);
}

inline Lanes blend(Lanes target, Lanes source) {
  Lanes rest = 255 - (source >> 24);
  // Both channels of a pair need the factor. No source colour may exceed its alpha, or the sum
  // could carry into the next channel: with alpha 200, the source adds at most 200 and the target
  // at most 55.
  rest |= rest << 16;
  return source + (multiply(target & kPairs, rest) | multiply((target >> 8) & kPairs, rest) << 8);
}

Lanes tone(Lanes source, Lanes redBlue, Lanes alphaGreen, bool gray) {
  // Here 256 stands for 1, unlike in multiply(): 255 * 256 = 65280 fits 16 bits and shifts back to
  // 255.
  Lanes rb = Lanes((Halves(source & kPairs) * Halves(redBlue)) >> 8);
  Lanes ag = Lanes((Halves((source >> 8) & kPairs) * Halves(alphaGreen)) >> 8);
  if (gray) {
    // Red, green and blue count 77, 150 and 29, together 256, so white stays white, and a red of
    // 255 alone gives 19635 >> 8 = 76. Alpha keeps its toned value.
    Lanes parts = Lanes(Halves(rb) * Halves(Lanes{} + (77u << 16 | 29u)));
    Lanes luma = ((parts >> 16) + (parts & 0xffff) + (ag & 0xff) * 150) >> 8;
    rb = luma | luma << 16;
    ag = (ag & 0x00ff0000) | luma;
  }
  return rb | ag << 8;
}

}  // namespace

// Boxes that lie apart give a right edge left of the left one, or a bottom above the top, so the
// result must be checked before it is used as a range.
PixelBox PixelBox::intersection(const PixelBox& b) const {
  return {std::max(left, b.left), std::max(top, b.top), std::min(right, b.right), std::min(bottom, b.bottom)};
}

PixelBox PixelBox::unionWith(const PixelBox& b) const {
  if (isEmpty()) return b;
  if (b.isEmpty()) return *this;
  return {std::min(left, b.left), std::min(top, b.top), std::max(right, b.right), std::max(bottom, b.bottom)};
}

// Keeps freed memory in the process for the next pictures. With one arena, threads reuse each
// other's blocks. Pieces below 8 MiB come from the heap and not from mappings of their own, which
// would go back to the system when freed. The heap's free end is kept up to 16 MiB.
void keepFreedMemory() {
#ifdef __GLIBC__
  constexpr int kLargestPicture = 8 << 20, kMostKept = 16 << 20;
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, kLargestPicture);
  mallopt(M_TRIM_THRESHOLD, kMostKept);
#endif
}

void giveBackFreedMemory() {
#ifdef __GLIBC__
  malloc_trim(0);
#endif
}

// The system hands out large pieces of memory already empty, and `new` would write zeros over them once more.
Pixels::Pixels(int width, int height)
    : _width(std::max(width, 0)),
      _height(std::max(height, 0)),
      _data(static_cast<uint32_t*>(std::calloc(size_t(_width) * _height + 1, sizeof(uint32_t)))) {
  // One pixel more than needed is requested, so even an empty picture has a block, and null can
  // only mean that memory ran out.
  if (!_data) throw std::bad_alloc();
}

void Pixels::Free::operator()(uint32_t* data) const { std::free(data); }

uint32_t Pixels::at(int x, int y) const { return x < 0 || y < 0 || x >= _width || y >= _height ? 0 : row(y)[x]; }

void Pixels::clear(const PixelBox& box, uint32_t color) {
  PixelBox inside = box.intersection({0, 0, _width, _height});
  for (int y = inside.top; y < inside.bottom; ++y) {
    // Clipping may leave the right edge before the left one. The maximum turns that into an empty
    // range, where std::fill would otherwise run past its end.
    std::fill(row(y) + inside.left, row(y) + std::max(inside.left, inside.right), color);
  }
}

const Pixels::Span& Pixels::span(int y) const {
  // Empty _spans mean that nothing has been measured yet. `y` isn't checked and must be a row of
  // the picture.
  if (_spans.empty()) measure();
  return _spans[y];
}

const PixelBox& Pixels::content() const {
  if (_spans.empty()) measure();
  return _content;
}

bool Pixels::isOpaque() const {
  if (_spans.empty()) measure();
  return _opaque;
}

// Errs only towards false: each row knows just its longest solid run, so an opaque part beside
// that run isn't recognised.
bool Pixels::isOpaque(const PixelBox& part) const {
  for (int y = part.top; y < part.bottom; ++y) {
    if (span(y).solidLeft > part.left || span(y).solidRight < part.right) return false;
  }
  return true;
}

bool Pixels::isOneColor() const {
  if (_spans.empty()) measure();
  return _oneColor;
}

void Pixels::measure() const {
  // At least one entry is made, so that a picture without rows counts as measured, too. It is
  // neither opaque nor of one colour.
  _spans.resize(std::max(_height, 1));
  _opaque = _oneColor = _width > 0 && _height > 0;
  for (int y = 0; y < _height; ++y) {
    const uint32_t* pixels = row(y);
    Span& span = _spans[y];
    while (span.left < _width && !pixels[span.left]) ++span.left;
    span.right = _width;
    while (span.right > span.left && !pixels[span.right - 1]) --span.right;
    for (int x = span.left; x < span.right;) {
      int start = x;
      auto areFourSolid = [&] { return (pixels[x] & pixels[x + 1] & pixels[x + 2] & pixels[x + 3]) >> 24 == 255; };
      while (x + 4 <= span.right && areFourSolid()) x += 4;
      while (x < span.right && pixels[x] >> 24 == 255) ++x;
      if (x - start > span.solidRight - span.solidLeft) span.solidLeft = start, span.solidRight = x;
      // Four pixels are skipped, so that letters, which have no long runs, are measured quickly. The next run may be
      // noted a few pixels too short.
      x += 4;
    }
    if (span.left < span.right) _content = _content.unionWith({span.left, y, span.right, y + 1});
    // The skipping above does no harm here, since a fully opaque row is a single run from 0 to
    // _width.
    _opaque = _opaque && span.solidRight - span.solidLeft == _width;
    _oneColor = _oneColor && std::all_of(pixels, pixels + _width, [first = *row(0)](uint32_t p) { return p == first; });
  }
}

// Halves the picture until fewer than two of its pixels fall on one new pixel, or a side is down
// to 2. With 5 pixels spanned and a scale of 1, it goes through 2.5 to 1.25 and returns the
// quarter-size copy with a scale of 0.25. The caller sets `scale` beforehand. The result belongs
// to this picture and must not outlive it.
const Pixels& Pixels::shrunkFor(float pixelsSpanned, float& scale) const {
  if (pixelsSpanned < 2 || _width <= 2 || _height <= 2) return *this;
  scale /= 2;
  return half().shrunkFor(pixelsSpanned / 2, scale);
}

const Pixels& Pixels::half() const {
  if (_half) return *_half;
  _half = make<Pixels>((_width + 1) / 2, (_height + 1) / 2);
  std::vector<uint32_t> both(_width);
  for (int y = 0; y < _height; y += 2) {
    // With an odd height, the last row is mixed with itself. The last column is treated likewise
    // below, so 7 pixels become 4.
    mixRows(both.data(), row(y), 128, row(std::min(y + 1, _height - 1)), 128, _width);
    uint32_t* to = _half->row(y / 2);
    for (int x = 0; x < _width; x += 2) *to++ = mixPixels(both[x], 128, both[std::min(x + 1, _width - 1)], 128);
  }
  return *_half;
}

// The two shares must add up to 256. Then a channel reaches at most 255 * 256 + 128 = 65408, which
// fits 16 bits. If `a` has the whole share, `b` isn't read.
void mixRows(uint32_t* target, const uint32_t* a, uint32_t shareOfA, const uint32_t* b, uint32_t shareOfB, int count) {
  if (shareOfA == 256) return void(std::copy_n(a, count, target));
  auto mix = [=](Lanes pairsOfA, Lanes pairsOfB) {
    return Lanes(
        (Halves(pairsOfA & kPairs) * uint16_t(shareOfA) + Halves(pairsOfB & kPairs) * uint16_t(shareOfB) + 0x80) >> 8);
  };
  int i = 0;
  for (; i + kLanes <= count; i += kLanes) {
    Lanes first = load(a + i), second = load(b + i);
    store(target + i, mix(first, second) | mix(first >> 8, second >> 8) << 8);
  }
  for (; i < count; ++i) target[i] = mixPixels(a[i], shareOfA, b[i], shareOfB);
}

void blendRow(uint32_t* target, const uint32_t* source, int count) {
  int i = 0;
  for (; i + kLanes <= count; i += kLanes) {
    // Most pixels of a picture are either opaque or empty.
    uint64_t pairs[2];
    std::memcpy(pairs, source + i, sizeof pairs);
    // Both shortcuts give what blend() would: four opaque pixels replace the target, and four
    // empty ones leave it as it is.
    if ((pairs[0] & pairs[1] & kAlphas) == kAlphas)
      store(target + i, load(source + i));
    else if (pairs[0] | pairs[1])
      store(target + i, blend(load(target + i), load(source + i)));
  }
  for (; i < count; ++i) target[i] = blendPixel(target[i], source[i]);
}

void blendColor(uint32_t* target, uint32_t color, int count) {
  const Lanes source = Lanes{} + color;
  const bool isSolid = color >> 24 == 255;
  int i = 0;
  for (; isSolid && i + kLanes <= count; i += kLanes) store(target + i, source);
  // After a solid colour, fewer than four pixels are left, so this loop does nothing then.
  for (; i + kLanes <= count; i += kLanes) store(target + i, blend(load(target + i), source));
  for (; i < count; ++i) target[i] = isSolid ? color : blendPixel(target[i], color);
}

void paintRow(uint32_t* target, uint32_t color, const uint8_t* cover, int count) {
  const Lanes redBlue = Lanes{} + (color & kPairs), alphaGreen = Lanes{} + (color >> 8 & kPairs);
  int i = 0;
  for (; i + kLanes <= count; i += kLanes) {
    Lanes shares{cover[i], cover[i + 1], cover[i + 2], cover[i + 3]};
    // The share goes into both halves, so that alpha fades along with the colours: a cover of 128
    // turns 0xffff0000 into 0x80800000, which blend() can take.
    shares |= shares << 16;
    store(target + i, blend(load(target + i), multiply(redBlue, shares) | multiply(alphaGreen, shares) << 8));
  }
  for (; i < count; ++i) target[i] = blendPixel(target[i], fadePixel(color, cover[i]));
}

void toneRow(uint32_t* pixels, int count, const PixelTone& factors) {
  // Colours are multiplied by their alpha, so they fade with it, too.
  uint32_t r = factors.r * factors.a >> 8, g = factors.g * factors.a >> 8, b = factors.b * factors.a >> 8;
  // The order must match the pairs that kPairs picks: red above blue, alpha above green.
  Lanes redBlue = Lanes{} + (r << 16 | b), alphaGreen = Lanes{} + (uint32_t(factors.a) << 16 | g);
  int i = 0;
  for (; i + kLanes <= count; i += kLanes) store(pixels + i, tone(load(pixels + i), redBlue, alphaGreen, factors.gray));
  if (i == count) return;
  // The last one to three pixels are padded with zeros and toned the same way, so they can't
  // differ from the others. Only they are copied back, which leaves the memory behind the row
  // untouched.
  Lanes rest{};
  std::memcpy(&rest, pixels + i, (count - i) * sizeof(uint32_t));
  rest = tone(rest, redBlue, alphaGreen, factors.gray);
  std::memcpy(pixels + i, &rest, (count - i) * sizeof(uint32_t));
}

uint32_t fadePixel(uint32_t pixel, uint32_t alpha) {
  uint32_t rb = (pixel & kPairs) * alpha + 0x800080, ag = (pixel >> 8 & kPairs) * alpha + 0x800080;
  // The inner mask keeps bits of the upper channel from spilling into the lower one. Alpha and
  // green are already in their upper bytes, so the next line masks them without shifting.
  rb = (rb + (rb >> 8 & kPairs)) >> 8 & kPairs;
  ag = (ag + (ag >> 8 & kPairs)) & ~kPairs;
  return rb | ag;
}

// Follows the same formula and rounding as blend(), so the end of a row looks like the rest of it.
uint32_t blendPixel(uint32_t target, uint32_t source) { return source + fadePixel(target, 255 - (source >> 24)); }

namespace {

// The shares that old pixels have in one new pixel along one direction. They fall off evenly from the new pixel's
// centre.
struct Weights {
  int first;
  std::vector<float> shares;
};

std::vector<Weights> makeWeights(int from, int to, int count) {
  std::vector<Weights> all(count);
  // When enlarging, the reach stays at 1, which mixes neighbouring pixels. When shrinking, it
  // grows with the step, so that no old pixel is passed over.
  float step = float(to - from) / count, reach = std::max(step, 1.f);
  for (int i = 0; i < count; ++i) {
    float center = from + (i + 0.5f) * step;
    // If 4 pixels become 2, the step and reach are 2 and the first centre is 1. Pixels 0 to 2 then
    // get 0.75, 0.75 and 0.25, and after the division by their sum about 0.43, 0.43 and 0.14.
    int first = std::max(from, int(std::ceil(center - reach - 0.5f)));
    int last = std::min(to - 1, int(std::floor(center + reach - 0.5f)));
    Weights& weights = all[i];
    weights.first = first;
    float sum = 0;
    for (int s = first; s <= last; ++s) {
      float share = std::max(0.f, 1 - std::abs(s + 0.5f - center) / reach);
      weights.shares.push_back(share);
      sum += share;
    }
    // Shares are cut off at the borders and rarely add up to 1 by themselves. Without this,
    // colours and alpha would be too strong or too weak.
    for (float& share : weights.shares) share /= sum;
  }
  return all;
}

// The four channels of a pixel.
using FloatPixel = float __attribute__((vector_size(16)));
using BytePixel = uint8_t __attribute__((vector_size(4)));

FloatPixel toFloats(uint32_t pixel) { return __builtin_convertvector(std::bit_cast<BytePixel>(pixel), FloatPixel); }
uint32_t toPixel(FloatPixel channels) {
  // The conversion cuts off fractions, so adding a half rounds. The shares add up to 1, which
  // keeps the channels within a byte.
  return std::bit_cast<uint32_t>(__builtin_convertvector(channels + 0.5f, BytePixel));
}

bool hasPlainRows(const Pixels& source, const PixelBox& box) {
  for (int y = box.top; y < box.bottom; ++y) {
    const uint32_t* row = source.row(y);
    if (!std::all_of(row + box.left, row + box.right, [=](uint32_t pixel) { return pixel == row[box.left]; }))
      return false;
  }
  return true;
}

bool hasEqualRows(const Pixels& source, const PixelBox& box) {
  // The box must have at least one row, which resampleInto() makes sure of.
  const uint32_t* first = source.row(box.top);
  for (int y = box.top + 1; y < box.bottom; ++y) {
    if (!std::equal(first + box.left, first + box.right, source.row(y) + box.left)) return false;
  }
  return true;
}

// Makes each new pixel a weighted sum of the old ones around it.
void smoothInto(Pixels& target, const PixelBox& place, const Pixels& source, const PixelBox& box, bool flipX,
                bool flipY) {
  // Works in two passes, first across and then down. Sums stay in floats between them, so rounding
  // happens only once.
  int width = place.width(), height = place.height();
  std::vector<Weights> columns = makeWeights(box.left, box.right, width);
  std::vector<Weights> rows = makeWeights(box.top, box.bottom, height);
  // Each old row is brought to the new width once, used for the few new rows around it, and dropped.
  std::vector<std::vector<FloatPixel>> squeezed(box.height());
  auto squeeze = [&](int y) -> const std::vector<FloatPixel>& {
    std::vector<FloatPixel>& line = squeezed[y - box.top];
    // A line that isn't empty has been made already, since the width is at least 1.
    if (!line.empty()) return line;
    line.resize(width);
    const uint32_t* pixels = source.row(y);
    for (int x = 0; x < width; ++x) {
      const Weights& weights = columns[x];
      for (size_t i = 0; i < weights.shares.size(); ++i)
        line[x] += toFloats(pixels[weights.first + i]) * weights.shares[i];
    }
    return line;
  };
  std::vector<FloatPixel> sum(width);
  int dropped = box.top;
  for (int y = 0; y < height; ++y) {
    const Weights& weights = rows[y];
    // The first row needed never moves back, so earlier lines can go. Swapping frees their memory,
    // which clear() would keep.
    for (; dropped < weights.first; ++dropped) std::vector<FloatPixel>().swap(squeezed[dropped - box.top]);
    std::fill(sum.begin(), sum.end(), FloatPixel());
    for (size_t i = 0; i < weights.shares.size(); ++i) {
      const std::vector<FloatPixel>& line = squeeze(weights.first + int(i));
      for (int x = 0; x < width; ++x) sum[x] += line[x] * weights.shares[i];
    }
    // Mirroring changes only where a finished pixel is written, so the weights don't depend on it.
    uint32_t* to = target.row(place.top + (flipY ? height - 1 - y : y)) + place.left;
    for (int x = 0; x < width; ++x) to[flipX ? width - 1 - x : x] = toPixel(sum[x]);
  }
}

}  // namespace

Ref<Pixels> resample(const Pixels& source, const PixelBox& part, int width, int height, bool flipX, bool flipY) {
  auto result = make<Pixels>(width, height);
  resampleInto(*result, {0, 0, width, height}, source, part, flipX, flipY);
  return result;
}

void resampleInto(Pixels& target, const PixelBox& place, const Pixels& source, const PixelBox& part, bool flipX,
                  bool flipY) {
  // Only the part is clipped. What remains of it fills the whole place, which must lie inside the
  // target.
  PixelBox box = part.intersection({0, 0, source.width(), source.height()});
  if (box.isEmpty() || place.isEmpty()) return;
  int width = place.width(), height = place.height();
  auto targetRow = [&](int y) { return target.row(place.top + y) + place.left; };
  if (box.width() == width && box.height() == height) {
    for (int y = 0; y < height; ++y) {
      const uint32_t* from = source.row(box.top + (flipY ? height - 1 - y : y)) + box.left;
      if (flipX) {
        std::reverse_copy(from, from + width, targetRow(y));
      } else {
        std::copy(from, from + width, targetRow(y));
      }
    }
  } else if (width > 1 && hasPlainRows(source, box)) {
    // The middles of frames are mostly stripes, for which one column or row is enough.
    Ref<Pixels> column = resample(source, {box.left, box.top, box.left + 1, box.bottom}, 1, height, false, flipY);
    // The column was made with a width of 1, which rules out this branch and so ends the
    // recursion. `flipX` doesn't matter for rows of one colour.
    for (int y = 0; y < height; ++y) std::fill_n(targetRow(y), width, *column->row(y));
  } else if (height > 1 && hasEqualRows(source, box)) {
    // A height of 1 likewise keeps this call from coming back here, and `flipY` changes nothing
    // when all rows are equal.
    Ref<Pixels> row = resample(source, {box.left, box.top, box.right, box.top + 1}, width, 1, flipX, false);
    for (int y = 0; y < height; ++y) std::copy_n(row->row(0), width, targetRow(y));
  } else {
    smoothInto(target, place, source, box, flipX, flipY);
  }
}

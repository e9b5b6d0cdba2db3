#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "foundation/Ref.h"

// A box of whole pixels, rows counted from the top; right and bottom lie outside.
struct PixelBox {
  int left = 0, top = 0, right = 0, bottom = 0;

  int width() const { return right - left; }
  int height() const { return bottom - top; }
  bool isEmpty() const { return left >= right || top >= bottom; }
  bool intersects(const PixelBox& b) const {
    return left < b.right && b.left < right && top < b.bottom && b.top < bottom;
  }
  bool contains(const PixelBox& b) const {
    return left <= b.left && top <= b.top && right >= b.right && bottom >= b.bottom;
  }
  PixelBox intersection(const PixelBox& b) const;
  PixelBox unionWith(const PixelBox& b) const;
  friend bool operator==(const PixelBox&, const PixelBox&) = default;
};

// A picture in memory: premultiplied 0xAARRGGBB, rows from the top.
class Pixels : public Object {
 public:
  Pixels(int width, int height);

  int width() const { return _width; }
  int height() const { return _height; }
  size_t bytes() const { return size_t(_width) * _height * sizeof(uint32_t); }
  uint32_t* row(int y) { return _data.get() + size_t(y) * _width; }
  const uint32_t* row(int y) const { return _data.get() + size_t(y) * _width; }
  // The nearest pixel; nothing lies outside.
  uint32_t at(int x, int y) const;
  void clear(const PixelBox& box, uint32_t color = 0);

  // Where a row is not empty, and a long run without any transparency, which is copied as it is.
  struct Span {
    int left = 0, right = 0, solidLeft = 0, solidRight = 0;
  };
  // Measured when first asked for: the picture must not change afterwards.
  const Span& span(int y) const;
  // The smallest box with all that is not empty.
  const PixelBox& content() const;
  bool isOpaque() const;
  bool isOpaque(const PixelBox& part) const;
  // All pixels alike: such a picture is a colour.
  bool isOneColor() const;

  // What to read where one screen pixel spans that many of the picture's: from two on a smoothed, smaller copy,
  // or the rows between would be skipped. `scale` is multiplied by how large that one is.
  const Pixels& shrunkFor(float pixelsSpanned, float& scale) const;

 private:
  void measure() const;
  const Pixels& half() const;

  int _width, _height;
  struct Free {
    void operator()(uint32_t* data) const;
  };
  std::unique_ptr<uint32_t[], Free> _data;
  mutable std::vector<Span> _spans;
  mutable PixelBox _content;
  mutable bool _opaque = false, _oneColor = false;
  mutable Ref<Pixels> _half;
};

// Memory that a dropped picture frees is kept for the next ones, whichever thread makes them. Fresh memory from
// the system costs more than drawing on it: a third of a new popup's first frame.
void keepFreedMemory();
// For when no next ones are coming.
void giveBackFreedMemory();

// Factors on premultiplied colour and alpha, 256 = 1.
struct PixelTone {
  uint16_t r = 256, g = 256, b = 256, a = 256;
  bool gray = false;
  bool isPlain() const { return *this == PixelTone(); }
  friend bool operator==(const PixelTone&, const PixelTone&) = default;
};

// Draws a row of premultiplied pixels over another one.
void blendRow(uint32_t* target, const uint32_t* source, int count);
// One premultiplied colour over a row.
void blendColor(uint32_t* target, uint32_t color, int count);
// The same by how much of each pixel it covers (0 to 255).
void paintRow(uint32_t* target, uint32_t color, const uint8_t* cover, int count);
// In place.
void toneRow(uint32_t* pixels, int count, const PixelTone& tone);
// Scales colour and alpha by 0 to 255.
uint32_t fadePixel(uint32_t pixel, uint32_t alpha);
uint32_t blendPixel(uint32_t target, uint32_t source);

// The sum of two pixels by their shares, which are 256 at most together.
inline uint32_t mixPixels(uint32_t a, uint32_t shareOfA, uint32_t b, uint32_t shareOfB) {
  constexpr uint64_t kChannels = 0x00ff00ff00ff00ff, kHalves = 0x0080008000800080;
  auto spread = [](uint64_t pixel) { return (pixel | pixel << 24) & kChannels; };
  uint64_t sum = (spread(a) * shareOfA + spread(b) * shareOfB + kHalves) >> 8 & kChannels;
  return uint32_t(sum | sum >> 24);
}
void mixRows(uint32_t* target, const uint32_t* a, uint32_t shareOfA, const uint32_t* b, uint32_t shareOfB, int count);

// A smooth copy of a part in another size, mirrored if asked.
Ref<Pixels> resample(const Pixels& source, const PixelBox& part, int width, int height, bool flipX, bool flipY);
// The same into a box of another picture.
void resampleInto(Pixels& target, const PixelBox& place, const Pixels& source, const PixelBox& part, bool flipX = false,
                  bool flipY = false);

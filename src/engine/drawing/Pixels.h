#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "foundation/Ref.h"

// A box of whole pixels. Rows count from the top, and `right` and `bottom` are the first ones outside.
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

// A picture in memory. Its pixels are 0xAARRGGBB with the colours multiplied by the alpha, in rows from the top.
class Pixels : public Object {
 public:
  Pixels(int width, int height);

  int width() const { return _width; }
  int height() const { return _height; }
  size_t bytes() const { return size_t(_width) * _height * sizeof(uint32_t); }
  uint32_t* row(int y) { return _data.get() + size_t(y) * _width; }
  const uint32_t* row(int y) const { return _data.get() + size_t(y) * _width; }
  // Returns 0 outside the picture.
  uint32_t at(int x, int y) const;
  void clear(const PixelBox& box, uint32_t color = 0);

  // Where a row isn't empty, and where it has a long run without any transparency, which can be copied as it is.
  struct Span {
    int left = 0, right = 0, solidLeft = 0, solidRight = 0;
  };
  // This and the following methods measure the picture at the first call, so it mustn't change afterwards.
  const Span& span(int y) const;
  // Returns the smallest box around all that isn't empty.
  const PixelBox& content() const;
  bool isOpaque() const;
  bool isOpaque(const PixelBox& part) const;
  // True if all pixels are equal.
  bool isOneColor() const;

  // Returns the pixels to read if one screen pixel spans `pixelsSpanned` of them. From 2 on, this is a smoothed,
  // smaller copy, or the pixels between would be skipped. `scale` is multiplied by the copy's scale, such as a half.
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

// Makes the program keep the memory of dropped pictures for the next ones, whichever thread makes them. Fresh memory
// from the system costs more than drawing on it: a third of a new popup's first frame.
void keepFreedMemory();
// Gives the kept memory back to the system, for when no new pictures are expected.
void giveBackFreedMemory();

// Factors for the colours and the alpha of a picture's pixels; 256 stands for 1.
struct PixelTone {
  uint16_t r = 256, g = 256, b = 256, a = 256;
  bool gray = false;
  bool isPlain() const { return *this == PixelTone(); }
  friend bool operator==(const PixelTone&, const PixelTone&) = default;
};

// Draws a row of pixels over another one.
void blendRow(uint32_t* target, const uint32_t* source, int count);
// Draws one colour over a row.
void blendColor(uint32_t* target, uint32_t color, int count);
// Like `blendColor`, but `cover` says how much of each pixel the colour covers, from 0 to 255.
void paintRow(uint32_t* target, uint32_t color, const uint8_t* cover, int count);
// Applies the factors to a row of pixels.
void toneRow(uint32_t* pixels, int count, const PixelTone& tone);
// Multiplies colour and alpha by `alpha`, where 255 stands for 1.
uint32_t fadePixel(uint32_t pixel, uint32_t alpha);
uint32_t blendPixel(uint32_t target, uint32_t source);

// Returns the sum of two pixels by their shares in 256ths, which together are 256 at most.
inline uint32_t mixPixels(uint32_t a, uint32_t shareOfA, uint32_t b, uint32_t shareOfB) {
  constexpr uint64_t kChannels = 0x00ff00ff00ff00ff, kHalves = 0x0080008000800080;
  auto spread = [](uint64_t pixel) { return (pixel | pixel << 24) & kChannels; };
  uint64_t sum = (spread(a) * shareOfA + spread(b) * shareOfB + kHalves) >> 8 & kChannels;
  return uint32_t(sum | sum >> 24);
}
void mixRows(uint32_t* target, const uint32_t* a, uint32_t shareOfA, const uint32_t* b, uint32_t shareOfB, int count);

// Returns a smooth copy of a part of the picture in another size, mirrored if asked.
Ref<Pixels> resample(const Pixels& source, const PixelBox& part, int width, int height, bool flipX, bool flipY);
// Like `resample`, but writes into a box of another picture.
void resampleInto(Pixels& target, const PixelBox& place, const Pixels& source, const PixelBox& part, bool flipX = false,
                  bool flipY = false);

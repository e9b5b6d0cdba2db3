#include "engine/drawing/UprightSampler.h"

#include <algorithm>
#include <cmath>

// How places on the screen lead to places in the picture, along one direction. A frame needs a step between: the shown
// place, which lies in the frame as if its picture had been stretched already.
struct UprightSampler::Axis {
  float step, start;          // from screen pixels to shown places
  float low, high;            // the first and the last shown place
  int middleLow, middleHigh;  // the part of a frame's picture that is stretched; empty for other pictures
  int length;                 // of the picture

  bool isFrame() const { return middleLow < middleHigh; }

  // `scale` and `scaledLength` are those of the copy from `Pixels::shrunkFor`, which is read.
  std::vector<Tap> findTaps(int from, int to, float scale, int scaledLength) const {
    std::vector<Tap> taps;
    taps.reserve(to - from);
    for (int pixel = from; pixel < to; ++pixel) {
      float shown = start + step * (pixel + 0.5f);
      auto inside = [this](float distance) { return std::clamp(distance / std::abs(step) + 0.5f, 0.f, 1.f); };
      float cover = std::max(inside(shown - low) + inside(high - shown) - 1, 0.f);
      Place place = findPlace(shown);
      int least = std::clamp(int(place.least * scale), 0, scaledLength - 1);
      int most = std::clamp(int(std::ceil(place.most * scale)) - 1, least, scaledLength - 1);
      float at = std::clamp(place.at * scale - 0.5f, float(least), float(most));
      int first = int(at);
      auto both = uint32_t(cover * 256 + 0.5f), second = uint32_t((at - first) * both + 0.5f);
      taps.push_back({first, std::min(first + 1, most), both - second, second});
    }
    return taps;
  }

 private:
  // A place in the picture, and the range whose pixels may be mixed there.
  struct Place {
    float at, least, most;
  };

  Place findPlace(float shown) const {
    if (!isFrame()) return {shown, low, high};
    float middleEnd = high - (length - middleHigh);
    if (shown < middleLow) return {shown, 0, float(length)};
    if (shown >= middleEnd) return {shown - middleEnd + middleHigh, 0, float(length)};
    float share = (shown - middleLow) / (middleEnd - middleLow);
    return {middleLow + share * (middleHigh - middleLow), float(middleLow), float(middleHigh)};
  }
};

UprightSampler::UprightSampler(const DrawCommand& command, const PixelBox& clip)
    : _pixels(command.pixels.get()), _top(clip.top) {
  const Affine& way = command.toPicture;
  const Rect& part = command.part;
  const PixelBox& middle = command.middle;
  Axis across{way.a, way.tx, part.x, part.right(), middle.left, middle.right, _pixels->width()};
  Axis down{way.d, way.ty, part.y, part.top(), middle.top, middle.bottom, _pixels->height()};
  float scale = 1;
  _pixels = &_pixels->shrunkFor(std::max(std::abs(way.a), std::abs(way.d)), scale);
  _columns = across.findTaps(clip.left, clip.right, scale, _pixels->width());
  _rows = down.findTaps(clip.top, clip.bottom, scale, _pixels->height());

  auto isStretched = [&](const Tap& tap) {
    return tap.firstShare + tap.secondShare == 256 && tap.first >= middle.left * scale &&
           tap.second < middle.right * scale;
  };
  auto first = std::find_if(_columns.begin(), _columns.end(), isStretched);
  _stretched = {first, std::find_if_not(first, _columns.end(), isStretched)};
}

void UprightSampler::read(int y, uint32_t* to) {
  const Tap& tap = _rows[y - _top];
  const uint32_t* upper = widen(tap.first, tap.second);
  const uint32_t* lower = tap.secondShare > 0 ? widen(tap.second, tap.first) : upper;
  mixRows(to, upper, tap.firstShare, lower, tap.secondShare, int(_columns.size()));
}

// True if the row has one colour from the left of a frame's middle to its right, as in most frames.
bool UprightSampler::isStripe(const uint32_t* row) const {
  if (_stretched.empty()) return false;
  auto [left, right] = std::minmax(
      {_stretched.front().first, _stretched.front().second, _stretched.back().first, _stretched.back().second});
  return std::equal(row + left, row + right, row + left + 1);
}

// Returns a row of the picture in its width on the screen. Two such rows are held. A new one replaces the one that
// isn't `kept`.
const uint32_t* UprightSampler::widen(int row, int kept) {
  for (const WideRow& wide : _wide) {
    if (wide.number == row) return wide.pixels.data();
  }
  WideRow& wide = _wide[_wide[0].number == kept];
  wide.number = row;
  wide.pixels.resize(_columns.size());
  const uint32_t* source = _pixels->row(row);
  uint32_t* to = wide.pixels.data();
  auto mix = [&](const Tap* tap, const Tap* end) {
    for (; tap != end; ++tap)
      *to++ = mixPixels(source[tap->first], tap->firstShare, source[tap->second], tap->secondShare);
  };
  const Tap* next = _columns.data();
  if (isStripe(source)) {
    mix(next, _stretched.data());
    to = std::fill_n(to, _stretched.size(), source[_stretched[0].first]);
    next = _stretched.data() + _stretched.size();
  }
  mix(next, _columns.data() + _columns.size());
  return wide.pixels.data();
}

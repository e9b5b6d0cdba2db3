#include "engine/drawing/DrawCommand.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <optional>

#include "engine/drawing/UprightSampler.h"

namespace {

using Kind = DrawCommand::Kind;

// Where commands draw: the screen, or the layer of a mask, whose upper left corner lies at (left, top) on the screen.
struct Layer {
  Pixels* pixels;
  int left, top;
  uint32_t* at(int x, int y) const { return pixels->row(y - top) + (x - left); }
};

constexpr int kRowPart = 256;

void copy(const Layer& layer, const DrawCommand& command, const PixelBox& clip) {
  const Pixels& pixels = *command.pixels;
  bool plain = command.tone.isPlain();
  for (int y = clip.top; y < clip.bottom; ++y) {
    const Pixels::Span& span = pixels.span(y - command.y);
    int left = std::max(clip.left, command.x + span.left), right = std::min(clip.right, command.x + span.right);
    const uint32_t* source = pixels.row(y - command.y) - command.x;
    uint32_t* target = layer.at(0, y);
    if (plain) {
      int solidLeft = std::clamp(command.x + span.solidLeft, left, std::max(left, right));
      int solidRight = std::clamp(command.x + span.solidRight, solidLeft, std::max(solidLeft, right));
      blendRow(target + left, source + left, solidLeft - left);
      std::copy(source + solidLeft, source + solidRight, target + solidLeft);
      blendRow(target + solidRight, source + solidRight, right - solidRight);
      continue;
    }
    std::array<uint32_t, kRowPart> part;
    for (int x = left; x < right; x += kRowPart) {
      int count = std::min(kRowPart, right - x);
      std::copy(source + x, source + x + count, part.begin());
      toneRow(part.data(), count, command.tone);
      blendRow(target + x, part.data(), count);
    }
  }
}

void fill(const Layer& layer, const DrawCommand& command, const PixelBox& clip) {
  for (int y = clip.top; y < clip.bottom; ++y) blendColor(layer.at(clip.left, y), command.color, clip.width());
}

// Reads a turned, skewed or scaled picture along the rows of the screen. It is smooth inside and has soft edges.
class Sampler {
 public:
  explicit Sampler(const DrawCommand& command)
      : _pixels(command.pixels.get()), _step(command.toPicture), _part(command.part) {
    float scale = 1;
    _pixels = &_pixels->shrunkFor(std::max(std::hypot(_step.a, _step.b), std::hypot(_step.c, _step.d)), scale);
    _step = Affine{scale, 0, 0, scale, 0, 0} * _step;
    _part = {_part.x * scale, _part.y * scale, _part.width * scale, _part.height * scale};
    _softX = std::max(std::hypot(_step.a, _step.c), 1e-6f);
    _softY = std::max(std::hypot(_step.b, _step.d), 1e-6f);
    _left = int(std::floor(_part.x)), _top = int(std::floor(_part.y));
    _right = std::min(_pixels->width(), int(std::ceil(_part.right()))) - 1;
    _bottom = std::min(_pixels->height(), int(std::ceil(_part.top()))) - 1;
  }

  // Narrows the range to the pixels of that screen row that the picture touches.
  void findRange(int y, int& left, int& right) const {
    Vec2 start = _step.apply({0.5f, y + 0.5f});
    narrow(start.x, _step.a, _part.x - _softX / 2, _part.right() + _softX / 2, left, right);
    narrow(start.y, _step.b, _part.y - _softY / 2, _part.top() + _softY / 2, left, right);
  }

  void read(int x, int y, int count, uint32_t* to) const {
    int insideLeft = x, insideRight = x + count;
    findInside(y, insideLeft, insideRight);
    if (insideLeft >= insideRight) return readEdge(x, x + count, y, to);
    readEdge(x, insideLeft, y, to);
    readInside(insideLeft, insideRight, y, to + (insideLeft - x));
    readEdge(insideRight, x + count, y, to + (insideRight - x));
  }

 private:
  static constexpr int kFar = 1 << 20;
  static constexpr float kDrift = 0.25f;

  static void narrow(float start, float step, float low, float high, int& left, int& right) {
    if (low >= high || std::abs(step) < 1e-7f) {
      if (start <= low || start >= high) right = left;
      return;
    }
    float a = (low - start) / step, b = (high - start) / step;
    if (a > b) std::swap(a, b);
    left = std::max(left, int(std::clamp(std::floor(a), -float(kFar), float(kFar))));
    right = std::min(right, int(std::clamp(std::ceil(b), -float(kFar), float(kFar))) + 1);
  }

  // Narrows the range to the screen pixels that the picture covers wholly, and at which it has neighbours on all sides.
  // `readInside` counts in 65536ths, and its error adds up to less than `kDrift` over the widest window.
  void findInside(int y, int& left, int& right) const {
    Vec2 start = _step.apply({0.5f, y + 0.5f});
    float edgeX = std::max(_softX / 2, 0.5f) + kDrift, edgeY = std::max(_softY / 2, 0.5f) + kDrift;
    int insideLeft = -kFar, insideRight = kFar;
    narrow(start.x, _step.a, _left + edgeX, _right + 1 - edgeX, insideLeft, insideRight);
    narrow(start.y, _step.b, _top + edgeY, _bottom + 1 - edgeY, insideLeft, insideRight);
    // `narrow` rounds outwards, so two pixels are taken off at each end.
    left = std::max(left, insideLeft + 2);
    right = std::min(right, insideRight - 2);
  }

  void readEdge(int x, int end, int y, uint32_t* to) const {
    for (; x < end; ++x, ++to) {
      Vec2 p = _step.apply({x + 0.5f, y + 0.5f});
      float cover = std::min(std::min(p.x - _part.x, _part.right() - p.x) / _softX,
                             std::min(p.y - _part.y, _part.top() - p.y) / _softY) +
                    0.5f;
      if (cover <= 0) {
        *to = 0;
        continue;
      }
      int fx = int((p.x - 0.5f) * 256), fy = int((p.y - 0.5f) * 256);
      int x0 = std::clamp(fx >> 8, _left, _right), x1 = std::clamp((fx >> 8) + 1, _left, _right);
      const uint32_t* upper = _pixels->row(std::clamp(fy >> 8, _top, _bottom));
      const uint32_t* lower = _pixels->row(std::clamp((fy >> 8) + 1, _top, _bottom));
      uint32_t above[] = {upper[x0], upper[x1]}, below[] = {lower[x0], lower[x1]};
      uint32_t pixel = (above[0] | above[1] | below[0] | below[1]) == 0 ? 0 : mix(above, below, fx & 255, fy & 255);
      *to = cover < 1 ? fadePixel(pixel, uint32_t(cover * 255)) : pixel;
    }
  }

  void readInside(int x, int end, int y, uint32_t* to) const {
    // The steps count from the screen's left edge, so that a part of a row looks the same as in the whole row.
    Vec2 start = _step.apply({0.5f, y + 0.5f});
    int64_t stepX = int64_t(_step.a * 65536), stepY = int64_t(_step.b * 65536);
    int64_t fx = int64_t((start.x - 0.5f) * 65536) + x * stepX, fy = int64_t((start.y - 0.5f) * 65536) + x * stepY;
    const uint32_t* first = _pixels->row(0);
    ptrdiff_t width = _pixels->width();
    for (; x < end; ++x, fx += stepX, fy += stepY) {
      const uint32_t* above = first + (fy >> 16) * width + (fx >> 16);
      // Most areas of a drawing have one colour, or are empty.
      const bool isFlat = ((above[0] ^ above[1]) | (above[0] ^ above[width]) | (above[0] ^ above[width + 1])) == 0;
      *to++ = isFlat ? above[0] : mix(above, above + width, fx >> 8 & 255, fy >> 8 & 255);
    }
  }

  // Returns the mixture of two neighbours and the two pixels below them. `right` and `down` are the distance from the
  // first pixel in 256ths.
  static uint32_t mix(const uint32_t* above, const uint32_t* below, uint32_t right, uint32_t down) {
    Channels column = (load(above) * uint16_t(256 - down) + load(below) * uint16_t(down) + kHalf) >> 8;
    Channels both = column * (kLeftPixel + kTowardsRight * uint16_t(right));
    Channels sum = (both + __builtin_shufflevector(both, both, 4, 5, 6, 7, 0, 1, 2, 3) + kHalf) >> 8;
    Bytes packed = __builtin_convertvector(sum, Bytes);
    uint32_t pixel;
    std::memcpy(&pixel, &packed, sizeof pixel);
    return pixel;
  }

  // The channels of two neighbouring pixels, with 16 bits for each.
  using Channels = uint16_t __attribute__((vector_size(16)));
  using Bytes = uint8_t __attribute__((vector_size(8)));
  static constexpr uint16_t kHalf = 128;
  static constexpr Channels kLeftPixel = {256, 256, 256, 256};
  static constexpr Channels kTowardsRight = {0xffff, 0xffff, 0xffff, 0xffff, 1, 1, 1, 1};

  static Channels load(const uint32_t* pixels) {
    Bytes bytes;
    std::memcpy(&bytes, pixels, sizeof bytes);
    return __builtin_convertvector(bytes, Channels);
  }

  const Pixels* _pixels;
  Affine _step;
  Rect _part;            // rows count from the top, so "top()" is its lower end
  float _softX, _softY;  // how many of the picture's pixels a screen pixel spans
  int _left, _top, _right, _bottom;
};

// Returns how much of the pixel at `p` lies clockwise of the ray, from 0 to 1.
float coverBeside(Vec2 ray, Vec2 p) { return std::clamp(ray.x * p.y - ray.y * p.x + 0.5f, 0.f, 1.f); }

void cutSector(const DrawCommand& command, int x, int y, int count, uint32_t* pixels) {
  for (int i = 0; i < count; ++i) {
    Vec2 p = Vec2{x + i + 0.5f, y + 0.5f} - command.center;
    float after = coverBeside(command.from, p), before = 1 - coverBeside(command.to, p);
    float cover = command.isWide ? std::max(after, before) : std::min(after, before);
    pixels[i] = fadePixel(pixels[i], uint32_t(cover * 255 + 0.5f));
  }
}

void drawTransformed(const Layer& layer, const DrawCommand& command, const PixelBox& clip) {
  Sampler sampler(command);
  std::array<uint32_t, kRowPart> part;
  for (int y = clip.top; y < clip.bottom; ++y) {
    int left = clip.left, right = clip.right;
    sampler.findRange(y, left, right);
    for (int x = left; x < right; x += kRowPart) {
      int count = std::min(kRowPart, right - x);
      sampler.read(x, y, count, part.data());
      if (command.kind == Kind::kSector) cutSector(command, x, y, count, part.data());
      if (!command.tone.isPlain()) toneRow(part.data(), count, command.tone);
      blendRow(layer.at(x, y), part.data(), count);
    }
  }
}

// Draws the finished layer of a mask onto the one below, as far as the mask shows it.
void putMasked(const Layer& below, const Layer& layer, const DrawCommand& mask, const PixelBox& clip) {
  Sampler sampler(mask);
  std::vector<uint32_t> cut(clip.width());
  for (int y = clip.top; y < clip.bottom; ++y) {
    std::fill(cut.begin(), cut.end(), 0);
    int left = clip.left, right = clip.right;
    sampler.findRange(y, left, right);
    if (left < right) sampler.read(left, y, right - left, cut.data() + (left - clip.left));
    uint32_t* content = layer.at(clip.left, y);
    for (int i = 0; i < clip.width(); ++i) {
      uint32_t alpha = cut[i] >> 24;
      content[i] = fadePixel(content[i], mask.inverted ? 255 - alpha : alpha);
    }
    blendRow(below.at(clip.left, y), content, clip.width());
  }
}

int64_t area(const PixelBox& box) { return box.isEmpty() ? 0 : int64_t(box.width()) * box.height(); }

// Returns the part of the screen where the stretched middle of a frame hides everything behind it. Empty if there is
// none.
PixelBox findSolidMiddle(const DrawCommand& frame) {
  const PixelBox& middle = frame.middle;
  if (middle.isEmpty() || std::max(std::abs(frame.toPicture.a), std::abs(frame.toPicture.d)) >= 2) return {};
  if (!frame.pixels->isOpaque(middle)) return {};
  Rect inside{float(middle.left), float(middle.top), frame.part.width - (frame.pixels->width() - middle.width()),
              frame.part.height - (frame.pixels->height() - middle.height())};
  Rect place = frame.toPicture.inverse().applyToBox(inside);
  return frame.box.intersection({int(std::ceil(place.x)) + 1, int(std::ceil(place.y)) + 1,
                                 int(std::floor(place.right())) - 1, int(std::floor(place.top())) - 1});
}

// Returns the part of the screen where the command hides everything that was drawn before it. Empty if there is none.
PixelBox findSolid(const DrawCommand& command) {
  if (command.tone.a < 256) return {};
  switch (command.kind) {
    case Kind::kFill: return command.color >> 24 == 255 ? command.box : PixelBox();
    case Kind::kCopy: return command.pixels->isOpaque() ? command.box : PixelBox();
    case Kind::kUpright: return findSolidMiddle(command);
    default: return {};
  }
}

// The last command that hides all of a box, or a part of it that is large enough to be drawn separately, such as a
// popup's ground.
struct Cover {
  size_t command;
  PixelBox box;
};

std::optional<Cover> findCover(const std::vector<DrawCommand>& commands, const PixelBox& box) {
  constexpr int64_t kLargePart = 30000;
  const int64_t least = std::min(area(box), kLargePart);
  int masks = 0;
  for (size_t i = commands.size(); i-- > 0;) {
    const DrawCommand& command = commands[i];
    masks += (command.kind == Kind::kPopMask) - (command.kind == Kind::kPushMask);
    if (masks > 0 || area(command.box.intersection(box)) < least) continue;
    if (PixelBox solid = findSolid(command).intersection(box); area(solid) >= least) return Cover{i, solid};
  }
  return {};
}

void drawUpright(const Layer& layer, const DrawCommand& command, const PixelBox& clip) {
  UprightSampler sampler(command, clip);
  if (command.tone.isPlain() && findSolid(command).contains(clip)) {
    for (int y = clip.top; y < clip.bottom; ++y) sampler.read(y, layer.at(clip.left, y));
    return;
  }
  std::vector<uint32_t> row(clip.width());
  for (int y = clip.top; y < clip.bottom; ++y) {
    sampler.read(y, row.data());
    if (!command.tone.isPlain()) toneRow(row.data(), clip.width(), command.tone);
    blendRow(layer.at(clip.left, y), row.data(), clip.width());
  }
}

void drawFrom(size_t start, Pixels& target, const PixelBox& box, const std::vector<DrawCommand>& commands) {
  std::vector<Layer> layers{{&target, 0, 0}};
  std::vector<Ref<Pixels>> masked;
  for (size_t i = start; i < commands.size(); ++i) {
    const DrawCommand& command = commands[i];
    PixelBox clip = command.box.intersection(box);
    if (clip.isEmpty()) continue;
    switch (command.kind) {
      case Kind::kCopy: copy(layers.back(), command, clip); break;
      case Kind::kFill: fill(layers.back(), command, clip); break;
      case Kind::kUpright: drawUpright(layers.back(), command, clip); break;
      case Kind::kTransformed:
      case Kind::kSector: drawTransformed(layers.back(), command, clip); break;
      case Kind::kPushMask:
        masked.push_back(make<Pixels>(clip.width(), clip.height()));
        layers.push_back({masked.back().get(), clip.left, clip.top});
        break;
      case Kind::kPopMask: {
        Layer layer = layers.back();
        layers.pop_back();
        putMasked(layers.back(), layer, command, clip);
        masked.pop_back();
        break;
      }
    }
  }
}

}  // namespace

void drawCommands(Pixels& target, const PixelBox& box, const std::vector<DrawCommand>& commands) {
  if (box.isEmpty()) return;
  std::optional<Cover> cover = findCover(commands, box);
  if (!cover) {
    target.clear(box, 0xff000000);
    return drawFrom(0, target, box, commands);
  }
  const PixelBox& inside = cover->box;
  drawFrom(cover->command, target, inside, commands);
  for (const PixelBox& beside :
       {PixelBox{box.left, box.top, box.right, inside.top}, PixelBox{box.left, inside.top, inside.left, inside.bottom},
        PixelBox{inside.right, inside.top, box.right, inside.bottom},
        PixelBox{box.left, inside.bottom, box.right, box.bottom}})
    drawCommands(target, beside, commands);
}

namespace {

constexpr size_t kMostBoxes = 12;
// How many commands ahead `findChanges` looks for the end of a group that was inserted or removed.
constexpr size_t kLookAhead = 24;

// Collects the boxes to draw anew. Neighbouring boxes are joined if that adds little to draw.
class Changes {
 public:
  explicit Changes(const PixelBox& screen) : _screen(screen) {}

  void add(const PixelBox& changed) {
    PixelBox box = changed.intersection(_screen);
    if (box.isEmpty()) return;
    for (size_t i = 0; i < _boxes.size();) {
      PixelBox both = _boxes[i].unionWith(box);
      if (area(both) <= area(_boxes[i]) + area(box) + kSlack) {
        box = both;
        _boxes.erase(_boxes.begin() + i);
        i = 0;
      } else {
        ++i;
      }
    }
    _boxes.push_back(box);
    if (_boxes.size() > kMostBoxes) joinNearest();
  }

  bool isNearlyAll() const {
    int64_t sum = 0;
    for (const PixelBox& box : _boxes) sum += area(box);
    return sum * 10 > area(_screen) * 8;
  }

  std::vector<PixelBox> take() { return std::move(_boxes); }

 private:
  static constexpr int64_t kSlack = 1024;

  void joinNearest() {
    size_t first = 0, second = 1;
    int64_t least = INT64_MAX;
    for (size_t i = 0; i < _boxes.size(); ++i) {
      for (size_t j = i + 1; j < _boxes.size(); ++j) {
        int64_t waste = area(_boxes[i].unionWith(_boxes[j])) - area(_boxes[i]) - area(_boxes[j]);
        if (waste < least) least = waste, first = i, second = j;
      }
    }
    _boxes[first] = _boxes[first].unionWith(_boxes[second]);
    _boxes.erase(_boxes.begin() + second);
  }

  PixelBox _screen;
  std::vector<PixelBox> _boxes;
};

}  // namespace

std::vector<PixelBox> findChanges(const std::vector<DrawCommand>& before, const std::vector<DrawCommand>& now,
                                  const PixelBox& screen) {
  Changes changes(screen);
  size_t oldEnd = before.size(), newEnd = now.size(), i = 0, j = 0;
  while (i < oldEnd && j < newEnd && before[i] == now[j]) ++i, ++j;
  while (oldEnd > i && newEnd > j && before[oldEnd - 1] == now[newEnd - 1]) --oldEnd, --newEnd;

  while (i < oldEnd || j < newEnd) {
    if (i < oldEnd && j < newEnd && before[i] == now[j]) {
      ++i, ++j;
      continue;
    }
    // Looks for the next two commands that are equal. Those before them have appeared or gone.
    size_t removed = 1, added = 1;
    for (size_t ahead = 1; ahead < kLookAhead; ++ahead) {
      if (i < oldEnd && j + ahead < newEnd && before[i] == now[j + ahead]) {
        removed = 0, added = ahead;
        break;
      }
      if (j < newEnd && i + ahead < oldEnd && before[i + ahead] == now[j]) {
        removed = ahead, added = 0;
        break;
      }
    }
    for (; removed > 0 && i < oldEnd; --removed) changes.add(before[i++].box);
    for (; added > 0 && j < newEnd; --added) changes.add(now[j++].box);
    if (changes.isNearlyAll()) return {screen};
  }
  return changes.take();
}

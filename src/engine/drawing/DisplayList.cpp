#include "engine/drawing/DisplayList.h"

#include <cmath>

#include "engine/drawing/PixelPicture.h"

namespace {

using Kind = DrawCommand::Kind;

// Closer than this to whole pixels counts as whole.
constexpr float kNearlyWhole = 0.02f;

int roundToPixel(float place) { return int(std::floor(place + 0.5f)); }

PixelBox roundBox(const Rect& box) {
  return {roundToPixel(box.x), roundToPixel(box.y), roundToPixel(box.right()), roundToPixel(box.top())};
}

PixelBox boxAround(const Rect& box) {
  return {int(std::floor(box.x)), int(std::floor(box.y)), int(std::ceil(box.right())), int(std::ceil(box.top()))};
}

uint32_t toPixel(const Color& color) {
  auto channel = [&](float value, float scale) { return uint32_t(std::clamp(value, 0.f, 255.f) * scale + 0.5f); };
  float alpha = std::clamp(color.a, 0.f, 255.f) / 255;
  return channel(color.a, 1) << 24 | channel(color.r, alpha) << 16 | channel(color.g, alpha) << 8 |
         channel(color.b, alpha);
}

uint16_t factor(float value) { return uint16_t(std::clamp(value, 0.f, 1.f) * 256 + 0.5f); }

// From the picture's pixels (rows from the top) to the box that it fills (y upwards).
Affine pictureToBox(const Rect& part, const Rect& target, bool flipX, bool flipY) {
  float x = target.width / part.width, y = target.height / part.height;
  Affine affine{flipX ? -x : x, 0, 0, flipY ? y : -y, 0, 0};
  affine.tx = (flipX ? target.right() : target.x) - affine.a * part.x;
  affine.ty = (flipY ? target.y : target.top()) - affine.d * part.y;
  return affine;
}

Ref<Pixels> makePixel(uint32_t color) {
  auto pixel = make<Pixels>(1, 1);
  *pixel->row(0) = color;
  return pixel;
}

const PixelPicture& asPixels(const Picture& picture) { return static_cast<const PixelPicture&>(picture); }

}  // namespace

DisplayList::DisplayList(float pixelsPerPoint, int width, int height)
    : _view{pixelsPerPoint, 0, 0, -pixelsPerPoint, 0, float(height)},
      _pixelsPerPoint(pixelsPerPoint),
      _clips{{0, 0, width, height}} {}

void DisplayList::clear() {
  _commands.clear();
  _wantsFinerFrame = false;
}

PixelTone DisplayList::pixelTone() const {
  return {factor(tone.factors.r), factor(tone.factors.g), factor(tone.factors.b), factor(tone.factors.a), tone.gray};
}

void DisplayList::add(DrawCommand&& command) {
  command.box = command.box.intersection(_clips.back());
  if (!command.box.isEmpty()) _commands.push_back(std::move(command));
}

void DisplayList::placeTransformed(DrawCommand& command, const Affine& pictureToScreen, const Rect& part) {
  command.part = part;
  command.toPicture = pictureToScreen.inverse();
  command.box = boxAround(pictureToScreen.applyToBox(part));
}

void DisplayList::drawPicture(const Picture& picture, const Rect& source, const Rect& target, bool flipX, bool flipY) {
  const Ref<Pixels>& pixels = asPixels(picture).getPixels();
  if (tone.factors.a <= 0 || target.width <= 0 || target.height <= 0 || pixels->width() == 0 || pixels->height() == 0)
    return;
  Rect part{0, 0, float(pixels->width()), float(pixels->height())};
  if (source.width > 0 && source.height > 0) {
    float x = part.width / picture.getSize().width, y = part.height / picture.getSize().height;
    part = part.intersection({source.x * x, source.y * y, source.width * x, source.height * y});
    if (part.width <= 0 || part.height <= 0) return;
  }

  Affine affine = toScreen() * pictureToBox(part, target, flipX, flipY);
  Rect place = affine.applyToBox(part);
  if (!boxAround(place).intersects(_clips.back())) return;

  DrawCommand command;
  command.tone = pixelTone();
  if (!affine.isUpright()) {
    command.kind = Kind::kTransformed;
    command.pixels = pixels;
    placeTransformed(command, affine, part);
    return add(std::move(command));
  }
  if (pixels->isOneColor()) {
    command.kind = Kind::kFill;
    command.box = roundBox(place);
    command.color = pixels->at(0, 0);
    toneRow(&command.color, 1, command.tone);
    command.tone = {};
    return add(std::move(command));
  }

  command.x = roundToPixel(place.x);
  command.y = roundToPixel(place.y);
  bool isMirrored = affine.a < 0 || affine.d < 0;
  if (!isMirrored && std::abs(place.width - part.width) < kNearlyWhole &&
      std::abs(place.height - part.height) < kNearlyWhole) {
    command.pixels = pixels;
    command.box = {command.x, command.y, command.x + roundToPixel(part.width), command.y + roundToPixel(part.height)};
    command.x -= roundToPixel(part.x);
    command.y -= roundToPixel(part.y);
    return add(std::move(command));
  }
  command.pixels = asPixels(picture).findForm({roundBox(part), place.width, place.height, affine.a < 0, affine.d < 0});
  if (command.pixels) {
    command.box = {command.x, command.y, command.x + command.pixels->width(), command.y + command.pixels->height()};
  } else {
    _wantsFinerFrame = true;
    command.kind = Kind::kTransformed;
    command.pixels = pixels;
    command.x = command.y = 0;
    placeTransformed(command, affine, part);
  }
  add(std::move(command));
}

void DisplayList::drawNineSlice(const Picture& picture, const Rect& cap, const Rect& target) {
  if (tone.factors.a <= 0 || target.width <= 0 || target.height <= 0) return;
  if (!boxAround(toScreen().applyToBox(target)).intersects(_clips.back())) return;
  Ref<PixelPicture> frame = asPixels(picture).findFrame(cap, {target.width, target.height}, _pixelsPerPoint);
  drawPicture(*frame, {}, target, false, false);
}

void DisplayList::fillBox(const Rect& target, Color color) {
  Affine affine = toScreen();
  DrawCommand command;
  command.color = toPixel(color);
  command.tone = pixelTone();
  if (command.color >> 24 == 0 || command.tone.a == 0) return;
  if (affine.isUpright()) {
    command.kind = Kind::kFill;
    command.box = roundBox(affine.applyToBox(target));
    toneRow(&command.color, 1, command.tone);
    command.tone = {};
    return add(std::move(command));
  }
  static const Ref<Pixels> white = makePixel(0xffffffff);
  command.kind = Kind::kTransformed;
  command.pixels = white;
  command.tone.r = uint16_t(command.tone.r * std::clamp(color.r, 0.f, 255.f) / 255);
  command.tone.g = uint16_t(command.tone.g * std::clamp(color.g, 0.f, 255.f) / 255);
  command.tone.b = uint16_t(command.tone.b * std::clamp(color.b, 0.f, 255.f) / 255);
  command.tone.a = uint16_t(command.tone.a * std::clamp(color.a, 0.f, 255.f) / 255);
  command.color = 0;
  placeTransformed(command, affine * pictureToBox({0, 0, 1, 1}, target, false, false), {0, 0, 1, 1});
  add(std::move(command));
}

void DisplayList::drawSector(const Picture& picture, const Rect& target, float from, float to) {
  if (to - from >= 1) return drawPicture(picture, {}, target, false, false);
  if (to <= from || tone.factors.a <= 0) return;
  DrawCommand command;
  command.kind = Kind::kSector;
  command.tone = pixelTone();
  command.pixels = asPixels(picture).getPixels();
  Rect part{0, 0, float(command.pixels->width()), float(command.pixels->height())};
  placeTransformed(command, toScreen() * pictureToBox(part, target, false, false), part);

  Affine affine = toScreen();
  command.center = affine.apply({target.x + target.width / 2, target.y + target.height / 2});
  auto ray = [&](float turns) {
    float angle = turns * 2 * float(M_PI);
    Vec2 direction{affine.a * std::sin(angle) + affine.c * std::cos(angle),
                   affine.b * std::sin(angle) + affine.d * std::cos(angle)};
    return direction * (1 / std::max(std::hypot(direction.x, direction.y), 1e-6f));
  };
  command.from = ray(from);
  command.to = ray(to);
  command.isWide = to - from > 0.5f;
  if (affine.a * affine.d - affine.b * affine.c > 0) std::swap(command.from, command.to);  // mirrored
  add(std::move(command));
}

void DisplayList::pushClip(const Rect& box) {
  PixelBox clip = roundBox(toScreen().applyToBox(box)).intersection(_clips.back());
  if (clip.isEmpty()) clip = {clip.left, clip.top, clip.left, clip.top};
  _clips.push_back(clip);
}

void DisplayList::popClip() { _clips.pop_back(); }

void DisplayList::pushMask(const Picture& picture, const Rect& target, bool inverted) {
  DrawCommand mask;
  mask.kind = Kind::kPopMask;
  mask.inverted = inverted;
  mask.pixels = asPixels(picture).getPixels();
  Rect part{0, 0, float(mask.pixels->width()), float(mask.pixels->height())};
  placeTransformed(mask, toScreen() * pictureToBox(part, target, false, false), part);
  mask.box = inverted ? _clips.back() : mask.box.intersection(_clips.back());
  if (mask.box.isEmpty()) mask.box = {};

  _clips.push_back(mask.box);
  DrawCommand start;
  start.kind = Kind::kPushMask;
  start.box = mask.box;
  if (!mask.box.isEmpty()) _commands.push_back(std::move(start));
  _masks.push_back(std::move(mask));
}

void DisplayList::popMask() {
  _clips.pop_back();
  if (!_masks.back().box.isEmpty()) _commands.push_back(std::move(_masks.back()));
  _masks.pop_back();
}

Rect DisplayList::getVisibleBox() const {
  const PixelBox& clip = _clips.back();
  return _view.inverse().applyToBox({float(clip.left), float(clip.top), float(clip.width()), float(clip.height())});
}

float DisplayList::getPixelScale() const {
  Affine affine = toScreen();
  return std::sqrt(std::abs(affine.a * affine.d - affine.b * affine.c));
}

/*
 * Translates drawing calls made in points, with y growing upwards, into a flat list of commands in
 * screen pixels, with rows counted from the top. A picture's way to the screen combines `_view`,
 * the current `transform` and its place in the target, and decides whether it becomes a fill, a
 * copy, an upright stretch or a free transform. `_clips` starts with the whole screen and bounds
 * what is listed, while `_masks` holds back the end of a mask until its content is listed. Pushes
 * and pops have to balance, since `clear` resets neither stack.
 */
#include "engine/drawing/DisplayList.h"

#include <cmath>

#include "engine/drawing/PixelPicture.h"

namespace {

using Kind = DrawCommand::Kind;

// Sizes that differ less than this from a whole number of pixels count as whole.
constexpr float kNearlyWhole = 0.02f;

// Halves go up on both sides of zero: 0.5 becomes 1, and -0.5 becomes 0.
int roundToPixel(float place) { return int(std::floor(place + 0.5f)); }

// Rounds the edges rather than the size, so that boxes that share an edge meet on the screen
// without a gap or an overlap.
PixelBox roundBox(const Rect& box) {
  return {roundToPixel(box.x), roundToPixel(box.y), roundToPixel(box.right()), roundToPixel(box.top())};
}

PixelBox boxAround(const Rect& box) {
  return {int(std::floor(box.x)), int(std::floor(box.y)), int(std::ceil(box.right())), int(std::ceil(box.top()))};
}

// The colours are multiplied by alpha, which takes the highest byte. White with an alpha of 128
// becomes 0x80808080.
uint32_t toPixel(const Color& color) {
  auto channel = [&](float value, float scale) { return uint32_t(std::clamp(value, 0.f, 255.f) * scale + 0.5f); };
  float alpha = std::clamp(color.a, 0.f, 255.f) / 255;
  return channel(color.a, 1) << 24 | channel(color.r, alpha) << 16 | channel(color.g, alpha) << 8 |
         channel(color.b, alpha);
}

// 256 stands for 1, which would not fit in a byte. `findSolid` counts on it when it passes over
// tones with an alpha below 256.
uint16_t factor(float value) { return uint16_t(std::clamp(value, 0.f, 1.f) * 256 + 0.5f); }

// Returns the transform from the picture's pixels, whose rows count from the top, to the box that it fills, where y
// grows upwards.
Affine pictureToBox(const Rect& part, const Rect& target, bool flipX, bool flipY) {
  // `part` must not be empty, as its size is the divisor. Without flips, 10 rows stretched to a
  // height of 20 at y 0 put row 0 at 20 and row 10 at 0.
  float x = target.width / part.width, y = target.height / part.height;
  Affine affine{flipX ? -x : x, 0, 0, flipY ? y : -y, 0, 0};
  affine.tx = (flipX ? target.right() : target.x) - affine.a * part.x;
  affine.ty = (flipY ? target.y : target.top()) - affine.d * part.y;
  return affine;
}

Ref<PixelPicture> makeWhitePixel() {
  auto pixel = make<Pixels>(1, 1);
  *pixel->row(0) = 0xffffffff;
  return make<PixelPicture>("", pixel);
}

Rect toRect(const PixelBox& box) { return {float(box.left), float(box.top), float(box.width()), float(box.height())}; }

// True for small pictures of one colour. They are often stretched over whole screens, where filling the box with that
// colour is faster.
bool isOneColor(const PixelPicture& picture) {
  constexpr int kSmall = 16;
  PixelBox box = picture.getPixelBox();
  return box.width() <= kSmall && box.height() <= kSmall && picture.getPixels()->isOneColor();
}

// True if a nine-slice frame, such as a popup's, is stretched each time it is drawn. Making it once in its full size
// would take longer than drawing it many times from the small picture.
bool isStretchedWhileDrawn(const PixelPicture& picture, const Rect& cap, const Rect& target) {
  constexpr float kLarge = 100000;
  Size own = picture.getSize();
  return target.width * target.height >= kLarge && picture.isStretchable() && std::min(cap.width, cap.height) >= 2 &&
         target.width > own.width - cap.width / 2 && target.height > own.height - cap.height / 2;
}

const PixelPicture& asPixels(const Picture& picture) { return static_cast<const PixelPicture&>(picture); }

}  // namespace

DisplayList::DisplayList(float pixelsPerPoint, int width, int height)
    : _view{pixelsPerPoint, 0, 0, -pixelsPerPoint, 0, float(height)},
      _pixelsPerPoint(pixelsPerPoint),
      _clips{{0, 0, width, height}} {}

void DisplayList::clear() {
  constexpr size_t kCrowdedScreen = 2048;
  _commands.clear();
  _commands.reserve(kCrowdedScreen);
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
  if (transform.isFlat()) return;
  const PixelPicture& pixels = asPixels(picture);
  Rect part = toRect(pixels.getPixelBox());
  if (tone.factors.a <= 0 || target.width <= 0 || target.height <= 0 || part.width <= 0 || part.height <= 0) return;
  if (source.width > 0 && source.height > 0) {
    // `source` is in the units of the picture's size, not in pixels. If a picture of width 100 has
    // 200 pixels in a row, a source x of 10 becomes 20.
    float x = part.width / picture.getSize().width, y = part.height / picture.getSize().height;
    part = part.intersection({source.x * x, source.y * y, source.width * x, source.height * y});
    if (part.width <= 0 || part.height <= 0) return;
  }

  Affine affine = toScreen() * pictureToBox(part, target, flipX, flipY);
  Rect place = affine.applyToBox(part);
  // Leaves before a scaled form is looked up for a picture that is out of sight.
  if (!boxAround(place).intersects(_clips.back())) return;
  if (!affine.isUpright()) return addTransformed(pixels, affine, part);
  if (isOneColor(pixels)) return addFill(place, *pixels.getPixels()->row(0));

  // `_view` and `pictureToBox` both turn y over, which cancels out. So a factor below 0 means a
  // real mirroring.
  bool isMirrored = affine.a < 0 || affine.d < 0;
  bool isNatural = !isMirrored && std::abs(place.width - part.width) < kNearlyWhole &&
                   std::abs(place.height - part.height) < kNearlyWhole;
  DrawCommand command;
  command.tone = pixelTone();
  command.x = roundToPixel(place.x);
  command.y = roundToPixel(place.y);
  if (isNatural) {
    command.pixels = pixels.getDraft();
    // A draft of another size cannot be copied pixel by pixel, so it is stretched instead.
    if (command.pixels->width() != pixels.getPixelBox().width()) return addTransformed(pixels, affine, part);
    command.box = {command.x, command.y, command.x + roundToPixel(part.width), command.y + roundToPixel(part.height)};
    // From here on, x and y are the place of the picture's first pixel, not of the part. If a part
    // that begins at column 20 is drawn at 100, x becomes 80, and `copy` reads column 20 for
    // screen pixel 100.
    command.x -= roundToPixel(part.x);
    command.y -= roundToPixel(part.y);
  } else {
    command.pixels = pixels.findForm({roundBox(part), place.width, place.height, affine.a < 0, affine.d < 0});
    if (!command.pixels) {
      // The scaled form is not there yet. The picture is stretched for now, and a later frame can
      // replace it.
      _wantsFinerFrame = true;
      return addTransformed(pixels, affine, part);
    }
    command.box = {command.x, command.y, command.x + command.pixels->width(), command.y + command.pixels->height()};
  }
  PixelBox content = command.pixels->content();
  command.box = command.box.intersection(
      {command.x + content.left, command.y + content.top, command.x + content.right, command.y + content.bottom});
  add(std::move(command));
}

void DisplayList::addTransformed(const PixelPicture& picture, Affine toScreen, Rect part) {
  DrawCommand command;
  command.kind = toScreen.isUpright() ? Kind::kUpright : Kind::kTransformed;
  command.tone = pixelTone();
  command.pixels = picture.getDraft();
  PixelBox whole = picture.getPixelBox();
  if (command.pixels->width() != whole.width()) {
    _wantsFinerFrame = true;
    // Converts to the draft's own pixels. For a draft of 100 pixels instead of 200, x is 0.5: the
    // part shrinks to half, and the transform doubles to make up for it.
    float x = float(command.pixels->width()) / whole.width(), y = float(command.pixels->height()) / whole.height();
    toScreen = toScreen * Affine{1 / x, 0, 0, 1 / y, 0, 0};
    part = {part.x * x, part.y * y, part.width * x, part.height * y};
  }
  // One empty pixel around the content is drawn, too, so that the edges stay soft.
  Rect content = toRect(command.pixels->content());
  content = part.intersection({content.x - 1, content.y - 1, content.width + 2, content.height + 2});
  if (content.width <= 0 || content.height <= 0) return;
  placeTransformed(command, toScreen, content);
  add(std::move(command));
}

void DisplayList::addFill(const Rect& place, uint32_t color) {
  DrawCommand command;
  command.kind = Kind::kFill;
  command.box = roundBox(place);
  command.color = color;
  // The tone is worked into the colour here, once, because `fill` in the drawing step applies
  // none.
  toneRow(&command.color, 1, pixelTone());
  if (command.color >> 24) add(std::move(command));
}

void DisplayList::drawNineSlice(const Picture& picture, const Rect& cap, const Rect& target) {
  if (tone.factors.a <= 0 || target.width <= 0 || target.height <= 0 || transform.isFlat()) return;
  if (!boxAround(toScreen().applyToBox(target)).intersects(_clips.back())) return;
  const PixelPicture& pixels = asPixels(picture);
  if (isStretchedWhileDrawn(pixels, cap, target) && toScreen().isUpright()) return addLargeFrame(pixels, cap, target);
  drawPicture(*pixels.findFrame(cap, {target.width, target.height}, _pixelsPerPoint), {}, target, false, false);
}

void DisplayList::addLargeFrame(const PixelPicture& picture, const Rect& cap, const Rect& target) {
  auto inPixels = [this](const Rect& box) {
    return roundBox(
        {box.x * _pixelsPerPoint, box.y * _pixelsPerPoint, box.width * _pixelsPerPoint, box.height * _pixelsPerPoint});
  };
  DrawCommand command;
  command.kind = Kind::kUpright;
  command.tone = pixelTone();
  command.pixels = picture.findFrame(cap, picture.getSize(), _pixelsPerPoint)->getPixels();
  command.middle = inPixels(cap).intersection({0, 0, command.pixels->width(), command.pixels->height()});
  // `part` has the size of the stretched frame, not of the stored pixels. `findSolidMiddle` gets
  // the stretched middle from the difference: with 40 stored pixels, a middle of 10 and a part of
  // 600, it is 600 - (40 - 10) = 570 wide.
  Rect part = toRect(inPixels({0, 0, target.width, target.height}));
  Affine affine = toScreen() * pictureToBox(part, target, false, false);
  // A nine-slice frame in its own size is placed on whole pixels, so that it has sharp edges.
  if (std::abs(affine.a - 1) * part.width < 1 && std::abs(affine.d - 1) * part.height < 1)
    affine = {1, 0, 0, 1, float(roundToPixel(affine.tx)), float(roundToPixel(affine.ty))};
  placeTransformed(command, affine, part);
  add(std::move(command));
}

void DisplayList::fillBox(const Rect& target, Color color) {
  if (color.a <= 0 || target.width <= 0 || target.height <= 0) return;
  Affine affine = toScreen();
  if (affine.isUpright()) return addFill(affine.applyToBox(target), toPixel(color));
  static const Ref<PixelPicture> white = makeWhitePixel();
  // The white pixel takes its colour from the tone, which is put back afterwards so that later
  // drawings keep theirs.
  Tone before = tone;
  tone.factors = {tone.factors.r * color.r / 255, tone.factors.g * color.g / 255, tone.factors.b * color.b / 255,
                  tone.factors.a * color.a / 255};
  drawPicture(*white, {}, target, false, false);
  tone = before;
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
  command.center = affine.apply(target.middle());
  // Turns run clockwise from the top: 0 points up and 0.25 to the right. The ray gets length 1
  // because `coverBeside` reads its product with a point as a distance in pixels.
  auto ray = [&](float turns) {
    float angle = turns * 2 * float(M_PI);
    Vec2 direction{affine.a * std::sin(angle) + affine.c * std::cos(angle),
                   affine.b * std::sin(angle) + affine.d * std::cos(angle)};
    return direction * (1 / std::max(std::hypot(direction.x, direction.y), 1e-6f));
  };
  command.from = ray(from);
  command.to = ray(to);
  // Up to half a turn, a sector is where the sides of both rays overlap. Beyond that it is where
  // either one covers, so `cutSector` takes the larger cover instead of the smaller.
  command.isWide = to - from > 0.5f;
  // `_view` turns y over, so the determinant is normally below 0. Above 0, clockwise has become
  // anticlockwise on the screen, and the rays have to change places.
  if (affine.a * affine.d - affine.b * affine.c > 0) std::swap(command.from, command.to);  // the picture is mirrored
  add(std::move(command));
}

void DisplayList::pushClip(const Rect& box) {
  PixelBox clip = roundBox(toScreen().applyToBox(box)).intersection(_clips.back());
  // An empty clip is pushed all the same, so that `popClip` finds its partner.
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
  // An inverted mask shows the content outside its picture, so it reaches as far as the clip does.
  mask.box = inverted ? _clips.back() : mask.box.intersection(_clips.back());
  if (mask.box.isEmpty()) mask.box = {};

  _clips.push_back(mask.box);
  DrawCommand start;
  start.kind = Kind::kPushMask;
  start.box = mask.box;
  // Start and end carry the same box, and `popMask` makes the same test. So both are listed or
  // neither is, and `drawFrom` skips them together; a lone one would upset its stack of layers.
  if (!mask.box.isEmpty()) _commands.push_back(std::move(start));
  _masks.push_back(std::move(mask));
}

void DisplayList::popMask() {
  _clips.pop_back();
  if (!_masks.back().box.isEmpty()) _commands.push_back(std::move(_masks.back()));
  _masks.pop_back();
}

float DisplayList::getPixelScale() const {
  // The root of the area's growth is a mean of both directions and does not change when a node is
  // turned. With 2 pixels per point and a node scaled by 4 and 1, it is the root of 8 * 2, which
  // is 4.
  Affine affine = toScreen();
  return std::sqrt(std::abs(affine.a * affine.d - affine.b * affine.c));
}

/*
 * Renders an SVG drawing into pixels when they are needed, in the size that is needed. Large
 * drawings can go to PictureLoader ahead of time: `_drawn` holds the coming result and `_inWork`
 * its size. `draw` takes that result if the size is exactly the same, and otherwise renders on the
 * spot. Asking `isReady` or `getDraft` first starts the work, so that a frame needn't wait for it.
 */
#include "engine/drawing/SvgPicture.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "engine/drawing/LoadPixels.h"
#include "engine/drawing/PictureLoader.h"
#include "engine/files/XmlFile.h"
#include "foundation/Log.h"

namespace {

// A drawing with so many pixels takes longer than a frame should.
constexpr int kManyPixels = 200000;
constexpr int kDraftShrink = 8;

// True for lines, specks, and swarms of small things in one path. The coarse copy of a large drawing leaves them out:
// they would only be a blur there, and are most of the work.
bool isFineDetail(pugi::xml_node shape) {
  constexpr size_t kSwarmCharacters = 600;
  constexpr float kSpeckRadius = 10;
  if (std::string_view(shape.attribute("d").value()).size() > kSwarmCharacters) return true;
  // A missing rx counts as 10, which is no speck. A shape with a width is taken for a rectangle,
  // whose rx only rounds its corners.
  if (shape.attribute("rx").as_float(kSpeckRadius) < kSpeckRadius && !shape.attribute("width")) return true;
  return std::string_view(shape.attribute("fill").value()) == "none" && shape.attribute("stroke-width").as_float() < 16;
}

void dropFineDetails(pugi::xml_node group) {
  for (pugi::xml_node child = group.first_child(); child;) {
    const pugi::xml_node shape = std::exchange(child, child.next_sibling());
    if (shape.first_child())
      dropFineDetails(shape);
    else if (isFineDetail(shape))
      group.remove_child(shape);
  }
}

Ref<Pixels> drawDraft(std::string_view svg, int width, int height) {
  pugi::xml_document document;
  document.load_buffer(svg.data(), svg.size());
  dropFineDetails(document);
  std::ostringstream sketch;
  document.save(sketch, "", pugi::format_raw | pugi::format_no_declaration);
  return drawSvg(sketch.str(), std::max(width / kDraftShrink, 1), std::max(height / kDraftShrink, 1));
}

}  // namespace

SvgPicture::SvgPicture(std::string_view name, std::string svg, Size size)
    : PixelPicture(name, nullptr, size), _svg(std::move(svg)) {}

// The width and height attributes go first; without them, a viewBox of "0 0 64 32" gives 64 by 32.
Size SvgPicture::readSize(std::string_view svg) {
  pugi::xml_document document;
  document.load_buffer(svg.data(), svg.size());
  pugi::xml_node root = document.document_element();
  NumberList box = parseNumbers(root.attribute("viewBox").value()).value_or(NumberList());
  return {root.attribute("width").as_float(box.items[2]), root.attribute("height").as_float(box.items[3])};
}

const Ref<Pixels>& SvgPicture::getPixels() const {
  if (!_natural) _natural = draw(getPixelBox().right, getPixelBox().bottom);
  return _natural;
}

// Keeps the draft only until the full drawing is ready. If the draft fails, the full drawing is
// used, even if that takes long.
Ref<Pixels> SvgPicture::getDraft() const {
  Dimensions whole{getPixelBox().right, getPixelBox().bottom};
  if (_natural || isReady(whole)) {
    _draft = nullptr;
    return getPixels();
  }
  if (!_draft) _draft = drawDraft(_svg, whole.width, whole.height);
  return _draft ? _draft : getPixels();
}

void SvgPicture::prepare() const {
  Size size = getDrawnSize();
  if (!_natural && !_drawn.valid()) beginDrawing({int(std::lround(size.width)), int(std::lround(size.height))});
}

// False means to ask again later. If another size is still in work, nothing is begun for this one
// yet; if that one is done, its result is dropped for the new work. A drawing of 400 by 500 pixels
// is just large enough for this.
bool SvgPicture::isReady(Dimensions dimensions) const {
  if (isWaiting || !isPlain() || dimensions.width * dimensions.height < kManyPixels) return true;
  bool isFree = !_drawn.valid() || _drawn.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  if (_drawn.valid() && _inWork == dimensions) return isFree;
  if (isFree) beginDrawing(dimensions);
  return false;
}

void SvgPicture::beginDrawing(Dimensions dimensions) const {
  _inWork = dimensions;
  _drawn = PictureLoader::draw(_svg, dimensions.width, dimensions.height);
}

PixelBox SvgPicture::getPixelBox() const {
  return {0, 0, std::max(1, int(std::lround(_size.width))), std::max(1, int(std::lround(_size.height)))};
}

// Callers such as makeForm use the result unchecked, so a drawing that fails becomes an empty
// picture instead of null. `get` waits if the work isn't done yet.
Ref<Pixels> SvgPicture::draw(int width, int height) const {
  bool isBegun = _drawn.valid() && _inWork == Dimensions{width, height};
  Ref<Pixels> pixels = isBegun ? _drawn.get() : drawSvg(_svg, std::max(width, 1), std::max(height, 1));
  if (pixels) return pixels;
  logError("{}: this drawing can't be read; nothing is shown instead", _name);
  return make<Pixels>(width, height);
}

// The size of the whole drawing at which the part fills the form: if 50 of 100 points are to be 75
// wide, the whole is 150. The part mustn't be empty, as its size divides.
SvgPicture::Dimensions SvgPicture::dimensionsFor(const Form& form) const {
  return {int(std::lround(_size.width * form.width / form.part.width())),
          int(std::lround(_size.height * form.height / form.part.height()))};
}

// True if the drawing has been made at least that large already. Shrinking those pixels is quicker than drawing anew,
// and looks the same.
bool SvgPicture::isShrunk(Dimensions dimensions) const {
  return _natural && dimensions.width <= _natural->width() && dimensions.height <= _natural->height();
}

bool SvgPicture::isReady(const Form& form) const {
  // isShrunk comes first, since isReady could begin a drawing that isn't needed.
  return isShrunk(dimensionsFor(form)) || isReady(dimensionsFor(form));
}

Ref<Pixels> SvgPicture::makeForm(const Form& form) const {
  if (isShrunk(dimensionsFor(form))) return PixelPicture::makeForm(form);
  float stretchX = form.width / form.part.width(), stretchY = form.height / form.part.height();
  Dimensions dimensions = dimensionsFor(form);
  Ref<Pixels> whole = draw(dimensions.width, dimensions.height);
  // Moves the part into the pixels of the resized drawing: 50 to 100 at a stretch of 1.5 becomes
  // 75 to 150.
  int left = int(std::lround(form.part.left * stretchX)), top = int(std::lround(form.part.top * stretchY));
  PixelBox part{left, top, left + int(std::lround(form.width)), top + int(std::lround(form.height))};
  bool isAll = part == PixelBox{0, 0, whole->width(), whole->height()};
  if (isAll && !form.flipX && !form.flipY) return whole;
  // The part has its final size already, so this only cuts it out and mirrors it.
  return resample(*whole, part, part.width(), part.height(), form.flipX, form.flipY);
}

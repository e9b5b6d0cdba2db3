#include "engine/drawing/SvgPicture.h"

#include <algorithm>
#include <cmath>

#include "engine/XmlFile.h"
#include "engine/drawing/LoadPixels.h"
#include "foundation/Log.h"

SvgPicture::SvgPicture(std::string_view name, std::string svg, Size size)
    : PixelPicture(name, nullptr, size), _svg(std::move(svg)) {}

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

PixelBox SvgPicture::getPixelBox() const {
  return {0, 0, std::max(1, int(std::lround(_size.width))), std::max(1, int(std::lround(_size.height)))};
}

Ref<Pixels> SvgPicture::draw(int width, int height) const {
  Ref<Pixels> pixels = drawSvg(_svg, std::max(width, 1), std::max(height, 1));
  if (pixels) return pixels;
  logError("{}: this drawing can't be read; nothing is shown instead", _name);
  return make<Pixels>(width, height);
}

Ref<Pixels> SvgPicture::makeForm(const Form& form) const {
  float stretchX = form.width / form.part.width(), stretchY = form.height / form.part.height();
  Ref<Pixels> whole = draw(std::lround(_size.width * stretchX), std::lround(_size.height * stretchY));
  int left = int(std::lround(form.part.left * stretchX)), top = int(std::lround(form.part.top * stretchY));
  PixelBox part{left, top, left + int(std::lround(form.width)), top + int(std::lround(form.height))};
  bool isAll = part == PixelBox{0, 0, whole->width(), whole->height()};
  if (isAll && !form.flipX && !form.flipY) return whole;
  return resample(*whole, part, part.width(), part.height(), form.flipX, form.flipY);
}

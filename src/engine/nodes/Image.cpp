#include "engine/nodes/Image.h"

#include <algorithm>

#include "engine/drawing/Painter.h"

Image::Image() { setAnchorPoint({0.5f, 0.5f}); }

Image::Image(std::string_view pictureName) : Image() { setPicture(pictureName); }

bool Image::setPicture(std::string_view name) {
  setPicture(Pictures::get(name));
  _pictureName = name;
  return bool(_picture);
}

void Image::setPicture(const Ref<Picture>& picture) {
  _picture = picture;
  _pictureName = picture ? picture->getName() : "";
  if (picture && !_sizeFixed) Node::setContentSize(picture->getSize());
  redraw();
}

void Image::setContentSize(Size size) {
  _sizeFixed = true;
  Node::setContentSize(size);
}

void Image::setCapInsets(const Rect& cap) {
  _cap = cap;
  redraw();
}

const Rect& Image::getCapInsets() const {
  return _cap.width > 0 || _cap.height > 0 || !_picture ? _cap : _picture->getStretchedBox();
}

void Image::setFlipped(bool x, bool y) {
  _flipX = x;
  _flipY = y;
  redraw();
}

void Image::draw(Painter& painter) {
  if (!_picture) return;
  Rect target{0, 0, getWidth(), getHeight()};
  const Rect& cap = getCapInsets();
  bool isFrame = cap.width > 0 && getContentSize() != _picture->getSize();
  if (isFrame) {
    painter.drawNineSlice(*_picture, cap, target);
  } else {
    painter.drawPicture(*_picture, {}, target, _flipX, _flipY);
  }
}

Ref<Node> Image::createClone() const { return make<Image>(); }

void Image::copyTo(Node& copy) const {
  Image& image = static_cast<Image&>(copy);
  image._picture = _picture;
  image._pictureName = _pictureName;
  image._cap = _cap;
  image._flipX = _flipX;
  image._flipY = _flipY;
  Node::copyTo(copy);
  image._sizeFixed = _sizeFixed;
}

void RadialImage::setPercent(float percent) {
  _percent = std::clamp(percent, 0.f, 100.f);
  redraw();
}

void RadialImage::setClockwise(bool clockwise) {
  _clockwise = clockwise;
  redraw();
}

void RadialImage::draw(Painter& painter) {
  if (!getPicture()) return;
  float share = _percent / 100;
  painter.drawSector(*getPicture(), {0, 0, getWidth(), getHeight()}, _clockwise ? 0 : 1 - share,
                     _clockwise ? share : 1);
}

Ref<Node> RadialImage::createClone() const { return make<RadialImage>(); }

void RadialImage::copyTo(Node& copy) const {
  Image::copyTo(copy);
  static_cast<RadialImage&>(copy)._percent = _percent;
  static_cast<RadialImage&>(copy)._clockwise = _clockwise;
}

Panel::Panel() { setAnchorPoint({0, 0}); }

Panel::Panel(Size size) : Panel() { setContentSize(size); }

void Panel::setBackgroundColor(Color color) {
  _background = color;
  redraw();
}

void Panel::setClipping(bool clipping) {
  _clipping = clipping;
  redraw();
}

void Panel::draw(Painter& painter) {
  if (_background.a > 0) painter.fillBox({0, 0, getWidth(), getHeight()}, _background);
  Image::draw(painter);
}

Ref<Node> Panel::createClone() const { return make<Panel>(); }

void Panel::copyTo(Node& copy) const {
  Image::copyTo(copy);
  static_cast<Panel&>(copy)._background = _background;
  static_cast<Panel&>(copy)._clipping = _clipping;
}

Mask::Mask(std::string_view pictureName, bool inverted) : _picture(Pictures::get(pictureName)), _inverted(inverted) {
  if (!_picture) return;
  _holeSize = _picture->getSize();
  setContentSize(_holeSize);
  _center = {_holeSize.width / 2, _holeSize.height / 2};
}

void Mask::setHole(Vec2 center, Size size) {
  _center = center;
  _holeSize = size;
  redraw();
}

void Mask::draw(Painter& painter) {
  if (!_picture) return;
  Rect hole{_center.x - _holeSize.width / 2, _center.y - _holeSize.height / 2, _holeSize.width, _holeSize.height};
  painter.pushMask(*_picture, hole, _inverted);
}

void Mask::drawAfter(Painter& painter) {
  if (_picture) painter.popMask();
}

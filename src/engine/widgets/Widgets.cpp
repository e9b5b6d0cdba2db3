#include "engine/widgets/Widgets.h"

#include "engine/drawing/Painter.h"

// ---- Button

Button::Button() {
  setTouchEnabled(true);
  setCascade(true);
}

Button::Button(std::string_view normal, std::string_view pressed, std::string_view disabled) : Button() {
  setPictures(normal, pressed, disabled);
}

void Button::setPictures(std::string_view normal, std::string_view pressed, std::string_view disabled) {
  _normal = normal;
  _pressed = pressed;
  _disabled = disabled;
  _showsNormal = true;
  setPicture(normal);
  showState();
}

// Shows the picture of the current state. The button keeps its size.
void Button::showState() {
  if (_showsNormal) _normal = getPictureName();
  const std::string* wanted = &_normal;
  if (!isEnabled() && !_disabled.empty()) {
    wanted = &_disabled;
  } else if (_isPressed && !_pressed.empty()) {
    wanted = &_pressed;
  }
  _showsNormal = wanted == &_normal;
  Image::setGray(_isGrayByCode || (!isEnabled() && _disabled.empty()));
  if (*wanted == getPictureName()) return;
  Size size = getContentSize();
  setPicture(*wanted);
  Node::setContentSize(size);
}

Text* Button::getTitle() {
  if (!_title) {
    _title = make<Text>();
    _title->setAnchorPoint({0.5f, 0.5f});
    addPart(_title);
    onResized();
  }
  return _title.get();
}

void Button::setTitleText(std::string_view text) { getTitle()->setString(text); }
std::string Button::getTitleText() const { return _title ? _title->getString() : ""; }

void Button::setEnabled(bool enabled) {
  Image::setEnabled(enabled);
  showState();
}

void Button::setGray(bool gray) {
  _isGrayByCode = gray;
  showState();
}

void Button::onResized() {
  if (_title) _title->setPosition(getWidth() / 2, getHeight() / 2);
}

bool Button::onTouch(TouchEventType type) {
  _isPressed = type == TouchEventType::kBegan || (type == TouchEventType::kMoved && hitTest(getTouchMovePosition()));
  showState();
  return true;
}

Ref<Node> Button::createClone() const { return make<Button>(); }

void Button::copyTo(Node& copy) const {
  Image::copyTo(copy);
  Button& button = static_cast<Button&>(copy);
  button._normal = _normal;
  button._pressed = _pressed;
  button._disabled = _disabled;
  button._showsNormal = _showsNormal;
  button._isGrayByCode = _isGrayByCode;
  if (_title) {
    button._title = Ref<Text>(static_cast<Text*>(_title->clone().get()));
    button.addPart(button._title);
  }
  button.showState();
}

// ---- CheckBox

CheckBox::CheckBox() { setTouchEnabled(true); }

void CheckBox::setPictures(std::string_view off, std::string_view on) {
  _off = off;
  _on = on;
  setPicture(_selected ? on : off);
}

void CheckBox::setSelected(bool selected) {
  _selected = selected;
  setPicture(_selected ? _on : _off);
}

bool CheckBox::onTouch(TouchEventType type) {
  if (type != TouchEventType::kEnded) return true;
  setSelected(!_selected);
  _changed(_selected);
  return true;
}

Ref<Node> CheckBox::createClone() const { return make<CheckBox>(); }

void CheckBox::copyTo(Node& copy) const {
  Image::copyTo(copy);
  CheckBox& box = static_cast<CheckBox&>(copy);
  box._off = _off;
  box._on = _on;
  box._selected = _selected;
}

// ---- Bar

Bar::Bar() = default;

void Bar::setPercent(float percent) {
  percent = std::clamp(percent, 0.f, 100.f);
  if (percent == _percent) return;
  _percent = percent;
  redraw();
}

void Bar::setFrom(From from) {
  _from = from;
  redraw();
}

void Bar::draw(Painter& painter) {
  if (_percent <= 0 || !getPicture()) return;
  float width = getWidth() * _percent / 100;
  Rect filled{_from == From::kLeft ? 0 : getWidth() - width, 0, width, getHeight()};
  const Rect& cap = getCapInsets();
  // If a stretched bar is too short for its two ends, it is cut instead.
  if (cap.width > 0 && width > getPicture()->getSize().width - cap.width)
    return painter.drawNineSlice(*getPicture(), cap, filled);
  painter.pushClip(filled);
  Image::draw(painter);
  painter.popClip();
}

Ref<Node> Bar::createClone() const { return make<Bar>(); }

void Bar::copyTo(Node& copy) const {
  Image::copyTo(copy);
  static_cast<Bar&>(copy)._percent = _percent;
  static_cast<Bar&>(copy)._from = _from;
}

// ---- Slider

Slider::Slider() : _track(make<Image>()), _knob(make<Image>()), _fill(make<Bar>()) {
  setAnchorPoint({0.5f, 0.5f});
  setTouchEnabled(true);
  setHoldingTouches(true);
  addPart(_track);
  addPart(_fill);
  addPart(_knob);
  _fill->setPercent(0);
}

void Slider::setPictures(std::string_view track, std::string_view fill, std::string_view knob) {
  if (!track.empty()) _track->setPicture(track);
  if (!fill.empty()) _fill->setPicture(fill);
  if (!knob.empty()) _knob->setPicture(knob);
  if (getContentSize() == Size()) setContentSize(_track->getContentSize());
  onResized();
}

void Slider::setPercent(float percent) {
  _percent = std::clamp(percent, 0.f, 100.f);
  _fill->setPercent(_percent);
  onResized();
}

void Slider::onResized() {
  Vec2 middle{getWidth() / 2, getHeight() / 2};
  for (Image* part : {_track.get(), static_cast<Image*>(_fill.get())}) {
    part->setContentSize(getContentSize());
    part->setPosition(middle);
  }
  _knob->setPosition(getWidth() * _percent / 100, middle.y);
}

bool Slider::hitTest(Vec2 worldPoint) const { return Node::hitTest(worldPoint) || _knob->hitTest(worldPoint); }

bool Slider::onTouch(TouchEventType type) {
  bool isReleased = type == TouchEventType::kEnded || type == TouchEventType::kCancelled;
  float before = _percent;
  if (!isReleased && getWidth() > 0) setPercent(convertToNodeSpace(getTouchMovePosition()).x / getWidth() * 100);
  if (isReleased || _percent != before) _changed(_percent, isReleased);
  return true;
}

Ref<Node> Slider::createClone() const { return make<Slider>(); }

void Slider::copyTo(Node& copy) const {
  Node::copyTo(copy);
  Slider& slider = static_cast<Slider&>(copy);
  slider.setPictures(_track->getPictureName(), _fill->getPictureName(), _knob->getPictureName());
  for (auto [from, to] : {std::pair(_track, slider._track), std::pair(_knob, slider._knob),
                          std::pair(Ref<Image>(_fill), Ref<Image>(slider._fill))})
    to->setCapInsets(from->getCapInsets());
  slider.setPercent(_percent);
}

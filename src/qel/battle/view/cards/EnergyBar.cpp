#include "qel/battle/view/cards/EnergyBar.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/Painter.h"
#include "foundation/Format.h"
#include "qel/battle/view/BattleTexts.h"

EnergyBar::EnergyBar(Size size, bool hasNumber) {
  setContentSize(size);
  setAnchorPoint({0.5f, 0.5f});
  if (!hasNumber) return;
  _number = BattleTexts::createNumber("zd_nengliangshu", "0", 44);
  _number->setPosition(-26, size.height / 2 + 2);
  addChild(_number);
}

void EnergyBar::setCapacity(int capacity) {
  _capacity = std::max(1, capacity);
  redraw();
}

void EnergyBar::sync(double energy, std::optional<double> speed) {
  _energy = energy;
  _speed = speed.value_or(_speed);
  show();
}

void EnergyBar::setBase(double energy) {
  _base = energy;
  redraw();
}

void EnergyBar::setTurnLeft(float share) {
  if (std::abs(share - _turnLeft) < 0.002f) return;
  _turnLeft = share;
  redraw();
}

void EnergyBar::advance(float seconds) {
  if (_speed != 0) _energy = std::clamp(_energy + _speed * seconds, 0.0, static_cast<double>(_capacity));
  show();
}

void EnergyBar::show() {
  const auto part = static_cast<float>(_energy / _capacity);
  if (std::abs(part - _shown) > 0.0005f) {
    _shown = part;
    redraw();
  }
  if (!_number) return;
  const std::string points = StringFormat("{}", static_cast<int64_t>(_energy + 1e-6));
  if (points != _number->getString()) _number->setString(points);
}

void EnergyBar::draw(Painter& painter) {
  const Size size = getContentSize();
  painter.fillBox({-3, -3, size.width + 6, size.height + 6}, Color::hex(0x10182c, 235));
  painter.fillBox({0, 0, size.width, size.height}, Color::hex(0x34405e));
  const float step = size.width / static_cast<float>(_capacity),
              full = std::floor(_shown * static_cast<float>(_capacity) + 1e-4f) * step;
  painter.fillBox({0, 0, size.width * _shown, size.height}, Color::hex(0xc98a1a));
  painter.fillBox({0, 0, full, size.height}, Color::hex(0xffd23a));
  painter.fillBox({0, size.height * 0.55f, size.width * _shown, size.height * 0.45f}, Color::hex(0xffffff, 80));
  for (int i = 1; i < _capacity; ++i)
    painter.fillBox({step * static_cast<float>(i) - 1, 0, 2, size.height}, Color::hex(0x10182c));
  painter.fillBox({0, -3, std::min(size.width, step * static_cast<float>(_base)), 2}, Color::hex(0xffffff, 200));
  if (_turnLeft >= 0) {
    painter.fillBox({0, size.height + 5, size.width, 4}, Color::hex(0x10182c, 200));
    painter.fillBox({0, size.height + 5, size.width * _turnLeft, 4},
                    _turnLeft < 0.25f ? Color::hex(0xff5a4e) : Color::hex(0x7cd0ff));
  }
}

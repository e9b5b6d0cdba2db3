#include "qel/battle/view/field/RoleBar.h"

#include <algorithm>

#include "engine/drawing/Painter.h"
#include "qel/battle/view/BattleTexts.h"
#include "qel/battle/view/field/BattleRoleModel.h"

namespace {

constexpr float kHealthHeight = 8, kRageHeight = 4;
constexpr float kPaleWait = 0.35f, kPaleSpeed = 0.9f, kHealTime = 0.3f;

float share(double value, double whole) {
  return whole > 0 ? std::clamp(static_cast<float>(value / whole), 0.f, 1.f) : 0;
}

}  // namespace

RoleBar::RoleBar(const BattleRoleModel& model, Color healthColor, Mode mode)
    : _model(model),
      _healthColor(healthColor),
      _mode(mode),
      _health(share(model.getHp(), model.getMaxHp())),
      _pale(_health),
      _rage(share(model.getRp(), model.getMaxRp())) {
  setContentSize({kWidth, kHealthHeight + kRageHeight + 1});
  setAnchorPoint({0.5f, 0});
  if (mode != kWithNumber) return;
  _number = BattleTexts::createNumber("zd_buffshuzi", "", 15);
  _number->setPosition(kWidth / 2, kRageHeight + kHealthHeight / 2 + 2);
  addChild(_number);
}

void RoleBar::advance(float seconds) {
  if (_mode == kWhenWanted) setOpacity(_isWanted || _pale < 1 ? 255 : 0);
  if (_number)
    if (std::string hp = std::to_string(_model.getHp()); hp != _number->getString()) _number->setString(hp);
  const float health = share(_model.getHp(), _model.getMaxHp()), rage = share(_model.getRp(), _model.getMaxRp());
  const float shield = share(_model.getShieldValue(), _model.getMaxHp());
  const float before = _health + _pale + _rage + _shield;
  if (health < _health) {
    _health = health;
    _paleRest = kPaleWait;
  } else {
    _health = std::min(health, _health + seconds / kHealTime);
  }
  if ((_paleRest -= seconds) <= 0) _pale = std::max(_health, _pale - seconds * kPaleSpeed);
  _pale = std::max(_pale, _health);
  _rage = rage;
  _shield = shield;
  if (_health + _pale + _rage + _shield != before) redraw();
}

void RoleBar::draw(Painter& painter) {
  const float bottom = kRageHeight + 1;
  painter.fillBox({-2, -2, kWidth + 4, kHealthHeight + kRageHeight + 5}, Color::hex(0x10182c, 220));
  painter.fillBox({0, bottom, kWidth, kHealthHeight}, Color::hex(0x3a4560));
  painter.fillBox({0, bottom, kWidth * _pale, kHealthHeight}, Color::hex(0xffe9c9));
  painter.fillBox({0, bottom, kWidth * _health, kHealthHeight}, _healthColor);
  painter.fillBox({0, bottom + kHealthHeight * 0.6f, kWidth * _health, kHealthHeight * 0.4f}, Color::hex(0xffffff, 80));
  if (_shield > 0) {
    const float from = std::min(_health, 1 - _shield);
    painter.fillBox({kWidth * std::max(0.f, from), bottom, kWidth * _shield, kHealthHeight}, Color::hex(0xf4f8ff));
  }
  painter.fillBox({0, 0, kWidth, kRageHeight}, Color::hex(0x3a4560));
  painter.fillBox({0, 0, kWidth * _rage, kRageHeight}, _rage >= 1 ? Color::hex(0xffe14a) : Color::hex(0xff9326));
}

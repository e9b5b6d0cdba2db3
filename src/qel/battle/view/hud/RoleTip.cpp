#include "qel/battle/view/hud/RoleTip.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/field/BattleGroundLayer.h"

namespace {

constexpr float kWidth = 280, kMargin = 18;

struct Line {
  const std::string& words;
  float size;
  Color color;
};

std::string describeBuffs(const BattleRoleModel& model) {
  std::vector<std::string> names;
  for (const BattleRoleModel::Buff& buff : model.getBuffs())
    for (const std::string& display : buff.displays) {
      const Value& look = ConfigReader::getRecordById("BattleBuff", display);
      const std::string name = look.isNothing() ? "" : Strings::get(look["Name"].text());
      if (!name.empty() && std::find(names.begin(), names.end(), name) == names.end()) names.push_back(name);
    }
  std::string text;
  for (const std::string& name : names) text += "\n" + name;
  return text;
}

std::string nameOf(const BattleRoleModel& model) {
  for (const char* table : {"HeroBase", "StageEnemy"}) {
    const Value& record = ConfigReader::getRecordById(table, model.getProtoId());
    if (!record["Name"].text().empty()) return Strings::get(record["Name"].text());
  }
  return model.getUnit().name;
}

}  // namespace

RoleTip::RoleTip(BattleViewContext* context) : Panel(Size{kWidth, 80}), _context(context) {
  setName("hold_tip");
  setPicture("bg_light.png");
  setAnchorPoint({0.5f, 0});
  setVisible(false);
}

void RoleTip::beginHold(Callback<void(RoleTip&)> explain) {
  constexpr double kHoldSeconds = 0.5;
  endHold();
  _holding = _context->schedule(
      [weak = WeakRef<RoleTip>(this), explain](ScheduledTask* task, double) {
        task->stop();
        if (const Ref<RoleTip> tip = weak.lock()) explain(*tip);
      },
      kHoldSeconds);
}

bool RoleTip::endHold() {
  if (_holding) _holding->stop();
  const bool wasHeld = isVisible();
  setVisible(false);
  return wasHeld;
}

void RoleTip::show(const BattleRole& role) {
  const BattleRoleModel& model = role.getModel();
  write(nameOf(model), StringFormat("{} / {}{}", model.getHp(), model.getMaxHp(), describeBuffs(model)));
  // The tip stands beside the fighter.
  const Vec2 head = role.getBattleGround()->getView()->convertToWorldSpace(role.getHeadPosition());
  placeAt(head + Vec2{(role.isLeft() ? 1.f : -1.f) * (kWidth / 2 + 50), -getHeight() / 2});
}

void RoleTip::show(const Node& card, const std::string& name, const std::string& text) {
  write(name, text);
  const Rect box = card.getWorldBox();
  placeAt({box.middle().x, box.top() + 8});
}

void RoleTip::write(const std::string& title, const std::string& text) {
  removeAllChildren();
  float y = kMargin;
  for (const auto& [words, size, color] : {Line{text, 18, Color::hex(0x232e3f)}, {title, 21, Color::hex(0x1f5fae)}}) {
    if (words.empty()) continue;
    auto line = make<Text>(words, size);
    line->setTextColor(color);
    line->setTextArea({kWidth - 2 * kMargin, 0});
    line->setAnchorPoint({});
    line->setPosition(kMargin, y);
    addChild(line);
    y += line->getHeight() + 2;
  }
  setContentSize({kWidth, y + kMargin - 2});
  setVisible(true);
}

// Keeps the whole tip inside the window.
void RoleTip::placeAt(Vec2 point) {
  constexpr float kEdge = 6;
  const Size window = Stage::getWindowSize();
  point.x = std::clamp(point.x, kWidth / 2 + kEdge, window.width - kWidth / 2 - kEdge);
  point.y = std::min(point.y, window.height - getHeight() - kEdge);
  setPosition(getParent()->convertToNodeSpace(point));
}

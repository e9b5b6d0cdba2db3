#include "qel/battle/view/hud/RoleTip.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/field/BattleGroundLayer.h"

namespace {

constexpr float kWidth = 260, kMargin = 18;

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

RoleTip::RoleTip() : Panel(Size{kWidth, 80}) {
  setPicture("bg_light.png");
  setAnchorPoint({0.5f, 0});
  setVisible(false);
}

void RoleTip::show(const BattleRole& role) {
  const BattleRoleModel& model = role.getModel();
  removeAllChildren();
  const std::string name = nameOf(model);
  auto text = make<Text>(StringFormat("{}{} / {}{}", name.empty() ? "" : name + "\n", model.getHp(), model.getMaxHp(),
                                      describeBuffs(model)),
                         20);
  text->setTextColor(Color::hex(0x232e3f));
  text->setTextArea({kWidth - 2 * kMargin, 0});
  setContentSize({kWidth, text->getHeight() + 2 * kMargin});
  text->setPosition(kMargin, kMargin);
  addChild(text);
  const Node* ground = role.getBattleGround()->getView();
  const Vec2 head = getParent()->convertToNodeSpace(ground->convertToWorldSpace(role.getHeadPosition()));
  // Beside the fighter, and never over the top of the screen.
  setPosition(head.x + (role.isLeft() ? 1.f : -1.f) * (kWidth / 2 + 50),
              std::min(head.y - getHeight() / 2, 300 - getHeight()));
  setVisible(true);
}

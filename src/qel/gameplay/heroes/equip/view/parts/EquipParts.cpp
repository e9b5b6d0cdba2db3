#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"

#include <algorithm>
#include <cctype>

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/model/MagicEffects.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/rules/equip/MagicRules.h"

float EquipParts::getStackedY(size_t index, size_t count, float rowHeight) {
  return (static_cast<float>(count - 1) / 2 - static_cast<float>(index)) * rowHeight;
}

void EquipParts::showAttr(Node* row, const EquipAttr& attr) {
  std::string word(attr.attrType);
  for (char& letter : word) letter = static_cast<char>(std::tolower(letter));
  if (auto* icon = row->child<Image>("icon")) icon->setPicture(StringFormat("icon_equipment_attribute_{}.png", word));
  row->setText("txt_name", HeroAttrTypeConfig::getAttName(attr.attrType));
  row->setText("txt_value", StringFormat("+ {}", attr.attrNum));
}

void EquipParts::showStars(Node* panel, int count, float scale) {
  const Size size = panel->getContentSize();
  panel->removeAllChildren();
  for (int i = 0; i < count; ++i) {
    auto star = make<Image>("asset/ui/common/img_common_star.png");
    star->setContentSize({34, 34});
    star->setScale(scale);
    star->setPosition(size.width / 2 - getStackedY(size_t(i), size_t(count), size.width), size.height / 2);
    panel->addChild(star);
  }
}

void EquipParts::playSparks(Node* place) { ui::addClip(place, "sparks_zhuangbeishengji")->removeAtEnd(); }

void EquipParts::confirm(Injectable& screen, const std::string& content, Callback<void()> onConfirmed) {
  ui::ask(screen, {.title = "Equipment_Title_Notice", .content = content, .notMaskClose = true},
          std::move(onConfirmed));
}

Value EquipParts::listBadges(const BagSystem& bagSystem) {
  Value badges = Value::list();
  for (const std::string& id : bagSystem.getAllEntryIds())
    if (const BagEntry& entry = *bagSystem.getEntryById(id);
        entry.count > 0 && entry.item->getTabType() == BagTabType::kMagicBadge)
      badges.add(Value::map({{"item", entry.item}, {"count", entry.count}}));
  return badges;
}

Value EquipParts::toIconInfos(const Value& badgeList) {
  Value infos = Value::list();
  for (const Value& entry : badgeList.items())
    infos.add(Value::map({{"id", entry["item"].asObject<Item>()->getId()}, {"amount", entry["count"]}}));
  return infos;
}

std::string EquipParts::describeSuit(std::string_view badgeId) {
  return Strings::get("MagicText_13") + Strings::get(MagicRules::findBadge(badgeId)["SuitName"].text());
}

void EquipParts::showSuitBonuses(Node* panel, std::string_view badgeId, int suitCount) {
  const Value& badge = MagicRules::findBadge(badgeId);
  const auto show = [&](const char* name, const char* prefix, const char* column, bool isGiven) {
    auto* line = panel->child<Text>(name);
    line->setVisible(badge.isMap());
    if (!badge) return;
    line->setString(Strings::get(prefix) +
                    Strings::get(ConfigReader::getDataByNameIdAndKey("Skill", badge[column], "Desc").text()));
    line->setTextColor(Color::hex(isGiven ? 0x52c46d : 0x232e3f));
  };
  show("txt_low", "MagicText_10", "SkillLow", suitCount >= MagicRules::kLowSuitCount);
  show("txt_high", "MagicText_11", "SkillHigh", suitCount == MagicRules::kHighSuitCount);
}

Node* EquipParts::getMagicRow(Node* panel, size_t index) { return panel->child(StringFormat("effect_{}", index + 1)); }

void EquipParts::showMagicEffects(Node* panel, const Value& effects) {
  for (size_t i = 0; i < kMagicRows; ++i) {
    const MagicEffects::Shown shown = effects[i] ? MagicEffects::describe(effects[i]) : MagicEffects::Shown{"--", "--"};
    Node* row = getMagicRow(panel, i);
    row->setText("txt_name", shown.name);
    row->setText("txt_value", shown.value);
    row->child("rare")->setVisible(shown.isRare);
    row->child("glow")->setVisible(shown.isRare);
    row->child<Bar>("bar")->setPercent(static_cast<float>(shown.percent));
  }
}

#include "qel/gameplay/trade/recruit/view/results/EquipmentTipsWidget.h"

#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/model/EquipItem.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipmentSkillWidget.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

void EquipmentTipsWidget::userInject() {
  const std::string& id = _options.equipId;
  const EquipPrototype* prototype = EquipPrototype::find(id);
  if (!prototype) return;
  ui::putInto(child("info.picture"), IconFactory::createSimplePic(id, child("info.picture")->getWidth()));
  child<Image>("info.rarity")->setPicture(GameStyle::getHeroRarePicName(prototype->getRarity()));
  setText("info.txt_name", EquipItem::getName(id));

  const EquipGrowth fresh{prototype, 1, prototype->getInitialStar()};
  EquipGrowth best = fresh;
  while (!best.isAtTopStar()) ++best.star;
  best.level = best.getLevelLimit();
  const std::vector<EquipAttr> first = fresh.getAttrList(), last = best.getAttrList();
  std::vector<std::string> lines;
  for (size_t i = 0; i < first.size(); ++i)
    lines.push_back(Strings::get("Recruit_EquipAttr", {{"name", HeroAttrTypeConfig::getAttName(first[i].attrType)},
                                                       {"first", first[i].attrNum},
                                                       {"best", last[i].attrNum}}));
  ui::writeInto(child("attr.text"), HeroParts::joinLines(lines), _options.fontSize,
                GameStyle::stringToColor(_options.textColor));
  setText("level.txt_level", EquipItem::getLevelStr(best.level));

  const int top = EquipItem::getEquipSkillMaxLevel(id);
  bindWidget<EquipmentSkillWidget>("skill.card")
      ->updateInfo({EquipItem::getSkill(id), top, best.level, top}, best.level,
                   GameStyle::getEquipSkillDescStyle(_options.fontSize, _options.textColor));
}

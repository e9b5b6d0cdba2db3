#include "qel/gameplay/heroes/equip/view/parts/EquipmentSkillWidget.h"

#include "engine/nodes/RichText.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/model/EquipItem.h"
#include "qel/gameplay/heroes/hero/model/PrototypeFactory.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

EquipmentSkillWidget::EquipmentSkillWidget(Node* node, const Options&)
    : BaseWidget(node), _descHeight(child("panel.desc")->getHeight()) {}

void EquipmentSkillWidget::updateInfo(const EquipSkillDisplay& skill, int level,
                                      const GameStyle::EquipSkillDescStyle& style) {
  const develop::SkillPrototype* prototype = PrototypeFactory::getInstance()->getSkillPrototype(skill.id);
  child("no_skill")->setVisible(!prototype);
  child("panel")->setVisible(prototype);
  if (!prototype) return;
  const Color color = GameStyle::stringToColor(style.fontColor1);
  showTitle(prototype->getConfig(), skill, level, color);
  const Value values = Value::map({{"fontName", style.fontName},
                                   {"fontSize", style.fontSize},
                                   {"fontColor1", style.fontColor1},
                                   {"fontColor2", style.fontColor2}});
  showDescription(HeroParts::joinLines(prototype->getBattleEffectsDesc(skill.skillLevel, values)), style.fontSize,
                  color);
}

void EquipmentSkillWidget::showTitle(const Value& config, const EquipSkillDisplay& skill, int level, Color color) {
  Node* title = child("panel.title");
  Node *name = title->child("txt_name"), *skillLevel = title->child("txt_level");
  title->setText("txt_name", Strings::get(config["Name"].text()));
  title->setText("txt_level", EquipItem::getLevelStr(skill.level));
  skillLevel->setVisible(skill.level > 0);
  GameStyle::arrangeWidgetsHorizontally({name, 5, skillLevel});

  if (Node* old = title->child("next")) old->removeFromParent();
  if (level == skill.equipLevel) return;
  const char* key = skill.level > 0 ? "Equipment_Tips_Skill_LevelUp" : "Equipment_Tips_Skill_Active";
  const Ref<RichText> next = GameStyle::createRichText(
      Strings::get(key, {{"fontName", DEFAULT_TTF_FONT}, {"level", skill.equipLevel}}), 0, 16, color);
  next->setName("next");
  next->setAnchorPoint({0, 0.5f});
  next->setPosition(name->getPosition());
  title->addChild(next);
  GameStyle::arrangeWidgetsHorizontally({skill.level > 0 ? skillLevel : name, 15, next});
}

// Shows the text. If it is too long for its place, the letters become smaller.
void EquipmentSkillWidget::showDescription(const std::string& text, float fontSize, Color color) {
  constexpr float kSmallestFont = 13;
  Node* area = child("panel.desc");
  const Ref<Node> panel =
      GameStyle::createEquipSkillDescPanel(GameStyle::toMarkup(text, fontSize, color), area->getWidth());
  if (panel->getHeight() > _descHeight && fontSize > kSmallestFont) return showDescription(text, fontSize - 1, color);
  area->removeAllChildren();
  area->addChild(panel);
  area->setContentSize(panel->getContentSize());
}

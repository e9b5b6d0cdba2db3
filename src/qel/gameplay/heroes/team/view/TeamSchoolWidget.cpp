/*
 * Shows a school buff as an icon with the number of heroes it asks for, and puts buffs into words.
 * `setupView` looks the buff up by its place in the config, while the two static methods work
 * without a widget, so lists can use them for their rows.
 */
#include "qel/gameplay/heroes/team/view/TeamSchoolWidget.h"

#include "engine/nodes/Image.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"

TeamSchoolWidget::TeamSchoolWidget(Node* node, const Options&) : BaseWidget(node) {
  GameStyle::dressWithLayout(node, "asset/ui/embattle/school_buff");
}

void TeamSchoolWidget::setupView(std::optional<int> index, std::string_view sectType) {
  // Index 2 reads item 1. Without an index this asks for item -1, and the code below counts on
  // getting an empty value for it.
  const Value& buff = ConfigReader::getConfigValue("School_BuffTip")[index.value_or(0) - 1];
  const std::string badge = sectType.empty() ? "" : GameStyle::getHeroSchoolPicPathBySect(sectType);
  child<Image>("icon")->setPicture(badge.empty() ? "asset/ui/entries/sect.svg" : badge);
  child("icon")->setGray(!buff);
  child("glow")->setVisible(bool(buff));
  setText("txt_amount", buff["amount"].asText());
}

std::string TeamSchoolWidget::describeCondition(const Value& buff) {
  const std::string name = Strings::get(ConfigReader::getDataByNameIdAndKey("Skill", buff["Skill"], "Name").text());
  return Strings::get(buff["type"] == "Same" ? "Team_Buff_Same" : "Team_Buff_Diff",
                      {{"name", name}, {"amount", buff["amount"]}});
}

std::string TeamSchoolWidget::describeEffects(const Value& skillId) {
  std::string effects;
  // Without effects the result is "".
  for (const std::string& effect : develop::SkillPrototype::getEffectDescs(skillId.text(), 1))
    effects = Phrases::list(effects, effect);
  return effects;
}

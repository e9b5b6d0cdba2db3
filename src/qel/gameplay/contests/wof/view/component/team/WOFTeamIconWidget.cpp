#include "qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.h"

#include <algorithm>

#include "engine/Geometry.h"
#include "engine/nodes/Image.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/model/WOFFighter.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/rules/wof/WOFRules.h"

void WOFShowHeroName(Text* label, const Hero& hero) {
  const auto name = HeroArt::getHeroName(hero.getId(), hero.getQuality());
  label->setString(name.name);
  GameStyle::setQualityTextEffect(label, name.colorIndex);
}

void WOFTeamIconWidget::updateView(const WOFTeam& team, bool isInEmBattle) const {
  showIndex(team.getIndex());
  if (!team.isUnlock()) return showOnly("img_lock");
  if (isInEmBattle) return showOnly("empty_panel");
  if (const WOFFighter* captain = team.getCaptain()) return showHero(*captain->getHero());
  showOnly("img_empty");
}

void WOFTeamIconWidget::showHero(const Hero& hero) const {
  const auto name = HeroArt::getHeroName(hero.getId(), hero.getQuality());
  show({name.name, hero.getConfig()["Type"].asText(), hero.getModelId(), name.colorIndex, hero.getQuality() / 10,
        hero.getStar()});
}

void WOFTeamIconWidget::updateViewWithData(const Value& data) const {
  if (!data) return;
  const Value& info = data["teamInfo"];
  showIndex(info["teamIndex"]);
  if (data["isLock"].isOn()) return showOnly("img_lock");
  const bool isNpc = info["npc"] == 1;
  const Value& config =
      isNpc ? getEnemyConfig(info["rid"].asText()) : ConfigReader::getRecordById("HeroBase", info["heroId"].asText());
  if (!config) return showOnly("img_empty");

  // An enemy's `Quality` is the number of a colour. A hero's quality has that number in its tens.
  const int quality = isNpc ? config["Quality"].asInt32() * 10 : info["quality"].asInt32();
  const Value& rate = ConfigReader::getRecordById("HeroQualityRate", std::to_string(quality));
  const std::string plus = rate["QualityLevel"].asInt() > 0 ? "+" + rate["QualityLevel"].asText() : "";
  show({Strings::get(config["Name"].text()) + plus, config["Type"].asText(),
        (isNpc ? config["BattleModel"] : info["model"]).asText(), rate["Quality"].asInt32(10), quality / 10,
        (isNpc ? config["Star"] : info["star"]).asInt32()});
}

const Value& WOFTeamIconWidget::getEnemyConfig(const std::string& stageId) {
  std::string leadId;
  for (const Value& armyId : ConfigReader::getRecordById("WOFStage", stageId)["StageArmy"].items()) {
    leadId.clear();
    int64_t lowest = WOFRules::kPositions;
    for (const Value& enemy : ConfigReader::getRecordById("StageArmy", armyId.asText())["enemies"].items())
      for (const Value& pos : enemy["pos"].items())
        if (pos.asInt() <= lowest) {
          lowest = pos.asInt();
          leadId = enemy["id"].asText();
        }
  }
  return ConfigReader::getRecordById("StageEnemy", leadId);
}

int64_t WOFTeamIconWidget::getGuardsCombat(const Value& teamInfo) {
  if (teamInfo["npc"] != 1) return teamInfo["combat"].asInt();
  return ConfigReader::getRecordById("WOFStage", teamInfo["rid"].asText())["CombatValue"].asInt();
}

void WOFTeamIconWidget::showOnly(std::string_view part) const {
  for (const char* name : {"img_lock", "img_empty", "empty_panel", "hero_panel"})
    _node->child(name)->setVisible(part == name);
}

void WOFTeamIconWidget::showIndex(const Value& index) const {
  _node->child("index")->setVisible(!index.isNothing());
  _node->setText("index.team_index_text", index.asText());
}

void WOFTeamIconWidget::show(const Look& look) const {
  showOnly("hero_panel");
  Node* panel = _node->child("hero_panel");
  panel->child<Image>("img_quality")->setPicture(WOFFighterQualityBg[std::clamp(look.background, 1, 6) - 1]);
  panel->child<Image>("img_head")->setPicture(RoleFactory::createRolePicPath(look.model, RolePicType::kMiddleHead));
  panel->child<Image>("img_type")->setPicture(GameStyle::getHeroTypePicName(look.type));
  panel->setText("name_text", look.name);
  GameStyle::setQualityTextEffect(panel->child("name_text"), look.colorIndex);
  Node *stars = panel->child("stars"), *model = panel->child("star_img_1");
  stars->removeAllChildren();
  for (int i = 0; i < look.stars; ++i) {
    const Ref<Node> star = ui::copyOf(model);
    star->setPosition(model->getPosition() - Vec2{0.8f * model->getWidth() * i, 0});
    stars->addChild(star);
  }
}

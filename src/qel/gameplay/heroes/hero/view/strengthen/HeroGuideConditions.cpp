#include "qel/gameplay/heroes/hero/view/strengthen/HeroGuideConditions.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/lobby/guide/controller/GuideSystem.h"

void HeroGuideConditions::userInject() {
  _guideSystem->registerCondition(
      "guide_hero_get", whileAlive([this] {
        return _heroSystem->hasRedPointByCompare(ConfigReader::getConfigValue("Guide_ComposeHero").text());
      }));
  _guideSystem->registerCondition(
      "guide_hero_evolution", whileAlive([this] {
        return _heroSystem->hasRedPointByEvolutionBtn(ConfigReader::getConfigValue("Guide_EvolutionHero").text());
      }));
}

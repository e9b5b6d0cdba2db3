#include "qel/gameplay/heroes/hero/view/strengthen/HeroGuideConditions.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/lobby/guide/controller/GuideSystem.h"
#include "story/StoryDirector.h"

void HeroGuideConditions::userInject() {
  _guideSystem->registerCondition(
      "guide_hero_get", whileAlive([this] {
        // Who has evolved somebody on his own knows the way, and isn't led there any more.
        return !_storyDirector->getGuideAgent().isSaved("guide_enter_hero") &&
               _redPoints->hasRedPointByCompare(ConfigReader::getConfigValue("Guide_ComposeHero").text());
      }));
  _guideSystem->registerCondition(
      "guide_hero_evolution", whileAlive([this] {
        return _redPoints->hasRedPointByEvolutionBtn(ConfigReader::getConfigValue("Guide_EvolutionHero").text());
      }));
}

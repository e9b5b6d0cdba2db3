/*
 * Registers a link check and two guide conditions when the object is injected. The link check
 * looks up the tab by its number and passes on the unlock state and tips from SystemKeeper. The
 * guide conditions ask HeroRedPoints about a hero named in the config.
 */
#include "qel/gameplay/heroes/hero/view/strengthen/HeroGuideConditions.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"
#include "qel/gameplay/lobby/guide/controller/GuideSystem.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "story/StoryDirector.h"
#include "vosk/Injector.h"

namespace {

LinkAnswer checkTabLink(URLContext& context, const Value& params) {
  const auto& tabs = StrengthenTabEntry::getAll();
  const auto tab = tabs.find(static_cast<StrengthenViewType>(params["tabType"].asInt32()));
  // A number without a registered tab gets the default answer, and the iterator is not read.
  if (tab == tabs.end()) return {};
  const auto unlock = context.getInjector()->getInstance<SystemKeeper>()->isUnlock(tab->second->facts.unlockId);
  return {unlock.isUnlocked, unlock.tip, unlock.lockTip};
}

}  // namespace

void HeroGuideConditions::userInject() {
  UrlEntryManage::setCheck("StrengthenView", checkTabLink);
  _guideSystem->registerCondition(
      "guide_hero_get", whileAlive([this] {
        // The hero's id is read at each check, not once at registration.
        return _redPoints->hasRedPointByCompare(ConfigReader::getConfigValue("Guide_ComposeHero").text());
      }));
  _guideSystem->registerCondition(
      "guide_hero_evolution", whileAlive([this] {
        return _redPoints->hasRedPointByEvolutionBtn(ConfigReader::getConfigValue("Guide_EvolutionHero").text());
      }));
}

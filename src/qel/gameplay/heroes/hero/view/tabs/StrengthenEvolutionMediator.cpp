#include "qel/gameplay/heroes/hero/view/tabs/StrengthenEvolutionMediator.h"

#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/HeroEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/controller/HeroUpgrades.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/utils/Guide.h"

void StrengthenEvolutionMediator::onSetup() {
  HeroParts::styleSectionTitle(child("step"));
  bindWidget<TwoLevelMainButton>("step.button", {.text = Strings::get("Strengthen_Evolve"),
                                                 .onClick = bind(&StrengthenEvolutionMediator::onClickEvolve)});
  mapEventListener(EVT_HEROEVOLUTIONLUP_SUCC, &StrengthenEvolutionMediator::onEvolved);
  setClickEnv(*this, "strengthenEvo.guide_panel", child("step.materials"), [](Node*, TouchEventType) {});
  setClickEnv(*this, "strengthenEvo.evolution_btn", child("step.button"));
}

void StrengthenEvolutionMediator::onHeroChanged() {
  getView()->runAction(DelayAction(whileAlive([this] { notifyWaiting(*this, "enter_evolution_view"); })));
}

void StrengthenEvolutionMediator::refreshView() {
  const Hero* hero = getHero();
  if (!hero) return;
  const std::optional<int> next = _heroLookups->getNextQuality(hero->getQuality());
  for (const char* part : {"before", "arrow", "step"}) child(part)->setVisible(next.has_value());
  child("top")->setVisible(!next);
  const float middle = child("arrow")->getPosition().x;
  child("after")->setPosition(next ? 2 * middle - child("before")->getPosition().x : middle,
                              child("before")->getPosition().y);
  showHead("before", hero->getQuality());
  showHead("after", next.value_or(hero->getQuality()));
  const HeroMeasure after = hero->preview({hero->getLevel(), hero->getStar(), next.value_or(hero->getQuality())});
  HeroParts::showGains(child("gains"), hero->preview(hero->getStanding()), next ? &after : nullptr);
  if (next) showStep(HeroGrowth::planEvolution(_heroLookups->getStrength(), _heroId));
}

void StrengthenEvolutionMediator::showHead(std::string_view path, int quality) {
  Node* head = child(path);
  Value info = getHero()->getIconInfo();
  info.set("quality", quality);
  ui::putInto(head->child("icon"), IconFactory::createHeroIcon(info, {.hideType = true, .hiddenSchool = true}), 0.9f);
  head->setText("txt", _heroLookups->getQualityName(quality));
  head->child<Text>("txt")->setTextColor(HeroArt::getHeroName(_heroId, quality).color);
}

void StrengthenEvolutionMediator::showStep(const Raise& raise) {
  Node* materials = child("step.materials");
  HeroParts::showMaterials(*this, materials, raise.costs);
  const std::set<std::string> fetchable = _redPoints->checkEvolutionItemRedPoint(_heroId);
  for (const Ref<Node>& icon : materials->getChildren())
    if (fetchable.contains(static_cast<IconWidget&>(*icon).getInfo()["id"].asText()))
      HeroArt::createRedPointImg(icon.get())->setVisible(true);
  if (Node* second = materials->child("icon_2")) setClickEnv(*this, "strengthenEvo.icon_2", second);

  setText("step.txt_level",
          Strings::get("Strengthen_NeedsLevel", {{"level", getHero()->getQualityConfig()["LevelRequest"]}}));
  child<Text>("step.txt_level")
      ->setTextColor(Color::hex(raise.problem == RaiseProblem::kLevelTooLow ? 0xff7a6e : 0x8cf06a));
  showPrice(child("step"), raise);
  child("step.red_point")->setVisible(_redPoints->hasRedPointByEvolutionBtn(_heroId));
}

void StrengthenEvolutionMediator::onClickEvolve() {
  if (!checkRaise(HeroGrowth::planEvolution(_heroLookups->getStrength(), _heroId))) return;
  rememberHero();
  _upgrades->requestHeroEvolutionUp(_heroId);
}

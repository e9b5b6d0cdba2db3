#include "qel/base/game/QelGame.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenUpSuccMediator.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

// Makes the data of a star-up that opens the hero's last skill.
Value makeStarUp(QelGame& game) {
  const Hero& hero = *game.getInjector()->getInstance<HeroLookups>()->getHeroById("H001");
  const int star = hero.getPrototype().getStarUnLcokCache().rbegin()->first;
  Value before = StrengthenUpSuccMediator::describeHero(hero), after = before;
  before.set("star", star - 1).set("combat", after["combat"].asInt() * 9 / 10);
  for (const auto& [name, now] : after["attrData"].entries())
    before.set("attrData", Value(before["attrData"]).set(name, now.asInt() * 9 / 10));
  after.set("star", star);
  return Value::map({{"viewType", StrengthenViewType::kStar}, {"oldData", before}, {"newData", after}});
}

const Value kSampleSkill = Value::map({{"skillId", "S_H001_1"},
                                       {"name", "Straight Punch"},
                                       {"desc", "Strikes the enemy in front."},
                                       {"attrEffects", Value::list({"Slot_S1"})},
                                       {"level", 3}});

const ViewSample kHeroSamples[] = {
    {"strengthenUpSuccView", makeStarUp},
    {"skillShowTipView", Value::map({{"skillList", Value::list({kSampleSkill, kSampleSkill})}})},
    {"TeamEmbattleRuleView", Value::map({{"teamNow", Value::list({"SECT1", "SECT1", "SECT1"})}})},
};

}  // namespace

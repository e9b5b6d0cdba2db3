// How heroes and skins come to the player, and the requests that raise a hero's level, quality and stars.

#include "database/DataReader.h"
#include "qel/rules/RewardType.h"
#include "qel/rules/heroes/RelationRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"

namespace {

// Bounds a single count in a request. In eatExpItems it holds for each item id on its own, so a
// request that feeds two kinds of item may use up twice as many.
constexpr int64_t kMostItemsAtOnce = 99'999;

// Makes a hero out of fragments: `itemId` names the fragments.
Value composeHero(Call& call) {
  // The request names the fragments and not the hero, so the hero is found by walking through
  // "HeroBase" until an `ItemId` matches.
  const std::string itemId = call.text("itemId");
  for (const auto& [heroId, hero] : DataReader::getDataTable("HeroBase").entries()) {
    if (hero["ItemId"].text() != itemId) continue;
    // Heroes::give refuses a hero whom the player owns already, and it stands before the take, so
    // a duplicate costs no fragments.
    Heroes::give(call.player, heroId);
    Inventory::take(call.player, itemId, hero["CombineCost"].asInt());
    return Value::map({{"heroId", heroId}});
  }
  // Reached when no hero is made from this item, for example when the id belongs to some other
  // kind of item.
  throw Refusal{GS_NOT_USABLE};
}

// A hero whom the player has already comes as fragments instead, half as many as compose the hero.
Value giveHero(Record& player, const Value& reward) {
  // Returns what really came, which can differ from the reward: an amount of 3 for a new hero
  // yields the hero once and the fragments of two spares, while an owned hero yields the fragments
  // of three.
  const Value& config = DataReader::requireRecordById("HeroBase", reward["code"]);
  int64_t spare = reward["amount"].asInt();
  Value came = Value::list();
  if (spare > 0 && !Heroes::owns(player, config["Id"].text())) {
    Heroes::give(player, config["Id"].text());
    // The copy reports an amount of 1, since the rest of the reward is listed as fragments below.
    came.add(Value(reward).set("amount", 1));
    --spare;
  }
  // Also ends the call for an amount of zero or less, with an empty list.
  if (spare <= 0) return came;
  const int64_t fragments = spare * HeroPrototype::find(config["Id"].text())->getFragmentsOfSpare();
  Inventory::give(player, config["ItemId"].text(), fragments);
  // Payout::one returns a list, so its first entry is what joins the heroes in the answer.
  return came.add(Payout::one(config["ItemId"], fragments)[0]);
}

// A skin that the player has already brings nothing in its place, unlike a hero, and the empty
// list says so to the caller. The reward's amount plays no part.
Value giveSkin(Record& player, const Value& reward) {
  const RecordPath state{"skins", reward["code"].text(), "state"};
  if (player.get(state).isOn()) return Value::list();
  player.set(state, 1);
  return Value::list({reward});
}

// One body serves two requests. `type` chooses both the level limit and the items that are
// accepted, so the two must come from the same value.
template <StrengCostExpItemType type>
Value eatExpItems(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Strength strength(call.player.getData());
  const HeroStrength& hero = *strength.findHero(heroId);
  // Keeps the numbers from before the feeding: feed() starts from them, and the deed at the end
  // needs the old level to count the levels gained.
  const HeroGrowth::Experience before{hero.getOwnStanding().level, hero.getData()["exp"].asInt(),
                                      hero.getData()["expPool"].asInt()};
  // The limit depends on the player's own level. A hero who has reached it is refused here, before
  // any item is taken.
  const int maxLevel = HeroGrowth::getMaxLevel(type, call.player["level"].asInt32());
  call.require(before.level < maxLevel, static_cast<int>(RaiseProblem::kPlayerLevelTooLow));

  const Value& items = call.map("items");
  call.require(!items.empty());
  int64_t gained = 0;
  for (const auto& [itemId, asked] : items.entries()) {
    // Without this test, one kind of request could feed items that belong to the other, or items
    // that give no experience.
    call.require(std::ranges::count(HeroGrowth::getExpItemIds(type).items(), itemId, &Value::text) > 0, GS_NOT_USABLE);
    // Reads the count again by its key rather than from `asked`, so that the range of 1 to
    // kMostItemsAtOnce is applied to each entry.
    const int64_t count = Parameters(items).integer(itemId, 1, kMostItemsAtOnce);
    Inventory::take(call.player, itemId, count);
    // Sums up over all kinds before feeding once: 3 items worth 100 and 2 worth 500 make 1300. The
    // worth of an item is asked of `strength`, so it can depend on the player's data.
    gained += count * HeroGrowth::getItemExp(strength, itemId);
  }
  // Level, `exp` and `expPool` are one result and have to be stored together. The old values of
  // `exp` and `expPool` are already part of it, so they are replaced and not added to.
  const auto [level, exp, expPool] = HeroGrowth::feed(hero.getPrototype(), before, gained, maxLevel);
  call.player.set({"develop", "heroes", heroId, "level"}, level);
  call.player.set({"develop", "heroes", heroId, "exp"}, exp);
  call.player.set({"develop", "heroes", heroId, "expPool"}, expPool);
  // Counts levels and not feedings: from level 10 to 13 it notes 3, and 0 if the experience didn't
  // suffice for a level.
  Deeds::note(call.player, "heroLevelUp", level - before.level, heroId);
  return {};
}

// The price is for the whole count, so it isn't multiplied here. An empty price means that the
// item can't be bought this way. What is bought goes to the inventory and is fed by a request of
// its own.
Value buyExpItems(Call& call) {
  const std::string itemId = call.text("itemId");
  const int64_t count = call.integer("count", 1, 999);
  const auto price = HeroGrowth::getExpItemPrice(Strength(call.player.getData()), itemId, count);
  call.require(price.has_value(), GS_NOT_USABLE);
  Inventory::take(call.player, "IR_Diamond", *price);
  Inventory::give(call.player, itemId, count);
  return {};
}

// The plan is made from the hero's present quality, so paying has to come before the change.
Value evolveHero(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  Heroes::pay(call.player, HeroGrowth::planEvolution(Strength(call.player.getData()), heroId));
  const RecordPath quality{"develop", "heroes", heroId, "quality"};
  // value() relies on the plan having refused a hero without a next quality; otherwise the empty
  // optional would throw.
  call.player.set(quality, HeroGrowth::getNextQuality(call.player.get(quality).asInt32()).value());
  return Heroes::describe(call.player, heroId);
}

// describe() renews the locks after the new star is stored, so a skill slot that this star makes
// available shows as such in the answer.
Value raiseStar(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  Heroes::pay(call.player, HeroGrowth::planStarUp(Strength(call.player.getData()), heroId));
  call.player.add({"develop", "heroes", heroId, "star"}, 1);
  return Heroes::describe(call.player, heroId);
}

// Trades one for one: the item that getStarFragmentId names for this hero becomes the hero's own
// fragments, those that composeHero and giveHero deal in.
Value exchangeStarFragments(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  // The pointer can be followed without a test because requireOwned refuses heroes without a
  // prototype.
  const HeroPrototype& prototype = *HeroPrototype::find(heroId);
  const int64_t count = call.integer("num", 1, kMostItemsAtOnce);
  Inventory::take(call.player, HeroGrowth::getStarFragmentId(prototype), count);
  Inventory::give(call.player, prototype.getFragmentId(), count);
  return Heroes::describe(call.player, heroId);
}

// The request's point id isn't tested here. Whether it can be lit is up to planInnerPoint, whose
// verdict pay() enforces before the id is stored.
Value lightInnerPoint(Call& call) {
  const std::string heroId = Heroes::requireOwned(call), pointId = call.text("innerAttrId");
  Heroes::pay(call.player, HeroGrowth::planInnerPoint(Strength(call.player.getData()), heroId, pointId));
  const RecordPath points{"develop", "heroes", heroId, "innerAttr", "points"};
  // Extends a copy of the list and stores it whole.
  call.player.set(points, Value(call.player.get(points)).add(pointId));
  return Heroes::describe(call.player, heroId);
}

// `points` holds the ids lit on the present page, so the page number and the emptied list must
// change together. Otherwise points of the old page would count for the new one.
Value openInnerPage(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  Heroes::pay(call.player, HeroGrowth::planInnerPage(Strength(call.player.getData()), heroId));
  call.player.add({"develop", "heroes", heroId, "innerAttr", "page"}, 1);
  call.player.set({"develop", "heroes", heroId, "innerAttr", "points"}, Value::list());
  return {};
}

// Unlocking takes a relation from level 0 to 1, developing takes it on from there. Both are the
// same step of one level and charge nothing; they differ in the level they start from.
template <bool isUnlocking>
Value developRelation(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Value& relation = call.record("HeroRelation", "relationId");
  const auto require = [](bool isSo, RaiseProblem problem) { Parameters::require(isSo, static_cast<int>(problem)); };
  // The relation was looked up in the whole table, so it must still be shown to belong to this
  // hero.
  require(std::ranges::count(HeroPrototype::find(heroId)->getConfig()["RelationList"].items(), relation["Id"]) > 0,
          RaiseProblem::kNoSuchThing);
  const RecordPath place{"develop", "heroes", heroId, "relations", relation["Id"].text(), "level"};
  const int level = call.player.get(place).asInt32();
  // Unlocking at level 2 is refused with kDoneAlready, developing at level 0 with kConditionOpen.
  require((level == 0) == isUnlocking, isUnlocking ? RaiseProblem::kDoneAlready : RaiseProblem::kConditionOpen);
  // With an `EffectLevel` of 3, the steps from levels 0, 1 and 2 pass, and level 3 is the top.
  require(level < relation["EffectLevel"].asInt(), RaiseProblem::kAtTop);
  // Works the state out anew instead of reading the stored "lock", so the decision rests on the
  // player's data as they are now.
  require(RelationRules::getLockState(call.player.getData(), heroId, relation, level) == RelationLockState::kCanDevelop,
          RaiseProblem::kConditionOpen);
  call.player.set(place, level + 1);
  return {};
}

// One hero who reaches the value is enough. A player without heroes doesn't meet the condition.
bool hasHeroWith(const Record& player, std::string_view field, const Value& least) {
  const Value heroes = player["develop"]["heroes"];
  return std::ranges::any_of(heroes.entries(),
                             [&](const Value::Entry& hero) { return hero.value[field].asInt() >= least.asInt(); });
}
bool hasHeroOfStar(const Record& player, const Value& star) { return hasHeroWith(player, "star", star); }
bool hasHeroOfQuality(const Record& player, const Value& quality) { return hasHeroWith(player, "quality", quality); }
bool hasThatHero(const Record& player, const Value& id) { return player["develop"]["heroes"].has(id.text()); }
// Agrees with giveSkin and the veteran's share, which store 1 as the state of an owned skin.
bool hasThatSkin(const Record& player, const Value& id) { return player["skins"][id.text()]["state"].asInt() > 0; }

}  // namespace

// Heroes::renew is bound to creation, to changes of "develop" and to login, so the handlers above
// can store their change without updating locks themselves. Those that return the hero's record
// call describe(), which renews at once.
extern const Operations kHeroOperations = Operations()
                                              .splitting("develop")
                                              .on(Players::kCreated, Heroes::renew)
                                              .on(Players::kChanged, "develop", Heroes::renew)
                                              .onLogin([](Call& call, Value&) { Heroes::renew(call.player); })
                                              .on(Payout::kGive, RewardType::kHero, giveHero)
                                              .on(Payout::kGive, RewardType::kHeroSkin, giveSkin)
                                              .on(Conditions::kKey, "HEROID", hasThatHero)
                                              .on(Conditions::kKey, "HEROSTAR", hasHeroOfStar)
                                              .on(Conditions::kKey, "QUALITY", hasHeroOfQuality)
                                              .on(Conditions::kKey, "SKINID", hasThatSkin)
                                              .on(10613, composeHero)
                                              .on(10666, Heroes::rank)
                                              .lockedBy("Hero_LevelUp")
                                              .on(10667, eatExpItems<StrengCostExpItemType::kNormal>)
                                              .on(10668, eatExpItems<StrengCostExpItemType::kSpecial>)
                                              .on(10688, buyExpItems)
                                              .lockedBy("Hero_Quality")
                                              .on(10651, evolveHero)
                                              .lockedBy("Hero_StarUp")
                                              .on(10656, raiseStar)
                                              .on(10657, exchangeStarFragments)
                                              .on(10658, lightInnerPoint)
                                              .on(10659, openInnerPage)
                                              .lockedBy("Hero_Relation")
                                              .on(10663, developRelation<true>)
                                              .on(10664, developRelation<false>);

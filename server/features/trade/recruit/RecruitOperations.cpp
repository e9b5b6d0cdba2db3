// The standard pools, the boxes for diamond draws, and the hero whom the player wishes for. Their data lie in the
// player's "drawInfo".

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/heroes/HeroPrototype.h"
#include "qel/rules/heroes/SkillRules.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/features/trade/recruit/DrawUrn.h"
#include "server/features/trade/recruit/Draws.h"
#include "server/player/Conditions.h"
#include "server/player/Inventory.h"
#include "server/player/ItemUse.h"
#include "server/player/Payout.h"
#include "server/player/Resets.h"
#include "server/player/Shares.h"
#include "server/world/Count.h"
#include "server/world/Mail.h"

namespace {

// The most heroes that one request of offerPosterHeroes() can ask for.
constexpr int64_t kMostPosterHeroes = 60;

// Returns the key in "drawInfo" that tells whether the player uses coupons. Returns "" for a type that always takes
// them.
std::string_view getCouponSwitch(std::string_view poolType) {
  if (poolType == RecruitPoolType::kDiamond) return "isUseDiaCoupon";
  if (poolType == RecruitPoolType::kEquip) return "useEquipRecruitCoupon";
  return poolType == RecruitPoolType::kSignet ? "useSignetDrawCoupon" : "";
}

// Each type other than equipment and signets depends on the feature of the heroes.
const char* getFeatureOfPool(std::string_view poolType) {
  if (poolType == RecruitPoolType::kEquip) return DrawRules::kEquipment;
  return poolType == RecruitPoolType::kSignet ? DrawRules::kSignets : DrawRules::kHeroes;
}

// The entry has two parts: `value`, the free draws left, and `updateTime`, the second at which the
// last of them was used.
RecordPath locateFreeTimes(std::string_view poolId) { return {"drawInfo", "counterMap", poolId, "freeTimes"}; }

// Returns how many draws are left by a reset column of "DrawCard", such as `DailyReset`, or 0 if the column is empty.
// Its value is also the id of a row of "Count".
int64_t countLeft(Record& player, const Value& countId) {
  return countId.isOn() ? Count(player, countId.text()).getLeft() : 0;
}

// Gathers all that the price depends on. A pool with a `FreeReset` takes its free draws from that
// counter, any other from the stored `value`; useFreeDraw() must make the same choice, or it would
// lower the wrong one. `updateTime` is in seconds and the price works in milliseconds, so 1700
// becomes 1700000. Coupons are used unless the player has switched them off.
DrawStanding readStanding(Record& player, const Value& card) {
  const Value free = player.get(locateFreeTimes(card["Id"].text()));
  const std::string_view couponSwitch = getCouponSwitch(card["DrawCardType"].text());
  return {.freeTimes = card["FreeReset"].isOn() ? countLeft(player, card["FreeReset"]) : free["value"].asInt(),
          .dailyFreeTimes = countLeft(player, card["DailyReset"]),
          .saleTimes = countLeft(player, card["OffReset"]),
          .lastFreeMs = free["updateTime"].asInt() * 1000,
          .coupons = Inventory::count(player, card["Coupon"].text()),
          .usesCoupons = player["drawInfo"][couponSwitch].asFlag(true)};
}

// The day's free draw is used first, since it is lost at the end of the day. Free draws that a heroine brings are kept.
void useFreeDraw(Record& player, const Value& card, const DrawStanding& standing) {
  // Returns before `updateTime` is set, so the day's free draw doesn't restart the clock of the
  // heroine's.
  if (standing.dailyFreeTimes > 0) return Count(player, card["DailyReset"].text()).use();
  const RecordPath free = locateFreeTimes(card["Id"].text());
  if (card["FreeReset"].isOn())
    Count(player, card["FreeReset"].text()).use();
  else
    player.add(free / "value", -1);
  // From this moment grantHeroineDraws() counts the wait for the next free draw.
  player.set(free / "updateTime", player.getServer().now());
}

// Takes the first that applies: a free draw, or the price with coupons as far as they go. The
// standing is read once and serves both the price and the costs, so that they agree.
void payForDraw(Call& call, const Value& card, bool mustBeFree) {
  const DrawStanding standing = readStanding(call.player, card);
  const DrawPriceOptions now{.curTimeMs = call.server.nowMs()};
  const DrawPrice price = DrawRules::getPrice(card, standing, now);
  if (price.isFree()) return useFreeDraw(call.player, card, standing);
  // Stands before anything is taken, so a request for a free draw never turns into a paid one.
  call.require(!mustBeFree, GS_NONE_LEFT);
  // A sale is used up only if the price is in the card's own currency. If the price is in
  // something else, such as coupons, the sale is left for later.
  if (standing.saleTimes > 0 && card["CostType"] == price.costId) Count(call.player, card["OffReset"].text()).use();
  Payout::charge(call.player, DrawRules::getToppedUpCosts(card, standing, now));
}

// Sets the number of draws that count for the reward boxes, and the boxes that the player has taken. The game works out
// the state of every box from this.
void setBoxes(Record& player, int64_t draws, const Value& taken) {
  // Replaces the number instead of adding to it, so callers pass the new total.
  player.set("drawInfo.accPoints", draws);
  // Anything but a list, such as the empty value from emptyDrawBoxes(), is stored as an empty
  // list.
  player.set("drawInfo.pointRewarded", taken.isList() ? taken : Value::list());
  player.set("drawInfo.resetStatus", true);
}

// The hero may come from the request, so it is checked against the list. Otherwise a player could
// name any hero for the guarantee.
std::string requirePosterHero(Call& call) {
  const std::string heroId = call.text("posterId");
  call.require(std::ranges::count(DrawRules::listPosterHeroes(), heroId) > 0);
  return heroId;
}

// Draws with the guarantee of the diamond pool and saves its countdown and the progress of the
// boxes. The caller saves `luck.drawn`.
Value drawDiamondPool(Call& call, const Value& card, DrawUrn::Luck& luck) {
  const Value info = call.player["drawInfo"];
  const int64_t every = DataReader::getConfigValue("DrawCard_Diamond_Bottom").asInt();
  // A wish in the request goes before the saved one and isn't saved here. With neither, the first
  // hero of the list is taken below.
  const Value wish = call["posterId"] ? Value(requirePosterHero(call)) : info["posterHeroId"];
  luck.untilTopHero = info["nextSSRTime"].asInt(every);
  const Value drawn =
      DrawUrn(card, {every, Value::list({wish ? wish : DrawRules::listPosterHeroes().front()})}).drawAll(luck);
  call.player.set("drawInfo.nextSSRTime", luck.untilTopHero);
  // Each draw counts for the boxes: 25 so far and a card of 10 make 35. The boxes already taken
  // are passed on, or they could be opened again.
  setBoxes(call.player, info["accPoints"].asInt() + card["Number"].asInt(), info["pointRewarded"]);
  return drawn;
}

// The way of all standard draws, paid or free. The feature and the room are checked before
// payForDraw() takes anything. Then the prizes are drawn, the counters saved and the rewards
// given.
Value drawStandardPool(Call& call, bool mustBeFree) {
  const Value& card = call.record("DrawCard", "drawID");
  const std::string_view type = card["DrawCardType"].text();
  // Pools of the type kTime aren't drawn here, and only the diamond pools can be asked for a free
  // draw.
  call.require(type != RecruitPoolType::kTime && (!mustBeFree || type == RecruitPoolType::kDiamond));
  Conditions::requireUnlocked(call.player, getFeatureOfPool(type));
  Draws::requireAllowed(call.player, card);
  payForDraw(call, card, mustBeFree);

  // The count is kept by type, not by pool. Single draws and tens of one type therefore go on from
  // the same number, and the special first draw comes once for both.
  const RecordPath drawnSoFar{"drawInfo", "drawTimeMap", type};
  DrawUrn::Luck luck{.drawn = call.player.get(drawnSoFar).asInt()};
  const Value drawn =
      type == RecruitPoolType::kDiamond ? drawDiamondPool(call, card, luck) : DrawUrn(card, {}).drawAll(luck);
  call.player.set(drawnSoFar, luck.drawn);
  return Draws::give(call.player, card, drawn);
}

Value drawAtItsPrice(Call& call) { return drawStandardPool(call, false); }
Value drawForFree(Call& call) { return drawStandardPool(call, true); }

// A box is named by the number of draws it needs. Opening it spends none of them, so 25 draws can
// open the box for 10 and still count for higher ones.
Value openDrawBox(Call& call) {
  const int64_t target = call.integer("targetPoints", 1, INT32_MAX);
  // The setting has the numbers as text keys. A number that has no box finds no reward and is
  // refused below.
  const Value& rewardId = DataReader::getConfigValue("DrawCardDiamond_TimesReward")[std::to_string(target)];
  const int64_t draws = call.player.get("drawInfo.accPoints").asInt();
  Value taken = call.player.get("drawInfo.pointRewarded");
  call.require(rewardId.isOn());
  call.require(draws >= target, GS_NOT_DONE);
  call.require(std::ranges::count(taken.items(), Value(target)) == 0, GS_TAKEN_ALREADY);
  // Adds the box to those taken and leaves the number of draws as it is.
  setBoxes(call.player, draws, taken.add(target));
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, rewardId)}});
}

// Runs when the week is over. What the player has reached but not taken is mailed.
void emptyDrawBoxes(Record& player) {
  const Value info = player["drawInfo"];
  Value untaken = Value::list();
  for (const auto& [times, rewardId] : DataReader::getConfigValue("DrawCardDiamond_TimesReward").entries()) {
    // The keys are text, but the taken boxes are stored as numbers, so the key is converted before
    // it is compared. If boxes stood at 10, 20 and 30, a player with 25 draws who had taken the
    // first would be mailed the second.
    const int64_t target = Value(times).asInt();
    if (target <= info["accPoints"].asInt() && std::ranges::count(info["pointRewarded"].items(), Value(target)) == 0)
      untaken.add(Payout::listOf(rewardId));
  }
  Mail::sendUntaken(player, "RecruitBoxes", Rewards::merge(untaken));
  // Must come after the loop and the mail, which need the old progress. The countdown to the
  // guaranteed hero isn't touched and goes on into the next week.
  setBoxes(player, 0, {});
}

// Returns the first heroes of the list in its order, or all of them if the list is shorter than
// the request asks.
Value offerPosterHeroes(Call& call) {
  const auto most = static_cast<size_t>(call.integer("count", 1, kMostPosterHeroes));
  Value heroIds = Value::list();
  for (const std::string& id : DrawRules::listPosterHeroes())
    if (heroIds.size() < most) heroIds.add(id);
  return heroIds;
}

Value savePosterHero(Call& call) {
  // drawDiamondPool() falls back on this hero when a request names none.
  call.player.set("drawInfo.posterHeroId", requirePosterHero(call));
  return {};
}

Value switchDrawCoupons(Call& call) {
  const std::string_view key = getCouponSwitch(call.text("drawType"));
  // A type without a switch is refused, as is a value that isn't a flag. readStanding() reads the
  // same key.
  call.require(!key.empty() && call["isUseCoupon"].getKind() == Value::Kind::kFlag);
  call.player.set({"drawInfo", key}, call["isUseCoupon"]);
  return {};
}

// Gives each of two pools a free draw if the player owns its heroine and the wait set by her skill
// is over. It can run as often as wanted, since it only compares times.
void grantHeroineDraws(Record& player) {
  for (std::string_view poolId : {RecruitPoolId::kHeroDiamondOnce, RecruitPoolId::kEquipOnce}) {
    const std::string heroId = DrawRules::getFreeDrawHeroId(poolId);
    if (!Heroes::owns(player, heroId)) continue;
    const int level = player.get({"develop", "heroes", heroId, "skills", SkillSlot::kVelar, "level"}).asInt32();
    // The wait depends on the heroine's skill and its level. With 0 seconds there is no free draw.
    const int64_t seconds =
        DrawRules::getHeroineCdSeconds(HeroPrototype::find(heroId)->getInitSkillIdBySlot(SkillSlot::kVelar), level);
    const RecordPath free = locateFreeTimes(poolId);
    // A draw used at second 1000 with a wait of 600 seconds comes back at 1600, that second
    // included.
    if (seconds > 0 && player.get(free / "updateTime").asInt() + seconds <= player.getServer().now())
      player.update(free / "value", 1);
  }
}

// Tells the game all counters anew, since it may have reset some by itself, or have run down a clock.
Value renewFreeDraws(Call& call) {
  // Comes first, so that the data sent below already hold the new draws.
  grantHeroineDraws(call.player);
  if (const Value info = call.player["drawInfo"]) call.player.set("drawInfo", info);
  return {};
}

void renewFreeDrawsAtLogin(Call& call, Value&) { grantHeroineDraws(call.player); }

// Joins fragments to coupons: all fragments that the player has, however many the request has used.
Value joinCouponFragments(Call& call, const Value& fragment, int64_t taken) {
  const std::string_view id = fragment["Id"].text();
  const int64_t needed = fragment["TargetId"]["amountNeed"].asInt();
  Inventory::give(call.player, id, taken);
  // At least one coupon is reckoned, so even with too few fragments the next line asks for the
  // full number for one.
  const int64_t coupons = std::max<int64_t>(1, Inventory::count(call.player, id) / needed);
  Inventory::take(call.player, id, coupons * needed);
  return Payout::give(call.player, Payout::one(fragment["TargetId"]["item"], coupons));
}

// Sets up a player who seems to have drawn 25 times. The boxes, the count of draws and the
// countdown are set to fit each other, so change them together.
void makeVeteranRecruiter(Record& veteran) {
  constexpr int64_t kCoupons = 13, kDraws = 25, kFirstBox = 10;
  // Tops each kind of coupon up to 13 and takes none away. Cards that share a coupon add it once,
  // since nothing is missing the second time.
  for (const auto& [id, card] : DataReader::getDataTable("DrawCard").entries())
    if (const int64_t missing = kCoupons - Inventory::count(veteran, card["Coupon"].text()); missing > 0)
      Inventory::give(veteran, card["Coupon"].text(), missing);
  setBoxes(veteran, kDraws, Value::list({kFirstBox}));
  veteran.set("drawInfo.drawTimeMap.DIAMOND", kDraws);
  // The countdown stands as if none of the 25 draws had brought a top prize.
  veteran.set("drawInfo.nextSSRTime", DataReader::getConfigValue("DrawCard_Diamond_Bottom").asInt() - kDraws);
  const std::string heroineId = DrawRules::getFreeDrawHeroId(RecruitPoolId::kHeroDiamondOnce);
  if (!Heroes::owns(veteran, heroineId)) return;
  const RecordPath skill{"develop", "heroes", heroineId, "skills", SkillSlot::kVelar};
  veteran.set(skill / "lock", SkillLockState::kUnLock);
  // Raises the skill to at least level 1 and keeps a higher level.
  veteran.set(skill / "level", std::max<int64_t>(1, veteran.get(skill / "level").asInt()));
}

}  // namespace

// The free draws of the heroines are renewed both at login and on request, and the boxes are
// emptied by their own reset.
extern const Operations kRecruitOperations = Operations()
                                                 .on(40901, drawAtItsPrice)
                                                 .on(40902, drawForFree)
                                                 .on(40906, switchDrawCoupons)
                                                 .on(40907, renewFreeDraws)
                                                 .lockedBy(DrawRules::kHeroes)
                                                 .on(40903, openDrawBox)
                                                 .on(40904, offerPosterHeroes)
                                                 .on(40905, savePosterHero)
                                                 .onLogin(renewFreeDrawsAtLogin)
                                                 .on(Resets::kAt, "DrawCard_DiamondTimesReward", emptyDrawBoxes)
                                                 .on(ItemUse::kKind, "DIAMOND_DRAW_FRAG", joinCouponFragments)
                                                 .on(Shares::kVeteran, "recruit", Shares::kModes, makeVeteranRecruiter);

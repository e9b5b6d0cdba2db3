// Magic badges: the player rolls a piece's effects with them, and makes better badges of lesser ones.

#include "foundation/Random.h"
#include "qel/rules/equip/MagicRules.h"
#include "server/features/heroes/equip/Equips.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"

namespace {

constexpr int64_t kMostComposedBadges = 100000;

const Value& requireBadge(const Parameters& params) {
  const Value& badge = MagicRules::findBadge(params.text("itemId"));
  Parameters::require(badge.isMap());
  return badge;
}

Value rollMagic(Call& call, const std::string& uid, const Value& badge) {
  Inventory::take(call.player, badge["Id"].text(), 1);
  Inventory::take(call.player, "IR_Gold", badge["RollGold"].asInt());
  Value effects = MagicRules::roll(badge, Random::shared());
  call.player.set("develop.lastRoll", Value::map({{"equipUid", uid}, {"itemId", badge["Id"]}, {"effect", effects}}));
  Deeds::note(call.player, "equipEnchanted");
  return effects;
}

// Puts the player's last roll onto the piece, once. Refuses the request if that roll was for another piece or badge.
Value saveMagic(Call& call, const std::string& uid, const Value& badge) {
  const Value roll = call.player.get("develop.lastRoll");
  Equips::require(roll["equipUid"].text() == uid && roll["itemId"] == badge["Id"], EquipProblem::kNoRollWaiting);
  Equips::setField(call.player, uid, "enchant", Value::map({{"itemId", badge["Id"]}, {"effect", roll["effect"]}}));
  call.player.erase("develop.lastRoll");
  return roll["effect"];
}

Value attachMagic(Call& call) {
  const std::string uid = call.text("equipUid");
  Equips::requirePiece(call.player, uid);
  const Value& badge = requireBadge(call);
  const Value effects = call.integer("isSave", 0, 1) ? saveMagic(call, uid, badge) : rollMagic(call, uid, badge);
  Value byNumber = Value::map();
  for (const Value& effect : effects.items()) byNumber.set(std::to_string(byNumber.size() + 1), effect);
  return Value::map({{"effect", byNumber}});
}

// Makes better badges of lesser ones, as `order` says. `made` collects the results of several orders: item id to the
// badges made, less those that a later order has used up again.
void composeBadges(Record& player, const Parameters& order, Value& made) {
  const Value &badge = requireBadge(order), &target = badge["TargetId"];
  const int64_t count = order.integer("itemNum", 1, kMostComposedBadges);
  Equips::require(target.isMap(), EquipProblem::kTopBadge);
  const std::string_view fromId = badge["Id"].text(), toId = target["item"].text();
  const int64_t used = count * target["amountNeed"].asInt();
  Inventory::take(player, fromId, used);
  Payout::give(player, Payout::one(toId, count));
  made.set(fromId, std::max<int64_t>(0, made[fromId].asInt() - used));
  made.set(toId, made[toId].asInt() + count);
}

Value answerComposed(const Value& made) {
  Value rewards = Value::list();
  for (const auto& [id, count] : made.entries())
    if (count.asInt() > 0) rewards.add(Payout::one(id, count.asInt())[0]);
  return Value::map({{"rewards", rewards}});
}

Value composeOneKind(Call& call) {
  Value made;
  composeBadges(call.player, call, made);
  return answerComposed(made);
}

Value composeManyKinds(Call& call) {
  const Value& orders = call.list("itemInfos", 100);
  call.require(!orders.empty());
  Value made;
  for (const Value& order : orders.items()) composeBadges(call.player, Parameters(order), made);
  return answerComposed(made);
}

}  // namespace

extern const Operations kMagicOperations = Operations()
                                               .lockedBy("Unlock_Enchant")
                                               .on(41012, attachMagic)
                                               .on(41013, composeOneKind)
                                               .on(41014, composeManyKinds);

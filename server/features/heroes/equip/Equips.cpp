/*
 * Stores pieces of equipment in the player's record and keeps the two sides of wearing in step:
 * the piece's `owner` and the uid in the hero's slot. Changes to a piece read a copy through
 * `requirePiece`, alter it and set it back whole. `wear` is built on `takeOff`, which clears both
 * sides, and then writes both anew. Code that changes one side alone would leave a hero and a
 * piece that disagree.
 */
#include "server/features/heroes/equip/Equips.h"

#include <algorithm>

#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Payout.h"

namespace {

void setSlot(Record& player, std::string_view heroId, int position, std::string_view uid) {
  player.set({"develop", "heroes", heroId, "equips", std::to_string(position)}, uid);
}

}  // namespace

// The check is on the prototype, so callers can dereference `EquipGrowth::of(piece).prototype`
// without a test of their own.
Value Equips::requirePiece(const Record& player, std::string_view uid) {
  Value piece = player.get({"develop", "equips", uid});
  require(EquipGrowth::of(piece).prototype, EquipProblem::kNoSuchPiece);
  return piece;
}

std::string Equips::getWornUid(const Record& player, std::string_view heroId, int position) {
  return player.get({"develop", "heroes", heroId, "equips", std::to_string(position)}).asText();
}

// Worn pieces count too, since they stay in "develop.equips". The signed cast lets an overfull bag
// give a negative number instead of a huge one.
int64_t Equips::getRoom(const Record& player) {
  return EquipGrowth::getBagSize() - static_cast<int64_t>(player.get("develop.equips").size());
}

std::string Equips::add(Record& player, std::string_view equipId) {
  const EquipPrototype* prototype = EquipPrototype::find(equipId);
  Parameters::require(prototype != nullptr);
  Parameters::require(getRoom(player) > 0, GS_BAG_FULL);
  // `remove` leaves this counter alone, so the uid of a removed piece isn't handed out again.
  std::string uid = std::to_string(player.add("develop.lastEquipUid", 1));
  player.set({"develop", "equips", uid}, Value::map({{"id", equipId},
                                                     {"level", 1},
                                                     {"star", prototype->getInitialStar()},
                                                     {"owner", ""},
                                                     {"ts", player.getServer().now()}}));
  return uid;
}

void Equips::raiseTo(Record& player, const std::string& uid, int level, int star) {
  Value piece = requirePiece(player, uid);
  // The star climbs on this copy first, because the level limit below is taken from it. A lower
  // `star`, such as the default 0, changes nothing.
  EquipGrowth growth = EquipGrowth::of(piece);
  while (growth.star < star && !growth.isAtTopStar()) ++growth.star;
  // `level` replaces the old level, even a higher one. If 60 is asked and the new star's limit is
  // 40, the piece ends at 40.
  piece.set("star", growth.star).set("level", std::clamp(level, 1, growth.getLevelLimit()));
  player.set({"develop", "equips", uid}, piece);
}

void Equips::setField(Record& player, const std::string& uid, std::string_view field, Value value) {
  player.set({"develop", "equips", uid}, requirePiece(player, uid).set(field, std::move(value)));
}

void Equips::remove(Record& player, const std::string& uid) {
  const Value piece = requirePiece(player, uid);
  // Without this the wearer's slot would go on naming a piece that is gone.
  if (piece["owner"].isOn())
    setSlot(player, piece["owner"].text(), EquipGrowth::of(piece).prototype->getPosition(), "");
  player.erase({"develop", "equips", uid});
}

void Equips::wear(Record& player, const std::string& heroId, const std::string& uid) {
  const Value piece = requirePiece(player, uid);
  const EquipPrototype& prototype = *EquipGrowth::of(piece).prototype;
  require(Heroes::owns(player, heroId) && prototype.canWearByHero(heroId), EquipProblem::kCannotWear);
  // Say hero A wears piece 7 and takes piece 9 from hero B. This line empties B's slot, the next
  // one frees 7, and only then does 9 go to A. If A wears 9 already, it is taken off here and put
  // on again.
  if (piece["owner"].isOn()) takeOff(player, piece["owner"].text(), prototype.getPosition());
  takeOff(player, heroId, prototype.getPosition());
  setSlot(player, heroId, prototype.getPosition(), uid);
  // Has to come after both calls of `takeOff`, which may clear this very field.
  setField(player, uid, "owner", heroId);
}

bool Equips::takeOff(Record& player, std::string_view heroId, int position) {
  const std::string uid = getWornUid(player, heroId, position);
  if (uid.empty()) return false;
  setSlot(player, heroId, position, "");
  setField(player, uid, "owner", "");
  return true;
}

Value Equips::giveBack(Record& player, const Value& costs) {
  Value rewards = Value::list();
  for (const Value& cost : costs.items()) rewards.add(Payout::one(cost["id"], cost["amount"].asInt())[0]);
  return Payout::give(player, rewards);
}

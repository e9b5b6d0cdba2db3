// Wearing equipment, and raising it.

#include <algorithm>
#include <set>

#include "qel/rules/equip/EquipLevelUps.h"
#include "server/features/heroes/equip/Equips.h"
#include "server/features/heroes/growth/Growth.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"

namespace {

int requirePosition(Call& call) {
  return static_cast<int>(call.integer("position", HeroEquipType::kWeapon, HeroEquipType::kOther));
}

// The position is a check on the request and not a choice: it must equal the one in the piece's
// prototype, and Equips::wear isn't even given it.
void wearAt(Record& player, const std::string& heroId, const std::string& uid, int64_t position) {
  const EquipGrowth piece = EquipGrowth::of(Equips::requirePiece(player, uid));
  Equips::require(piece.prototype->getPosition() == position, EquipProblem::kCannotWear);
  Equips::wear(player, heroId, uid);
}

Value wearPiece(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  wearAt(call.player, heroId, call.text("equipUid"), requirePosition(call));
  return {};
}

Value wearSet(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Value& pieces = call.map("equips", std::size(HeroEquipType::kAll));
  call.require(!pieces.empty());
  std::set<int64_t> positions;
  for (const auto& [uid, position] : pieces.entries()) {
    // The map is keyed by uid, so a piece can't appear twice, but two pieces could name the same
    // position. The second insert of a position fails and refuses the request.
    call.require(positions.insert(position.asInt()).second);
    wearAt(call.player, heroId, uid, position.asInt());
  }
  return {};
}

Value takeOffPiece(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  // takeOff tells whether there was a piece to take off; an empty position is refused with
  // kNothingWorn.
  Equips::require(Equips::takeOff(call.player, heroId, requirePosition(call)), EquipProblem::kNothingWorn);
  return {};
}

Value takeOffSet(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  bool wasDressed = false;
  // The |= calls takeOff for every position. A short-circuiting || would stop after the first
  // piece and leave the rest on.
  for (const int position : HeroEquipType::kAll) wasDressed |= Equips::takeOff(call.player, heroId, position);
  Equips::require(wasDressed, EquipProblem::kNothingWorn);
  return {};
}

Value levelUpPiece(Call& call) {
  const std::string uid = call.text("equipUid");
  const EquipGrowth piece = EquipGrowth::of(Equips::requirePiece(call.player, uid));
  Equips::require(!piece.isAtLevelLimit(), EquipProblem::kAtLevelLimit);
  // The price goes by the level the piece has now: going from 4 to 5 costs getLevelCost(4). Star
  // prices, by contrast, go by the star to be reached.
  Payout::charge(call.player, EquipGrowth::getLevelCost(piece.level));
  Equips::setField(call.player, uid, "level", piece.level + 1);
  Deeds::note(call.player, "equipLeveled");
  return {};
}

// Raises the worn pieces together, as far as the player's items allow. `uids` and `pieces` are
// filled side by side, so the same index means the same piece until the levels are written back.
Value levelUpSet(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  std::vector<std::string> uids;
  std::vector<EquipGrowth> pieces;
  for (const int position : HeroEquipType::kAll)
    if (const std::string uid = Equips::getWornUid(call.player, heroId, position); !uid.empty()) {
      uids.push_back(uid);
      pieces.push_back(EquipGrowth::of(Equips::requirePiece(call.player, uid)));
    }
  Equips::require(!pieces.empty(), EquipProblem::kNothingWorn);
  // Refuses only if no worn piece can rise. Some pieces may be at their limit while the others
  // still go up.
  Equips::require(!std::ranges::all_of(pieces, &EquipGrowth::isAtLevelLimit), EquipProblem::kAtLevelLimit);

  // Works on the local `pieces` and raises their levels there. The player's items are merely
  // counted at this point; they are taken by the charge below, and the record gets the new levels
  // after it.
  const EquipLevelUps done =
      levelUpLowestFirst(pieces, [&](std::string_view itemId) { return Inventory::count(call.player, itemId); });
  // At least one piece is below its limit here, so zero levels means that the player's items don't
  // pay for one.
  call.require(done.levels > 0, GS_TOO_LITTLE);
  Payout::charge(call.player, done.price);
  // Writes the level of each worn piece, also of those that didn't rise, which just keep their
  // value.
  for (size_t i = 0; i < uids.size(); ++i) Equips::setField(call.player, uids[i], "level", pieces[i].level);
  Deeds::note(call.player, "equipLeveled", done.levels);
  return {};
}

// Takes the material for one star: a stone of the piece's rarity, or a spare piece of the same equipment. Returns what
// the player had paid for the spare piece, which is to be given back.
Value useUpMaterial(Call& call, const std::string& uid, const EquipPrototype& prototype) {
  const Value& material = call.list("consumeItems", 1)[0];
  const std::string id = material["costItemId"].asText();
  Equips::require(material["amount"] == 1, EquipProblem::kWrongMaterial);
  if (material["costType"] == EquipStarUpMaterialType::kItem) {
    // The stone depends on the equipment being raised, so another rarity's stone is refused.
    Equips::require(id == prototype.getStoneId(), EquipProblem::kWrongMaterial);
    Inventory::take(call.player, id, 1);
    return {};
  }
  // A piece can't be its own material: it would be removed here, and starUpPiece would then set
  // the star of a piece that is gone.
  Equips::require(material["costType"] == EquipStarUpMaterialType::kEquip && id != uid, EquipProblem::kWrongMaterial);
  // Holds its own copy of the piece, since listSpent is worked out after the piece has been
  // removed.
  const Value spare = Equips::requirePiece(call.player, id);
  Equips::require(spare["id"].text() == prototype.getId(), EquipProblem::kWrongMaterial);
  Equips::require(!spare["owner"].isOn(), EquipProblem::kWorn);
  Equips::remove(call.player, id);
  return EquipGrowth::of(spare).listSpent();
}

// A star needs a piece at its level limit, one material and a price. What was spent on a spare
// piece is given back last, after the charge, so it can't help to pay for this same star.
Value starUpPiece(Call& call) {
  const std::string uid = call.text("equipUid");
  const EquipGrowth piece = EquipGrowth::of(Equips::requirePiece(call.player, uid));
  // Tested before the level so that a finished piece gets kAtTopStar, whatever its level.
  Equips::require(!piece.isAtTopStar(), EquipProblem::kAtTopStar);
  Equips::require(piece.isAtLevelLimit(), EquipProblem::kBelowLevelLimit);
  const Value returned = useUpMaterial(call, uid, *piece.prototype);
  // Asks for the price of the star to be reached: going from 2 to 3 costs getStarCost(3).
  Payout::charge(call.player, piece.getStarCost(piece.star + 1));
  Equips::setField(call.player, uid, "star", piece.star + 1);
  Deeds::note(call.player, "equipStarred");
  return Value::map({{"rewards", Equips::giveBack(call.player, returned)}});
}

// Resets one side of the piece worn at the position and leaves the other: stars go back to the
// equipment's initial star, which need not be zero, and levels go back to 1. Nothing is refunded
// here.
void resetWornPiece(Record& player, const std::string& heroId, int position, bool ofStars) {
  const std::string uid = Equips::getWornUid(player, heroId, position);
  const EquipPrototype& prototype = *EquipGrowth::of(Equips::requirePiece(player, uid)).prototype;
  Equips::setField(player, uid, ofStars ? "star" : "level", ofStars ? prototype.getInitialStar() : 1);
}

}  // namespace

// resetWornPiece is registered under Growth::kResetWorn and not under a request number, so its
// arguments come from the code that raises that event and not from a Call.
extern const Operations kEquipOperations = Operations()
                                               .on(Growth::kResetWorn, resetWornPiece)
                                               .lockedBy("Hero_Soul")
                                               .on(41001, wearPiece)
                                               .on(41002, takeOffPiece)
                                               .on(41003, wearSet)
                                               .on(41004, takeOffSet)
                                               .lockedBy("Equip_LevelUp")
                                               .on(41005, levelUpPiece)
                                               .on(41006, levelUpSet)
                                               .lockedBy("Equip_StarUp")
                                               .on(41007, starUpPiece);

// How pieces of equipment come and go: rewards, the forge, decomposing.

#include <algorithm>
#include <map>
#include <ranges>
#include <set>
#include <tuple>

#include "server/features/heroes/equip/Equips.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Flags.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"

namespace {

constexpr std::string_view kDecomposedRarities = "develop.equipSettings.decomposeL";

// Refuses an unknown equipment code, so callers get a reference that is always valid.
const EquipPrototype& requireRewarded(const Value& reward) {
  const EquipPrototype* prototype = EquipPrototype::find(reward["code"].text());
  Parameters::require(prototype != nullptr);
  return *prototype;
}

bool isDecomposedAtOnce(const Record& player, const EquipPrototype& prototype) {
  const Value rarities = player.get(kDecomposedRarities);
  return std::ranges::count(rarities.items(), Value(prototype.getRarity())) > 0;
}

// Pieces that are decomposed at once never enter the equipment bag, so its room doesn't limit
// them. This must use the same test as givePieces, or the room reported wouldn't fit what is then
// given.
int64_t findRoomForPieces(const Record& player, const Value& reward) {
  return isDecomposedAtOnce(player, requireRewarded(reward)) ? INT64_MAX : Equips::getRoom(player);
}

// Gives the player pieces of equipment. If the player has them decomposed at once, they come as items, which name the
// equipment in `sourceType` and `sourceCode`.
Value givePieces(Record& player, const Value& reward) {
  const EquipPrototype& prototype = requireRewarded(reward);
  if (!isDecomposedAtOnce(player, prototype)) {
    // Pieces are added singly because each has its own uid, level and star.
    for (int64_t i = 0; i < reward["amount"].asInt(); ++i) Equips::add(player, prototype.getId());
    return Value::list({reward});
  }
  Value came = Value::list();
  for (const Value& item : prototype.getConfig()["Decompose"].items()) {
    // The amounts multiply: 3 pieces that yield 20 of an item each come to 60.
    const int64_t amount = item["amount"].asInt() * reward["amount"].asInt();
    Inventory::give(player, item["id"].text(), amount);
    came.add(Value::map({{"code", item["id"]},
                         {"amount", amount},
                         {"sourceType", RewardType::kEquip},
                         {"sourceCode", reward["code"]}}));
  }
  return came;
}

// Compares the equipment's id and not the uid, so any piece of that kind counts, whatever its
// level or star.
bool ownsPieceOf(const Record& player, const Value& equipId) {
  const Value pieces = player.get("develop.equips");
  return std::ranges::any_of(pieces.entries(), [&](const Value::Entry& piece) { return piece.value["id"] == equipId; });
}

// Equipment can be forged if it has a LearnCost and its hero, if it names one, is owned. The
// player may hold no piece of it, so after decomposing the last one it can be forged again. The
// price is charged after these tests.
Value forgePiece(Call& call) {
  const Value& equipment = call.record("EquipBase", "equipId");
  const std::string_view heroId = equipment["HeroCondition"].text();
  Equips::require(equipment["LearnCost"] && (heroId.empty() || Heroes::owns(call.player, heroId)),
                  EquipProblem::kCannotForge);
  call.require(!ownsPieceOf(call.player, equipment["Id"]), GS_OWNED_ALREADY);
  Payout::charge(call.player, equipment["LearnCost"]);
  return Value::map({{"equipUid", Equips::add(call.player, equipment["Id"].text())}});
}

Value decomposePiece(Call& call) {
  const std::string uid = call.text("equipUid");
  // Worked out before the piece is removed, because what it returns depends on its level and star.
  const EquipGrowth piece = EquipGrowth::of(Equips::requirePiece(call.player, uid));
  Equips::remove(call.player, uid);
  return Value::map({{"reward", Equips::giveBack(call.player, piece.listDecomposed())}});
}

// Equal pieces are counted first, so that what each kind returns is worked out only once.
Value decomposePieces(Call& call) {
  const Value& uids = call.list("equipUids", static_cast<size_t>(EquipGrowth::getBagSize()));
  call.require(!uids.empty());
  const Value pieces = call.player.get("develop.equips");
  std::set<std::string> named;
  // The key holds the four things that make up an EquipGrowth, so pieces with equal keys return
  // the same.
  std::map<std::tuple<std::string_view, int, int, std::string>, int> counts;
  for (const Value& uid : uids.items()) {
    const std::string key = uid.asText();
    const Value& piece = pieces[key];
    const auto [prototype, level, star, badgeId] = EquipGrowth::of(piece);
    // The insertion is part of the test: a uid named twice fails on the second insert, which keeps
    // a piece from being paid for twice. A uid without a piece has no prototype and fails first.
    Equips::require(prototype && named.insert(key).second, EquipProblem::kNoSuchPiece);
    Equips::require(!piece["owner"].isOn(), EquipProblem::kWorn);
    ++counts[{prototype->getId(), level, star, badgeId}];
  }
  // Erasing starts only after the loop above has passed every uid, so a request with one wrong or
  // worn piece removes none.
  for (const std::string& uid : named | std::views::reverse) call.player.erase({"develop", "equips", uid});

  Value returned = Value::list();
  for (const auto& [kind, count] : counts) {
    const auto& [equipId, level, star, badgeId] = kind;
    const EquipGrowth piece{EquipPrototype::find(equipId), level, star, badgeId};
    // With 12 equal pieces, listDecomposed runs once and its result is taken 12 times.
    addCosts(returned, Payout::times(piece.listDecomposed(), count));
  }
  return Value::map({{"reward", Equips::giveBack(call.player, returned)}});
}

Value switchAutoDecomposing(Call& call) {
  const int64_t switched = call.integer("isAutoResolve", EquipRarityType::R, EquipRarityType::SR);
  const Value before = call.player.get(kDecomposedRarities);
  Value after = Value::list();
  for (const int rarity : {EquipRarityType::R, EquipRarityType::SR})
    if ((std::ranges::count(before.items(), Value(rarity)) > 0) != (rarity == switched)) after.add(rarity);
  call.player.set(kDecomposedRarities, after);
  return {};
}

// A plain lookup by uid; it turns false once the piece has been decomposed or used up as material.
bool hasPiece(const Record& player, const std::string& uid) {
  return !player.get({"develop", "equips", uid}).isNothing();
}

}  // namespace

extern const Operations kEquipBagOperations = Operations()
                                                  .on(Payout::kGive, RewardType::kEquip, givePieces)
                                                  .on(Payout::kRoom, RewardType::kEquip, findRoomForPieces)
                                                  .on(Flags::kHasThing, "global#equipUpStar_", hasPiece)
                                                  .lockedBy("Hero_Soul")
                                                  .on(41008, forgePiece)
                                                  .on(41009, decomposePiece)
                                                  .on(41010, decomposePieces)
                                                  .on(41011, switchAutoDecomposing);

/*
 * Counts live in the player's record, and a missing item reads as 0. Giving and taking both note a
 * deed before the bag changes.
 */
#include "server/player/Inventory.h"

#include "server/core/Call.h"
#include "server/player/Deeds.h"
#include "server/player/PlayerGrowth.h"

int64_t Inventory::count(const Record& player, std::string_view itemId) {
  return player.get({"bag", "items", itemId, "count"}).asInt();
}

void Inventory::give(Record& player, std::string_view itemId, int64_t count) {
  if (count <= 0) return;
  Deeds::note(player, Deeds::kItemGot, count, itemId);
  // Experience isn't kept in the bag. A rise in level comes back to `give` with "IR_Power".
  if (itemId == "IR_Exp") return PlayerGrowth::gainExperience(player, count);
  int64_t sum = Inventory::count(player, itemId) + count;
  player.set({"bag", "items", itemId, "count"}, sum);
  player.set({"bag", "items", itemId, "acquireTime"}, player.getServer().now());
}

void Inventory::take(Record& player, std::string_view itemId, int64_t count) {
  int64_t left = Inventory::count(player, itemId) - count;
  // Nothing is written before this check. A negative count is refused too, as it would add items:
  // with 5 in the bag, taking -3 would leave 8.
  Parameters::require(count >= 0 && left >= 0, GS_TOO_LITTLE);
  if (count == 0) return;
  Deeds::note(player, Deeds::kItemSpent, count, itemId);
  // A currency that is used up stays in the bag with a count of 0. Any other item leaves it.
  if (left > 0 || itemId.starts_with("IR_"))
    player.set({"bag", "items", itemId, "count"}, left);
  else
    player.eraseAsNil({"bag", "items", itemId});
}

/*
 * Experience is turned into levels, whose energy gift goes through the inventory. Energy is worked
 * out from the stored count and time, so nothing needs to run in between.
 */
#include "server/player/PlayerGrowth.h"

#include "database/DataReader.h"
#include "qel/rules/Energy.h"
#include "qel/rules/PlayerExperience.h"
#include "server/core/GameServer.h"
#include "server/player/Inventory.h"

void PlayerGrowth::gainExperience(Record& player, int64_t experience) {
  int64_t level = player["level"].asInt(), left = player["exp"].asInt() + experience;
  const int64_t before = level;
  // `exp` keeps only the rest: if levels 1 and 2 needed 100 and 200, 350 from zero would give
  // level 3 with 50 left. A need of 0 ends the rise, and experience then just adds up.
  for (int64_t needed = PlayerExperience::getNeeded(level); needed > 0 && left >= needed;
       needed = PlayerExperience::getNeeded(++level))
    left -= needed;
  player.set("exp", left);
  if (level == before) return;
  player.set("level", level);
  player.set("levelUpTime", player.getServer().now());
  Inventory::give(player, "IR_Power", Energy::getLevelUpGift(level - before));
}

void PlayerGrowth::recoverEnergy(Record& player) {
  const Value entry = player.get("bag.items.IR_Power");
  if (entry.isNothing()) return;
  const Energy before{entry["count"].asInt(), entry["recoverTime"].asInt()};
  const Energy after = before.recovered(player["level"].asInt(), player.getServer().now());
  if (after.count != before.count) player.set("bag.items.IR_Power.count", after.count);
  if (after.recoverTime != before.recoverTime) player.set("bag.items.IR_Power.recoverTime", after.recoverTime);
}

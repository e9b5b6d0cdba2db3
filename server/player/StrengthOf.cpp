/*
 * The strength is computed from the record and kept for the next caller. Combat is compared with a
 * separate record that maps day numbers to the highest value noted on that day, from which old
 * days are dropped whenever a new value is noted.
 */
#include "server/player/StrengthOf.h"

#include <algorithm>

#include "qel/rules/strength/StrengthSource.h"
#include "server/core/GameServer.h"
#include "server/world/Calendar.h"

namespace {

// The kind of the records that keep, for each of the last days, the highest combat that the player had before becoming
// weaker.
constexpr const char* kShownCombat = "shownCombat";
constexpr int64_t kRememberedDays = 7;

int64_t getDay(const Record& player) { return Calendar::now(player.getServer(), "Day").run; }
bool isRemembered(const Record& player, const std::string& day) {
  // On day 20, days from 13 on still count.
  return Value(day).asInt() >= getDay(player) - kRememberedDays;
}

}  // namespace

std::shared_ptr<const Strength> strengthOf(const Record& player) {
  // One result is kept for all players together, and is replaced when a key that the strength
  // depends on differs. The shared pointer keeps an earlier result alive for callers that still
  // hold it.
  static std::shared_ptr<const Strength> last;
  const auto isSame = [&](std::string_view key) { return last->getData()[key] == player[key]; };
  if (!last || !std::ranges::all_of(StrengthSources::getKeys(), isSame))
    last = std::make_shared<const Strength>(player.getData());
  return last;
}

int64_t getPresentCombat(const Record& player) {
  return std::max(player["combat"].asInt(), player["topHeroesCombat"].asInt());
}

int64_t getFullCombat(const Record& player) {
  const Ref<Record> shown = player.getServer().getStore().find(kShownCombat, player.getId());
  const Value days = shown ? Value(shown->getData()) : Value();
  int64_t most = getPresentCombat(player);
  for (const auto& [day, combat] : days.entries())
    if (isRemembered(player, day)) most = std::max(most, combat.asInt());
  return most;
}

void noteShownCombat(const Record& player, int64_t combat) {
  const Ref<Record> shown = player.getServer().getStore().findOrMake(kShownCombat, player.getId());
  const Value days = shown->getData();
  for (const auto& [day, before] : days.entries())
    if (!isRemembered(player, day)) shown->erase({day});
  const std::string today = std::to_string(getDay(player));
  // Today's value can only rise: noting 500 after 800 leaves 800.
  shown->update({today}, std::max(combat, (*shown)[today].asInt()));
}

#include "server/player/StrengthOf.h"

#include <algorithm>

#include "qel/rules/strength/StrengthSource.h"

std::shared_ptr<const Strength> strengthOf(const Record& player) {
  static std::shared_ptr<const Strength> last;
  const auto isSame = [&](std::string_view key) { return last->getData()[key] == player[key]; };
  if (!last || !std::ranges::all_of(StrengthSources::getKeys(), isSame))
    last = std::make_shared<const Strength>(player.getData());
  return last;
}

int64_t getFullCombat(const Record& player) {
  return std::max(player["combat"].asInt(), player["topHeroesCombat"].asInt());
}

#include "server/player/StrengthOf.h"

#include <algorithm>

#include "qel/rules/strength/StrengthSource.h"
#include "server/core/GameServer.h"

namespace {
constexpr const char* kShownCombat = "shownCombat";
}

std::shared_ptr<const Strength> strengthOf(const Record& player) {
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
  constexpr int64_t kRememberedSeconds = 7 * 86400;
  GameServer& server = player.getServer();
  const Ref<Record> shown = server.getStore().find(kShownCombat, player.getId());
  const bool isRecent = shown && server.now() < (*shown)["until"].asInt() + kRememberedSeconds;
  return std::max(getPresentCombat(player), isRecent ? (*shown)["combat"].asInt() : 0);
}

void noteShownCombat(const Record& player, int64_t combat) {
  if (combat < getFullCombat(player)) return;
  const Ref<Record> shown = player.getServer().getStore().findOrMake(kShownCombat, player.getId());
  shown->set("combat", combat);
  shown->set("until", player.getServer().now());
}

#include "server/features/contests/clubArena/ClubArenaChest.h"

#include <algorithm>

#include "server/core/Call.h"
#include "server/features/contests/clubArena/ClubArenaLadder.h"
#include "server/player/Payout.h"

namespace {

constexpr int64_t kChestSeconds = 86400;
constexpr const char* kChestPlace = "playerClubArena.store";

struct Chest {
  int64_t seconds = 0;
  ClubArenaRules::TimeReward amounts{}, rates{};

  int64_t getPieces(size_t kind) const { return static_cast<int64_t>(amounts[kind] + 1e-6); }
};

Chest readChest(const Record& player) {
  const Value kept = player.get(kChestPlace);
  Chest chest{.seconds = kept["seconds"].asInt()};
  const int64_t waited = kept["rates"][0].asNumber() > 0 ? player.getServer().now() - kept["at"].asInt() : 0;
  const int64_t gathering = std::clamp<int64_t>(waited, 0, kChestSeconds - chest.seconds);
  chest.seconds += gathering;
  for (size_t kind = 0; kind < chest.rates.size(); ++kind) {
    chest.rates[kind] = kept["rates"][kind].asNumber();
    chest.amounts[kind] =
        kept["amounts"][kind].asNumber() + chest.rates[kind] * static_cast<double>(gathering) / kChestSeconds;
  }
  return chest;
}

void writeChest(Record& player, const Chest& chest) {
  const auto toList = [](const ClubArenaRules::TimeReward& three) {
    return Value::list({three[0], three[1], three[2]});
  };
  player.set(kChestPlace, Value::map({{"at", player.getServer().now()},
                                      {"seconds", chest.seconds},
                                      {"amounts", toList(chest.amounts)},
                                      {"rates", toList(chest.rates)}}));
}

bool canOpenChest(const Record& player, const Chest& chest) {
  return chest.seconds >= ClubArenaLadder::getConfig(player.getServer())["StageTimeReward"][0]["cd"].asInt();
}

}  // namespace

void ClubArenaChest::setRates(Record& player, const ClubArenaRules::TimeReward& aDay) {
  Chest chest = readChest(player);
  if (std::exchange(chest.rates, aDay) != aDay) writeChest(player, chest);
}

void ClubArenaChest::fill(Record& player, const ClubArenaRules::TimeReward& aDay) {
  writeChest(player, {.seconds = kChestSeconds, .amounts = aDay});
}

Value ClubArenaChest::describe(const Record& player) {
  const Chest chest = readChest(player);
  const bool canTake = canOpenChest(player, chest);
  return Value::map({{"canTakeReward", canTake},
                     {"canTakeExtraReward", canTake && chest.getPieces(1) > 0},
                     {"rewardFull", chest.seconds >= kChestSeconds}});
}

Value ClubArenaChest::take(Record& player) {
  Chest chest = readChest(player);
  Parameters::require(canOpenChest(player, chest), GS_NOT_DONE);
  Value rewards = Value::list();
  for (size_t kind = 0; kind < chest.amounts.size(); ++kind) {
    const int64_t pieces = chest.getPieces(kind);
    // Rounding may have left a whole piece slightly below 1.
    chest.amounts[kind] = std::max(0., chest.amounts[kind] - static_cast<double>(pieces));
    if (pieces > 0) rewards.add(Payout::one(ClubArenaRules::kTimeRewardItems[kind], pieces)[0]);
  }
  chest.seconds = 0;
  writeChest(player, chest);
  return Payout::giveOrRefuse(player, rewards);
}

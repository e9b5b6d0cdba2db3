/*
 * Checks which of a hard point's two rewards a player has earned and not yet taken, flags them in
 * the player's record and hands back the lists unpaid. Taking one and taking all share the same
 * check and the same table of kinds.
 */
#include "server/features/campaign/hardStage/HardRewards.h"

#include <algorithm>

#include "server/player/Payout.h"

namespace HardRewards {
namespace {

// `column` is a field of the point's table record, `takenFlag` a key in the player's progress at
// the point. `stars` is the least number needed: 2 stars earn only "first", 3 earn both.
struct Kind {
  std::string_view type, column, takenFlag;
  int stars;
};
constexpr Kind kKinds[] = {{"first", "FirstKillReward", "firstRewarded", 1},
                           {"star", "AllStarReward", "allStarRewarded", 3}};

int findRefusal(const Record& player, const Campaign::PointPlace& point, const Kind& kind) {
  if (player.get(Campaign::pathOf(point) / kind.takenFlag).isOn()) return GS_TAKEN_ALREADY;
  return Campaign::getStars(player, point) >= kind.stars ? GS_SUCCESS : GS_NOT_DONE;
}

}  // namespace

Value take(Record& player, const Campaign::PointPlace& point, std::string_view type) {
  const Kind* kind = std::ranges::find(kKinds, type, &Kind::type);
  Parameters::require(kind != std::end(kKinds));
  const int refusal = findRefusal(player, point, *kind);
  Parameters::require(refusal == GS_SUCCESS, refusal);
  player.set(Campaign::pathOf(point) / kind->takenFlag, true);
  return Payout::listOf(Campaign::recordOf(point)[kind->column]);
}

Value takeAll(Record& player) {
  Value lists = Value::list();
  for (const Campaign::PointPlace& point : StageRules::getPoints(StageType::kHard))
    for (const Kind& kind : kKinds)
      if (findRefusal(player, point, kind) == GS_SUCCESS) lists.add(take(player, point, kind.type));
  return lists;
}

}  // namespace HardRewards

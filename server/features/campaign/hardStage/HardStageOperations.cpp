// The hard stage without its battles: a point's two teams and its two rewards.
#include "server/core/Operations.h"
#include "server/features/campaign/hardStage/HardRewards.h"
#include "server/features/campaign/hardStage/HardRuns.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

namespace {

const Campaign::PointPlace& requireHardPoint(Call& call) {
  const Campaign::PointPlace* point = StageRules::findPoint(call.text("pointId"));
  call.require(point && point->map->type == StageType::kHard);
  call.require(Campaign::isOpen(call.player, *point), GS_NOT_OPEN);
  return *point;
}

Value takeHardReward(Call& call) {
  const Value rewards = HardRewards::take(call.player, requireHardPoint(call), call.text("type"));
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, rewards)}});
}

Value saveHardTeams(Call& call) {
  HardRuns::saveTeams(call.player, requireHardPoint(call), call.map("teams"));
  return {};
}

// Ends the player's run at a hard point. Runs at each login, since the game then no longer knows of the run's first
// battle.
void endHardRun(Call& call, Value&) { HardRuns::end(call.player); }

// The veteran has taken the rewards of one point. Those of two others are still waiting.
void leadVeteranUphill(Record& veteran) {
  Campaign::passUpTo(veteran, "HM01P01");
  HardRewards::takeAll(veteran);
  Campaign::passUpTo(veteran, "HM01P02");
  Campaign::passUpTo(veteran, "HM01P03", 2);
}

}  // namespace

extern const Operations kHardStageOperations = Operations()
                                                   .onLogin(endHardRun)
                                                   .on(Shares::kVeteran, "hardStage", Shares::kModes, leadVeteranUphill)
                                                   .lockedBy("Hard_Stage")
                                                   .on(10412, takeHardReward)
                                                   .on(10413, saveHardTeams);

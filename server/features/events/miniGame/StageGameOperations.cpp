#include "qel/rules/Rewards.h"
#include "qel/rules/stage/StageRules.h"
#include "qel/rules/stage/StageType.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/campaign/stage/Campaign.h"
#include "server/features/campaign/stage/PointWins.h"
#include "server/features/events/miniGame/GameRuns.h"
#include "server/player/Payout.h"

namespace {

const Campaign::PointPlace& requireGamePoint(Call& call) {
  const Campaign::PointPlace* point = StageRules::findPoint(call.text("pointId"));
  call.require(point && point->map->type == StageType::kMain && Campaign::recordOf(*point)["PointGameConfig"].isMap());
  call.require(Campaign::isOpen(call.player, *point), GS_NOT_OPEN);
  return *point;
}

// Once the player has passed the point, its game costs nothing and brings nothing.
Value beginStageGame(Call& call) {
  const Campaign::PointPlace& point = requireGamePoint(call);
  if (!Campaign::isPassed(call.player, point.id)) PointWins::requireMeans(call.player, point);
  GameRuns::begin(call.player, point.id);
  return {};
}

int judgeStageGame(const Value& config, const GameRuns::Run& run, const Parameters& result) {
  constexpr int kStarsOfAWonFlight = 3;
  if (!config.has("MiniGameConfig")) return static_cast<int>(GameRuns::judgeRunner(run, result).score);
  return GameRuns::judgePlaneWar(run, config["MiniGameConfig"]["point"].text(), result).isWin ? kStarsOfAWonFlight : 0;
}

Value payFirstWin(Record& player, const Campaign::PointPlace& point, int stars) {
  PointWins::requireMeans(player, point);
  const Value paid =
      PointWins::settle(player, point, player.getServer().now(), PointWins::keepStars(player, point, stars));
  return Rewards::merge(Value::list({paid["itemRewards"], Payout::one("IR_Gold", paid["goldReward"].asInt()),
                                     Payout::one("IR_Exp", paid["playerExp"].asInt())}));
}

Value finishStageGame(Call& call) {
  const Campaign::PointPlace& point = requireGamePoint(call);
  const GameRuns::Run run = GameRuns::finish(call.player, point.id);
  const int stars = judgeStageGame(Campaign::recordOf(point)["PointGameConfig"], run, Parameters(call.map("result")));
  const bool isFirstWin = stars > 0 && !Campaign::isPassed(call.player, point.id);
  const Value rewards = isFirstWin ? payFirstWin(call.player, point, stars) : Value::list();
  return Value::map({{"pass", stars > 0}, {"stars", stars}, {"rewards", rewards}});
}

}  // namespace

extern const Operations kStageGameOperations = Operations().on(42801, beginStageGame).on(42802, finishStageGame);

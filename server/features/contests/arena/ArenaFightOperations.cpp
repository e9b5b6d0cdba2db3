#include "foundation/Json.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "server/battle/BattleReports.h"
#include "server/core/Operations.h"
#include "server/features/contests/arena/ArenaAnswers.h"
#include "server/features/contests/arena/ArenaFights.h"
#include "server/features/contests/arena/ArenaLadder.h"
#include "server/player/Conditions.h"
#include "server/player/Flags.h"
#include "server/world/Count.h"

namespace {

Value addArenaReplay(Value answer, const Record& watcher, const std::string& reportId) {
  answer.set("battleData", writeJson(BattleReports::watch(watcher, reportId)["courses"]));
  return answer.set("battleReport", ArenaFights::describeReport(watcher, reportId));
}

Value attackOnLadder(Call& call, Record& rival) {
  Count(call.player, "ArenaChallenge").use(1, ArenaLadder::kNoChallenges);
  const ArenaFights::Outcome outcome = ArenaFights::fight(call.player, rival);
  ArenaLadder::addScore(call.player, outcome.hasWon);
  return addArenaReplay(ArenaAnswers::describeWithRivals(call.player), call.player, outcome.reportId);
}

Value challengeRival(Call& call) {
  ArenaLadder::requireOpen(call);
  return attackOnLadder(call, *ArenaLadder::requireRival(call));
}

Value takeRevenge(Call& call) {
  ArenaLadder::requireOpen(call);
  const std::string id = call.text("reportId");
  call.require(ArenaFights::isListed(call.server, call.player.getId(), id), GS_NO_SUCH_REPORT);
  const auto fought = ArenaFightRecord::fromValue(BattleReports::findInfo(call.server, id));
  const std::string winner = fought.getWinner().player["rid"].asText();
  call.require(winner != call.player.getId());
  call.require(!ArenaFights::readMarks(call.player, id).isRevenged, GS_TAKEN_ALREADY);
  const Ref<Record> rival = call.server.findPlayer(winner);
  call.require(rival && ArenaLadder::getRank(*rival) > 0, GS_NO_SUCH_PLAYER);
  ArenaLadder::requireInReach(call.player, ArenaLadder::getRank(*rival));
  ArenaFights::getMarks(call.server, id)->set("revenged", true);
  return attackOnLadder(call, *rival);
}

Value sweepRival(Call& call) {
  ArenaLadder::requireOpen(call);
  const bool sweepsAll = Conditions::isUnlocked(call.player, "ArenaSweep");
  if (!sweepsAll) Conditions::requireUnlocked(call.player, "Arena_Sweep");
  call.require(ArenaLadder::getRank(*ArenaLadder::requireRival(call)) > ArenaLadder::getRank(call.player));
  Count challenges(call.player, "ArenaChallenge");
  const int64_t times = sweepsAll ? std::max<int64_t>(1, challenges.getLeft()) : 1;
  challenges.use(times, ArenaLadder::kNoChallenges);
  ArenaLadder::addScore(call.player, true, times);
  return ArenaAnswers::describe(call.player).set("times", times);
}

void stageFirstBrilliantFights(GameServer& server) {
  if (server.getStore().find("arenaReports", ArenaFights::kBrilliant)) return;
  const auto top = ArenaLadder::open(server).getRows(1, 10);
  for (size_t i = 0; i + 1 < top.size(); i += 2)
    ArenaFights::stage(*server.findPlayer(top[i + 1].id), *server.findPlayer(top[i].id), ArenaFights::kBrilliant,
                       static_cast<int64_t>(top.size() - i));
}

Value listArenaReports(Call& call) {
  stageFirstBrilliantFights(call.server);
  call.player.update("arena.beaten", 0);
  return Value::map({{"player", ArenaFights::describeList(call.player, call.player.getId())},
                     {"global", ArenaFights::describeList(call.player, ArenaFights::kBrilliant)}});
}

Value watchArenaReport(Call& call) { return addArenaReplay({}, call.player, call.text("reportId")); }

Value likeArenaReport(Call& call) {
  const std::string id = call.text("reportId");
  call.require(ArenaFights::isListed(call.server, ArenaFights::kBrilliant, id), GS_NO_SUCH_REPORT);
  const Ref<Record> marks = ArenaFights::getMarks(call.server, id);
  call.require(!(*marks)["likes"].has(call.player.getId()), GS_TAKEN_ALREADY);
  marks->set({"likes", call.player.getId()}, true);
  return ArenaFights::readMarks(call.player, id).addTo(Value::map({{"reportId", id}}));
}

}  // namespace

extern const Operations kArenaFightOperations =
    Operations()
        .on(BattleReports::kSeen, GameEnvType::kArena, ArenaFights::tell)
        .on(Flags::kHasThing, "global#onClickVideo_ReportData", BattleReports::mayWatch)
        .on(11313, watchArenaReport)
        .lockedBy("Arena_System")
        .on(11302, challengeRival)
        .on(11310, listArenaReports)
        .on(11317, likeArenaReport)
        .on(11318, sweepRival)
        .on(11320, takeRevenge);

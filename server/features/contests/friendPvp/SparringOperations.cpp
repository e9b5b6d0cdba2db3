#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/features/contests/friendPvp/FriendRoom.h"
#include "server/features/social/chat/ChatRooms.h"
#include "server/features/social/friend/Friends.h"

namespace {

constexpr int64_t kSparringPause = 3;
constexpr int kNothingToAnnounce = 51640;

Value buildMainTeam(const Record& player) {
  const Value team = BattleTeams::getMainTeam(player);
  Parameters::require(!TeamRules::getMembers(team).empty(), GS_WRONG_TEAM);
  return BattleTeams::build(player, team);
}

// A fight against another player that costs and brings nothing. Its report isn't kept.
Value spar(Call& call) {
  const Ref<Record> rival = Friends::requireOther(call, "rid");
  const Ref<Record> history = FriendRoom::findHistory(call.server, call.player.getId());
  call.require(call.server.now() - (*history)["sparredAt"].asInt() >= kSparringPause, GS_COOLING_DOWN);
  const FoughtBattle fought = Battles::fight(Battles::between(buildMainTeam(call.player), buildMainTeam(*rival), {}));
  const Record &winner = fought.hasWon() ? call.player : *rival, &loser = fought.hasWon() ? *rival : call.player;
  history->set("sparredAt", call.server.now());
  history->set("announcement", Value::map({{"nickname1", winner["nickname"]}, {"nickname2", loser["nickname"]}}));

  const std::string reportId = BattleReports::keep(call.server, {fought}, {});
  const Value report = BattleReports::watch(call.player, reportId);
  BattleReports::drop(call.server, reportId);
  return Value::map({{"battleData", report["courses"][0]}});
}

// Lets players announce the result of their last sparring in the chat, once and without changing it.
void checkSparringLine(Call& call, Value& params) {
  const Ref<Record> history = FriendRoom::findHistory(call.server, call.player.getId());
  params = (*history)["announcement"];
  call.require(params.isMap(), kNothingToAnnounce);
  history->erase("announcement");
}

}  // namespace

extern const Operations kSparringOperations =
    Operations()
        .on(ChatRooms::kCheckLine, "Announce_Friend_Battle", checkSparringLine)
        .lockedBy("Fight_RealTime")
        .on(41622, spar);

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/features/contests/friendPvp/FriendRoom.h"
#include "server/features/contests/ladder/Ladder.h"
#include "server/features/contests/ladder/LadderQueue.h"
#include "server/player/Deeds.h"
#include "server/player/Shares.h"
#include "server/player/Tasks.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

// Returns how the ladder stands for the player. Also writes the first grade into the player's record, since the
// season's tasks read the grade from there.
Value describeLadder(Call& call) {
  if (!call.player["ladder"].has("grade")) call.player.set("ladder.grade", 1);
  return Ladder::describe(call.player);
}

Value askForMatch(Call& call) {
  call.require(Ladder::isOpen(call.server), GS_WRONG_TIME);
  const std::string& rid = call.player.getId();
  call.require(!FriendRoom::findOf(call.server, rid) && !FriendRoom::isBusy(call.server, rid), LadderQueue::kBusy);
  LadderQueue::join(call.player);
  return {};
}

template <void (*rule)(Record&)>
Value runQueueRule(Call& call) {
  rule(call.player);
  return {};
}

// Called when a game has tried to reach the battle server. Only `state` 0 matters, which means that it couldn't: the
// room sees by itself which games are connected.
Value reportLadderConnection(Call& call) {
  if (!call["state"] || call.integer("state", 0, 1) == 1) return {};
  return Value::map({{"isOff", LadderQueue::callOff(call.player)}});
}

// Returns how the player's last match has ended. A game asks only when its battle is over or its connection is lost for
// good, so a battle that still runs is given up.
Value tellLadderResult(Call& call) {
  const BattleRoom* room = call.server.getBattleServer().findBattleOf(call.player.getId());
  if (room && room->getSettings().type == static_cast<int>(kRTBattleType::LadderPvp))
    call.server.getBattleServer().letGo(call.player.getId());
  const Value result = call.player["ladder"]["lastResult"];
  if (!result) return Value::map({{"succeed", 0}});
  call.player.erase("ladder.isResultUntold");
  Value answer = Ladder::describe(call.player).set("succeed", 1);
  for (const auto& [key, value] : result.entries()) answer.set(key, value);
  return answer;
}

// A game that was restarted returns to its match. It has as much time for this as after a broken connection. If the
// match is over, an empty `ladderMatch` tells the game to ask how it has ended.
void tellMatchAtLogin(Call& call, Value& extra) {
  BattleServer& battleServer = call.server.getBattleServer();
  if (const Value match = LadderQueue::findMatch(call.player)) {
    battleServer.findRoomOf(call.player.getId())->setOnline(call.player.getId(), false, battleServer.nowMs());
    extra.set("ladderMatch", match);
  } else if (call.player["ladder"]["isResultUntold"].isOn()) {
    extra.set("ladderMatch", Value::map());
  }
}

void sendSeasonMail(Record& player, int grade, int64_t season) {
  const Value& config = DataReader::requireRecordById("RTPKGrade", std::to_string(grade));
  Mail::send(player.getServer(), player.getId(),
             {.configId = "LadderSeason",
              .customData = Value::map({{"season", season}, {"grade", config["Name"]}}),
              .rewards = config["SeasonReward"]});
}

void endLadderSeason(GameServer& server, const CalendarPhase& ended) {
  if (!ended.isLast()) return;
  Board board = Ladder::openBoard(server);
  for (const Board::Row& row : board.getRows(1, board.getTotal())) {
    if (Townsfolk::isOne(row.id)) continue;
    Record& player = *server.findPlayer(row.id);
    const LadderStanding standing = LadderStanding::fromValue(player["ladder"]), next = standing.forNextSeason();
    if (standing.matches > 0) sendSeasonMail(player, standing.grade, ended.run);
    Ladder::setStanding(player, next);
    player.erase("ladder.heroUses");
    Tasks::endSeason(player, Ladder::kTaskType);
    if (next.grade == 1) Ladder::openBoard(server).remove(row.id);
  }
}

// The veteran is one win away from the matches for the next tier, and can claim the reward of a task.
void rankLadderVeteran(Record& veteran) {
  constexpr int kMatches = 14;
  Ladder::setStanding(veteran, {.grade = 10, .score = 980, .wins = 11, .matches = kMatches, .streak = 1});
  veteran.set("ladder.heroUses.H002", 9);
  Tasks::restart(veteran, Ladder::kTaskType);
  Deeds::note(veteran, "ladderFought", kMatches);
  for (const char* taskId : {"Ladder_1", "Ladder_2"}) TaskCounter::take(veteran, "taskCenter", taskId);
}

}  // namespace

extern const Operations kLadderOperations = Operations()
                                                .onLogin(tellMatchAtLogin)
                                                .onTick(LadderQueue::update)
                                                .on(Calendar::kPhaseEnd, Ladder::kCalendarId, endLadderSeason)
                                                .on(Shares::kVeteran, "ladder", Shares::kModes, rankLadderVeteran)
                                                .lockedBy("RTPK_System")
                                                .on(41601, describeLadder)
                                                .on(41602, describeLadder)
                                                .on(41603, askForMatch)
                                                .on(41604, runQueueRule<LadderQueue::leave>)
                                                .on(41605, runQueueRule<LadderQueue::keepWaiting>)
                                                .on(41606, runQueueRule<LadderQueue::confirm>)
                                                .on(41607, reportLadderConnection)
                                                .on(41608, tellLadderResult);

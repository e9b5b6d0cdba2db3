/*
 * Describes battles as data, and fights them from that data. `begin` stores the description in the
 * player's "openBattle" record, and `finish` takes it out again, builds a session from it, has the
 * `Referee` replay the player's operations, and sums up and pays what came of that. `fight` takes
 * the short way, with no stored battle and no operations. The description holds its seeds, so the
 * battle that is replayed is the one that was handed out.
 */
#include "server/battle/Battles.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Random.h"
#include "server/battle/Referee.h"
#include "server/core/Call.h"
#include "server/player/Payout.h"

namespace {

Ref<Record> findOpenBattleOf(const Record& player) {
  return player.getServer().getStore().findOrMake("openBattle", player.getId());
}

// Notes the combo effects that the player has seen in the battle, so that the game doesn't explain them again.
void noteComboEffects(Record& player, const FoughtBattle& fought) {
  constexpr int kKnown = 2;
  const Value& own = fought.summary["statist"]["players"][fought.playerIds[FoughtBattle::kOwn]];
  for (const auto& [effectId, times] : own["comboEffects"].entries())
    if (!player["develop"]["combo"].has(effectId)) player.set({"develop", "combo", effectId}, kKnown);
}

// Gives the player the loot that fell in the battle. A player who has lost gets none.
void payLoot(Record& player, const FoughtBattle& fought) {
  if (!fought.hasWon()) return;
  const Value& own = fought.summary["statist"]["players"][fought.playerIds[FoughtBattle::kOwn]];
  for (const Value& item : own["spoils"].items()) Payout::give(player, Payout::one(item["id"], item["count"].asInt()));
}

// Call it only when the session's battle is over. The ids stand in the order of
// `FoughtBattle::Side`, which `playerIds` is indexed by. `modeData`, `begunAt` and `inputs` keep
// their defaults here, and `finish` fills them in.
FoughtBattle sumUp(const Value& battle, DualPlayerBattleSession& session) {
  const auto [own, rival] = session.getParticipantPlayers();
  return {.battle = battle,
          .summary = session.getResultSummary(),
          .isWon = session.getBattleResultAndWinnerIds().result == kBattleSideAWin,
          .playerIds = {own->getId(), rival->getId()}};
}

}  // namespace

// The session's name and the seeds go over any that `fields` already holds, so a battle made anew
// from old fields gets its own seeds.
Value Battles::make(std::string_view session, Value fields) {
  constexpr int64_t kMostSeed = 1'000'000'000;
  fields.set("session", session);
  for (const char* seed : {"logicSeed", "dataSeed"}) fields.set(seed, Random::shared().random(kMostSeed));
  return fields;
}

Value Battles::atPoint(const std::string& pointId, const Value& playerData, const std::string& table) {
  return make("Stage", Value::map({{"pointId", pointId}, {"table", table}, {"playerData", playerData}}));
}

Value Battles::between(const Value& attackerData, const Value& defenderData, const Rules& rules) {
  return make("Teams", Value::map({{"players", Value::list({attackerData, defenderData})},
                                   {"battleConfig", rules.battleConfig},
                                   {"matrix", rules.matrix},
                                   {"aiRules", rules.aiRules},
                                   {"victoryConditions", rules.victoryConditions},
                                   {"environments", rules.environments}}));
}

Ref<DualPlayerBattleSession> Battles::makeSession(const Value& battle, bool isRecorded) {
  const auto create = kSession.find(battle["session"].text());
  if (!create) throw std::invalid_argument("nobody registers the battle session \"" + battle["session"].asText() + '"');
  const Ref<DualPlayerBattleSession> session = create(battle);
  session->setIsRecorded(isRecorded);
  session->buildAll();
  return session;
}

FoughtBattle Battles::fight(const Value& battle) {
  const Ref<DualPlayerBattleSession> session = makeSession(battle);
  // `step` returns false once the battle is over. The limit on frames keeps a battle that neither
  // side can win from holding up the server for good.
  for (BattleSimulator& simulator = session->getBattleSimulator(); simulator.step();)
    if (simulator.getFrame() > Referee::kMostFrames) throw std::runtime_error("a battle doesn't come to an end");
  return sumUp(battle, *session);
}

Value Battles::playAutomatically(const Value& battle) { return fight(battle).summary; }

Value Battles::begin(Record& player, std::string_view mode, const Value& battle, const Value& modeData) {
  findOpenBattleOf(player)->set("open", Value::map({{"mode", mode},
                                                    {"battle", battle},
                                                    {"modeData", modeData},
                                                    {"begunAt", player.getServer().now()},
                                                    {"awakeMs", player.getServer().awakeMs()}}));
  return battle;
}

Value Battles::findOpen(const Record& player, std::string_view mode) {
  const Value open = findOpenBattleOf(player)->get("open");
  return open["mode"] == mode ? open : Value();
}

// A battle of another mode stays open, since `findOpen` returns nothing for it and so nothing is
// erased.
Value Battles::leave(Record& player, std::string_view mode) {
  const Value open = findOpen(player, mode);
  if (open) findOpenBattleOf(player)->erase("open");
  return open;
}

bool Battles::hasExpired(const Record& player, const Value& open) {
  const GameServer& server = player.getServer();
  const int64_t passed = server.now() - open["begunAt"].asInt(server.now());
  // After a restart, the server no longer knows how long it had slept before. `lived` may then be longer than `passed`.
  const int64_t lived = open.has("awakeMs") ? (server.awakeMs() - open["awakeMs"].asInt()) / 1000 : passed;
  // The shorter time counts: if 10000 seconds have passed but the server was awake for only 600 of
  // them, the player was away for 600. Exactly `Battle_MostSeconds` is still in time. Without
  // `begunAt`, `passed` is 0 and the battle doesn't expire.
  return std::min(passed, lived) > DataReader::getConfigValue("Battle_MostSeconds").asInt();
}

FoughtBattle Battles::finish(Record& player, std::string_view mode, const Value& summary) {
  const Value open = leave(player, mode);
  Parameters::require(!open.isNothing(), GS_BATTLE_VERIFY_ERROR1);
  Parameters::require(!hasExpired(player, open), GS_KickOut);
  // The session comes from the stored battle. Of the summary, only the operations and the claimed
  // result are used, and the result is merely compared. The replay has to run before that
  // comparison, since it is what brings the session to its result.
  const Ref<DualPlayerBattleSession> session = makeSession(open["battle"]);
  Referee referee(*session);
  Parameters::require(referee.replay(summary["opData"]), GS_BATTLE_VERIFY_ERROR2);
  Parameters::require(summary["result"] == session->getBattleResultAndWinnerIds().result, GS_BATTLE_VERIFY_ERROR3);
  FoughtBattle fought = sumUp(open["battle"], *session);
  fought.modeData = open["modeData"];
  fought.begunAt = open["begunAt"].asInt(player.getServer().now());
  fought.inputs = session->getBattleSimulator().getInputManager().dumpInputHistory();
  // Combo effects are noted after a defeat too, while `payLoot` looks at the result itself.
  noteComboEffects(player, fought);
  payLoot(player, fought);
  return fought;
}

// Connects what lies in server/battle, server/player and server/world with requests, logins and hooks.

#include "qel/battle/session/StageBattleSession.h"
#include "qel/battle/session/TeamsBattleSession.h"
#include "server/battle/BattleReports.h"
#include "server/battle/Battles.h"
#include "server/core/Call.h"
#include "server/player/Conditions.h"
#include "server/player/Inventory.h"
#include "server/player/PlayerGrowth.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"
#include "server/world/ServerAge.h"

namespace {

uint64_t seedOf(const Value& battle, const char* name) { return static_cast<uint64_t>(battle[name].asInt()); }

Ref<DualPlayerBattleSession> makeStageSession(const Value& battle) {
  return make<StageBattleSession>(battle["pointId"].asText(), battle["playerData"], seedOf(battle, "logicSeed"),
                                  seedOf(battle, "dataSeed"), battle["table"].asText());
}

Ref<DualPlayerBattleSession> makeTeamsSession(const Value& battle) {
  return make<TeamsBattleSession>(
      TeamsBattleSession::Match{.battleConfigId = battle["battleConfig"].asText(),
                                .stage = {BattleConfig::readFieldCapacity(battle["matrix"].asText()),
                                          battle["victoryConditions"], battle["environments"]},
                                .player1 = battle["players"][0],
                                .player2 = battle["players"][1],
                                .aiRules = battle["aiRules"],
                                .logicSeed = seedOf(battle, "logicSeed"),
                                .aiSeed = seedOf(battle, "dataSeed")});
}

bool hasLevel(const Record& player, const Value& wanted) { return player["level"].asInt() >= wanted.asInt(); }
bool hasVipLevel(const Record& player, const Value& wanted) { return player["vipLevel"].asInt() >= wanted.asInt(); }

bool isServerOldEnough(const Record& player, const Value& day) { return getServerAgeDays(player) >= day.asInt(); }

// A game's reports about guides and loading times. Nobody reads them.
Value takeReport(Call&) { return {}; }

void renewDueCounts(Record& player) { Count::renewAll(player, false); }
// Runs at a login, and when the player's level or VIP level changes, since limits may depend on them.
void renewCounts(Record& player) {
  if (player.getData().has("uid")) Count::renewAll(player, true);
}

// Raises the player's level if the experience suffices for it now. The tables may have changed since the player was
// last here.
void settleAtLogin(Call& call, Value&) {
  PlayerGrowth::gainExperience(call.player, 0);
  renewCounts(call.player);
}

void raiseVeteran(Record& veteran) {
  constexpr int64_t kLevel = 60, kGold = 1'000'000, kDiamonds = 20'000, kEnergy = 300;
  veteran.set("level", std::max(kLevel, veteran["level"].asInt()));
  for (const auto& [item, count] : {std::pair{"IR_Gold", kGold}, {"IR_Diamond", kDiamonds}, {"IR_Power", kEnergy}})
    Inventory::give(veteran, item, count - Inventory::count(veteran, item));
}

}  // namespace

extern const Operations kWorldOperations =
    Operations()
        .onTick(BattleReports::tellSeen)
        .on(Battles::kSession, "Stage", makeStageSession)
        .on(Battles::kSession, "Teams", makeTeamsSession)
        .on(Calendar::kPhaseEnd, "Day",
            [](GameServer& server, const CalendarPhase&) { BattleReports::dropExpired(server); })
        .on(Conditions::kKey, "LEVEL", hasLevel)
        .on(Conditions::kKey, "SERVER", isServerOldEnough)
        .on(Conditions::kKey, "VIP", hasVipLevel)
        .on(10032, takeReport)
        .on(10033, takeReport)
        .on(Players::kCatchUp, PlayerGrowth::recoverEnergy)
        .on(Players::kCatchUp, renewDueCounts)
        .on(Players::kChanged, "level", renewCounts)
        .on(Players::kChanged, "vipLevel", renewCounts)
        .on(Shares::kVeteran, "level", 0, raiseVeteran)
        .onLogin(settleAtLogin);

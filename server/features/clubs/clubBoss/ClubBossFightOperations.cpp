#include <algorithm>

#include "database/DataReader.h"
#include "qel/battle/session/ClubBossBattleSession.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/club/ClubBossRules.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/clubBoss/BossChain.h"
#include "server/features/clubs/clubBoss/ClubBossLedger.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"

namespace {

constexpr std::string_view kBossMode = "clubBoss";
// Values of the answer's `battleExpired`, which say why a fight no longer counts.
constexpr int kTookTooLong = 0, kWeekOrClubIsOver = 1;

Ref<DualPlayerBattleSession> makeBossSession(const Value& battle) {
  return make<ClubBossBattleSession>(battle["pointId"].asText(), battle);
}

// Returns the player's team, and marks its heroes as having fought today, since each may fight once a day.
Value spendBossTeam(Record& player) {
  const Value team = player["teamBook"][TeamType::kClubBoss];
  const std::vector<TeamRules::Member> members = TeamRules::getMembers(team);
  Parameters::require(!members.empty(), GS_CLUBBOSS_TEAM_ERROR);
  Value fought = ClubBossLedger::getToday(player, "heroes");
  for (const TeamRules::Member& member : members) {
    Parameters::require(!fought.has(member.heroId), GS_CLUBBOSS_TEAM_ERROR);
    fought.set(member.heroId, true);
  }
  ClubBossLedger::setToday(player, "heroes", fought);
  return team;
}

void giveChallengeBack(Record& player, const Value& terms) {
  if (Calendar::at("Day", terms["time"].asInt()).run != Calendar::now(player.getServer(), "Day").run) return;
  Value fought = ClubBossLedger::getToday(player, "heroes");
  for (const TeamRules::Member& member : TeamRules::getMembers(terms["team"])) fought.erase(member.heroId);
  ClubBossLedger::setToday(player, "heroes", fought);
  Count(player, "ClubBossChallenge").giveBack();
}

// Returns the battle. Uses up one of the day's fights, and the team's heroes for today.
Value makeBossBattle(Call& call, const BossChain& boss) {
  const std::string pointId = call.record("ClubStagePoint", "pointId")["Id"].asText();
  call.require(ClubBossRules::isOpen(call.server.now()), GS_WRONG_TIME);
  call.require(!boss.hasPassed(pointId), GS_ClubBossKilled);
  call.require(pointId == boss.getPoint(), GS_NOT_OPEN);
  Count(call.player, "ClubBossChallenge").use(1, GS_NONE_LEFT_TODAY);
  const Value playerData = BattleTeams::build(
      call.player, spendBossTeam(call.player),
      {.environment = std::string(GameEnvType::kClubBoss), .teamType = std::string(TeamType::kClubBoss)});

  const int64_t fullHealth = BossChain::getFullHealth(pointId);
  const Value& counter = DataReader::getConfigValue("ClubBoss_Counter");
  const bool isCornered =
      static_cast<double>(boss.getHealth()) < counter["below"].asNumber() * static_cast<double>(fullHealth);
  return Battles::make("ClubBoss", Value::map({{"pointId", pointId},
                                               {"playerData", playerData},
                                               {"bossHpMax", fullHealth},
                                               {"bossHp", boss.getHealth()},
                                               {"counterFactor", isCornered ? counter["factor"].asNumber() : 0}}));
}

Value bookBossFight(Record& player, BossChain& boss, const FoughtBattle& fought) {
  const std::string pointId = boss.getPoint();
  const int64_t hpPctBefore = boss.getHpPct(pointId);
  const int64_t healthLeft =
      fought.summary["statist"]["players"][fought.playerIds[FoughtBattle::kRival]]["hpTotal"].asInt();
  const int64_t damage =
      boss.hit(player.getId(), fought.battle["bossHp"].asInt() - healthLeft, player.getServer().now());
  const Value& coins = DataReader::getConfigValue("ClubBoss_Coins");
  const int64_t earned = std::min(coins["most"].asInt(), coins["least"].asInt() + damage / coins["damageEach"].asInt());
  Deeds::note(player, "bossFought", 1, pointId);
  return Value::map({{"damage", damage},
                     {"hpPctBefore", hpPctBefore},
                     {"hpPct", boss.getHpPct(pointId)},
                     {"killed", boss.hasPassed(pointId)},
                     {"rewards", Payout::give(player, Payout::one("IR_Club", earned))}});
}

Value beginBossFight(Call& call) {
  const Ref<Record> club = ClubBossLedger::requireClub(call.player);
  const BossChain boss(*club);
  const Value terms = Value::map({{"time", call.server.now()},
                                  {"membership", call.player["playerClub"]["joinedClubCount"]},
                                  {"team", call.player["teamBook"][TeamType::kClubBoss]}});
  return Battles::begin(call.player, kBossMode, makeBossBattle(call, boss), terms);
}

Value closeUnfought(Record& player, const char* key, const Value& value) {
  Battles::leave(player, kBossMode);
  return Value::map({{key, value}});
}

// Settles a fight. It doesn't require a club, so that a player who has lost theirs meanwhile is told why the fight
// doesn't count.
Value endBossFight(Call& call) {
  const Value open = Battles::findOpen(call.player, kBossMode);
  call.require(!open.isNothing(), GS_BATTLE_VERIFY_ERROR1);
  const std::string pointId = call.text("pointId");
  call.require(open["battle"]["pointId"] == pointId);
  const Value& terms = open["modeData"];
  const Ref<Record> club = Clubs::of(call.player);
  if (!club || terms["membership"] != call.player["playerClub"]["joinedClubCount"] ||
      terms["time"].asInt() < Calendar::now(call.server, "ClubBoss").runStart)
    return closeUnfought(call.player, "battleExpired", kWeekOrClubIsOver);
  if (Battles::hasExpired(call.player, open)) return closeUnfought(call.player, "battleExpired", kTookTooLong);

  BossChain boss(*club);
  if (!boss.hasPassed(pointId))
    return bookBossFight(call.player, boss, Battles::finish(call.player, kBossMode, call["resultData"]));
  giveChallengeBack(call.player, terms);
  return closeUnfought(call.player, "killedByOther", true);
}

Value fightBossAtOnce(Call& call) {
  const Ref<Record> club = ClubBossLedger::requireClub(call.player);
  BossChain boss(*club);
  return bookBossFight(call.player, boss, Battles::fight(makeBossBattle(call, boss)));
}

Value fillBossTeam(Call& call) {
  ClubBossLedger::requireClub(call.player);
  call.require(call["teamId"].asText() == TeamType::kClubBoss);
  const Value fought = ClubBossLedger::getToday(call.player, "heroes");
  std::vector<std::string> fresh = Strength(call.player.getData()).getHeroIdsByCombat();
  std::erase_if(fresh, [&](const std::string& heroId) { return fought.has(heroId); });
  call.require(!fresh.empty(), ClubBossRules::kAllHeroesFought);
  const Value team = TeamRules::lineUp(fresh, *TeamRules::getLimits(TeamType::kClubBoss));
  call.player.set({"teamBook", TeamType::kClubBoss}, team);
  return Value::map({{"team", Value::map().set(TeamType::kClubBoss, team)}});
}

}  // namespace

extern const Operations kClubBossFightOperations = Operations()
                                                       .on(Battles::kSession, "ClubBoss", makeBossSession)
                                                       .lockedBy("ClubStage_System")
                                                       .on(42103, beginBossFight)
                                                       .on(42104, endBossFight)
                                                       .on(42105, fightBossAtOnce)
                                                       .on(42109, fillBossTeam);

#include "qel/base/systems/PlayerDataParts.h"

#include "foundation/ErrorTrap.h"
#include "foundation/Split.h"
#include "vosk/Actor.h"
#include "vosk/Injector.h"

namespace {

constexpr auto kDeletion = PlayerDataPart::Change::kDeletion;

constexpr PlayerDataPart kLoginParts[] = {
    {"", "DevelopSystem"},
    {"player.rid", "SettingSystem"},
    {"player.drawInfo", "RecruitSystem"},
    {"player.shops", "ShopSystem"},
    {"player.taskCenter", "TaskSystem"},
    {"player.takenTaskBoxes", "TaskSystem"},
    {"player.arena", "ArenaSystem"},
    {"player.playerClubArena", "ClubArenaSystem"},
    {"player.playerTopBattle", "PeakBattleSystem"},
    {"player.customData", "CustomDataSystem"},
    {"player.headFrames", "SettingSystem"},
    {"player.monthSignIn", "MonthSignInSystem"},
    {"player.playerBackground", "SettingSystem"},
    {"player.playerForce", "WOFSystem"},
    {"player.stagePresenInfo", "StageSystem"},
    {"player.stages", "StageSystem"},
    {"player.flowerStrategyInfo", "BeautyStrategySystem"},
    {"player.globalEggs", "EventPointsSystem"},
    {"player.globalEggs.customEgg.continueDiamondInfos", "SurprisePointSystem"},
    {"player.playerWorship", "RankSystem"},
    {"player.tourData", "ZyvFightSystem"},
    {"player.playerClub.playerDVInfo", "ClubDravokSystem"},
    {"player.fightCardPlayData", "AutoChessSystem"},
    {"player.recoverInfo", "QelSupplySystem"},
    {"extra.hasClubApply", "ClubSystem"},
    {"extra.arena", "ArenaSystem"},
    {"extra.friendApplyCount", "FriendSystem"},
    {"extra.canDrawTask", "TaskSystem"},
    {"extra.teamBattleCount", "TeamBattleSystem"},
    {"extra.tourRedpoint", "ZyvFightSystem"},
    {"extra.rankWorships", "RankSystem"},
    {"extra.rewardFull", "ClubArenaSystem"},
    {"extra.clubArena", "ClubArenaSystem"},
    {"extra.topBattle", "PeakBattleSystem"},
};

// Deletions come before changes, but for the auto chess, whose cards may move from one to the other.
constexpr PlayerDataPart kChangeParts[] = {
    {"", "DevelopSystem", kDeletion},
    {"", "ShopSystem", kDeletion},
    {"player.taskCenter", "TaskSystem", kDeletion},
    {"player.playerTower", "TowerSystem", kDeletion},
    {"player.playerClubArena", "ClubArenaSystem", kDeletion},
    {"player.playerTopBattle", "PeakBattleSystem", kDeletion},
    {"", "DevelopSystem"},
    {"player.drawInfo", "RecruitSystem"},
    {"player.shops", "ShopSystem"},
    {"player.taskCenter", "TaskSystem"},
    {"player.takenTaskBoxes", "TaskSystem"},
    {"player.headFrames", "SettingSystem"},
    {"player.monthSignIn", "MonthSignInSystem"},
    {"player.playerBackground", "SettingSystem"},
    {"player.fightCardPlayData", "AutoChessSystem", kDeletion},
    {"player.playerTower", "TowerSystem"},
    {"player.leagueInfo", "SchoolLeagueSystem"},
    {"player.arena", "ArenaSystem"},
    {"player.playerClubArena", "ClubArenaSystem"},
    {"player.playerTopBattle", "PeakBattleSystem"},
    {"player.stagePresenInfo", "StageSystem"},
    {"player.stages", "StageSystem"},
    {"player.flowerStrategyInfo", "BeautyStrategySystem"},
    {"player.globalEggs", "EventPointsSystem"},
    {"player.globalEggs.customEgg.continueDiamondInfos", "SurprisePointSystem"},
    {"player.playerWorship", "RankSystem"},
    {"player.tourData", "ZyvFightSystem"},
    {"player.playerClub.playerDVInfo", "ClubDravokSystem"},
    {"player.fightCardPlayData", "AutoChessSystem"},
    {"player.recoverInfo", "QelSupplySystem"},
    {"player.playerForce", "WOFSystem", kDeletion},
    {"player.playerForce", "WOFSystem"},
};

const Value& findPart(const Value& data, std::string_view way) {
  if (way.empty()) return data;
  const Value* found = &data;
  for (const std::string& key : split(way, ".")) found = &(*found)[key];
  return *found;
}

template <class Sync>
void hand(Injector& injector, const PlayerDataPart& entry, const Value& data, Sync sync) {
  const Value& part = findPart(data, entry.part);
  if (part.isNothing()) return;
  trycall([&] {
    Ref<Object> system = injector.getInstance(entry.system);
    if (auto* actor = dynamic_cast<Actor*>(system.get())) (actor->*sync)(entry.part, part);
  });
}

}  // namespace

void syncPlayerLogin(Injector& injector, const Value& data) {
  for (const PlayerDataPart& entry : kLoginParts) hand(injector, entry, data, &Actor::syncLogin);
}

void syncPlayerChanges(Injector& injector, const Value& diff, const Value& deletions) {
  for (const PlayerDataPart& entry : kChangeParts)
    if (entry.change == kDeletion)
      hand(injector, entry, deletions, &Actor::syncDel);
    else
      hand(injector, entry, diff, &Actor::syncDiff);
}

#include "qel/base/systems/PlayerDataParts.h"

#include <algorithm>
#include <span>

#include "foundation/ErrorTrap.h"
#include "foundation/Log.h"
#include "foundation/Split.h"
#include "vosk/Actor.h"
#include "vosk/GameContext.h"
#include "vosk/Injector.h"

namespace {

// Parts that depend on each other have a fixed place. All others follow them, and need no line here.
struct PlayerDataPart {
  std::string_view part, system;
  bool isDeletion = false;
};
constexpr bool kDeletion = true;

constexpr PlayerDataPart kLoginParts[] = {
    {"", "DevelopSystem"},
    {"player", "BagSystem"},
    {"player", "HeroSystem"},
    {"player.develop", "EquipSystem"},
    {"player.collection", "CollectionSystem"},
    {"player", "TeamBook"},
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

// The deletions of a part come before its changes.
constexpr PlayerDataPart kChangeParts[] = {
    {"", "DevelopSystem", kDeletion},
    {"player.develop.heroes", "HeroSystem", kDeletion},
    {"player.develop.equips", "EquipSystem", kDeletion},
    {"player.collection", "CollectionSystem", kDeletion},
    {"player.teamBook", "TeamBook", kDeletion},
    {"", "ShopSystem", kDeletion},
    {"player.taskCenter", "TaskSystem", kDeletion},
    {"player.playerTower", "TowerSystem", kDeletion},
    {"player.playerClubArena", "ClubArenaSystem", kDeletion},
    {"player.playerTopBattle", "PeakBattleSystem", kDeletion},
    {"", "DevelopSystem"},
    {"player", "BagSystem"},
    {"player", "HeroSystem"},
    {"player.develop", "EquipSystem"},
    {"player.collection", "CollectionSystem"},
    {"player", "TeamBook"},
    {"player.drawInfo", "RecruitSystem"},
    {"", "ShopSystem"},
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

bool isBroughtByAModule(Injector& injector, std::string_view system) {
  for (const ModuleRecord* record : injector.getInstance<GameContext>()->getLoadedModules())
    for (const ModuleRecord::Class& brought : record->singletonClasses)
      if (brought.name == system) return true;
  return false;
}

// Returns the duties in the order in which they are carried out: first those that `order` lists, then the others, with
// deletions before changes.
std::vector<ModuleRecord::Duty> inOrder(Injector& injector, std::vector<ModuleRecord::Duty> named,
                                        std::span<const PlayerDataPart> order) {
  auto isDeletion = [](const ModuleRecord::Duty& duty) { return duty.hook == ModuleRecord::kDeletion; };
  auto rest = named.begin();
  for (const PlayerDataPart& place : order) {
    auto found = std::find_if(rest, named.end(), [&](const ModuleRecord::Duty& duty) {
      return duty.subject == place.part && duty.system == place.system && isDeletion(duty) == place.isDeletion;
    });
    if (found != named.end())
      std::rotate(rest++, found, found + 1);
    else if (injector.hasMapping(place.system) && isBroughtByAModule(injector, place.system))
      logError("the module of {} doesn't name \"{}\" in its {}", place.system, place.part,
               place.isDeletion ? "deletedParts" : "playerParts");
  }
  std::stable_partition(rest, named.end(), isDeletion);
  return named;
}

template <class Sync>
void hand(GameContext& context, const ModuleRecord::Duty& duty, const Value& data, Sync sync) {
  const Value& part = findPart(data, duty.subject);
  if (!part.isNothing()) trycall([&] { (context.getSystem(duty).get()->*sync)(duty.subject, part); });
}

}  // namespace

void syncPlayerLogin(Injector& injector, const Value& data) {
  const Ref<GameContext> context = injector.getInstance<GameContext>();
  for (const ModuleRecord::Duty& duty : inOrder(injector, context->getDuties(ModuleRecord::kLogin), kLoginParts))
    hand(*context, duty, data, &Actor::syncLogin);
}

void syncPlayerChanges(Injector& injector, const Value& diff, const Value& deletions) {
  const Ref<GameContext> context = injector.getInstance<GameContext>();
  const auto named = context->getDuties(ModuleRecord::kDiff | ModuleRecord::kDeletion);
  for (const ModuleRecord::Duty& duty : inOrder(injector, named, kChangeParts))
    if (duty.hook == ModuleRecord::kDeletion)
      hand(*context, duty, deletions, &Actor::syncDel);
    else
      hand(*context, duty, diff, &Actor::syncDiff);
}

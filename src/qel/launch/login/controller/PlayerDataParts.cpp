#include "qel/launch/login/controller/PlayerDataParts.h"

namespace {

constexpr PlayerDataPart kParts[] = {
    {"", "DevelopSystem"},
    {"player.shops", "ShopSystem"},
    {"player.arena", "ArenaSystem"},
    {"player.playerClubArena", "ClubArenaSystem"},
    {"player.playerTopBattle", "PeakBattleSystem"},
    {"player.customData", "CustomDataSystem"},
    {"player.playerForce", "WOFSystem"},
    {"player.stagePresenInfo", "StageSystem"},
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

}  // namespace

std::span<const PlayerDataPart> getPlayerDataParts() { return kParts; }

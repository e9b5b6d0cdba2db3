#pragma once

#include <string_view>

#include "qel/rules/shop/ShopRules.h"

namespace ShopConfig {

// A switch of `GameConfigs` that takes shops away: those whose `UnlockSystem` is `unlockId`.
struct Switch {
  std::string_view unlockId, name;
  // True if `ShopSystem::hasRedPoint` leaves these shops out, too.
  bool hidesRedPoint = true;
};
inline constexpr Switch kSwitches[] = {
    {"ClubBattle", "closeClubWar", false},
    {"FansClub", "closeBeautyFansClub", false},
    {"Shop_Adventure", "closeAdventureShop"},
    {"Shop_Adventure", "closeAdventureStage"},
    {"Shop_Arena", "closeArena"},
    {"Shop_Arena", "closeArenaShop"},
    {"Shop_Club", "closeClubShop"},
    {"Shop_Groceries", "closeGroceriesShop"},
    {"Shop_RealTime", "closeRealTime"},
    {"Shop_ZYV", "closeTournament"},
    {"Unlock_ShopStar_shop14", "closeSecretStage", false},
};

// What the page of a shop has of its own. Shops without a line here have the defaults.
struct Look {
  std::string_view shopId, music, currencyName, statisticsPoint;
};
inline constexpr Look kLooks[] = {
    {"Shop1", "", "", "shop_grocery_click"},
    {"Shop3", "Mus_Tiantai", "IR_Arena_Name", "shop_honor_click"},
    {"Shop4", "", "IR_Tower_Name", "shop_trial_click"},
    {"Shop5", "Mus_Club", "IR_Club_Name", "shop_club_click"},
    {"Shop6", "", "", "shop_zyvfight_click"},
    {"Shop7", "", "IR_ZYV_Name", "shop_zyvfight_click"},
    {"Shop8", "", "IR_RTPK_Name", "shop_rtp_click"},
    {"Shop10", "", "IR_Myth_Name", "shop_myth_click"},
    {"Shop11", "Mus_Lilian", "IR_Adventure_Name", ""},
    {"Shop12", "", "IR_ClubArena_Name", ""},
    {"Shop99", "", "", "shop_TimeLimit_click"},
};

constexpr Look getLook(std::string_view shopId) {
  for (const Look& look : kLooks)
    if (look.shopId == shopId) return look;
  return {};
}

}  // namespace ShopConfig

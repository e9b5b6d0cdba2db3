#include "qel/gameplay/challenges/tower/view/TowerViewConfig.h"

#include <algorithm>
#include <map>

#include "foundation/Format.h"

namespace TowerViewConfig {

std::vector<ProgressMark> getMainFloorProgRes(int floorCount) {
  static const std::map<int, std::vector<int>> kMainFloorProgResMap = {
      {20, {3, 7}}, {30, {3, 5, 7}}, {40, {3, 4, 5, 7}}, {50, {3, 4, 5, 6, 7}}, {60, {3, 4, 5, 6, 7, 7}},
  };
  std::vector<ProgressMark> marks;
  if (const auto emblems = kMainFloorProgResMap.find(floorCount); emblems != kMainFloorProgResMap.end())
    for (const int emblem : emblems->second)
      marks.push_back({10 * (static_cast<int>(marks.size()) + 1), StringFormat("img_jindu_0{}.png", emblem)});
  return marks;
}

namespace {

constexpr const char* kPlayer = "TOWER_RANK_TITLE_3";
constexpr RankColumn kStars{"Tower_Rank_Stars", "star"}, kScore{"Tower_Rank_Text4", "score"},
    kCount{"Tower_Rank_Count", "value"}, kTotal{"Tower_Rank_Text8", "value"}, kBoxes{"Tower_Rank_Text14", "value"},
    kPresident{"Tower_Rank_Text6", "president"}, kMembers{"Tower_Rank_Members", "playerNum"};

const RankLook FristStageCell{kPlayer, {kStars, kCount}};
const RankLook SecondStageCell{kPlayer, {kStars, kScore, kCount}};
const RankLook ThreeStageCell{"Club_Title", {kPresident, kMembers, kTotal}, true};
const RankLook ThreeStageSubCell{kPlayer, {kTotal}};
const RankLook FourStageCell{kPlayer, {{"Tower_Rank_Text9", "value"}}};
const RankLook FiveStageCell{kPlayer, {kScore, {"Tower_Rank_Text10", "value"}}};
const RankLook SevenStageCell{kPlayer, {{"Tower_Rank_Text11", "value"}}};
const RankLook EightStageCell{"Tower_Rank_Seeker", {{"Tower_Rank_Text13", "score"}, kBoxes}};
const RankLook NineStageCell{"Club_Title", {kPresident, kBoxes}, true};

}  // namespace

const RankLook& KTowerSubRankConfig = ThreeStageSubCell;

const StageLook& getTowerStageConfig(std::string_view stageType) {
  static const std::map<std::string_view, StageLook> kTowerStageConfig = {
      {"1", {"Tower_Text93", false, false, FristStageCell}}, {"2", {"Tower_Text94", false, false, SecondStageCell}},
      {"3", {"Tower_Text95", true, false, ThreeStageCell}},  {"4", {"Tower_Text96", false, false, FourStageCell}},
      {"5", {"Tower_Text97", false, true, FiveStageCell}},   {"6", {"Tower_Text95", true, true, ThreeStageCell}},
      {"7", {"Tower_Text98", false, true, SevenStageCell}},  {"8", {"Tower_Text99", false, false, EightStageCell}},
      {"9", {"Tower_Text99", false, false, NineStageCell}},  {"10", {}},
  };
  return kTowerStageConfig.at(kTowerStageConfig.contains(stageType) ? stageType : "10");
}

const BuffLook& getBuffLook(std::string_view buffType) {
  const auto look = std::ranges::find(kTowerBuffBg, buffType, &BuffLook::buffType);
  return look == kTowerBuffBg.end() ? kTowerBuffBg.back() : *look;
}

}  // namespace TowerViewConfig

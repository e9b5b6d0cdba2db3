#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

// What the tower's screens show for each kind of phase, difficulty and buff.
namespace TowerViewConfig {

struct ProgressMark {
  int floor;
  std::string img;
};
// The bar's marks from the bottom, for a phase of so many floors: one for every ten, the last at the top.
std::vector<ProgressMark> getMainFloorProgRes(int floorCount);

struct RankColumn {
  // A text key, and the key in a leaderboard's row.
  const char *topText, *field;
};
struct RankLook {
  const char* nameText;
  std::vector<RankColumn> columns;
  bool holdsClubs = false;
};
struct StageLook {
  // Before the phase's count.
  const char* mainText = "";
  // The club's score stands in place of the count, and the players have a list beside the clubs'.
  bool showClub = false;
  // Enemies show what is left of their health.
  bool showLeftHp = false;
  RankLook rank;
};
// By `StageType`; the rest phase has an empty one.
const StageLook& getTowerStageConfig(std::string_view stageType);
extern const RankLook& KTowerSubRankConfig;

struct DifficultyLook {
  const char *bg, *diffImg, *diffStr;
};
inline constexpr std::array<DifficultyLook, 4> kDifficultyImg{{
    {"asset/ui/tower/bg_pata_jiandan00.png", "img_pata_jiandan.png", "Tower_Text54"},
    {"asset/ui/tower/bg_pata_putong00.png", "img_pata_putong.png", "Tower_Text55"},
    {"asset/ui/tower/bg_pata_kunnan00.png", "img_pata_kunnan.png", "Tower_Text56"},
    {"asset/ui/tower/bg_pata_kunnan00.png", "img_pata_kunnan.png", "Tower_Text57"},
}};

struct BuffLook {
  std::string_view buffType;
  // The orb as it waits and as it goes; the card.
  const char *anim, *moveanim, *img;
};
inline constexpr std::array<BuffLook, 3> kTowerBuffBg{{
    {"Atk", "normal_red_patabuff", "1normal_red_patabuff", "pata_hong.png"},
    {"Def", "normal_blue_patabuff", "1normal_blue_patabuff", "pata_lan.png"},
    {"Rec", "normal_lv_patabuff", "1normal_lv_patabuff", "pata_lv.png"},
}};
const BuffLook& getBuffLook(std::string_view buffType);

}  // namespace TowerViewConfig

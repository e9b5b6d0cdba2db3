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
// Returns the marks of the progress bar from the bottom up, one for every ten floors. Empty unless the phase has 20,
// 30, 40, 50 or 60 floors.
std::vector<ProgressMark> getMainFloorProgRes(int floorCount);

struct RankColumn {
  // The text key of the heading, and the key in a leaderboard's row.
  const char *topText, *field;
};
struct RankLook {
  const char* nameText;
  std::vector<RankColumn> columns;
  bool holdsClubs = false;
};
struct StageLook {
  // The text key of what stands before the phase's count.
  const char* mainText = "";
  // True if the club's score stands in place of the count, and the players have a leaderboard beside the clubs'.
  bool showClub = false;
  // True if enemies show what is left of their health.
  bool showLeftHp = false;
  RankLook rank;
};
// Returns the look for a `StageType`. The rest phase and unknown types have an empty one.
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
  // The clips of the orb as it waits and as it goes, and the picture of the card.
  const char *anim, *moveanim, *img;
};
inline constexpr std::array<BuffLook, 3> kTowerBuffBg{{
    {"Atk", "normal_red_patabuff", "1normal_red_patabuff", "pata_hong.png"},
    {"Def", "normal_blue_patabuff", "1normal_blue_patabuff", "pata_lan.png"},
    {"Rec", "normal_lv_patabuff", "1normal_lv_patabuff", "pata_lv.png"},
}};
const BuffLook& getBuffLook(std::string_view buffType);

}  // namespace TowerViewConfig

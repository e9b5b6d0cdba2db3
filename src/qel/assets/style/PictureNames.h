#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"

// A hero's role, as the hero table's `Type` has it.
namespace HeroType {
constexpr std::string_view kDPS = "DPS", kGank = "GANK", kTank = "TANK";
}

// The shape of an icon's frame.
namespace IconShape {
constexpr std::string_view kParallelogram = "parallelogram", kQuadrangle = "quadrangle";
}

// Names of the frames, badges and clips that belong to a quality, a rarity, a role or a school. If there is none, the
// name is "", unless a comment says otherwise.
namespace GameStyle {

// These functions take a quality from 1 to 7.
std::string_view getItemBottomFile(int quality);
std::string_view getItemRectFile(int quality);
std::string_view getItemDebrisBorderFile(int quality);
std::string_view getHeroBottomFile(int quality);
// These two functions take a quality from 1 to 6.
std::string getHomeHeroBottomFile(int quality);
std::string getHeroQuaRectFile(int quality);
// Takes a quality from 1 to 5. Any other number counts as 1.
std::string_view getSchoolLmprintStrengthBg(int quality);

// These two take a hero's quality code, which holds the colour and the step: 33 is "blue +3".
std::string_view getQualityFrameIconPathFile(int qualityCode);
std::string_view getQualityOnlyColorFrameIconPathFile(int qualityCode);

// These two take a rarity from 11 to 15. Any other number counts as 11.
std::string_view getHeroRarePicName(int rarity);
std::string getHeroRecruitRarePicPath(int rarity);
// Returns a name for every rarity, even if there is no such picture.
std::string getKidRarePicName(int rarity = 11);
// Returns the name of the clip for a rarity, or "" for 11 and 12. Any unknown rarity counts as 13.
std::string_view getHeroRareAnimaName(int rarity);

// These functions take a role of `HeroType`. With an empty role, `getHeroCircleAnimName` returns the tank's clip; with
// any unknown role, `getBattleSkillPath` returns the tank's picture.
std::string_view getHeroTypePicName(std::string_view heroType);
std::string_view getHeroCircleAnimName(std::string_view heroType, bool isMirrored = false);
std::string_view getHeroTypeTitlePath(std::string_view heroType);
std::string_view getBattleSkillPath(std::string_view heroType);

// Pictures of auto-chess cards. Qualities count from 1, and sects are "SECT1" to "SECT8".
std::string_view getHeroChessBottomFile(int quality);
std::string_view heroChessQualityOnlyColorPath(int quality);
struct AutoChessCardPic {
  std::string bg, frame, qualityBg;
};
AutoChessCardPic getAutoChessCardPic(int quality);
std::string getAutoChessCardFrameImg(int quality);
std::string_view getAutoChessSectIconPic(std::string_view sect);
std::string_view getAutoChessSectAnim(std::string_view sect);

// Pictures of signets. Their types are 1 to 6, and the levels of their resonance 1 to 3. Any other number counts as 1.
struct SignetTypeIcon {
  std::string add, icon;
};
SignetTypeIcon getSignetTypeIconPath(int type);
std::string getSignetResonanceBottomPath(int level);
// Takes the level of a relation between heroes, 1 to 3.
std::string getRelationPic(int level);

// Returns the background of a rank's row. Each of the first three ranks has its own, all others share one.
std::string getRankCellBgImgName(int rank);
// Returns the file of a picture in the newcomers' book. `getItemFile` returns the path as it is.
std::string getNewbieBookThumImgFile(std::string_view name);
inline std::string getItemFile(std::string_view path) { return std::string(path); }
// Returns the picture that is shown where an icon's own picture is missing.
std::string_view getMissingImage();

// Returns the frames, buttons and marks that most screens show, so that they can be loaded while the player waits
// anyway.
std::vector<std::string> getCommonPictures();

// The clip that plays over an item's frame. `getItemAnimName` takes its number, 1 to 6.
struct ItemAnim {
  std::string_view clip;
  float scale = 1;
  Vec2 offset;
};
ItemAnim getItemAnimName(int index);

}  // namespace GameStyle

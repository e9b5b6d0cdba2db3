#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "foundation/Value.h"

class Clip;
class Image;

// Pictures that the game's tables name, and small nodes made of them.
namespace GameStyle {

// Badges of schools and sects. If there is no picture, the path is "", the new image is null, and `loadHeroSchoolPic`
// hides the image. With an empty id, `loadHeroSchoolPic` leaves the image as it is.
std::string getHeroSchoolPicPath(std::string_view schoolId);
void loadHeroSchoolPic(Image* image, std::string_view schoolId, Size size = {48, 48});
Ref<Image> createHeroSchoolPic(std::string_view schoolId, Size size = {48, 48});
std::string getHeroSchoolPicPathBySect(std::string_view sectId);
Ref<Image> createHeroSchoolPicBySect(std::string_view sectId, Size size = {48, 48});

// Pictures that tell which heroes an apprentice's skills strengthen. The tag is "ALL" or a role, such as "TANK".
std::string getSkillEffectTargetPic(std::string_view tag);
Ref<Image> createSkillEffectTargetPic(std::string_view tag, std::optional<Size> size = {});
// Returns the file of the skill's own picture.
std::string getSkillIconPath(std::string_view skillId);

// Returns the circle under a hero, with the badges of school and role, or null for an unknown role.
Ref<Clip> createHeroCircleAnim(std::string_view heroType, std::string_view schoolId = {}, bool isMirrored = false);
// Returns a plain white picture, stretched and tinted.
Ref<Image> createPureColorPic(std::optional<float> width = {}, std::optional<float> height = {},
                              std::optional<Color> color = {}, std::optional<float> opacity = {});
// Returns the picture at the path. `rotation` is in degrees.
Ref<Image> createArtifactPhotoImg(std::string_view path, float scale = 1, float rotation = 0);

// Returns the id of the "BattleModel" that shows the skin.
std::string getBattleModelBySkinId(std::string_view skinId);

}  // namespace GameStyle

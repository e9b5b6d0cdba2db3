#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Image.h"
#include "foundation/Value.h"
#include "qel/assets/roles/RoleFigure.h"

// The kinds of pictures that each hero has. `kPoint` and `kNormalPoint` stand on the stage map.
enum class RolePicType { kPortrait, kSmallPortrait, kMiniPortrait, kHead, kMiddleHead, kPoint, kNormalPoint };

// Pictures and figures of heroes and monsters, by "BattleModel" id ("Model_H001") or by the head id of a
// player. Only an unknown model gives nothing.
namespace RoleFactory {

std::string createRolePicPath(std::string_view modelId, RolePicType type);
Ref<Image> createSingleRolePic(std::string_view modelId, RolePicType type);
inline Ref<Image> createRolePic(std::string_view modelId, RolePicType type = RolePicType::kSmallPortrait) {
  return createSingleRolePic(modelId, type);
}
// The large portrait, cut by a mask picture if asked.
Ref<Node> createRolePortraitPic(std::string_view modelId, std::string_view mask = {});

// Some portraits move: skeletons with a skin for each stage.
bool findPortraitSpine(std::string_view modelId);
Ref<Skeleton> createRolePortraitAnim(std::string_view modelId, std::string_view skin = {});
// What makes a portrait stand like that of another model.
struct PortraitParams {
  float x = 0, y = 0, scale = 1;
};
PortraitParams getRolePortraitParams(std::string_view modelId, std::string_view referenceModelId);

// The model's skeleton in its skin, moving with a group of skeletons if asked; a stand-in for an unknown model.
Ref<Skeleton> createSkeleton(std::string_view modelId, std::string_view group = {});

struct RoleFigureOptions {
  bool isWidget = false;     // takes touches
  bool showChassis = false;  // a plate under its feet
  // Made in the background; the callback gets the figure when it is ready.
  bool async = false;
  Callback<void(RoleFigure*)> callBackFunc;
};
// The moving figure, standing or in the named animation.
Ref<RoleFigure> createRoleBehavioralAnim(std::string_view modelId, std::string_view animation = {},
                                         const RoleFigureOptions& options = {});
// A row of "BattleSkill", its action, and its kind in the fight: "regular", "card1", "debut".
struct PerformedSkill {
  std::string type, id, action = "main";
};
// Gives an animation its hits and sounds from the table "SkillAnima": those of the skill's script (`animaIdOf`), else
// the model's for that kind of skill, else the model's.
void bindSkillTimeline(std::string_view animation, const Value& battleModel, Skeleton* skeleton,
                       const PerformedSkill& skill = {});

}  // namespace RoleFactory

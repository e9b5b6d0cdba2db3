#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Image.h"
#include "foundation/Value.h"
#include "qel/assets/roles/RoleFigure.h"

// The kinds of pictures that each hero has. `kPoint` and `kNormalPoint` stand on the stage map.
enum class RolePicType { kPortrait, kSmallPortrait, kMiniPortrait, kHead, kMiddleHead, kPoint, kNormalPoint };

// Pictures and figures of heroes and monsters, by the id of their "BattleModel" ("Model_H001"). Pictures can also be
// found by the head id of a player. An unknown id gives null, or an empty path, unless a comment says otherwise.
namespace RoleFactory {

std::string createRolePicPath(std::string_view modelId, RolePicType type);
Ref<Image> createSingleRolePic(std::string_view modelId, RolePicType type);
inline Ref<Image> createRolePic(std::string_view modelId, RolePicType type = RolePicType::kSmallPortrait) {
  return createSingleRolePic(modelId, type);
}
// Returns the large portrait. The picture `mask` cuts it, if there is one.
Ref<Node> createRolePortraitPic(std::string_view modelId, std::string_view mask = {});

// True if the model has a moving portrait, which is a skeleton. For all others, `createRolePortraitAnim` returns null.
bool findPortraitSpine(std::string_view modelId);
Ref<Skeleton> createRolePortraitAnim(std::string_view modelId, std::string_view skin = {});
// `scale` makes a model's portrait as high as that of the reference model. `x` and `y` are always 0.
struct PortraitParams {
  float x = 0, y = 0, scale = 1;
};
PortraitParams getRolePortraitParams(std::string_view modelId, std::string_view referenceModelId);

// Returns the model's skeleton in its skin, or a stand-in for an unknown model. It pauses and changes speed together
// with the skeletons of the same `group`, if that is given.
Ref<Skeleton> createSkeleton(std::string_view modelId, std::string_view group = {});

struct RoleFigureOptions {
  bool isWidget = false;     // takes touches
  bool showChassis = false;  // a plate under its feet
  // If true, the figure is loaded in the background, and the callback gets it when it is ready.
  bool async = false;
  Callback<void(RoleFigure*)> callBackFunc;
};
// Returns the model's moving figure, which stands or plays the named animation. Returns null for an unknown model.
Ref<RoleFigure> createRoleBehavioralAnim(std::string_view modelId, std::string_view animation = {},
                                         const RoleFigureOptions& options = {});
// A skill in a fight: its kind, such as "regular", "card1" or "debut", its row of the table "BattleSkill", and its
// action.
struct PerformedSkill {
  std::string type, id, action = "main";
};
// Gives an animation of the skeleton its hits and sounds, in place of those that it had. They come from the table
// "SkillAnima": the record of the skill's script (`animaIdOf`), or else the model's record for this kind of skill, or
// else the model's common one. Without a record nothing changes.
void bindSkillTimeline(std::string_view animation, const Value& battleModel, Skeleton* skeleton,
                       const PerformedSkill& skill = {});

}  // namespace RoleFactory

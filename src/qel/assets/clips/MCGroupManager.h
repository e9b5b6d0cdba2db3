#pragma once

#include "engine/anim/Clip.h"

// Clips that pause and change speed together, by the group's name: "BattleMCGroup". The clips without a name
// are in the group "".
namespace MCGroupManager {

inline MotionGroup* findTimelineGroup(std::string_view name = {}) { return Clip::groups().find(name); }
// Made when first asked for.
inline MotionGroup* getTimelineGroup(std::string_view name = {}) { return Clip::groups().get(name); }
inline void clearAllGroups() { Clip::groups().clearAll(); }

}  // namespace MCGroupManager

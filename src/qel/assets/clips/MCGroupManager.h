#pragma once

#include "engine/anim/Clip.h"

// Clips that pause and change speed together, by the name of their group, such as "BattleMCGroup". Clips without a
// group's name are in the group "".
namespace MCGroupManager {

inline MotionGroup* findTimelineGroup(std::string_view name = {}) { return Clip::groups().find(name); }
// Returns the group, which is made when it is first asked for.
inline MotionGroup* getTimelineGroup(std::string_view name = {}) { return Clip::groups().get(name); }
inline void clearAllGroups() { Clip::groups().clearAll(); }

}  // namespace MCGroupManager

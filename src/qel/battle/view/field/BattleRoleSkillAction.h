#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "foundation/DisposableObject.h"

enum class BattleRoleSkillState { Begin = 1, Perform, End };

// A run of a skill while the scene shows it, with its state and its targets.
class BattleRoleSkillAction : public DisposableObject {
 public:
  explicit BattleRoleSkillAction(int actId) : _actId(actId) {}

  int getActId() const { return _actId; }
  // Returns the roles that each target has in the skill run, such as "target1", by the fighter's id.
  const std::map<std::string, std::vector<std::string>>& getTargets() const { return _targets; }
  void addFlagForRole(const std::string& roleId, const std::string& flag) {
    if (!hasFlagWithRole(roleId, flag)) _targets[roleId].push_back(flag);
  }
  void delFlagForRole(const std::string& roleId, const std::string& flag) {
    auto role = _targets.find(roleId);
    if (role == _targets.end()) return;
    std::erase(role->second, flag);
    if (role->second.empty()) _targets.erase(role);
  }
  bool hasFlagWithRole(const std::string& roleId, const std::string& flag) const {
    auto role = _targets.find(roleId);
    return role != _targets.end() && std::find(role->second.begin(), role->second.end(), flag) != role->second.end();
  }

  BattleRoleSkillState state = BattleRoleSkillState::Begin;
  std::string skillType, skillId, actionName;
  std::string actorId;

 private:
  int _actId;
  std::map<std::string, std::vector<std::string>> _targets;
};

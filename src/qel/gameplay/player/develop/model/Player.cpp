#include "qel/gameplay/player/develop/model/Player.h"

#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/PlayerDataParts.h"
#include "qel/rules/strength/Strength.h"
#include "qel/rules/strength/StrengthSource.h"

namespace {

// Applies a change from the server. Of a map only the entries that have changed are sent, any other value as a whole.
void applyChange(Value& kept, const Value& change) {
  if (!change.isMap()) {
    kept = change;
    return;
  }
  if (!kept.isMap()) kept = Value::map();
  for (const auto& [key, part] : change.entries())
    if (IS_SERVER_DELETE_FLAG(part))
      kept.erase(key);
    else
      applyChange(kept.edit(key), part);
}

void applyDeletion(Value& kept, std::string_view key, const Value& deleted) {
  if (!deleted || !kept.has(key)) return;
  if (!deleted.isMap()) return kept.erase(key);
  for (const auto& [innerKey, part] : deleted.entries()) applyDeletion(kept.edit(key), innerKey, part);
}

}  // namespace

Player::Player() = default;
Player::~Player() = default;

void Player::resetDevelopment() {
  clearAttrFlag();
  _strengthData = {};
}

void Player::synchronizeDevelopment(const Value& player) {
  for (std::string_view key : StrengthSources::getKeys())
    if (player.has(key)) {
      clearAttrFlag();
      applyChange(_strengthData.edit(key), player[key]);
    }
}

void Player::deleteDevelopment(const Value& player) {
  clearAttrFlag();
  for (std::string_view key : StrengthSources::getKeys()) applyDeletion(_strengthData, key, player[key]);
}

void Player::clearAttrFlag() { _strength.reset(); }

const Strength& Player::getStrength() const {
  if (_strength) return *_strength;
  const bool areRelationsOff = GameConfigs::isOn("closeHeroRelationAttr");
  _strength = std::make_unique<Strength>(_strengthData, areRelationsOff ? AttrSystemName::kHeroRelation : "");
  for (const std::string& skillId : _passingSkillIds) _strength->addSkillEffects(skillId);
  return *_strength;
}

const EffectManager& Player::getEffectManager() const { return getStrength().getEffectManager(); }

void Player::withSkillEffects(const std::vector<std::string>& skillIds, const Callback<void()>& function) {
  struct Return {
    ~Return() {
      player._passingSkillIds.resize(count);
      player.clearAttrFlag();
    }
    Player& player;
    size_t count;
  } back{*this, _passingSkillIds.size()};
  _passingSkillIds.insert(_passingSkillIds.end(), skillIds.begin(), skillIds.end());
  clearAttrFlag();
  function();
}

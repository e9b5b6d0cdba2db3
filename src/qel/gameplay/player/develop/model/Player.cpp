#include "qel/gameplay/player/develop/model/Player.h"

#include "qel/base/config/GameConfigs.h"
#include "qel/gameplay/clubs/club/model/Club.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactList.h"
#include "qel/gameplay/heroes/collection/model/PlayerCollection.h"
#include "qel/gameplay/heroes/equip/model/EquipBag.h"
#include "qel/gameplay/heroes/heritage/model/HeritageHallList.h"
#include "qel/gameplay/heroes/imprint/model/SchoolImprint.h"
#include "qel/gameplay/heroes/league/model/SchoolLeague.h"
#include "qel/rules/strength/Strength.h"
#include "qel/rules/strength/StrengthSource.h"

namespace {

// Maps are told by what changed in them, anything else as a whole.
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

Player::Player()
    : _collection(std::make_unique<PlayerCollection>(_heroList)),
      _club(make<Club>()),
      _artifactList(make<ArtifactList>()),
      _schoolImprint(std::make_unique<SchoolImprint>(*this)),
      _heritageHallList(std::make_unique<HeritageHallList>()),
      _schoolLeague(std::make_unique<SchoolLeague>()),
      _equipBag(make<EquipBag>()) {}
Player::~Player() = default;

void Player::resetDevelopment() {
  clearAttrFlag();
  _strengthData = {};
  _equipBag->clear();
}

void Player::synchronizeDevelopment(const Value& player) {
  for (std::string_view key : StrengthSources::getKeys())
    if (player.has(key)) {
      clearAttrFlag();
      applyChange(_strengthData.edit(key), player[key]);
    }
  if (player.has("develop")) _heroList.synchronize(player["develop"]["heroes"], _strengthData["develop"]["heroes"]);
  _equipBag->sync(player["develop"]["equips"], getRid());
  if (player.has("collection")) _collection->synchronize(_strengthData["collection"]);
  _skinBag.sync(player);
  if (player.has("teamBook")) _teamBook.sync(player["teamBook"]);
  if (!_teamBook.getActiveTeam()) _teamBook.activeTeam();
}

void Player::deleteDevelopment(const Value& player) {
  clearAttrFlag();
  for (std::string_view key : StrengthSources::getKeys()) applyDeletion(_strengthData, key, player[key]);
  if (player.has("develop")) _heroList.diffDel(player["develop"]["heroes"], _strengthData["develop"]["heroes"]);
  _equipBag->syncDel(player["develop"]["equips"]);
  if (player.has("collection")) _collection->synchronize(_strengthData["collection"]);
  for (const auto& [teamType, deleted] : player["teamBook"].entries())
    if (!deleted.isMap()) _teamBook.sync(Value::map({{teamType, Value::map()}}));
}

void Player::synchronizeHero(std::string_view heroId, const Value& data) {
  Value player;
  player.edit("develop").edit("heroes").set(heroId, data);
  synchronizeDevelopment(player);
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

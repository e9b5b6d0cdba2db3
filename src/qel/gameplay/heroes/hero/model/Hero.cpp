#include "qel/gameplay/heroes/hero/model/Hero.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/Floor.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/heroes/HeroGrowth.h"

bool HeroInnerAttr::isLit(std::string_view pointId) const {
  return std::ranges::count(_hero["innerAttr"]["points"].items(), pointId, &Value::text) > 0;
}

bool HeroInnerAttr::isFull() const { return HeroGrowth::isInnerPageFull(_prototype, _hero); }

Hero::Hero(const HeroPrototype& prototype, Player* player)
    : _prototype(prototype),
      _player(player),
      _relationList(make<HeroRelationList>(prototype.getConfig()["RelationList"])) {
  for (const HeroPrototype::Slot& slot : prototype.getSlots()) _skills.emplace_back(slot.slotId, slot.skillId);
}

void Hero::synchronize(const Value& data) {
  _data = data;
  _standing = HeroStrength(_prototype, data).getOwnStanding();
  for (HeroDevelopSkill& skill : _skills) skill.synchronize(data["skills"][skill.getSlotId()]);
  _relationList->synchronize(data["relations"]);
}

void Hero::diffDel(const Value& data) { _relationList->diffDel(data["relations"]); }

Player* Hero::getPlayer() const { return _player.get(); }

const Value& Hero::getQualityConfig() const { return ConfigReader::getRecordById("HeroQualityBase", getQuality()); }

std::string Hero::getModelId() const { return _data["modelId"].isOn() ? _data["modelId"].asText() : getCfgModel(); }

Value Hero::getIconInfo() const {
  return Value::map({{"id", getId()},
                     {"modelId", getModelId()},
                     {"quality", getQuality()},
                     {"level", getLevel()},
                     {"star", getStar()},
                     {"page", getInnerAttrPage()},
                     {"innerAttrFull", getInnerAttrFull()}});
}

const HeroDevelopSkill* Hero::getSkill(std::string_view slotId) const {
  const auto found = std::ranges::find(_skills, slotId, &Skill::getSlotId);
  return found == _skills.end() ? nullptr : &*found;
}

void Hero::setBattlePos(int position, std::string_view teamType) {
  _battlePos = position;
  _teamType = teamType;
}

void Hero::setPreviewBattlePos(int position, const Callback<void()>& function) {
  struct Return {
    ~Return() { hero.setBattlePos(position, teamType); }
    Hero& hero;
    int position;
    std::string teamType;
  } back{*this, _battlePos, _teamType};
  setBattlePos(position, _player->getTeamBook()->getActiveTeamType());
  function();
}

const HeroStrength& Hero::getStrength() const {
  const HeroStrength* strength = _player ? _player->getStrength().findHero(getId()) : nullptr;
  if (!strength) throw std::logic_error("the player no longer has the hero " + getId());
  return *strength;
}

HeroMeasure Hero::measureAt(const Placement& placement) const {
  const HeroStrength& strength = getStrength();
  return _player->getStrength().measure(strength, placement);
}

HeroMeasure Hero::measure(std::string_view env) const { return measureAt({env, _battlePos, _teamType}); }

HeroMeasure Hero::preview(const HeroStanding& standing, std::string_view env) const {
  return measureAt({.env = env, .standing = standing});
}

int64_t Hero::getCombatWithoutPos(std::string_view env) const { return measureAt({env}).combat; }
int64_t Hero::getNeatCombat() const { return measureAt({.isNeat = true}).combat; }

double Hero::getAttributeByType(std::string_view attrType, std::string_view env) const {
  const double number = measure(env).attributes[attrType];
  // Battles use whole numbers for the base attributes.
  return AttrKinds::isBase(AttrKinds::find(attrType)) ? tolerantFloor(number) : number;
}

int64_t Hero::getAttack(std::string_view env) const {
  return static_cast<int64_t>(getAttributeByType(HeroAttributeType::kAttack, env));
}

int64_t Hero::getDefense(std::string_view env) const {
  return static_cast<int64_t>(getAttributeByType(HeroAttributeType::kDefense, env));
}

int64_t Hero::getHp(std::string_view env) const {
  return static_cast<int64_t>(getAttributeByType(HeroAttributeType::kHp, env));
}

AttrFactor Hero::getAttrFactor(std::string_view env) const {
  const HeroStrength& strength = getStrength();
  return _player->getStrength().getAttrFactor(strength, {env, _battlePos, _teamType});
}

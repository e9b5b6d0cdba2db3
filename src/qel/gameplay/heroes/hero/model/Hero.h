#pragma once

#include "qel/gameplay/heroes/hero/model/relation/HeroRelationList.h"
#include "qel/gameplay/heroes/hero/model/skill/Skill.h"
#include "qel/rules/strength/Strength.h"

class Player;

// A hero's open page of inner attributes. When all its points are lit, the next can be opened.
class HeroInnerAttr {
 public:
  HeroInnerAttr(const HeroPrototype& prototype, const Value& hero) : _prototype(prototype), _hero(hero) {}

  int getPage() const { return _hero["innerAttr"]["page"].asInt32(); }
  // A list of {`Id`, `Cost`, `AttrEffect`}; the effects count at the page's number as their level.
  const Value& getPoints() const { return _prototype.getInnerAttrConfig(getPage())["Points"]; }
  bool isLit(std::string_view pointId) const;
  bool isFull() const;

 private:
  const HeroPrototype& _prototype;
  Value _hero;
};

// What a heroine's star skill asks: her record in "HeroStarSkill". Empty for other heroes.
class HeroVelar {
 public:
  explicit HeroVelar(const Value& config) : _config(config) {}

  int getLevelMax() const { return _config["LevelMax"].asInt32(); }
  // By level: {`star`, `innerPage`}.
  const Value& getUpgrade() const { return _config["Upgrade"]; }
  // To reach that level: a list of {`id`, `amount`}.
  const Value& getCostItem(int level) const { return _config["CostItem"][level - 1]; }

 private:
  const Value& _config;
};

// A hero that the player owns. Diffs change him in place. His attributes and combat are read from the player's
// `Strength` as of now, at his place in the active team.
class Hero : public Object {
 public:
  Hero(const HeroPrototype& prototype, Player* player);
  // His whole record, as the player keeps it; and what was deleted from it.
  void synchronize(const Value& data);
  void diffDel(const Value& data);

  const std::string& getId() const { return _prototype.getId(); }
  const HeroPrototype& getPrototype() const { return _prototype; }
  const Value& getConfig() const { return _prototype.getConfig(); }
  Player* getPlayer() const;
  // For the parts of his record that other features own.
  const Value& getData() const { return _data; }

  int getLevel() const { return _standing.level; }
  int getStar() const { return _standing.star; }
  int getQuality() const { return _standing.quality; }
  const HeroStanding& getStanding() const { return _standing; }
  // Within the level; and what waits beyond it.
  int64_t getExp() const { return _data["exp"].asInt(); }
  int64_t getExpPool() const { return _data["expPool"].asInt(); }
  int getRareity() const { return getStrength().getRarity(); }
  // The step from his quality to the next: {`LevelRequest`, `CostItem`, `CostGold`}. Nothing at the top.
  const Value& getQualityConfig() const;
  int getAwakeLevel() const { return _data["awakeLevel"].asInt32(); }
  bool isAwakenUnlock() const { return _data["awakenUnlock"].isOn(); }
  bool getIsAssist() const { return _data["isAssist"].isOn(); }
  const Value& getRefineAttr() const { return _data["refine"]; }
  const Value& getTempRefineAttr() const { return _data["tempRefine"]; }
  const Value& getHeritageFlags() const { return _prototype.getHeritageFlags(); }
  bool hasHeritageFlag(std::string_view flag) const { return _prototype.hasHeritageFlag(flag); }

  // With his skin; without it.
  std::string getModelId() const;
  std::string getModel() const { return getModelId(); }
  std::string getCfgModel() const { return _prototype.getModelId(); }
  // For `IconFactory::createHeroIcon`.
  Value getIconInfo() const;

  const std::vector<HeroDevelopSkill>& getSkills() const { return _skills; }
  // Null for a slot that he lacks.
  const HeroDevelopSkill* getSkill(std::string_view slotId) const;
  HeroRelationList* getRelationList() const { return _relationList.get(); }
  HeroVelar getVelar() const { return HeroVelar(_prototype.getVelarConfig()); }
  HeroInnerAttr getInnerAttr() const { return {_prototype, _data}; }
  int getInnerAttrPage() const { return getInnerAttr().getPage(); }
  bool getInnerAttrFull() const { return getInnerAttr().isFull(); }

  // 0 outside the active team; a substitute's is above 9.
  int getBattlePos() const { return _battlePos; }
  void setBattlePos(int position, std::string_view teamType = {});
  // While the function runs he counts as standing there.
  void setPreviewBattlePos(int position, const Callback<void()>& function);
  // The level that the level tab previews, which red points go by. A synced level clears it.
  std::optional<int> getRedLevel() const { return _redLevel; }
  void setRedLevel(std::optional<int> level) { _redLevel = level; }
  // Among the player's heroes, once the server has told it.
  int getRank() const { return _rank; }
  void setRank(int rank) { _rank = rank; }

  // Combat and all attributes.
  HeroMeasure measure(std::string_view env = GameEnvType::kNormal) const;
  // As they would be at another level, star or quality, without his place.
  HeroMeasure preview(const HeroStanding& standing, std::string_view env = GameEnvType::kNormal) const;
  int64_t getCombat(std::string_view env = GameEnvType::kNormal) const { return measure(env).combat; }
  int64_t getCombatWithoutPos(std::string_view env = GameEnvType::kNormal) const;
  // Also without the study group.
  int64_t getNeatCombat() const;
  double getAttributeByType(std::string_view attrType, std::string_view env = GameEnvType::kNormal) const;
  int64_t getAttack(std::string_view env = GameEnvType::kNormal) const;
  int64_t getDefense(std::string_view env = GameEnvType::kNormal) const;
  int64_t getHp(std::string_view env = GameEnvType::kNormal) const;
  AttrFactor getAttrFactor(std::string_view env = GameEnvType::kNormal) const;
  // His own effects and gifts. Don't keep it: it ends with the next diff.
  const HeroStrength& getStrength() const;
  const HeroStrength& getEffectManager() const { return getStrength(); }

  // Whether he counts with the study group's level or quality, since that is better.
  bool isPerformBenefitLevel() const { return getStrength().getGifts().benefitLevel > getLevel(); }
  bool isPerformBenefitQuality() const { return getStrength().getGifts().benefitQuality > getQuality(); }
  bool isPerformBenefit() const { return isPerformBenefitLevel() || isPerformBenefitQuality(); }

 private:
  HeroMeasure measureAt(const Placement& placement) const;

  const HeroPrototype& _prototype;
  WeakRef<Player> _player;
  Value _data;
  HeroStanding _standing;
  std::vector<HeroDevelopSkill> _skills;
  Ref<HeroRelationList> _relationList;
  int _battlePos = 0, _rank = 0;
  std::string _teamType;
  std::optional<int> _redLevel;
};

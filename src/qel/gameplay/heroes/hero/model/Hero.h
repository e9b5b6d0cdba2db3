#pragma once

#include "qel/gameplay/heroes/hero/model/relation/HeroRelationList.h"
#include "qel/gameplay/heroes/hero/model/skill/Skill.h"
#include "qel/rules/strength/Strength.h"

class Player;

// A hero's open page of inner attributes. When all its points are lit, the next one can be opened, if the hero has
// enough stars for it.
class HeroInnerAttr {
 public:
  HeroInnerAttr(const HeroPrototype& prototype, const Value& hero) : _prototype(prototype), _hero(hero) {}

  int getPage() const { return _hero["innerAttr"]["page"].asInt32(); }
  // Returns a list of {`Id`, `Cost`, `AttrEffect`}. The effects have the page's number as their level.
  const Value& getPoints() const { return _prototype.getInnerAttrConfig(getPage())["Points"]; }
  bool isLit(std::string_view pointId) const;
  bool isFull() const;

 private:
  const HeroPrototype& _prototype;
  Value _hero;
};

// What the levels of a heroine's star skill need: a record of "HeroStarSkill". Empty for other heroes.
class HeroVelar {
 public:
  explicit HeroVelar(const Value& config) : _config(config) {}

  int getLevelMax() const { return _config["LevelMax"].asInt32(); }
  // Returns what star and page of inner attributes each level needs: a list of {`star`, `innerPage`}.
  const Value& getUpgrade() const { return _config["Upgrade"]; }
  // Returns the price of reaching that level: a list of {`id`, `amount`}.
  const Value& getCostItem(int level) const { return _config["CostItem"][level - 1]; }

 private:
  const Value& _config;
};

// A hero that the player owns. The object stays the same when the server changes the hero's data. Attributes and combat
// are worked out from the player's present `Strength`, at the hero's place in the active team.
class Hero : public Object {
 public:
  Hero(const HeroPrototype& prototype, Player* player);
  // Sets the hero's whole record, as the player's data hold it.
  void synchronize(const Value& data);
  // Forgets what the server has deleted of the hero's relations. Call `synchronize` afterwards for all else.
  void diffDel(const Value& data);

  const std::string& getId() const { return _prototype.getId(); }
  const HeroPrototype& getPrototype() const { return _prototype; }
  const Value& getConfig() const { return _prototype.getConfig(); }
  Player* getPlayer() const;
  // Returns the hero's whole record, for the parts of it that other features own.
  const Value& getData() const { return _data; }

  int getLevel() const { return _standing.level; }
  int getStar() const { return _standing.star; }
  int getQuality() const { return _standing.quality; }
  const HeroStanding& getStanding() const { return _standing; }
  // The exp gained within the present level.
  int64_t getExp() const { return _data["exp"].asInt(); }
  // The exp that is kept until the hero's level can rise again.
  int64_t getExpPool() const { return _data["expPool"].asInt(); }
  int getRareity() const { return getStrength().getRarity(); }
  // Returns what the next quality needs: {`LevelRequest`, `CostItem`, `CostGold`}. `Value()` at the highest quality.
  const Value& getQualityConfig() const;
  int getAwakeLevel() const { return _data["awakeLevel"].asInt32(); }
  bool isAwakenUnlock() const { return _data["awakenUnlock"].isOn(); }
  bool getIsAssist() const { return _data["isAssist"].isOn(); }
  const Value& getRefineAttr() const { return _data["refine"]; }
  const Value& getTempRefineAttr() const { return _data["tempRefine"]; }
  const Value& getHeritageFlags() const { return _prototype.getHeritageFlags(); }
  bool hasHeritageFlag(std::string_view flag) const { return _prototype.hasHeritageFlag(flag); }

  // Returns the model with which the hero is shown, such as that of a skin.
  std::string getModelId() const;
  std::string getModel() const { return getModelId(); }
  // Returns the model that the hero has by nature.
  std::string getCfgModel() const { return _prototype.getModelId(); }
  // Returns the data that `IconFactory::createHeroIcon` takes.
  Value getIconInfo() const;

  const std::vector<HeroDevelopSkill>& getSkills() const { return _skills; }
  // Returns null for a slot that the hero lacks.
  const HeroDevelopSkill* getSkill(std::string_view slotId) const;
  HeroRelationList* getRelationList() const { return _relationList.get(); }
  HeroVelar getVelar() const { return HeroVelar(_prototype.getVelarConfig()); }
  HeroInnerAttr getInnerAttr() const { return {_prototype, _data}; }
  int getInnerAttrPage() const { return getInnerAttr().getPage(); }
  bool getInnerAttrFull() const { return getInnerAttr().isFull(); }

  // The hero's position in the active team: 0 outside it, above 9 for a substitute.
  int getBattlePos() const { return _battlePos; }
  void setBattlePos(int position, std::string_view teamType = {});
  // Runs the function while the hero counts as standing at that position of the active team.
  void setPreviewBattlePos(int position, const Callback<void()>& function);
  // The level that the level tab previews, if any. The tab's red points compare it with the player's level, in place of
  // the hero's own. A new level from the server clears it.
  std::optional<int> getRedLevel() const { return _redLevel; }
  void setRedLevel(std::optional<int> level) { _redLevel = level; }
  // The hero's place among the player's heroes, the strongest being 1; 0 until the server has sent it.
  int getRank() const { return _rank; }
  void setRank(int rank) { _rank = rank; }

  // Returns the hero's combat and all attributes.
  HeroMeasure measure(std::string_view env = GameEnvType::kNormal) const;
  // Like `measure`, but at the given level, star and quality, and without a place in a team.
  HeroMeasure preview(const HeroStanding& standing, std::string_view env = GameEnvType::kNormal) const;
  int64_t getCombat(std::string_view env = GameEnvType::kNormal) const { return measure(env).combat; }
  int64_t getCombatWithoutPos(std::string_view env = GameEnvType::kNormal) const;
  // Returns the combat without a place in a team and without what the study group lends.
  int64_t getNeatCombat() const;
  double getAttributeByType(std::string_view attrType, std::string_view env = GameEnvType::kNormal) const;
  int64_t getAttack(std::string_view env = GameEnvType::kNormal) const;
  int64_t getDefense(std::string_view env = GameEnvType::kNormal) const;
  int64_t getHp(std::string_view env = GameEnvType::kNormal) const;
  AttrFactor getAttrFactor(std::string_view env = GameEnvType::kNormal) const;
  // Returns what gives this hero strength. Throws if the player no longer has the hero. Don't keep the reference: it
  // ends with the next change of the player's data.
  const HeroStrength& getStrength() const;
  const HeroStrength& getEffectManager() const { return getStrength(); }

  // True if the study group lends the hero a better level, a better quality, or at least one of the two.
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

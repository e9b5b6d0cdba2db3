#pragma once

#include <memory>

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/core/attributes/FightAttributes.h"
#include "qel/battle/core/attributes/HealthComponent.h"
#include "qel/battle/core/attributes/RageComponent.h"
#include "qel/battle/core/field/BattleEntity.h"
#include "qel/battle/core/field/BattleField.h"
#include "qel/battle/core/field/StatusComponent.h"
#include "qel/battle/core/players/SkillCardWindow.h"
#include "qel/battle/core/skills/BattleSkill.h"

struct UnitDescription;

constexpr int kFemale = 0, kMale = 1;

using FighterTags = NamesUpTo<16>;

// One hero or monster of a battle.
class BattleFighter : public BattleEntity {
 public:
  BattleFighter(const FighterData& data, BattlePlayer& owner, const SkillLibrary& library);

  // `getData` is the fighter as it was before the battle, `getFigure` what it looks like now: a transfiguration changes
  // it.
  const FighterData& getData() const { return _data; }
  const Figure& getFigure() const { return *_figure; }
  int getRarity() const { return _figure->rarity; }
  Name getTrait() const { return _figure->trait; }
  bool isFemale() const { return _figure->gender == kFemale; }
  // Returns the fighter's tags, such as its hero id, schools and specialities.
  const FighterTags& getTags() const { return _tags; }
  bool isMarked(Name tag) const { return _tags.has(tag); }
  // Sets the school, and replaces the tags of the old one.
  void setSect(Name sect);
  Name getSect() const { return _sect; }

  BattlePlayer& getOwner() const { return _owner; }
  Side getSide() const { return _side; }

  // Returns the number of the fighter's cell, or 0 if it isn't on the field.
  int getCell() const { return _cell; }
  // Return where the fighter stands, or where it stood last.
  int getRow() const { return BattleField::rowOf(_lastCell); }
  int getColumn() const { return BattleField::columnOf(_lastCell); }
  uint32_t getCellMask() const { return _cell ? 1u << BattleField::bitOf(_side, _cell) : 0; }
  void setCell(int cellNo);
  // Returns a mask with a bit for each `CoTag` of the fighter. Opponents may have attributes against these kinds.
  uint32_t getCoTags() const { return _coTags; }

  // True if the fighter is on the field, visible and alive. No other fighter can get a buff.
  bool isReachable() const { return _cell && _isVisible && !_health.isDying(); }
  bool isVisible() const { return _isVisible; }
  void setIsVisible(bool isVisible) { _isVisible = isVisible; }
  bool isDying() const { return _health.isDying(); }

  HealthComponent& getHealth() { return _health; }
  const HealthComponent& getHealth() const { return _health; }
  RageComponent& getRage() { return _rage; }
  const RageComponent& getRage() const { return _rage; }
  StatusComponent& getStatus() { return _status; }
  const StatusComponent& getStatus() const { return _status; }
  FightAttributes& getAttributes() { return _attributes; }
  const FightAttributes& getAttributes() const { return _attributes; }

  // Returns all skills in a fixed order: regular, debut, unique, the cards by rising cost, the passive skills.
  std::vector<BattleSkill>& getAllSkills() { return _skills; }
  BattleSkill* getActiveSkill(SkillKind kind) { return _activeSkills[kind]; }
  // Returns the action that begins the skill for the present figure, or null if the fighter has no such skill.
  const BattleSkillAction* getActiveSkillAction(SkillKind kind) const;
  SkillCardWindow& getCardWindow() { return _cardWindow; }
  const SkillCardWindow& getCardWindow() const { return _cardWindow; }

  // Return "" if the fighter can use the skill now, otherwise "NoSkill", "ActorInBadState" or "RPNotEnough". They don't
  // test whether the fighter is alive.
  Name checkRegularAction() const;
  Name checkUniqueSkill() const;
  int getUniqueSkillExecTimes() const { return _uniqueSkillExecTimes; }
  void incUniqueSkillExecTimes() { ++_uniqueSkillExecTimes; }
  // Returns the energy that the owner pays to break a rival's combo with this fighter, or 0 if the fighter can't do
  // that.
  int getBreakEnergyCost();

  Name getFigureState() const { return _figureState; }
  // Gives the fighter another figure, {model, name, tags ...}. Fields that are missing are as they were at first.
  // "INITIAL" brings the first figure back. Returns false if the fighter has the figure already, or if `figure` isn't a
  // map.
  bool transfigure(Name figureState, const Value& figure);

  // Adds or removes a chance to be revived. The health of all chances is added up: `hp` plus `hpRatio` of the maximum.
  // A revival uses up no chance, but the buffs that give them end when the fighter dies.
  void incRevivalChance(double hp, double hpRatio);
  void decRevivalChance(double hp, double hpRatio);
  bool willRevive(int maxRevivalTimes) const;
  void prepareForReviving();
  bool isReviving() const { return _isReviving; }
  void revive();
  int getRevivedTimes() const { return _revivedTimes; }

  // Returns the items that are due at the fighter's present health. Each is returned only once.
  Value calcDroppingItems();

  UnitDescription describe() const;

  void visitState(StateVisitor& visit) const;

 private:
  BattleSkill& addSkill(const SkillData& data, SkillKind kind, const SkillLibrary& library);
  void setupCards(const SkillLibrary& library);
  void takeFigure(const Figure& figure);
  void refreshCoTags();

  const FighterData& _data;
  BattlePlayer& _owner;
  Side _side;
  const Figure* _figure;
  std::unique_ptr<Figure> _otherFigure;
  FighterTags _tags;
  Name _sect;
  int _cell = 0, _lastCell = 1;
  uint32_t _coTags = 0;
  bool _isVisible = true;

  HealthComponent _health;
  RageComponent _rage;
  StatusComponent _status;
  FightAttributes _attributes;

  std::vector<BattleSkill> _skills;
  BattleSkill* _activeSkills[kPassiveSkill + 1] = {};
  SkillCardWindow _cardWindow;
  int _uniqueSkillExecTimes = 0;
  AttributeNumber _breakEnergyCost;

  Name _figureState = "INITIAL";
  int _revivalChances = 0, _revivedTimes = 0;
  double _revivalHp = 0, _revivalHpRatio = 0;
  double _preparedHp = 0, _preparedHpRatio = 0;  // for the revival that is due
  bool _isReviving = false;
  uint64_t _droppedItems = 0;  // a bit for each accessory
};

#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/DisposableObject.h"
#include "qel/battle/core/records/BattleRecords.h"

class BattleRole;
class BattleViewContext;
class Node;

// What a fight shows beside its fighters: the cut-in of a great skill, the total of many blows, names of buffs,
// energy on its way to a player, and loot.
class BattleShow : public DisposableObject {
 public:
  explicit BattleShow(BattleViewContext* context) : _context(context) {}

  // The runs of skills, by their `act`.
  void beginSkill(const BattleRole& actor, const BeginSkillRecord& record);
  void addHurt(const BattleRole& target, const HurtRecord& record);
  void endSkill(int act);

  void announceBuff(const BattleRole& role, const std::string& name, bool isGood);
  void playEnergyVFX(const BattleRole& role, const PlayVFXRecord& record);
  void dropLoot(const BattleRole& role, const Value& items);
  void collectAllLoots(double seconds);
  // Nothing of it is left when the fight is skipped.
  void clear();

 private:
  struct Total {
    int64_t amount = 0;
    size_t hits = 0;
  };

  BattleViewContext* _context;
  std::map<int, std::map<std::string, Total>> _totals;  // of each run, by target
  int _cutInAct = 0;
  std::vector<Ref<Node>> _loots;
};

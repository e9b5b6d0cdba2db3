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
  // A cut-in gives way to the move, once it could be seen.
  void onActorMoves(int act);
  void addHurt(const BattleRole& target, const HurtRecord& record);
  void endSkill(int act);

  void announceBuff(const BattleRole& role, std::string_view display);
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
  struct {
    int act = 0;
    bool wasSeen = false, isInTheWay = false;
  } _cutIn;
  std::vector<Ref<Node>> _loots;
};

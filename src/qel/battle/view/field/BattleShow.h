#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/DisposableObject.h"
#include "qel/battle/core/records/BattleRecords.h"

class BattleRole;
class BattleViewContext;
class Node;

// The effects of a fight besides the fighters: the cut-in of a great skill, the total damage of many blows, the names
// of buffs, energy on its way to a player, and loot.
class BattleShow : public DisposableObject {
 public:
  explicit BattleShow(BattleViewContext* context) : _context(context) {}

  // ---- skill runs; `act` is the id of a run

  void beginSkill(const BattleRole& actor, const BeginSkillRecord& record);
  // Called when the fighter of a skill run begins to move. A cut-in makes way for the move, but not before it could be
  // seen.
  void onActorMoves(int act);
  void addHurt(const BattleRole& target, const HurtRecord& record);
  void endSkill(int act);

  void announceBuff(const BattleRole& role, std::string_view display);
  void playEnergyVFX(const BattleRole& role, const PlayVFXRecord& record);
  void dropLoot(const BattleRole& role, const Value& items);
  void collectAllLoots(double seconds);
  // Called when the fight has been skipped. Removes what would otherwise stay on the screen.
  void clear();

 private:
  struct Total {
    int64_t amount = 0;
    size_t hits = 0;
  };

  BattleViewContext* _context;
  std::map<int, std::map<std::string, Total>> _totals;  // the damage of each skill run, by target
  struct {
    int act = 0;
    bool wasSeen = false, isInTheWay = false;
  } _cutIn;
  std::vector<Ref<Node>> _loots;
};

#pragma once

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/core/basics/Name.h"

class BattleFighter;
class BattleSkill;

enum class CardStatus : uint8_t { kCSNormal, kInUse, kUsed };
std::string_view nameOf(CardStatus status);

// A skill that the player pays for with energy. A fighter's `SkillCardWindow` keeps a prototype of each card, and deals
// copies of it.
struct SkillCard {
  const SkillData* data = nullptr;
  BattleSkill* skill = nullptr;
  CardStatus status = CardStatus::kCSNormal;
  int seals = 0;  // how many buffs seal the card; counted on the prototype only

  bool isEmpty() const { return !skill; }
  Name getId() const { return data->id; }
  int getPrimeCost() const { return data->cost; }
};

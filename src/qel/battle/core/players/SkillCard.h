#pragma once

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/core/basics/Name.h"

class BattleFighter;
class BattleSkill;

enum class CardStatus : uint8_t { kCSNormal, kInUse, kUsed };
std::string_view nameOf(CardStatus status);

// A skill that its player pays with energy. Prototypes belong to the fighter; the window deals copies.
struct SkillCard {
  const SkillData* data = nullptr;
  BattleSkill* skill = nullptr;
  CardStatus status = CardStatus::kCSNormal;
  int seals = 0;  // counted on the prototype

  bool isEmpty() const { return !skill; }
  Name getId() const { return data->id; }
  int getPrimeCost() const { return data->cost; }
};

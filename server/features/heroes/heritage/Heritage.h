#pragma once

#include "qel/rules/teamGrowth/HeritageRules.h"
#include "server/core/Record.h"

// The player's "heritage": hall id to {`status`, `skillLevel`, `slots`: id to {`curHeroId`, `groups`: id to {`heros`},
// `bonuses`: id to {`level`}}}. A hall has slots once it is unlocked, and a slot only the groups that are open.
// `HeritageRules` explains halls, slots and the forms of heroes.
namespace Heritage {

enum Refusals {
  kHallLocked = 51210,
  kGroupClosed,
  kQualityTooLow,
  kFormLocked,
  kValueTooLow,
  kSkillNotActive,
  kSkillAtTop,
};

// Returns the halls with all that follows from the player's level and heroes.
Value completeHalls(Value halls, const Record& player);
void renew(Record& player);

// Returns the quality of the slot's hero, or 0 if the player doesn't own the hero.
int getQualityOfSlot(const Record& player, const Value& slotConfig);
// Unlocks a form and shows it in the slot.
void placeNewForm(Value& slot, const Value& form);

}  // namespace Heritage

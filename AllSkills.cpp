// Written by CMake.
#include "skills/AllSkills.h"

#include "qel/battle/core/skills/SkillLibrary.h"

// Gathers the skills of 41 groups in one library and hands it out by reference. Each function
// declared here takes the same library, and allSkills() calls them one after another on an empty
// one when it is first asked. A group takes part only if it has both a declaration and a call:
// with the call left out, the program still builds and the group just adds nothing, while a call
// without a definition stops the link.
void addSkillsOfComboEffects(SkillLibrary& library);
void addSkillsOfEnvironments(SkillLibrary& library);
void addSkillsOfFavours(SkillLibrary& library);
void addSkillsOfPowerOver(SkillLibrary& library);
void addSkillsOfSchoolAddition(SkillLibrary& library);
void addSkillsOfSideBonuses(SkillLibrary& library);
void addSkillsOfAuras(SkillLibrary& library);
void addSkillsOfHeroGear(SkillLibrary& library);
void addSkillsOfReactions(SkillLibrary& library);
void addSkillsOfShieldGear(SkillLibrary& library);
void addSkillsOfWhenHit(SkillLibrary& library);
void addSkillsOfPassives(SkillLibrary& library);
void addSkillsOfH001(SkillLibrary& library);
void addSkillsOfH006(SkillLibrary& library);
void addSkillsOfH008(SkillLibrary& library);
void addSkillsOfH015(SkillLibrary& library);
void addSkillsOfH033(SkillLibrary& library);
void addSkillsOfH047(SkillLibrary& library);
void addSkillsOfH049(SkillLibrary& library);
void addSkillsOfH102(SkillLibrary& library);
void addSkillsOfH228(SkillLibrary& library);
void addSkillsOfH007(SkillLibrary& library);
void addSkillsOfH023(SkillLibrary& library);
void addSkillsOfH042(SkillLibrary& library);
void addSkillsOfH053(SkillLibrary& library);
void addSkillsOfH107(SkillLibrary& library);
void addSkillsOfH003(SkillLibrary& library);
void addSkillsOfH005(SkillLibrary& library);
void addSkillsOfH018(SkillLibrary& library);
void addSkillsOfH039(SkillLibrary& library);
void addSkillsOfH048(SkillLibrary& library);
void addSkillsOfH105(SkillLibrary& library);
void addSkillsOfMonsters(SkillLibrary& library);
void addSkillsOfEntrySouls(SkillLibrary& library);
void addSkillsOfFieldSouls(SkillLibrary& library);
void addSkillsOfSkillSouls(SkillLibrary& library);
void addSkillsOfResourceBubbles(SkillLibrary& library);
void addSkillsOfSpecialStages(SkillLibrary& library);
void addSkillsOfStageBubbles(SkillLibrary& library);
void addSkillsOfStageH028(SkillLibrary& library);
void addSkillsOfThirdMap(SkillLibrary& library);

// The first call pays for the filling, and later calls only return the reference, which stays
// valid until statics are destroyed at exit. If several threads come first together, C++ lets one
// fill the library while the others wait. A function called in here must not call allSkills()
// itself, since entering the initialization again is undefined behaviour.
const SkillLibrary& allSkills() {
  // The lambda runs at once, which lets the static be const although 41 calls have to change the
  // library first. If one of them throws, the static counts as not initialized, and the next call
  // starts over with an empty library.
  static const SkillLibrary library = [] {
    SkillLibrary skills;
    addSkillsOfComboEffects(skills);
    addSkillsOfEnvironments(skills);
    addSkillsOfFavours(skills);
    addSkillsOfPowerOver(skills);
    addSkillsOfSchoolAddition(skills);
    addSkillsOfSideBonuses(skills);
    addSkillsOfAuras(skills);
    addSkillsOfHeroGear(skills);
    addSkillsOfReactions(skills);
    addSkillsOfShieldGear(skills);
    addSkillsOfWhenHit(skills);
    addSkillsOfPassives(skills);
    addSkillsOfH001(skills);
    addSkillsOfH006(skills);
    addSkillsOfH008(skills);
    addSkillsOfH015(skills);
    addSkillsOfH033(skills);
    addSkillsOfH047(skills);
    addSkillsOfH049(skills);
    addSkillsOfH102(skills);
    addSkillsOfH228(skills);
    addSkillsOfH007(skills);
    addSkillsOfH023(skills);
    addSkillsOfH042(skills);
    addSkillsOfH053(skills);
    addSkillsOfH107(skills);
    addSkillsOfH003(skills);
    addSkillsOfH005(skills);
    addSkillsOfH018(skills);
    addSkillsOfH039(skills);
    addSkillsOfH048(skills);
    addSkillsOfH105(skills);
    addSkillsOfMonsters(skills);
    addSkillsOfEntrySouls(skills);
    addSkillsOfFieldSouls(skills);
    addSkillsOfSkillSouls(skills);
    addSkillsOfResourceBubbles(skills);
    addSkillsOfSpecialStages(skills);
    addSkillsOfStageBubbles(skills);
    addSkillsOfStageH028(skills);
    addSkillsOfThirdMap(skills);
    // The static may be another object than this local, unless the compiler builds the result in
    // place, so an address of the local kept by one of the functions above could dangle.
    return skills;
  }();
  return library;
}

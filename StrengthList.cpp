// Written by CMake.
#include "qel/rules/strength/StrengthSource.h"

// Lists 23 strength sources by address in a null-terminated array, so that code can go through
// them in a loop without knowing their names. The sources are defined in other units, and each
// needs a declaration here and an entry below; with the entry left out, the program builds but a
// walk passes the source by.
extern const StrengthSource kArtifactStrength;
extern const StrengthSource kAwakeStrength;
extern const StrengthSource kBagItemStrength;
extern const StrengthSource kCardTableStrength;
extern const StrengthSource kCollectStrength;
extern const StrengthSource kEquipStrength;
extern const StrengthSource kEventPointStrength;
extern const StrengthSource kFansClubStrength;
extern const StrengthSource kGarageKitStrength;
extern const StrengthSource kHeritageStrength;
extern const StrengthSource kImprintStrength;
extern const StrengthSource kInnerAttrStrength;
extern const StrengthSource kLeagueStrength;
extern const StrengthSource kPeakPrivilegeStrength;
extern const StrengthSource kPotentialStrength;
extern const StrengthSource kRefineStrength;
extern const StrengthSource kRelationStrength;
extern const StrengthSource kSectStrength;
extern const StrengthSource kSkillStrength;
extern const StrengthSource kSkinStrength;
extern const StrengthSource kSoulStrength;
extern const StrengthSource kStudyGroupStrength;
extern const StrengthSource kWOFTechStrength;

// The sources stand in alphabetical order, from kArtifactStrength at index 0 to kWOFTechStrength
// at 22, and the null at 23 ends a walk. A loop over the whole array by its size would meet that
// null as a 24th element and must not dereference it.
const StrengthSource* const kAllStrengthSources[] = {
    &kArtifactStrength,
    &kAwakeStrength,
    &kBagItemStrength,
    &kCardTableStrength,
    &kCollectStrength,
    &kEquipStrength,
    &kEventPointStrength,
    &kFansClubStrength,
    &kGarageKitStrength,
    &kHeritageStrength,
    &kImprintStrength,
    &kInnerAttrStrength,
    &kLeagueStrength,
    &kPeakPrivilegeStrength,
    &kPotentialStrength,
    &kRefineStrength,
    &kRelationStrength,
    &kSectStrength,
    &kSkillStrength,
    &kSkinStrength,
    &kSoulStrength,
    &kStudyGroupStrength,
    &kWOFTechStrength,
    nullptr,
};

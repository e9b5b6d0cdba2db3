/*
 * Describes the hero module in a single constant record: its started system, its singletons, its
 * service class and the parts of the player data that two of its classes are tied to.
 */
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroUpgrades.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/controller/StrengthenOrder.h"
#include "qel/gameplay/heroes/hero/model/HeroSkinBag.h"
#include "qel/gameplay/heroes/hero/service/HeroService.h"
#include "qel/gameplay/heroes/hero/team/CombatSystem.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "vosk/ModuleRecord.h"

// A constant at namespace level is private to its source file by default, so `extern` is needed
// for others to link to it. `HeroSystem` and `TeamBook` share the path "player", but each has its
// own path for deleted data.
extern const ModuleRecord kHeroModule =
    module("hero")
        .started<HeroSystem>()
        .singletons<CombatSystem, HeroCombatRise, HeroList, HeroLookups, HeroProfiles, HeroRedPoints, HeroSkinBag>()
        .singletons<HeroUpgrades, SkillSystem, StrengthenOrder, TeamBook>()
        .playerParts<HeroSystem>({"player"})
        .deletedParts<HeroSystem>({"player.develop.heroes"})
        .playerParts<TeamBook>({"player"})
        .deletedParts<TeamBook>({"player.teamBook"})
        .classes<HeroService>();

#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroUpgrades.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/controller/StrengthenOrder.h"
#include "qel/gameplay/heroes/hero/service/HeroService.h"
#include "vosk/ModuleRecord.h"

// The heroes' data come through DevelopSystem.
extern const ModuleRecord kHeroModule =
    module("hero")
        .started<HeroSystem>()
        .singletons<HeroCombatRise, HeroRedPoints, HeroUpgrades, SkillSystem, StrengthenOrder>()
        .classes<HeroService>();

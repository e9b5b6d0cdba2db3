#include "qel/gameplay/hero/controller/HeroSystem.h"
#include "qel/gameplay/hero/controller/SkillSystem.h"
#include "qel/gameplay/hero/service/HeroService.h"
#include "vosk/ModuleRecord.h"

// The heroes' data come through DevelopSystem.
extern const ModuleRecord kHeroModule =
    module("hero").started<HeroSystem>().singletons<SkillSystem>().classes<HeroService>();

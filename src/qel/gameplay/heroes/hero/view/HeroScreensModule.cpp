#include "qel/gameplay/heroes/hero/view/info/HeroInfoShowMediator.h"
#include "qel/gameplay/heroes/hero/view/info/SkillShowTipMediator.h"
#include "qel/gameplay/heroes/hero/view/strengthen/HeroGuideConditions.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenMediator.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenUpSuccMediator.h"
#include "qel/gameplay/heroes/hero/view/tabs/HeroShowMediator.h"
#include "qel/gameplay/heroes/hero/view/tabs/StrengthenEvolutionMediator.h"
#include "qel/gameplay/heroes/hero/view/tabs/StrengthenLevelMediator.h"
#include "qel/gameplay/heroes/hero/view/tabs/StrengthenSkillMediator.h"
#include "qel/gameplay/heroes/hero/view/tabs/StrengthenStarMediator.h"
#include "qel/gameplay/heroes/hero/view/tabs/StrengthenVelarMediator.h"
#include "vosk/ModuleRecord.h"

namespace {

const StrengthenTabEntry kShowTab(StrengthenViewType::kShow, makeTab<HeroShowMediator>,
                                  {.name = "Strengthen_Tab_Show", .layout = "asset/ui/strengthen/show_tab.csb"});
const StrengthenTabEntry kLevelTab(StrengthenViewType::kLevel, makeTab<StrengthenLevelMediator>,
                                   {.name = "Strengthen_Tab_Level",
                                    .layout = "asset/ui/strengthen/level_tab.csb",
                                    .unlockId = "Hero_LevelUp",
                                    .clickEnv = "strengthen.level_btn"});
const StrengthenTabEntry kEvolutionTab(StrengthenViewType::kEvolution, makeTab<StrengthenEvolutionMediator>,
                                       {.name = "Strengthen_Evolve",
                                        .layout = "asset/ui/strengthen/evolution_tab.csb",
                                        .unlockId = "Hero_Quality",
                                        .clickEnv = "strengthen.evolution_btn"});
const StrengthenTabEntry kSkillTab(StrengthenViewType::kSkill, makeTab<StrengthenSkillMediator>,
                                   {.name = "Strengthen_Tab_Skill",
                                    .layout = "asset/ui/strengthen/skill_tab.csb",
                                    .unlockId = "Hero_Skill"});
const StrengthenTabEntry kStarTab(StrengthenViewType::kStar, makeTab<StrengthenStarMediator>,
                                  {.name = "Strengthen_Tab_Star",
                                   .layout = "asset/ui/strengthen/star_tab.csb",
                                   .unlockId = "Hero_StarUp"});
const StrengthenTabEntry kVelarTab(StrengthenViewType::kVelar, makeTab<StrengthenVelarMediator>,
                                   {.name = "Strengthen_Tab_Velar",
                                    .layout = "asset/ui/strengthen/velar_tab.csb",
                                    .unlockId = "Hero_StarSkill",
                                    .isFor = StrengthenVelarMediator::isFor});

}  // namespace

extern const ModuleRecord kHeroScreensModule =
    module("heroScreens")
        .started<HeroGuideConditions>()
        .view<StrengthenMediator>("StrengthenView", "asset/ui/strengthen/strengthen.csb")
        .linked("Hero_Entrance")
        .view<StrengthenUpSuccMediator>("strengthenUpSuccView", "asset/ui/strengthen/up_success.csb")
        .view<HeroInfoShowMediator>("HeroInfoShowView", "asset/ui/strengthen/hero_info.csb")
        .view<SkillShowTipMediator>("skillShowTipView", "asset/ui/strengthen/skill_tip.csb");

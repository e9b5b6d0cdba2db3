/*
 * Makes the growth features known to the rest of the game: two tabs, two buttons that open views,
 * and a record of systems and views. Nothing here calls the tabs and buttons, which are constants
 * that work through their constructors as the program starts. The record ties names to classes and
 * layouts, and the buttons reach their views through these names.
 */
#include "qel/gameplay/heroes/growth/awaken/AwakenSystem.h"
#include "qel/gameplay/heroes/growth/awaken/HeroAwakenMediator.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialBreakPreviewMediator.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialBreakSuccMediator.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialSystem.h"
#include "qel/gameplay/heroes/growth/potential/PotentialTab.h"
#include "qel/gameplay/heroes/growth/reborn/HeroRebornHeroListMediator.h"
#include "qel/gameplay/heroes/growth/reborn/HeroRebornMediator.h"
#include "qel/gameplay/heroes/growth/reborn/HeroRebornResourceTipMediator.h"
#include "qel/gameplay/heroes/growth/reborn/RebornSystem.h"
#include "qel/gameplay/heroes/growth/refine/RefineSystem.h"
#include "qel/gameplay/heroes/growth/refine/RefineTab.h"
#include "qel/gameplay/heroes/growth/relation/HeroRelationChatMediator.h"
#include "qel/gameplay/heroes/growth/relation/HeroRelationMediator.h"
#include "qel/gameplay/heroes/growth/relation/RelationShareSystem.h"
#include "qel/gameplay/heroes/growth/soul/HeroSoulMediator.h"
#include "qel/gameplay/heroes/growth/study/StudyGroupMediator.h"
#include "qel/gameplay/heroes/growth/study/StudyGroupRuleMediator.h"
#include "qel/gameplay/heroes/growth/study/StudyGroupSystem.h"
#include "vosk/Injector.h"
#include "vosk/ModuleRecord.h"

namespace {

// Joins a view type to the function that makes the tab, its layout and the id that unlocks it. The
// tab's class must fit the nodes in that layout.
const StrengthenTabEntry kRefineTab(StrengthenViewType::kRefine, makeTab<RefineTab>,
                                    {.name = "Refine_Do",
                                     .layout = "asset/ui/growth/refine_tab.csb",
                                     .unlockId = "HeroRefine_System"});
const StrengthenTabEntry kPotentialTab(StrengthenViewType::kPotential, makeTab<PotentialTab>,
                                       {.name = "Potential_Tab",
                                        .layout = "asset/ui/growth/potential_tab.csb",
                                        .unlockId = "HeroPotential"});

// The second text must equal a view name in the module record below. The condition is asked for
// one hero at a time and fetches its system only then, since no injector exists yet when this
// constant is built.
const StrengthenDoor kAwaken("buttons.btn_awake", "heroAwakenView", [](Injector& game, const std::string& heroId) {
  return game.getInstance<AwakenSystem>()->isAwakeValidByHeroId(heroId);
});
// The view's name begins with a small letter here and in the record, unlike the names of the other
// reborn views, so take care when copying one.
const StrengthenDoor kReborn("buttons.btn_reborn", "heroRebornView", [](Injector& game, const std::string& heroId) {
  return game.getInstance<RebornSystem>()->canBeReborn(heroId);
});

}  // namespace

// A const at namespace scope is private to its file unless it is declared extern, and the record
// must be reachable from outside. A system can appear twice, once to be created and once with the
// parts of the player's data it takes. Some views share a layout: the student list uses that of
// the reborn hero list, and both relation views use relations.csb, so a change to either layout
// affects two classes. Calls to linked name no view, so each must stay directly behind its own.
extern const ModuleRecord kGrowthModule =
    module("growth")
        .started<RefineSystem>()
        .started<HeroPotentialSystem>()
        .started<AwakenSystem>()
        .started<RelationShareSystem>()
        .singletons<StudyGroupSystem>()
        .singletons<RebornSystem>()
        .playerParts<HeroPotentialSystem>({"player.potentialTasks", "player.potentialTaskDone"})
        .playerParts<StudyGroupSystem>({"player.studyGroup"})
        .playerParts<RebornSystem>({"player.heroReborn"})
        .view<HeroPotentialBreakPreviewMediator>("potentialPreviewView", "asset/ui/growth/potential_preview.csb")
        .view<HeroPotentialBreakSuccMediator>("potentialBreakSuccView", "asset/ui/growth/potential_success.csb")
        .view<HeroSoulMediator>("heroSoulView", "asset/ui/growth/souls.csb")
        .view<HeroAwakenMediator>("heroAwakenView", "asset/ui/growth/awaken.csb")
        .view<StudyGroupMediator>("studyGroupView", "asset/ui/growth/study_group.csb")
        .linked("CramSchool")
        .view<StudyGroupRuleMediator>("studyGroupRuleView", "asset/ui/growth/study_rules.csb")
        .view<StudentListMediator>("studyGroupPickView", HeroRebornHeroListMediator::kLayout)
        .view<HeroRebornMediator>("heroRebornView", "asset/ui/growth/reborn.csb")
        .view<HeroRebornHeroListMediator>("HeroRebornHeroListView", HeroRebornHeroListMediator::kLayout)
        .view<HeroRebornResourceTipMediator>("HeroRebornResourceTipView", "asset/ui/growth/reborn_tip.csb")
        .view<HeroRebornSuperCostTipMediator>("HeroRebornSuperCostTipView", "asset/ui/growth/reborn_confirm.csb")
        .view<HeroRelationMediator>("HeroRelationView", "asset/ui/strengthen/relations.csb")
        .view<HeroRelationChatMediator>("HeroRelationChatView", "asset/ui/strengthen/relations.csb")
        .linked();

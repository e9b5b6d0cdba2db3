/*
 * Registers the garage kits with the module system: one shared `GarageKitSystem`, its service, the
 * part of the player's data it follows, and four views, each with its name and layout.
 */
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"
#include "qel/gameplay/heroes/garageKit/service/GarageKitService.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitFigureMediator.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitMainMediator.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitShowListMediator.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitSkillUpMediator.h"
#include "vosk/ModuleRecord.h"

// `extern` is needed because a `const` at namespace scope is otherwise visible only in its own
// source file. The id "GarageKit_System" is also the one that `GarageKitSystem::hasRedPoint`
// checks.
extern const ModuleRecord kGarageKitModule =
    module("garageKit")
        .singletons<GarageKitSystem>()
        .classes<GarageKitService>()
        .playerParts<GarageKitSystem>({"player.garageKit"})
        .view<GarageKitMainMediator>("GarageKitMainView", "asset/ui/garageKit/schools.csb")
        .linked("GarageKit_System")
        .view<GarageKitShowListMediator>("GarageKitShowListView", "asset/ui/garageKit/show_list.csb")
        .view<GarageKitFigureMediator>("GarageKitUpStarAndActivePopView", "asset/ui/garageKit/figure_up.csb")
        .view<GarageKitSkillUpMediator>("GarageKitSkillUpView", "asset/ui/garageKit/skill_up.csb");

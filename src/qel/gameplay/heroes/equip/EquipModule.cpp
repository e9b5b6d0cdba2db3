/*
 * Announces the equipment feature to the rest of the game and holds no game logic itself. A tab
 * entry adds the equipment page to the strengthen view, and a module record ties `EquipSystem`,
 * `EquipBag` and the player data they follow to the feature's views. Each view is registered with
 * its mediator type, a name and a layout, so a new window of this feature needs an entry in this
 * chain.
 */
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/model/EquipBag.h"
#include "qel/gameplay/heroes/equip/view/bag/EquipmentBagMainMediator.h"
#include "qel/gameplay/heroes/equip/view/bag/EquipmentComposeMediator.h"
#include "qel/gameplay/heroes/equip/view/bag/EquipmentDecomposeBatchMediator.h"
#include "qel/gameplay/heroes/equip/view/bag/EquipmentDecomposeTipsMediator.h"
#include "qel/gameplay/heroes/equip/view/bag/EquipmentMagicBadgeBagMediator.h"
#include "qel/gameplay/heroes/equip/view/hero/EquipmentDetailMediator.h"
#include "qel/gameplay/heroes/equip/view/hero/EquipmentRuleMediator.h"
#include "qel/gameplay/heroes/equip/view/hero/EquipmentTab.h"
#include "qel/gameplay/heroes/equip/view/hero/RecommandEquipMediator.h"
#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicAttrResultMediator.h"
#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicBadgeListMediator.h"
#include "qel/gameplay/heroes/equip/view/up/EquipmentStarUpSelectMediator.h"
#include "qel/gameplay/heroes/equip/view/up/EquipmentUpMediator.h"
#include "qel/gameplay/heroes/equip/view/up/EquipmentUpSuccessMediator.h"
#include "vosk/ModuleRecord.h"

namespace {

// Nothing refers to this constant by name, so all its effect comes from its constructor, which
// runs when the program's statics are initialised. Its `unlockId` is the same id that
// `hasSingleEquipRedPointInStrengthen` checks before it shows a red point.
const StrengthenTabEntry kEquipmentTab(StrengthenViewType::kSoul, makeTab<EquipmentTab>,
                                       {.name = "Home_Equipment",
                                        .layout = "asset/ui/equip/tab.csb",
                                        .unlockId = "Hero_Soul"});

}  // namespace

// `extern` is needed because a namespace-scope `const` is otherwise private to its source file.
// `linked` comes right after the view it belongs with, so keep the two together when reordering
// the chain. The rule and success views take their layouts from constants of their mediators, so
// those paths are changed there.
extern const ModuleRecord kEquipModule =
    module("equip")
        .started<EquipSystem>()
        .singletons<EquipBag>()
        .playerParts<EquipSystem>({"player.develop"})
        .deletedParts<EquipSystem>({"player.develop.equips"})
        .view<EquipmentBagMediator>("EquipmentBagView", "asset/ui/equip/bag.csb")
        .linked("Hero_Soul")
        .view<EquipmentBagMainMediator>("EquipmentBagMainView", "asset/ui/equip/bag_pieces.csb")
        .view<EquipmentMagicBadgeBagMediator>("EquipmentMagicBadgeBagView", "asset/ui/equip/bag_badges.csb")
        .view<EquipmentComposeMediator>("EquipmentComposeView", "asset/ui/equip/forge.csb")
        .linked("Hero_Soul")
        .view<EquipmentDecomposeBatchMediator>("EquipmentDecomposeBatchView", "asset/ui/equip/decompose_batch.csb")
        .view<EquipmentDecomposeTipsMediator>("EquipmentDecomposeTipsView", "asset/ui/equip/decompose.csb")
        .view<EquipmentDetailMediator>("EquipmentDetailView", "asset/ui/equip/detail.csb")
        .view<EquipmentMagicAttrResultMediator>("EquipmentMagicAttrResultView", "asset/ui/equip/magic_result.csb")
        .view<EquipmentMagicBadgeListMediator>("EquipmentMagicBadgeListView", "asset/ui/equip/badge_list.csb")
        .view<EquipmentRuleMediator>("EquipmentRuleView", EquipmentRuleMediator::kLayout)
        .view<EquipmentStarUpSelectMediator>("EquipmentStarUpSelectView", "asset/ui/equip/star_material.csb")
        .view<EquipmentUpMediator>("EquipmentUpView", "asset/ui/equip/up.csb")
        .view<EquipmentUpSuccessMediator>("EquipmentUpSuccessView", EquipmentUpSuccessMediator::kLayout)
        .view<RecommandEquipMediator>("RecommandEquipView", "asset/ui/equip/recommend.csb");

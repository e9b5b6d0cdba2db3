/*
 * Registers the collection's systems, service and views with the game, in one record.
 * `CollectionSystem` is tied to the "player.collection" data and to the birthday reset, which its
 * `syncDiff` and `doReset` handle. `FlowerPropSystem` is tied to the bag's items instead. The
 * views are entered by name, together with the layout that they are built from.
 */
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/collection/model/PlayerCollection.h"
#include "qel/gameplay/heroes/collection/room/ExhibitionDetailsMediator.h"
#include "qel/gameplay/heroes/collection/room/ExhibitionMediator.h"
#include "qel/gameplay/heroes/collection/room/FlowerPropSystem.h"
#include "qel/gameplay/heroes/collection/room/GetFlowerPropMediator.h"
#include "qel/gameplay/heroes/collection/service/CollectionService.h"
#include "qel/gameplay/heroes/collection/view/album/CollectionMainMediator.h"
#include "qel/gameplay/heroes/collection/view/album/CollectionRewardTipsMediator.h"
#include "qel/gameplay/heroes/collection/view/hero/CollectionHeroMediator.h"
#include "qel/gameplay/heroes/collection/view/hero/FoodMakePopMediator.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

// A `const` at namespace scope is private to its file by default, so `extern` is needed for other
// files to reach the record. The view names are keys that code elsewhere uses as plain strings:
// `CollectionSystem` pushes "CollectionMainView", so a new name here must be changed there too.
extern const ModuleRecord kCollectionModule =
    module("collection")
        .started<CollectionSystem>()
        .singletons<FlowerPropSystem, PlayerCollection>()
        .playerParts<CollectionSystem>({"player.collection"})
        .deletedParts<CollectionSystem>({"player.collection"})
        .resets<CollectionSystem>({ResetId::kBirthdayReset})
        .classes<CollectionService>()
        .playerParts<FlowerPropSystem>({"player.bag.items"})
        .view<CollectionMainMediator>("CollectionMainView", "asset/ui/collect/album.csb")
        .linked("Collect_System")
        .view<CollectionRewardTipsMediator>("CollectionRewardTipsView", "asset/ui/collect/reward_tips.csb")
        .view<CollectionHeroMediator>("CollectionHeroView", "asset/ui/collect/hero.csb")
        .view<FoodMakePopMediator>("FoodMakePopView", "asset/ui/collect/food_make.csb")
        .view<ExhibitionMediator>("ExhibitionView", "asset/ui/collect/room.csb")
        .linked("CollectionRoom")
        .view<ExhibitionDetailsMediator>("ExhibitionDetailsView", "asset/ui/collect/room_details.csb")
        .view<GetFlowerPropMediator>("GetFlowerPropView", "asset/ui/collect/new_prop.csb");

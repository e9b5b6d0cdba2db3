#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/bag/service/BagService.h"
#include "qel/gameplay/player/bag/view/BagMediator.h"
#include "qel/gameplay/player/bag/view/BagUseMediator.h"
#include "qel/gameplay/player/bag/view/BuyResourceMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kBagModule = module("bag")
                                           .started<BagSystem>()
                                           .classes<BagService>()
                                           .view<BagMediator>("bagView", "asset/ui/bag.csb")
                                           .linked()
                                           .view<BagUseMediator>("bagUseView", "asset/ui/bag_use.csb")
                                           .view<BuyGoldMediator>("BuyGoldView", "asset/ui/buy_resource.csb")
                                           .linked("BuyGold")
                                           .view<BuyPowerMediator>("BuyPowerView", "asset/ui/buy_resource.csb")
                                           .linked();

#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/bag/model/Bag.h"
#include "qel/gameplay/player/bag/service/BagService.h"
#include "qel/gameplay/player/bag/view/BagMediator.h"
#include "qel/gameplay/player/bag/view/BagUseMediator.h"
#include "qel/gameplay/player/bag/view/BuyResourceMediator.h"
#include "qel/gameplay/player/bag/view/PowerTipsMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kBagModule = module("bag")
                                           .started<BagSystem>()
                                           .singletons<Bag>()
                                           .classes<BagService>()
                                           .playerParts<BagSystem>({"player"})
                                           .command<ShowPowerTipsCommand>(EVT_SHOW_POWERTIP)
                                           .view<BagMediator>("bagView", "asset/ui/bag.csb")
                                           .linked()
                                           .view<BagUseMediator>("bagUseView", "asset/ui/bag_use.csb")
                                           .view<BuyGoldMediator>("BuyGoldView", "asset/ui/buy_resource.csb")
                                           .linked("BuyGold")
                                           .view<BuyPowerMediator>("BuyPowerView", "asset/ui/buy_resource.csb")
                                           .linked()
                                           .view<PowerTipsMediator>("PowerTipsView", "asset/ui/power_tips.csb");

#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/gameplay/trade/shop/mintage/MintageShopBuyMediator.h"
#include "qel/gameplay/trade/shop/mintage/MintageShopMediator.h"
#include "qel/gameplay/trade/shop/mintage/MintageShoppingCartMediator.h"
#include "qel/gameplay/trade/shop/mintage/MintageSystem.h"
#include "qel/gameplay/trade/shop/service/ShopService.h"
#include "qel/gameplay/trade/shop/skin/ShopSkinMediator.h"
#include "qel/gameplay/trade/shop/skin/ShopSkinRewardMediator.h"
#include "qel/gameplay/trade/shop/supply/QelSupplyMediator.h"
#include "qel/gameplay/trade/shop/supply/QelSupplySystem.h"
#include "qel/gameplay/trade/shop/view/ShopMainMediator.h"
#include "qel/gameplay/trade/shop/view/popups/ShopBuyMediator.h"
#include "qel/gameplay/trade/shop/view/popups/ShopRefreshMediator.h"
#include "qel/gameplay/trade/shop/view/popups/ShopSellMediator.h"
#include "qel/gameplay/trade/shop/view/popups/ShopTimeLimitBuyMediator.h"
#include "vosk/ModuleRecord.h"

const ActivityKind<MintageActivity> kMintageKind("MINTAGE");

extern const ModuleRecord kShopModule =
    module("shop")
        .started<ShopSystem>()
        .singletons<MintageSystem, QelSupplySystem>()
        .classes<ShopService>()
        .loginParts<ShopSystem>({"player.shops"})
        .changedParts<ShopSystem>({""})
        .deletedParts<ShopSystem>({""})
        .resets<ShopSystem>({ResetId::kShopReset})
        .playerParts<QelSupplySystem>({"player.recoverInfo"})
        .startsAfterLogin<QelSupplySystem>()
        .view<ShopMainMediator>("ShopView", "asset/ui/shop/main.csb")
        .linked()
        .view<ShopBuyMediator>("ShopBuyView", "asset/ui/shop/buy.csb")
        .view<ShopTimeLimitBuyMediator>("ShopTimeLimitBuyView", "asset/ui/shop/pack_buy.csb")
        .view<ShopRefreshMediator>("ShopRefreshView", "asset/ui/shop/refresh.csb")
        .view<ShopSellMediator>("ShopSellView", "asset/ui/shop/sell.csb")
        .view<ShopSkinMediator>("ShopSkinView", "asset/ui/shop/skins.csb")
        .view<ShopSkinRewardMediator>("ShopSkinRewardView", "asset/ui/shop/skin_reward.csb")
        .view<MintageShopMediator>("MintageShopView", "asset/ui/shop/mintage.csb")
        .view<MintageShopBuyMediator>("MintageShopBuyView", "asset/ui/shop/buy.csb")
        .view<MintageShoppingCartMediator>("MintageShoppingCartView", "asset/ui/shop/cart.csb")
        .view<QelSupplyMediator>("QelSupplyView", "asset/ui/shop/supply.csb");

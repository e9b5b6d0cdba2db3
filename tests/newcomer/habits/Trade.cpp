// Draws and shops. He never pays money.
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

void drawOnce(Newcomer& me, std::string_view button) {
  const std::string screen = me.findTopView();
  me.act(button);
  me.act("btn_send");
  me.wait(2);
  me.goBackTo(screen);
}

void turnToUsualDraws(Newcomer& me) {
  for (int tab = 1; !me.find("gold.btn_one"); ++tab) me.tap(StringFormat("tabs.tab_{}", tab));
}

void recruit(Newcomer& me) {
  turnToUsualDraws(me);
  drawOnce(me, "gold.btn_one");
  drawOnce(me, "diamond.btn_one");
  for (int draws = 0; draws < 10 && (me.count("IM_DiamondDraw") > 0 || me.count("IR_Diamond") > 1000); ++draws)
    drawOnce(me, "diamond.btn_one");
  for (int draws = 0; draws < 10 && me.count("IM_GoldDraw") > 0; ++draws) drawOnce(me, "gold.btn_one");
}

void drawEquipment(Newcomer& me) {
  turnToUsualDraws(me);
  me.tap("btn_equip");
  drawOnce(me, "equip.btn_one");
}

// For a mode's coins, the first thing that he can afford.
void drawSignet(Newcomer& me) {
  turnToUsualDraws(me);
  me.tap("btn_equip");
  me.tap("tabs.tab_2");
  drawOnce(me, "signet.btn_one");
}

void buyWithCoins(Newcomer& me, const std::string& shopId) {
  const ShopGroup* shop = me.system<ShopSystem>().getShopGroupById(shopId);
  if (!shop) return;
  const auto isAffordable = [&](const Ref<ShopGoods>& goods) {
    return goods->getCostType() == shop->getReShow() && goods->getStock() > 0 &&
           goods->getPrice() <= me.count(shop->getReShow()) && !goods->getItemCanBuyCondition().isOn();
  };
  const auto goods = std::ranges::find_if(shop->getGoodsList(), isAffordable);
  if (goods == shop->getGoodsList().end()) return;
  for (int tab = 1; !me.find((*goods)->getPositionId()); ++tab) me.tap(StringFormat("tabs.tab_{}", tab));
  me.tap((*goods)->getPositionId());
  me.act("btn_buy");
  me.closePopups();
}

void goShopping(Newcomer& me) {
  me.act("btn_sell");
  me.closePopups();
  for (const char* shopId : {"Shop3", "Shop4", "Shop11"}) buyWithCoins(me, shopId);
}

void goToClubShop(Newcomer& me) {
  me.closePopups();
  buyWithCoins(me, "Shop5");
}

// He takes something to the counter, sees what it costs, and leaves it there.
void windowShop(Newcomer& me) {
  me.tap("packs.*");
  if (!me.isOn("alertView")) return;
  me.tap("btn_cancel");
  for (int tab = 1; me.tapIf(StringFormat("tabs.tab_{}", tab)); ++tab) me.closePopups();
  me.noteDeed();
}

void strokeTheCat(Newcomer& me) {
  me.tapIf("tab_main");
  if (me.act("btn_cat")) me.wait(5);
  me.noteDeed();
}

}  // namespace

Habits habits::ofTrade() {
  return {
      {"recruit", recruit},
      {"recruit", drawEquipment, "equipmentDraw", "Draw_Equip"},
      {"recruit", drawSignet, "signetDraw", "SchoolLab_System"},
      {"shop", goShopping},
      {"club.clubShop", goToClubShop},
      {"recharge", windowShop},
      {"mintage", strokeTheCat},
  };
}

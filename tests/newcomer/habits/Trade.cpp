// Draws and shops. The newcomer never pays money.
#include <set>

#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/trade/recruit/events/LimitHeroUpActivity.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

void draw(Newcomer& me, std::string_view button) {
  const std::string screen = me.findTopView();
  me.act(button);
  me.act("btn_send");
  me.wait(2);
  me.goBackTo(screen);
}

// Draws once, since that may be free or cheaper today, and then with all tickets.
void drawAll(Newcomer& me, std::string_view button, std::string_view ticket) {
  draw(me, button);
  for (int draws = 0; draws < 30 && me.count(ticket) > 0; ++draws) draw(me, button);
}

void turnToUsualDraws(Newcomer& me) {
  for (int tab = 1; !me.find("gold.btn_one"); ++tab) me.tap(StringFormat("tabs.tab_{}", tab));
}

void recruit(Newcomer& me) {
  turnToUsualDraws(me);
  drawAll(me, "gold.btn_one", "IM_GoldDraw");
  drawAll(me, "diamond.btn_one", "IM_DiamondDraw");
  // Diamonds above 1,000 are spent on draws, the first of which costs half.
  for (int draws = 0; draws < 10 && me.count("IR_Diamond") > 1000; ++draws) draw(me, "diamond.btn_one");
}

// Draws with the tickets of the event for a featured hero, while it runs.
void drawFeaturedHeroes(Newcomer& me) {
  const auto* event = me.system<ActivitySystem>().getActivityByType<LimitHeroUpActivity>(RecruitEventType::kRateUp);
  for (int tab = 1; event && me.count(event->getCouponId()) > 0 && me.tapIf(StringFormat("tabs.tab_{}", tab)); ++tab) {
    if (!me.find("panel_1.btn")) continue;
    if (!event->isUseCoupon()) me.tap("bottom.coupons");
    drawAll(me, "panel_1.btn", event->getCouponId());
  }
}

void drawEquipment(Newcomer& me) {
  turnToUsualDraws(me);
  me.tap("btn_equip");
  drawAll(me, "equip.btn_one", "IM_EquipDraw");
}

void drawSignets(Newcomer& me) {
  turnToUsualDraws(me);
  me.tap("btn_equip");
  me.tap("tabs.tab_2");
  drawAll(me, "signet.btn_one", "IM_SignetDraw");
}

// Returns the ids of what the best heroes still lack for their next steps.
std::set<std::string> listNeeds(Newcomer& me) {
  HeroLookups& heroes = me.system<HeroLookups>();
  std::vector<std::string> team = heroes.getEmbattleSortHeroList();
  team.resize(std::min<size_t>(team.size(), 6));
  std::set<std::string> needs;
  for (const std::string& id : team)
    for (const Raise& step :
         {HeroGrowth::planEvolution(heroes.getStrength(), id), HeroGrowth::planStarUp(heroes.getStrength(), id)})
      for (const Value& cost : step.costs.items())
        if (me.count(cost["id"].text()) < cost["amount"].asInt()) needs.insert(cost["id"].asText());
  if (needs.contains("IR_Gold")) needs.insert("IM_Purse");
  return needs;
}

// Rates goods: 3 for pieces of a hero whom the newcomer hasn't got, 2 for draws and for what the heroes need, 1 for
// pieces of other heroes, 0 for what isn't wanted.
int rateGoods(Newcomer& me, const ShopGoods& goods, const std::set<std::string>& needs) {
  const std::string id = goods.getRewardInfo()["code"].asText();
  const bool isPiece = id.starts_with("IF_");
  if (isPiece && !me.system<HeroLookups>().getHeroById(id.substr(3))) return 3;
  return needs.contains(id) || id == "IM_DiamondDraw" ? 2 : isPiece;
}

// Returns the best goods that the newcomer can pay with the shop's own coins, or null if none are wanted.
const ShopGoods* findWish(Newcomer& me, const ShopGroup& shop) {
  const std::set<std::string> needs = listNeeds(me);
  const ShopGoods* best = nullptr;
  int bestRating = 0;
  for (const Ref<ShopGoods>& goods : shop.getGoodsList()) {
    if (goods->getCostType() != shop.getReShow() || goods->getStock() == 0 ||
        goods->getPrice() > me.count(shop.getReShow()) || !me.system<ShopSystem>().describeLock(*goods).empty())
      continue;
    const int rating = rateGoods(me, *goods, needs);
    if (rating > std::exchange(bestRating, std::max(rating, bestRating))) best = goods.get();
  }
  return best;
}

void buyWishes(Newcomer& me, const ShopGroup& shop) {
  for (const ShopGoods* wish = findWish(me, shop); wish; wish = findWish(me, shop)) {
    const bool canTakeAll = wish->getPrice() * wish->getStock() <= me.count(shop.getReShow());
    me.tap(wish->getPositionId());
    if (canTakeAll) me.tapIf("btn_max");
    if (!me.act("btn_buy")) return;
    me.closePopups();
  }
}

// Returns the shops that sell something wanted. Diamonds are kept for draws, and the club's shop has a habit of its
// own.
std::vector<const ShopGroup*> listTemptingShops(Newcomer& me) {
  std::vector<const ShopGroup*> shops;
  for (const Value& id : ConfigReader::getConfigValue("Shop_ShowSequence").items()) {
    const ShopGroup* shop = me.system<ShopSystem>().getShopGroupById(id.text());
    if (shop && shop->getReShow() != "IR_Diamond" && shop->getShopId() != "Shop5" && findWish(me, *shop))
      shops.push_back(shop);
  }
  return shops;
}

void goShopping(Newcomer& me) {
  me.act("btn_sell");
  me.closePopups();
  std::vector<const ShopGroup*> shops = listTemptingShops(me);
  for (int tab = 1; !shops.empty(); ++tab) {
    me.tap(StringFormat("tabs.tab_{}", tab));
    const auto onShow = std::ranges::find_if(
        shops, [&](const ShopGroup* shop) { return me.find(shop->getGoodsList().front()->getPositionId()); });
    if (onShow == shops.end()) continue;
    buyWishes(me, **onShow);
    shops.erase(onShow);
  }
}

// Buys what a hero lacks to evolve today, even with diamonds, which are otherwise kept for draws.
void buyGroceries(Newcomer& me) {
  const ShopSystem& shops = me.system<ShopSystem>();
  const auto findHelp = [&]() -> const ShopGoods* {
    for (const Ref<ShopGoods>& goods : shops.getShopGroupById(ShopType::kGroceries)->getGoodsList())
      if (shops.helpsToday(*goods)) return goods.get();
    return nullptr;
  };
  me.closePopups();
  for (const ShopGoods* help = findHelp(); help; help = findHelp()) {
    for (int tab = 1; !me.find(help->getPositionId()); ++tab) me.tap(StringFormat("tabs.tab_{}", tab));
    me.tap(help->getPositionId());
    if (!me.act("btn_buy")) return;
    me.closePopups();
  }
}

void goToClubShop(Newcomer& me) {
  me.closePopups();
  if (const ShopGroup* shop = me.system<ShopSystem>().getShopGroupById("Shop5")) buyWishes(me, *shop);
}

// Takes something to the counter, sees what it costs, and leaves it there.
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

Habits habits::ofAdvice() { return {{"shop", buyGroceries, "groceries", "", 60}}; }

Habits habits::ofTrade() {
  return {
      {"recruit", recruit},
      {"recruit", drawFeaturedHeroes, "featuredDraws", "", 20},
      {"recruit", drawEquipment, "equipmentDraw", "Draw_Equip"},
      {"recruit", drawSignets, "signetDraw", "SchoolLab_System"},
      {"shop", goShopping},
      {"club.clubShop", goToClubShop},
      {"recharge", windowShop},
      {"mintage", strokeTheCat},
  };
}

#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/trade/shop/model/ShopGoods.h"

class LuaTableView;
class ShopSystem;

// The skin shop, a page of the shop screen. Players also put their skins on and take them off here.
class ShopSkinMediator : public QelAreaViewMediator {
 public:
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;

  void runItemsAppearAction();
  // Shows the skin that the player has just bought.
  void showReward(ShopGoods& goods);

 private:
  void fillCard(Node* card, int index);
  void refreshCards();
  void onClickCard(const Ref<ShopGoods>& goods);

  Inject<ShopSystem> _shopSystem{this};

  std::vector<Ref<ShopGoods>> _goods;
  LuaTableView* _table = nullptr;
};

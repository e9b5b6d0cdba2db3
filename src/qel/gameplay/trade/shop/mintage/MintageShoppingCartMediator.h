#pragma once

#include "qel/assets/rows/Seats.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/shop/mintage/MintageActivity.h"

class ActivitySystem;
class CostLineWidget;
class DevelopSystem;
class LuaTableView;

// The popup that shows what is in the cart, and what it costs together. Opens with {`activity`}.
class MintageShoppingCartMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refreshView();
  void fillRow(Node* row, int place);
  void change(const std::string& goodsId, MintageRules::CartChange change);
  void onClickBuyAll();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<DevelopSystem> _developSystem{this};

  Ref<MintageActivity> _activity;
  MintageActivity::GoodsList _rows;
  Seats _seats;
  LuaTableView* _table = nullptr;
  CostLineWidget* _total = nullptr;
};

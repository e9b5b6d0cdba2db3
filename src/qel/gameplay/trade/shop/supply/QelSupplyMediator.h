#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/shop/supply/SupplyRecord.h"

class ButtonWidget;
class CustomDataSystem;
class DevelopSystem;
class LuaTableView;
class QelSupplySystem;

// The popup that gives back what the player has missed while away. It has a card for each resource, with a free and a
// paid way to get it. Opens with {`closeFunc`: called when the popup is closed, optional}.
class QelSupplyMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
  void didFinishExitTransition(ViewTransitionType transition) override;

 private:
  void showCountdown();
  void refreshList();
  void refreshOneKeyPanel();
  void fillCard(Node* card, int index);
  void showResource(Node* card, const Value& resource, const SupplyRecord& supply);
  int64_t getTotalCost() const;
  bool canPay(int64_t diamonds) const;

  void onClickWay(const std::string& resourceId, StageGetType way);
  void onClickOneKey();
  void onClickCheckBox();
  void onClickBack();
  void onTaken(const Value& answer);
  void leave() { close(); }

  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<QelSupplySystem> _supplySystem{this};

  Value _closeFunc;
  // The records of "ResourceRecovery" whose resources are on offer, also those that the player has taken already.
  std::vector<Value> _rows;
  bool _isGetAll = false;
  LuaTableView* _table = nullptr;
  ButtonWidget* _oneKeyButton = nullptr;
};

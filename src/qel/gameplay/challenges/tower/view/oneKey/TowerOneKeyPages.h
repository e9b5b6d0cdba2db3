#pragma once

#include <map>

#include "qel/gameplay/challenges/tower/view/oneKey/TowerOneKeyMediator.h"
#include "qel/rules/tower/TowerRules.h"

class BagSystem;
class ButtonWidget;
class DevelopSystem;
class TowerBuffCards;
class TowerPriceButton;

// What the free boxes held, floor by floor.
class TowerOneKeyRewardMediator : public TowerOneKeyPage {
 public:
  void setupView(const Value& data) override;

 private:
  void fillFloor(Node* cell, size_t index);

  Value _rewards;
  std::vector<std::string> _floorIds;
};

// The pending buff floors, one at a time: "Next" drops the shown one for good.
class TowerOneKeyBuffMediator : public TowerOneKeyPage {
 public:
  void setupView(const Value& data) override;

 private:
  void refreshView();
  void onClickNext();

  TowerBuffCards* _cards = nullptr;
  ButtonWidget* _next = nullptr;
  std::string _floorId;
  bool _requesting = false;
};

// More boxes: the same number on all passed floors, or on one of them.
class TowerOneKeyBoxMediator : public TowerOneKeyPage {
 public:
  void setupView(const Value& data) override;

 private:
  void refreshView();
  void fillFloor(Node* cell, size_t index);
  int getBought(const std::string& floorId) const;
  TowerRules::BoxPrice getPrice(int times) const;
  bool canBuy(int times) const;
  void onClickFloor(const std::string& floorId);
  void onClickBuy(int times);
  void onBought(const Event& event);

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  std::vector<std::string> _floorIds;
  std::map<int, TowerPriceButton*> _buttons;
  LuaTableView* _list = nullptr;
};

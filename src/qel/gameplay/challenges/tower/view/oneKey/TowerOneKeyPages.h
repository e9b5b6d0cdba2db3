#pragma once

#include <map>

#include "qel/gameplay/challenges/tower/view/oneKey/TowerOneKeyMediator.h"
#include "qel/rules/tower/TowerRules.h"

class BagSystem;
class ButtonWidget;
class DevelopSystem;
class TowerBuffCards;
class TowerPriceButton;

// The page with the rewards from the free boxes, floor by floor.
class TowerOneKeyRewardMediator : public TowerOneKeyPage {
 public:
  void setupView(const Value& data) override;

 private:
  void fillFloor(Node* cell, size_t index);

  Value _rewards;
  std::vector<std::string> _floorIds;
};

// The page with the buffs that are still to be chosen, one floor at a time. "Next" gives up those of the shown floor.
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

// The page that sells more boxes: the same number on all passed floors, or some on one of them.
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

#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class LuaTableView;
class TowerSystem;

// The popup that settles a one-key climb on three pages: its rewards, its buffs and its boxes. The pages only go
// forward, and a popup that is closed leaves the rest for later. Its data is that of EVT_TOWER_ONEKEY_SUCC, or
// {`showType`: the page to begin with}.
class TowerOneKeyMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

  void showView();
  void showNextView();

 private:
  enum Page { kRewards = 1, kBuffs, kBoxes };
  void showTitles();

  Inject<TowerSystem> _towerSystem{this};
  Value _data;
  int _page = kRewards;
};

// Base of the three pages of a `TowerOneKeyMediator`.
class TowerOneKeyPage : public QelPopupViewMediator {
 public:
  // Takes {`mediator`: the popup, `response`: the popup's data}.
  virtual void setupView(const Value& data);
  // Called if the page is opened by itself; it is a popup of its own then.
  void enterWithData(const Value& data) override { setupView(data); }

 protected:
  void showNextPage() { _parentMediator ? _parentMediator->showNextView() : close(); }
  void closePopup() { _parentMediator ? _parentMediator->close() : close(); }
  // Adds a horizontal list to "main.list". Its cells are copies of "clone_floor", and there is a margin after the last.
  LuaTableView* placeList(Callback<size_t()> count, Callback<void(Node* cell, size_t index)> fill);
  std::string nameFloor(std::string_view floorId) const;

  Inject<TowerSystem> _towerSystem{this};

 private:
  WeakRef<TowerOneKeyMediator> _parentMediator;
};

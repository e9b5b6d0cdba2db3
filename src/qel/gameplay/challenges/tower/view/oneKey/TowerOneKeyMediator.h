#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class LuaTableView;
class TowerSystem;

// Settles a one-key climb on three pages that only go forward: its rewards, its buffs, its boxes. Closed, it leaves the
// rest for later. It takes the climb's whole answer, or {`showType`: the page to begin with}.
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

// Base of its pages.
class TowerOneKeyPage : public QelPopupViewMediator {
 public:
  // {`mediator`: the popup, `response`: the popup's data}
  virtual void setupView(const Value& data);
  // Opened by itself, it is a popup of its own.
  void enterWithData(const Value& data) override { setupView(data); }

 protected:
  void showNextPage() { _parentMediator ? _parentMediator->showNextView() : close(); }
  void closePopup() { _parentMediator ? _parentMediator->close() : close(); }
  // A sideways list on "main.list", of copies of "clone_floor", with a margin after the last.
  LuaTableView* placeList(Callback<size_t()> count, Callback<void(Node* cell, size_t index)> fill);
  std::string nameFloor(std::string_view floorId) const;

  Inject<TowerSystem> _towerSystem{this};

 private:
  WeakRef<TowerOneKeyMediator> _parentMediator;
};

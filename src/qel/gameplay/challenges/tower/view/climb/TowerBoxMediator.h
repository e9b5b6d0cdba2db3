#pragma once

#include <map>

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class DevelopSystem;
class TowerPriceButton;
class TowerSystem;

// The popup that sells more boxes of the current floor for diamonds.
class TowerBoxMediator : public QelPopupViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/tower/box.csb";

  void enterWithData(const Value& data) override;

 protected:
  virtual std::string getFloorId() const;
  virtual int getBought() const;
  virtual void requestBoxes(int times);

  Inject<TowerSystem> _towerSystem{this};

 private:
  void refreshView();
  int getLeft() const;
  void onClickBuy(int times);
  void onBought(const Event& event);

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  std::map<int, TowerPriceButton*> _buttons;
};

// Like `TowerBoxMediator`, but for a floor that the one-key climb has passed. The page beneath it shows the rewards.
// Its data is {`data` {`floorId`}}.
class TowerBoxSmallMediator : public TowerBoxMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  std::string getFloorId() const override { return _floorId; }
  int getBought() const override;
  void requestBoxes(int times) override;

  std::string _floorId;
};

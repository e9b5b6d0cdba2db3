#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class ButtonWidget;
enum class Shortage;

// A popup that sells one kind of goods. It shows their description, lets the player choose how many to buy, and adds up
// the price.
class BaseShopBuyMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;

 protected:
  // Call it once, when the popup opens. `costItem` and `price` are those of a single piece.
  void setUi(const Value& reward, std::string costItem, int64_t price);
  // Sets the number to buy to 1 again. Call it when `getMost` has changed.
  void startOver();
  int64_t getCount() const { return _count; }
  // True if the player can pay for all pieces. If not, also tells the player, as `shortage` says.
  bool checkTotal(Shortage shortage) const;

  // Returns how many pieces the player can buy.
  virtual int64_t getMost() const = 0;
  virtual void refreshView();
  virtual void buy() = 0;

 private:
  void setCount(int64_t count);
  void showCountRow(int64_t most);
  void onSubClicked();
  void onAddClicked();
  void onMaxClicked();
  void onSliderChanged(float percent, bool isReleased);
  void onBuyClicked();
  void onCloseClicked() { close(); }
  void onPlayerChanged();

  Inject<BagSystem> _bagSystem{this};

  ButtonWidget* _maxButton = nullptr;
  std::string _rewardCode, _costItem;
  int64_t _price = 0, _count = 1;
};

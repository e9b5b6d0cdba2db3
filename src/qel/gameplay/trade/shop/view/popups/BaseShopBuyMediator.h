#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class ButtonWidget;
enum class Shortage;

// A thing with its description, how many of it, and what they cost together.
class BaseShopBuyMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;

 protected:
  // Once; `costItem` and `price` are for one.
  void setUi(const Value& reward, std::string costItem, int64_t price);
  // After the most has changed; the count is 1 again.
  void startOver();
  int64_t getCount() const { return _count; }
  bool checkTotal(Shortage shortage) const;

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

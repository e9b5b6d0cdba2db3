#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/view/parts/BeautyPageantScreen.h"

class AmountWidget;
class BagSystem;
class DevelopSystem;
class RankSystem;

// Gives presents to one heroine: {`crossId`, `roundId`, `sideId`, `heroId`}. While the contest runs, the back button
// leads to the main screen.
class BeautyPageantPresentMediator : public BeautyPageantScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void refreshView() override;
  void onClickBack() override;

 private:
  void bindPresent(const std::string& itemId);
  void select(const std::string& itemId);
  void requestOwnPlace();
  void onClickGive();
  void onClickBuy(const std::string& itemId);
  void onClickRoses();
  void throwPresent();

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<RankSystem> _rankSystem{this};
  AmountWidget* _amount = nullptr;
  std::vector<std::string> _presents;
  std::string _roundId, _heroId, _selected;
  int _sideId = 1;
};

#pragma once

#include <map>
#include <string>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/heroes/HeroGrowth.h"

class BagSystem;
class HeroLookups;
class HeroRedPoints;
class HeroUpgrades;

// The exp items of one kind, as a row of slots tagged from 1. A tap on a slot feeds one item to the hero, and holding
// it feeds more; a tap on an empty slot offers to buy the item, or tells where to get it. At first the gain is only
// previewed. Soon after the finger has lifted, `EVT_SENDHEROUPSENDMESS_SUCC` asks the tab to send the items.
class EatItemWidget : public BaseWidget {
 public:
  struct Options {
    StrengCostExpItemType viewType = StrengCostExpItemType::kNormal;
    float iconScale = 1;
    Callback<void(int level, bool isAnimated)> refreshLevelFunc;
    Callback<void(int64_t exp, int64_t targetExp, bool isForced)> refreshProgrFunc;
    Callback<void(int64_t gainedExp)> popExpChangeTipFunc;
  };
  EatItemWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void setMaxLevel(int level) { _maxLevel = level; }
  void refreshView(const std::string& heroId);
  bool hasEaten() const { return !_eaten.empty(); }
  // Returns the items that were eaten since the last call, item id to count, or `Value()` if there are none.
  Value getCostItems();
  void onEatItemClicked(Node* slot, TouchEventType type);
  void refreshAllRedPoints();
  void closeAllRedPoint();

 protected:
  void userInject() override;

 private:
  using BaseWidget::refreshView;
  int64_t countLeft(const std::string& itemId) const;
  HeroGrowth::Experience getPreview() const;
  void hold(Node* slot);
  // Feeds items of the slot to the hero. Returns false if items of this kind can't raise the hero any further.
  bool eat(Node* slot, int64_t count);
  void offerToBuy(const std::string& itemId);
  void showSlots();

  Inject<HeroRedPoints> _redPoints{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<HeroUpgrades> _upgrades{this};
  Inject<BagSystem> _bagSystem{this};
  Options _options;
  std::string _heroId;
  int _maxLevel = 1;
  std::map<std::string, int64_t> _eaten;
  // How many times the slot has fed the hero since the finger was put on it.
  int _repeats = 0;
};

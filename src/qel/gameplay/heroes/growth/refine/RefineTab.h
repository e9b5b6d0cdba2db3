#pragma once

#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"
#include "qel/rules/growth/RefineRules.h"

class CustomDataSystem;
class DevelopSystem;
class RefineSystem;

// The refine tab, where a hero's attributes are changed at random. It has a bar for each attribute, beside it what the
// last roll would change, and buttons for the two kinds of rolls.
class RefineTab : public StrengthenTab {
 public:
  using StrengthenTab::StrengthenTab;
  void refreshView() override;

 protected:
  void onSetup() override;
  void onHeroChanged() override;

 private:
  void showAttribute(Node* row, const std::string& attrType);
  std::string describeLimits() const;
  Raise planRoll(HeroRefineCategory category) const;
  void onClickRefine(HeroRefineCategory category);
  void onRolled();
  void onRollEnded(const Event& event);

  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<RefineSystem> _refineSystem{this};
};

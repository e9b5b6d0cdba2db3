#pragma once

#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"
#include "qel/rules/growth/RefineRules.h"

class CustomDataSystem;
class DevelopSystem;
class RefineSystem;

// The refine tab: a bar for each attribute that can be refined, the last roll beside it, and the two ways of rolling.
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

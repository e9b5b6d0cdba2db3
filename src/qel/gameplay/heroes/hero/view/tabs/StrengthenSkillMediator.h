#pragma once

#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"

class HeroDevelopSkill;
class SkillSystem;

// The skill tab: a row for each skill, named by its slot. A level costs a skill point and gold.
class StrengthenSkillMediator : public StrengthenTab {
 public:
  using StrengthenTab::StrengthenTab;
  void refreshView() override;

 protected:
  void onSetup() override;
  void onHeroChanged() override;

 private:
  void fillRow(Node* row, const HeroDevelopSkill& skill);
  // Returns the step that the skill's button would take: unlocking the skill or raising it.
  Raise planStep(const std::string& slotId) const;
  // Returns a step that "raise all" could take. If there is none, returns one that tells what is in the way.
  Raise planFirstOfAll() const;
  bool checkSkillRaise(const Raise& raise);
  void onClickSkill(const std::string& slotId);
  void onClickIcon(const std::string& slotId);
  void onClickRaiseAll();
  void onClickBuy();
  void onPointsBought();

  Inject<SkillSystem> _skillSystem{this};
};

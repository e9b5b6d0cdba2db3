#pragma once

#include "qel/gameplay/heroes/hero/view/tabs/HeroRiseTab.h"

// The evolution tab: materials, gold and a level take the hero to the next quality.
class StrengthenEvolutionMediator : public HeroRiseTab {
 public:
  using HeroRiseTab::HeroRiseTab;
  void refreshView() override;

 protected:
  void onSetup() override;
  void onHeroChanged() override;

 private:
  void showHead(std::string_view path, int quality);
  void showStep(const Raise& raise);
  void onClickEvolve();
  void onEvolved() { celebrate(StrengthenViewType::kEvolution); }
};

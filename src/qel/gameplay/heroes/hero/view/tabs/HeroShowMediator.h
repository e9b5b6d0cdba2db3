#pragma once

#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"

class DevelopSystem;
class HeroEquipSlots;
class SystemKeeper;

// The first tab of the hero screen. For an owned hero it shows role, equipment and relations; for any other role,
// skills, recommended equipment, and the fragments that compose the hero.
class HeroShowMediator : public StrengthenTab {
 public:
  using StrengthenTab::StrengthenTab;
  void refreshView() override;

  // Returns the column of "EquipRecommend" for that VIP level.
  static const char* getDefaultCurTab(int vipLevel);

 protected:
  void onSetup() override;

 private:
  void refreshRecommended();
  void refreshDebris();
  void refreshSkills();
  void refreshRelationView();
  void refreshEquipView();
  void showWornPiece(Node* slot, int position, const Value& piece);
  void refreshAllRedPoint();
  void setupClickEnvs();

  void onClickComeFrom();
  void onClickCompare();
  void showNewHero(const std::string& heroId);
  void onClickRelationInfo();
  void onClickRecommended();
  void onEquipClicked(int position);
  bool checkUnlocked(const char* featureId);

  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Inject<HeroEquipSlots> _equipSlots{this};
};

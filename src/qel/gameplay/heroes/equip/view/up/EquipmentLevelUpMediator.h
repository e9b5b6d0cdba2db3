#pragma once

#include "qel/gameplay/heroes/equip/view/up/EquipmentUpPage.h"

// The level page: level and attributes now and next, and the price. Holding its button goes on.
class EquipmentLevelUpMediator : public EquipmentUpPage {
 public:
  using EquipmentUpPage::EquipmentUpPage;
  void refreshViewByResChange() override { showAll(); }
  void refreshPanelByUp(const Callback<void()>& func, const Event& event) override;

 protected:
  void onSetup() override;
  void showAll() override;

 private:
  void onTouchButton(Node*, TouchEventType type);
  void repeatAfter(float seconds);
  void levelUp();

  bool _isHeld = false, _hasRepeated = false;
};

#pragma once

#include "qel/gameplay/heroes/equip/view/up/EquipmentUpPage.h"

// The page for levels: the piece's level and attributes, now and after the next level, and the price. While the button
// is held, the piece is levelled up again and again.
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

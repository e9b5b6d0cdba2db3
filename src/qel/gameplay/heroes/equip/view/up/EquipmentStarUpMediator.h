#pragma once

#include "qel/gameplay/heroes/equip/view/up/EquipmentUpPage.h"

// The page for stars: what the next star brings and costs, and a slot for the spare piece or stone that it uses up.
// While the piece is at its level limit, each refresh fills the slot with what the player misses least.
class EquipmentStarUpMediator : public EquipmentUpPage {
 public:
  using EquipmentUpPage::EquipmentUpPage;
  void refreshViewByResChange() override { showState(); }
  void refreshPanelByUp(const Callback<void()>& func, const Event& event) override;

 protected:
  void onSetup() override;
  void showAll() override;

 private:
  void showForeshow();
  void showState();
  void showCostItems();
  void showCurrency();
  void showMaterial();
  // Returns the piece's present state as "EquipmentUpSuccessView" takes it.
  Value takeSnapshot() const;

  void onClickMaterial();
  void onClickStarUp();

  // The spare piece or stone in the slot, as `EquipSystem::listEquipUpStarMaterials` returns it, or `Value()`.
  Value _material;
  // The piece's state when the player last tapped the button.
  Value _snapshot;
};

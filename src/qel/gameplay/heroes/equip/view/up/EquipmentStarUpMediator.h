#pragma once

#include "qel/gameplay/heroes/equip/view/up/EquipmentUpPage.h"

// The star page: what the next star brings and costs, and the slot for the spare piece or stone that it uses up. Each
// refresh fills that slot anew with the least there is.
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
  // As "EquipmentUpSuccessView" takes it.
  Value takeSnapshot() const;

  void onClickMaterial();
  void onClickStarUp();

  // {`category`, `id`, `amount`, `hasCount`}, or nothing.
  Value _material;
  // Of the last tap on the button.
  Value _snapshot;
};

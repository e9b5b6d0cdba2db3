#pragma once

#include "qel/gameplay/heroes/equip/view/up/EquipmentUpPage.h"

class EquipmentMagicAttrResultMediator;

// The magic page: the piece's badge, suit and effects; below them the badge that the next roll is to use.
class EquipmentMagicMediator : public EquipmentUpPage {
 public:
  explicit EquipmentMagicMediator(Node* node, const Options& = {});
  ~EquipmentMagicMediator() override;
  void refreshViewByResChange() override { showAll(); }
  void refreshPanelByUp(const Callback<void()>& func, const Event& event) override;

  // For the badge list: this one was chosen.
  void refreshBadge(std::string_view badgeId);
  // For the result popup: roll; it has opened; it has closed.
  void requestAttachMagic();
  void setResult(EquipmentMagicAttrResultMediator* popup);
  void clearResult() { setResult(nullptr); }

 protected:
  void onSetup() override;
  void showAll() override;

 private:
  void showOwnMagic();
  void showChosenBadge();
  Value getRollCosts() const;
  void onClickBadge();

  // Empty until one is chosen.
  std::string _badgeId;
  WeakRef<EquipmentMagicAttrResultMediator> _result;
};

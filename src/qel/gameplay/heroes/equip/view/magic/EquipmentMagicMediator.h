#pragma once

#include "qel/gameplay/heroes/equip/view/up/EquipmentUpPage.h"

class EquipmentMagicAttrResultMediator;

// The page for magic: the piece's badge with its suit and effects, and below them the badge that the next roll of
// effects will use up.
class EquipmentMagicMediator : public EquipmentUpPage {
 public:
  explicit EquipmentMagicMediator(Node* node, const Options& = {});
  ~EquipmentMagicMediator() override;
  void refreshViewByResChange() override { showAll(); }
  void refreshPanelByUp(const Callback<void()>& func, const Event& event) override;

  // Called by the badge list when the player has chosen a badge.
  void refreshBadge(std::string_view badgeId);
  // The popup that shows the result calls these: to roll again, when it has opened, and when it has closed.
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

  // The badge for the next roll: at first one like the piece's own, if the player has any; "" if none is chosen.
  std::string _badgeId;
  WeakRef<EquipmentMagicAttrResultMediator> _result;
};

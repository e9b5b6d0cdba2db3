#pragma once

#include "qel/gameplay/heroes/equip/view/bag/EquipmentBagMediator.h"

class AmountWidget;
class BagSystem;
class DevelopSystem;
class IconGridWidget;

// The bag's badges. Three make one of the next grade: of the chosen kind, or of all kinds from the lowest grade up.
class EquipmentMagicBadgeBagMediator : public EquipmentBagPage {
 public:
  void enterWithData(const Value& data, EquipmentBagMediator* parent) override;
  void refreshByLeftTab(EquipBagTabType) override { refreshBadges(); }

 private:
  void refreshBadges();
  void showBadge(int index);
  void showPrice(int64_t count);
  // The orders that leave nothing to compose, what they make included.
  Value planComposingAll() const;
  void onClickCompose();
  void onClickComposeAll();
  void onComposed(const Event& event);

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<EquipSystem> _equipSystem{this};
  IconGridWidget* _grid = nullptr;
  AmountWidget* _amount = nullptr;
  Value _badges;
  std::string _badgeId;
};

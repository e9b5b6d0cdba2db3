#pragma once

#include "qel/gameplay/heroes/equip/view/bag/EquipmentBagMediator.h"

class AmountWidget;
class BagSystem;
class DevelopSystem;
class IconGridWidget;

// The bag's tab with the magic badges. Several badges of a kind make one of the next grade. The player composes the
// chosen kind, or all kinds at once from the lowest grade up.
class EquipmentMagicBadgeBagMediator : public EquipmentBagPage {
 public:
  void enterWithData(const Value& data, EquipmentBagMediator* parent) override;
  void refreshByLeftTab(EquipBagTabType) override { refreshBadges(); }

 private:
  void refreshBadges();
  void showBadge(int index);
  void showPrice(int64_t count);
  // Returns what to compose, and in which order, until no more badges can be composed: a list of {`itemId`, `itemNum`}.
  // Later entries also use the badges that earlier ones make.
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

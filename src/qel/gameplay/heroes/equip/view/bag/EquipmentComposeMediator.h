#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class DevelopSystem;
class EquipSystem;
class GoalListWidget;
struct GoalRow;

// The forge, a popup that sells equipment. The player can only buy equipment of which they have no piece.
class EquipmentComposeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showOffers();
  GoalRow makeOffer(const std::string& equipId, const Value& equipment);
  // Returns "" if nothing but the price can be in the way.
  std::string describeProblem(const Value& equipment) const;
  void onClickForge(const Value& equipment);
  void onForged(const Event& event);

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<EquipSystem> _equipSystem{this};
  GoalListWidget* _offers = nullptr;
};

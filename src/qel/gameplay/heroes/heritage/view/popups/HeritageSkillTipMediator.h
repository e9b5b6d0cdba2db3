#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeritageBonus;
class HeritageSlot;
class HeritageSystem;
class HeroLookups;

// A popup with the bonuses of a slot, each with the levels around its present one. Opened with {`hallId`, `slotId`}.
class HeritageSkillTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

  // Returns the first and the last level to show, which count from 1. These are seven levels at most, with the present
  // one in the middle if possible.
  static std::pair<int, int> findShownLevels(int rateCount, int level);

 private:
  void fillRow(Node* row, const HeritageBonus& bonus);
  void showOwner();

  Inject<HeritageSystem> _heritageSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  const HeritageSlot* _slot = nullptr;
};

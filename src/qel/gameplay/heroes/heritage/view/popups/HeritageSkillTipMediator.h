#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeritageBonus;
class HeritageSlot;
class HeritageSystem;
class HeroLookups;

// The bonuses of a slot, each with the levels around its own: {`hallId`, `slotId`}.
class HeritageSkillTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

  // Seven at most, with the present one in the middle where that can be. From 1, both included.
  static std::pair<int, int> findShownLevels(int rateCount, int level);

 private:
  void fillRow(Node* row, const HeritageBonus& bonus);
  void showOwner();

  Inject<HeritageSystem> _heritageSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  const HeritageSlot* _slot = nullptr;
};

#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class AutoChessComposeMediator;
class AutoChessSystem;
class DevelopSystem;

// The player's cards on two pages. On one, the player lays cards onto the card table, where they strengthen the heroes;
// on the other, cards are composed.
class AutoChessCollectionMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showPage(int page);
  void showTable();
  void showSlot(int slotId, int64_t openingLevel);
  void showBonuses();
  void onClickSlot(int slotId, int64_t openingLevel);

  Inject<AutoChessSystem> _autoChessSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  AutoChessComposeMediator* _compose = nullptr;
};

#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

struct ClubWarAttack;

// Shows how a fight in the war has ended. Opens with {`colorClub`: the player's side, `targetName`, `responseData`}.
class ClubWarResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showFighter(Node* title, const Value& fighter, const Value& targetName);
  void showNumbers(Node* panel, const ClubWarAttack& attack);
  void showRewards(Node* row, const Value& rewards);
};

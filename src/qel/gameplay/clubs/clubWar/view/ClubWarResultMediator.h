#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// How a fight in the war went: {`colorClub` (the player's side), `targetName`, `responseData`}.
class ClubWarResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showFighter(Node* title, const Value& side, const Value& targetName);
  void showNumbers(Node* panel, const Value& result);
  void showRewards(Node* row, const Value& rewards);
};

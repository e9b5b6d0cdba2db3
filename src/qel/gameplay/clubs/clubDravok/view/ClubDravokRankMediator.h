#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubDravokSystem;
struct RankRow;

// Shows the members by the gems that they have found today. `requestDravokRank` must have been called before.
class ClubDravokRankMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showGems(Node* cell, const RankRow& row);
  void leave() { close(); }

  Inject<ClubDravokSystem> _system{this};
};

#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubDravokSystem;
struct RankRow;

// The members by today's gems, as `requestDravokRank` has brought them.
class ClubDravokRankMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showGems(Node* cell, const RankRow& row);
  void leave() { close(); }

  Inject<ClubDravokSystem> _system{this};
};

#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubDuelReportRecord;
class ClubDuelSystem;
class ClubSystem;

// A row for each match of the duel, as it stood when the popup opened.
class ClubDuelReportMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillRow(Node* row, const std::string& matchId);
  void showResult(Node* result, const ClubDuelReportRecord& record);
  void leave() { close(); }

  Inject<ClubDuelSystem> _system{this};
  Inject<ClubSystem> _clubSystem{this};
  Value _matchIds;
  // Empty between two matches.
  std::string _runningId;
  int64_t _openingTime = 0;
};

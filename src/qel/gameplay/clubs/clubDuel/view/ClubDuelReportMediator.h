#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubDuelReportRecord;
class ClubDuelSystem;
class ClubSystem;

// Lists the matches of the duel, as they stood when the popup was opened.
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
  // The id of the match that is running; "" between two matches.
  std::string _runningId;
  int64_t _openingTime = 0;
};

#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeritageHall;
class HeritageSystem;

// A popup with the halls of one heritage flag and the heroes who carry it. Those in the team are lit. Opened with
// {`list` of {`hallId`, `active`, `numEngouh`, `flag`}, `heroMap`, `viewType`}.
class HeritageTeamActiveTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillRow(Node* row, const Value& entry, const Value& heroMap);
  static void showCarriers(Node* place, const HeritageHall& hall, const Value& heroMap);

  Inject<HeritageSystem> _heritageSystem{this};
};

#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFFighter.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

// How many hit points each hero of a team is to get back, as far as the bag pays for it. {`teamIndex`}
class WOFCureTeamMembersMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  struct Patient {
    const WOFFighter* fighter;
    Node* panel;
  };

  const WOFScheduleTask* findCure(const Patient& patient) const;
  void addPanel(const WOFFighter* fighter);
  void reloadPanels();
  void showPanel(const Patient& patient);
  void showDosage(const Patient& patient, double dosage);
  void moveSlider(const Patient& patient);
  void refreshCosts();
  double getDosageSum() const;

  void onSlide(const Patient& patient, float percent, bool isReleased);
  void applyDosage(const Patient& patient, double dosage);
  void onClickCure();
  void onClickCancel(const Patient& patient);
  void clearDosages();

  Inject<BagSystem> _bagSystem{this};
  Inject<WOFSystem> _wOFSystem{this};
  const WOFTeam* _team = nullptr;
  std::vector<Patient> _patients;
  // By hero id; one that was cut may be a fraction.
  std::map<std::string, double> _dosages;
  // A slider has reached what the bag pays for, and stays there until it is let go.
  bool _isPinned = false;
};

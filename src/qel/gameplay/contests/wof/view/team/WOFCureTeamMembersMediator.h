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

// Lets the player choose how many hit points each hero of a team gets back, as far as the bag pays for them:
// {`teamIndex`}.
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
  // The chosen hit points by hero id. They may be a fraction if the bag doesn't pay for more.
  std::map<std::string, double> _dosages;
  // True while a slider has reached what the bag pays for. It stays there until the player lets go.
  bool _isPinned = false;
};

#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class GarageKitSchool;
class GarageKitSystem;

// A popup that raises a school's special skill, and shows it at its present and its next level. Opened with
// {`schoolId`}.
class GarageKitSkillUpMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showLevel(Node* card, int level);
  const Value& getCosts() const;
  void onClickRaise();
  void onRisen() { close(); }

  Inject<BagSystem> _bagSystem{this};
  Inject<GarageKitSystem> _garageKitSystem{this};
  const GarageKitSchool* _school = nullptr;
};

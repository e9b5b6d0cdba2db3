#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class GarageKitSchool;
class GarageKitSystem;

// The first screen of the garage kits, with a glass case for each school.
class GarageKitMainMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value&) override { refresh(); }

 private:
  void refresh();
  void showSchool(Node* glassCase, const GarageKitSchool& school);

  Inject<GarageKitSystem> _garageKitSystem{this};
};

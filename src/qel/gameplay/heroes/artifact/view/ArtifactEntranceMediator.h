#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ArtifactSystem;

// The entrance to the heroines' screens: four cards in the garden for artifacts, tours, nursery and albums, and a
// button to the Hall of Companions.
class ArtifactEntranceMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType) override;
  void resumeWithData(const Value& data) override;

 private:
  void addCard(std::string_view path, EventType opening, const char* viewName, Callback<bool()> hasRedPoint);
  void dealCards();
  void showHeroine();
  void showStatus();

  Inject<ArtifactSystem> _artifactSystem{this};
};

#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ArtifactSystem;
class ButtonWidget;

// The screen of the tours: a map of the town, on which a heroine's head walks to the place of her event. A popup then
// tells what happened there.
class ArtifactTourMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType) override;

 private:
  void refresh();
  // Returns true if a tour can begin. If not, tells the player why, except while the last tours are still being walked.
  bool checkTour();
  void onClickTour();
  void onClickAllTours();
  void onClickFill();

  void walk(const Value& tours);
  Node* findPlace(const Value& tour);
  void tellTours(const Value& tours);
  void askWaitingChoice();
  void onToldAll();

  Inject<ArtifactSystem> _artifactSystem{this};
  ButtonWidget* _tourButton = nullptr;
  bool _isWalking = false;
};

#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ArtifactSystem;
class ButtonWidget;

// The town map. A heroine's head walks to the place of her event, and a card tells what happened there.
class ArtifactTourMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType) override;

 private:
  void refresh();
  // Tells the player what is in the way.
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

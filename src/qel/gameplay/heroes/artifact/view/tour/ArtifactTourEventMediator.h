#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ArtifactSystem;
struct ArtifactTourRecord;

// A popup that tells what happened on one tour. Opened with the tour, as `showTour` takes it. If it has no `rewards`,
// its event waits for the player's choice, and then the popup tells how it ended.
class ArtifactTourEventMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& tour) override;

 private:
  void show(const Value& tour);
  void offerOptions(const ArtifactTourRecord& record);
  void onClickNursery();

  Inject<ArtifactSystem> _artifactSystem{this};
};

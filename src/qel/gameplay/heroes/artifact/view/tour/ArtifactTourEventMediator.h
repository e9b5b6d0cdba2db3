#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ArtifactSystem;
struct ArtifactTourRecord;

// What happened on one tour. Without `rewards` the event waits for the player's choice, and then tells how it ended.
class ArtifactTourEventMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& tour) override;

 private:
  void show(const Value& tour);
  void offerOptions(const ArtifactTourRecord& record);
  void onClickNursery();

  Inject<ArtifactSystem> _artifactSystem{this};
};

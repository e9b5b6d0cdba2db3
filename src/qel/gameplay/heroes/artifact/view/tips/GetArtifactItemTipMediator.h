#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// A popup after a reward of a campaign map: the items that feed artifacts fly to the map's button for the heroines.
// Opened with {`amount`}. It closes by itself.
class GetArtifactItemTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Vec2 findButton();
};

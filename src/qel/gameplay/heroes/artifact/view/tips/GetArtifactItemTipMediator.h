#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// A popup in which the items that feed artifacts fly from a star box to the map's button for the heroines. Opened with
// {`amount`}. It closes by itself.
class GetArtifactItemTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Vec2 findButton();
};

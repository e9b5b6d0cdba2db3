#pragma once

#include "qel/gameplay/campaign/stage/view/elements/StageBoxRunWidget.h"
#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class StageBoxes;

// Shows what the boxes of the map have given, and lets run boxes run on.
class MapRewards : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

 protected:
  void userInject() override;

 private:
  void onGetRewardCallback(const Event& event);
  void showRewards(const Value& rewards, Callback<void()> afterwards);
  void pointAtHeroines(const Value& rewards);
  bool canPlayArtifactAnim() const;

  void doRunBoxAction(const Event& event);
  void showCatch(StageBoxRunWidget& box, const Value& rewards);
  void addRunbox(const Event& event);

  Inject<StageBoxes> _boxes{this};
};

#pragma once

#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class AdventureBottomBar;
class AdventureCallShow;
class AdventurePointStrip;
class AdventureSkirmishWidget;
class AdventureSystem;

// The adventure in the stage screen: the hero on the road, the next boss down the road, and what an hour brings.
class AdventureStageMapWidget : public StageScreenPart {
 public:
  struct Options {
    // For its own bottom.
    Node* bottomPart = nullptr;
  };
  AdventureStageMapWidget(Node* node, const Options& options)
      : StageScreenPart(node), _bottomPart(options.bottomPart) {}

  // With `reStart` it has just come into sight.
  void updateView(bool reStart);
  void pause();
  bool isCanSwitchTab() const { return !_areFriendsAtWork; }
  // `inBoxes` has a list of rewards for each box; `besides` is one list.
  void callFriendsCallBack(const Value& deadBoxIds, const Value& inBoxes, const Value& besides);

 protected:
  void userInject() override;

 private:
  void showBoss(const AdventureStagePoint& point);
  void showOutput();
  void endCall(const Value& rewards);
  void onCallRefused();
  void onFastReward(const Event& event);

  Inject<AdventureSystem> _adventureSystem{this};
  Node* _bottomPart;
  AdventureBottomBar* _bottom = nullptr;
  AdventureCallShow* _callShow = nullptr;
  AdventurePointStrip* _strip = nullptr;
  AdventureSkirmishWidget* _skirmish = nullptr;
  // The point and the stars that are on show.
  std::pair<std::string, int> _shown;
  bool _areFriendsAtWork = false;
};

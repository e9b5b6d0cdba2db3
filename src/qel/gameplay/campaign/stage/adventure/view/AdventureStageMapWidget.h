#pragma once

#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class AdventureBottomBar;
class AdventureCallShow;
class AdventurePointStrip;
class AdventureSkirmishWidget;
class AdventureSystem;

// The adventure's part of the stage screen: the hero on the road, the next boss, and what an hour earns.
class AdventureStageMapWidget : public StageScreenPart {
 public:
  struct Options {
    // The node that becomes the adventure's `AdventureBottomBar`.
    Node* bottomPart = nullptr;
  };
  AdventureStageMapWidget(Node* node, const Options& options)
      : StageScreenPart(node), _bottomPart(options.bottomPart) {}

  // Shows what has changed. With `reStart`, for when the adventure comes into sight, the hero on the road starts anew
  // too.
  void updateView(bool reStart);
  void pause();
  bool isCanSwitchTab() const { return !_areFriendsAtWork; }
  // Shows the friends at work, then the rewards. `inBoxes` has a list of rewards for each box, `besides` is one more
  // list.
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
  // The id and the star count of the point that is on show.
  std::pair<std::string, int> _shown;
  bool _areFriendsAtWork = false;
};

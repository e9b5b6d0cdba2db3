#pragma once

#include <string>

#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapWidget.h"
#include "qel/rules/wof/WOFCell.h"

// What the player sees of a tapped cell: a mark on it, and over it a tip with all that can be done there.
class WOFTappedCell : public WOFWidget {
 public:
  struct Options {
    Ref<WOFMapWidget> map;
  };
  WOFTappedCell(Node* node, Options options) : WOFWidget(node), _map(std::move(options.map)) {}

  void mark(WOFCell cell);
  void showTip(WOFCell cell);
  // Shows the tip of the home, which the map is about to bring to the middle. The tip reaches no further right than
  // `end`.
  void showHomeTip(WOFCell cell, float end);
  void showUnlockTip(WOFCell cell);
  void hideTip();
  // Updates the tip, if one is open.
  void refreshView() override;

  void askToGiveUp(WOFCell cell);
  void buildFort(WOFCell cell);
  void cancelTask(std::string taskId);
  void openTech(std::string techId);

 private:
  void unlockRange(std::string rangeId);
  BaseWidget* makeTip(WOFCell cell);
  void placeTip(BaseWidget* tip, WOFCell cell, Vec2 offset, bool staysInWindow);
  Vec2 keepInWindow(Vec2 point, const BaseWidget& tip) const;

  Ref<WOFMapWidget> _map;
  BaseWidget* _tip = nullptr;
};

#pragma once

#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class MapNews;

// The two celebrations of a map: when it opens, and when it is passed. Each counts as played at its end, so one that
// is cut short is owed again.
class MapCeremonies : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  // If the shown map owes it; at most one in the screen's life.
  void runReservedNewMapAnim();
  // Nothing can be touched until it is done.
  void showPointAllPaseAnim(Callback<void()> done);

 private:
  void showNewMapOpenAnim();
  Node* addToMiddle(const Ref<Node>& node);
  void playAllPass();
  void endAllPass();

  Inject<MapNews> _mapNews{this};
  bool _newMapAnimShow = false;
  WeakRef<Node> _allPassLayer;
  Callback<void()> _afterAllPass;
};

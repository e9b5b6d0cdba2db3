#pragma once

#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class MapNews;

// The two celebrations of a map: when it opens, and when it is passed. Each counts as played only at its end, so one
// that was cut short is played again.
class MapCeremonies : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  // Celebrates that the shown map has opened, if the player hasn't seen it yet. Does so once in the screen's life at
  // most, and not while `showPointAllPaseAnim` is at work.
  void runReservedNewMapAnim();
  // Celebrates that the shown map is passed, and calls `done` at the end. The player can't touch anything meanwhile.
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

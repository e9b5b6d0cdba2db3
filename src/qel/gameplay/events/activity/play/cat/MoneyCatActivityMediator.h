#pragma once

#include <deque>
#include <set>

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/activity/play/cat/MoneyCatActivity.h"

class ActivitySystem;
class BagSystem;
class Clip;
class DevelopSystem;

// The popup of the money cat: the cat over its reels, a ticker of wins, and the hidden eggs. Takes {`activityId`}.
// Tests find an egg as "main.eggs.<its id>".
class MoneyCatActivityMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  // Returns the record of "WealthyCat" for the next draw; after the last draw, that of the last.
  const Value& getNextTier() const;
  bool lacksVip() const { return _vipLevel < getNextTier()["UnlockVipLevel"].asInt(); }
  void refreshDrawPanel();
  void showTime();
  void onClickClose();

  void onTouchDraw(Node*, TouchEventType type);
  void beginDraw();
  void dropDiamonds();
  void showWaiting(int64_t amount);
  void onActionDone(const Event& event);
  void stopReels(const Value& answer);
  void endDraw(const Value& answer);

  void requestLogs();
  void takeLogs(const Value& logs, float seconds);
  void showNextLog();

  void placeEggs();
  void onClickEgg(const std::string& id);
  void requestEgg(const std::string& id);
  void onClickCat();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Ref<MoneyCatActivity> _cat;
  int _vipLevel = 0;
  bool _isOver = false, _hasDrawAnswer = false, _isFirstAnswer = true;
  int64_t _lastWon = 0;
  // The number of the last thing that the cat has said, counted from 1.
  int64_t _lastSaying = 1;
  Clip *_waitClip = nullptr, *_drawClip = nullptr;

  struct WaitingLog {
    Value entry;
    // How long the ticker waits before it shows the next win, in seconds.
    float seconds;
  };
  std::set<int64_t> _takenLogs;
  std::deque<WaitingLog> _waitingLogs;
};

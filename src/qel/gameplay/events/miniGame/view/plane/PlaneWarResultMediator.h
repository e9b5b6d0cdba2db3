#pragma once

#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "foundation/EventType.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"

class MiniGameSystem;

// The popup at the end of a run from a lobby. Takes {`isWin`, `rewards`, `isHightScore`, `curScore`, `hightScore`,
// `activityId`}. It closes with {`rStartGame`} if the button "Again" has begun the next run.
class PlaneWarResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // A tap beside the popup doesn't close it, since the player may still be steering when it opens.
  void onTouchMaskLayer() override {}

 protected:
  struct Plays {
    int64_t left, all;
  };

  void refreshPlays();
  // Returns what to do once the server has begun the next run: dispatch that event, which tells the lobby, and close.
  Callback<void()> startNextRun(EventType begun);

  virtual Plays getPlays() const = 0;
  virtual void onClickAgain() = 0;

  Inject<MiniGameSystem> _miniGameSystem{this};

 private:
  void playAnimation(bool isWin);
  void showRewards(const Value& amounts);
  void showRecord(int64_t score);
  void showScore(int64_t score, int64_t best);
  Text* addScoreLabel(std::string_view text, float fontSize, Vec2 position, float anchorX);
  void onClickShare();

  Clip* _animation = nullptr;
};

class PlaneWarActivityResultMediator : public PlaneWarResultMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  Plays getPlays() const override;
  void onClickAgain() override;

 private:
  void onEventClosed(const Event& event);

  Ref<MiniGameActivity> _activity;
  std::string _activityId;
};

class PlaneWarClubGameResultMediator : public PlaneWarResultMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  Plays getPlays() const override;
  void onClickAgain() override;
};

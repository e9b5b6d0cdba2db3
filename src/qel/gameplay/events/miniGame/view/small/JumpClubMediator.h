#pragma once

#include <optional>

#include "engine/anim/Skeleton.h"
#include "engine/nodes/Node.h"
#include "foundation/Event.h"
#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubJumpGame.h"
#include "qel/gameplay/events/miniGame/view/Bursts.h"
#include "qel/gameplay/events/miniGame/view/MiniGameScreen.h"
#include "qel/rules/miniGame/JumpCourse.h"

// The screen of the club's jump game: its lobby, and the pillars above the clouds.
class JumpClubMediator : public MiniGameScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;

  JumpCourse& getCourse() { return *_course; }
  bool isReadyToJump() const { return isPlaying() && !_isInTheAir; }

 protected:
  void onPauseChanged(bool isPaused) override;
  void leaveRun() override;
  void playAgain() override;

 private:
  void bindLobby();
  void showLobby(bool isShown);
  void refreshLobby();
  void onClickBegin();
  void startRun();

  void layCourse(uint64_t seed);
  // Adds the pillars that will soon come into sight, and removes those that have left it.
  void showPillars();
  void slideToHero(float seconds);

  void onTouchSky(Node* sky, TouchEventType type);
  void update(float seconds);
  void showCharge();
  void jump(int length);
  void land(const JumpCourse::Landing& landing);
  // Lets the hero fall out of sight, then calls `then`.
  void sink(Callback<void()> then);
  // Called after a slip. The hero falls, and comes back to the pillar they jumped from.
  void slip();
  void fall();
  void onResult(const Event& event) { showResult(event.getData(), _game->getBestAtBegin()); }

  ClubJumpGame* _game = nullptr;
  std::optional<JumpCourse> _course;
  Ref<Skeleton> _hero;
  Ref<Bursts> _sparks = make<Bursts>("asset/ui/miniGame/spark_1.svg");
  size_t _pillarsShown = 0;
  Value _jumps, _gathered;
  std::optional<double> _heldSeconds;
  bool _isInTheAir = false;
};

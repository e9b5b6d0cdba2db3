#pragma once

#include "qel/gameplay/shared/battle/ModeBattle.h"

class BattleReplay;

// What a mode says about the match to show, whose records the server has sent.
struct ReplayPlan {
  // The battles of the match, each as {`records`, `playersInfo`: {`challenger`, `defender`}}, and with its outcome:
  // either `winners`, a list with the winner's id, or `result`, which side has won.
  Value courses;
  BattlePlace place;
  // The player from whose side the match is shown. If empty: the defender if that is the player, otherwise the
  // challenger.
  std::string mainPlayerId;
  // Called when a battle has ended, or was skipped or left. Without it, `goOn` is called.
  Callback<void(BattleReplay& replay)> onCourseEnd;
};

// Shows a match, one battle after the other: `BattleReplay::start(*this, {.courses = courses, .place = place})`.
class BattleReplay : public ModeBattle {
 public:
  // Shows the match from the battle `course` on, counted from 0. Returns false, and shows nothing, if that battle has
  // no records.
  static bool start(Injectable& mode, ReplayPlan plan, size_t course = 0);

  BattleReplay(Injectable& mode, ReplayPlan plan, size_t course)
      : ModeBattle(mode, plan.place), _plan(std::move(plan)), _course(course) {}

  const Value& getCourse() const { return _plan.courses[_course]; }
  size_t getCourseIndex() const { return _course; }
  bool isLastCourse() const { return _course + 1 >= _plan.courses.size(); }
  // True if the player from whose side the match is shown has won the present battle.
  bool hasWon() const;
  bool tookPart() const;
  // Shows the next battle, or leads back to the main scene if there is none.
  void goOn() const;

  void onLeavingBattle(BattleMainMediator& sender) override;

 protected:
  std::string getOwnRid() const;
  std::string getMainPlayerId() const;
  void begin();

 private:
  ReplayPlan _plan;
  size_t _course;
  bool _isOver = false;
};

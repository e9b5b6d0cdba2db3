#pragma once

#include "qel/gameplay/shared/battle/ModeBattle.h"

class BattleReplay;

// What a mode says about a battle that the server has fought.
struct ReplayPlan {
  // One for each battle of the match: {`records`, `playersInfo` {`challenger`, `defender`}, `winners` or `result`}.
  Value courses;
  BattlePlace place;
  // Whose side is the own one. Without it: the challenger's, unless the player defended.
  std::string mainPlayerId;
  // The course ended, was skipped or left. Without it `goOn` follows.
  Callback<void(BattleReplay& replay)> onCourseEnd;
};

// Shows a match course by course: `BattleReplay::start(*this, {.courses = courses, .place = place})`.
class BattleReplay : public ModeBattle {
 public:
  // False, and nothing is shown, when that course (from 0) has no records.
  static bool start(Injectable& mode, ReplayPlan plan, size_t course = 0);

  BattleReplay(Injectable& mode, ReplayPlan plan, size_t course)
      : ModeBattle(mode, plan.place), _plan(std::move(plan)), _course(course) {}

  const Value& getCourse() const { return _plan.courses[_course]; }
  size_t getCourseIndex() const { return _course; }
  bool isLastCourse() const { return _course + 1 >= _plan.courses.size(); }
  // Of the side that is shown as the own one.
  bool hasWon() const;
  bool tookPart() const;
  // To the next course, or back.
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

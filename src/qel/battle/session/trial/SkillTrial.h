#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "foundation/Value.h"

class ActionEnv;
class SkillLibrary;

// What the trial of a skill script found.
struct TrialReport {
  // What the owner's figure does in one action of the script.
  struct Move {
    std::string clip;
    std::vector<int> blows;  // the clip's frames at which a blow lands
  };

  std::set<std::string> problems;  // empty if the script has passed
  // What the battle scene must be able to show: the displays of buffs, the text keys of speech bubbles, and the moves
  // by their id in "SkillAnima".
  std::set<std::string> buffs, bubbles;
  std::map<std::string, Move> moves;
};

// Runs a script through fights that bring up everything a script can react to: on both sides, in real time and in
// turns, and on fields that are nearly empty. The script passes if no warning or error is logged, every step has run
// and every run has ended, the records can be shown, the fight goes the same way without a recorder, and the script has
// had an effect.
//
// All other fighters use "SK_M001_A1". `beforeStep` is called before each step of the script. The trial takes over the
// log's sink and resets it at the end.
TrialReport runSkillTrial(const SkillLibrary& library, const std::string& script,
                          const Callback<void(const ActionEnv&)>& beforeStep = {});

// Returns the "events" of a row of "SkillAnima": the blows, and a sound that begins shortly before a blow. Blows in
// quick succession share one sound.
Value makeAnimaEvents(const TrialReport::Move& move, const std::string& sound);

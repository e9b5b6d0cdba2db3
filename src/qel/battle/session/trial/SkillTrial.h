#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "foundation/Value.h"

class ActionEnv;
class SkillLibrary;

// What the trial of one script found.
struct TrialReport {
  // What the owner's figure does in one action of the script.
  struct Move {
    std::string clip;
    std::vector<int> blows;  // frames of the clip
  };

  std::set<std::string> problems;  // none when it passed
  // What the battle scene must know to show it: displays of buffs, text keys, and moves by their id in "SkillAnima".
  std::set<std::string> buffs, bubbles;
  std::map<std::string, Move> moves;
};

// Puts a script through fights in which all happens that a script can answer to: on both sides, in real time and in
// turns, and on fields that are nearly empty. It passes when nothing is logged, every step has run and every run ended,
// the records can be shown, a recorder changes nothing, and the script has left a trace.
//
// Everybody else fights with "SK_M001_A1". `beforeStep` is called within each step of the script. Takes the log's sink.
TrialReport runSkillTrial(const SkillLibrary& library, const std::string& script,
                          const Callback<void(const ActionEnv&)>& beforeStep = {});

// The "events" of a row of "SkillAnima": each blow, with the sound before it.
Value makeAnimaEvents(const TrialReport::Move& move, const std::string& sound);

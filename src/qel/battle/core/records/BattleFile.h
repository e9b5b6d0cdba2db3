#pragma once

#include <string>
#include <vector>

#include "qel/battle/core/BattleSetup.h"

class BattleRecorder;
class BattleSimulator;
class SkillLibrary;

// A battle as a text file: a first line "# ..." that says what it is about, then the players, their operations, and how
// the battle went. Fought again, it must go the same way on every machine and build.
struct BattleFile {
  static constexpr int kFramesBetweenCheckpoints = 100;

  // The state at a frame: a checksum of everything, one of all records since the last checkpoint, and the numbers that
  // help people to find a difference.
  struct Checkpoint {
    int frame = 0;
    std::string checksum, told;
    std::map<std::string, std::map<std::string, double>> objects;  // "left.2": {"hp": 300}

    template <class Self, class Visitor>
    static void visitFields(Self& self, Visitor&& visit) {
      visit("frame", self.frame, kRequired);
      visit("checksum", self.checksum, kRequired);
      visit("told", self.told, kRequired);
      visit("objects", self.objects, kRequired);
    }
  };

  std::string comment;
  BattleSetup setup;
  Value inputs;
  std::vector<Checkpoint> course;

  // Reads a battle file. `problem` has to be empty before. It stays so if the text is a battle file, otherwise it says
  // what is wrong.
  static BattleFile read(std::string_view text, std::string& problem);
  std::string write() const;

  // Fights the battle, and keeps how it went in `course`.
  void record(const SkillLibrary& library);
  // Fights the battle again. Returns the first difference from `course`, such as "frame 400: left.2 hp is 310, was
  // 300", or "" if there is none.
  std::string compare(const SkillLibrary& library) const;

 private:
  static Checkpoint takeCheckpoint(const BattleSimulator& simulator, const BattleRecorder& recorder, int lastFrame);
  template <class F>
  void play(const SkillLibrary& library, F&& atCheckpoint) const;
};

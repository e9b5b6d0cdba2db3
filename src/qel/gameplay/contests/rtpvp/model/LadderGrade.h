#pragma once

#include <string>

#include "qel/rules/ladder/LadderStanding.h"

// A grade of the ladder, with its record of "RTPKGrade" and a player's score, which goes on from grade to grade. Ids
// rise with the grade, from 1.
class LadderGrade {
 public:
  LadderGrade() = default;
  explicit LadderGrade(int gradeId) { synchronize({.grade = gradeId}); }

  void synchronize(const LadderStanding& standing);

  // Returns the grade's id, or 0 before the server has told it.
  int getGradeId() const { return _gradeId; }
  int64_t getScore() const { return _score; }
  const Value& getConfig() const { return _config; }
  // True if screens show score and rank in this grade, instead of a bar that fills.
  bool isScoreTypeGrade() const;

  // Returns "" if the grade has no record.
  std::string getName() const;
  // The tier, and the step within the tier.
  int getGradeType() const { return _config["GradeType"].asInt32(); }
  int getGradekOrder() const { return _config["GradekOrder"].asInt32(); }
  int64_t getScoreLow() const { return _config["ScoreLow"].asInt(); }
  int64_t getScoreHigh() const { return _config["ScoreHigh"].asInt(); }
  std::string getGradePic() const { return _config["GradePic"].asText(); }
  int getUpgradeWin() const { return _config["UpgradeWin"].asInt32(); }
  int getUpgradeMatch() const { return _config["UpgradeMatch"].asInt32(); }

  // How much of the grade the score has climbed: from 0 to 1, and as a text such as "80/100".
  float getProgress(int64_t score) const;
  std::string getProgressText() const;

 private:
  int _gradeId = 0;
  int64_t _score = 0;
  Value _config;
};

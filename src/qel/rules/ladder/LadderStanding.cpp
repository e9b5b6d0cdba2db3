/*
 * Moves a player's grade and score after each match, by the ladder's tables. The challenge state
 * decides how a result counts: during kPromote, win and lose pass it to playSeries, otherwise they
 * change the score. kKeepGrade records that a loss has already stopped the score at ScoreLow.
 */
#include "qel/rules/ladder/LadderStanding.h"

#include <algorithm>

#include "database/DataReader.h"

namespace {

int64_t scoreRule(const char* name) { return DataReader::getConfigValue("RTPK_Score")[name].asInt(); }
bool isHighestGrade(int grade) { return grade >= DataReader::getConfigValue("RTPK_HighestGrade").asInt(); }

}  // namespace

LadderStanding LadderStanding::fromValue(const Value& data) {
  return {.grade = data["grade"].asInt32(1),
          .score = data["score"].asInt(),
          .state = static_cast<kLadderChallengeStatus>(data["challengeState"].asInt32()),
          .series = data["promoteHistory"].isList() ? data["promoteHistory"] : Value::list(),
          .wins = data["win"].asInt(),
          .matches = data["matches"].asInt(),
          .streak = data["winStreak"].asInt()};
}

Value LadderStanding::toValue() const {
  return Value::map({{"grade", grade},
                     {"score", score},
                     {"challengeState", state},
                     {"promoteHistory", series},
                     {"win", wins},
                     {"matches", matches},
                     {"winStreak", streak}});
}

const Value& LadderStanding::getConfig() const {
  return DataReader::requireRecordById("RTPKGrade", std::to_string(grade));
}

void LadderStanding::win() {
  // The streak grows before the score rule is chosen, so with a `streakFrom` of 3 the third win in
  // a row already earns `streakWin`.
  ++matches, ++wins, ++streak;
  if (state == kLadderChallengeStatus::kPromote) return playSeries(true);
  // A win ends kKeepGrade, so the next fall to ScoreLow is stopped again before it costs the
  // grade.
  state = kLadderChallengeStatus::kNormal;
  score += scoreRule(streak >= scoreRule("streakFrom") ? "streakWin" : "win");
  const int64_t high = getConfig()["ScoreHigh"].asInt();
  if (score < high || isHighestGrade(grade)) return;
  if (getConfig()["UpgradeMatch"].asInt() == 0) {
    ++grade;
    return;
  }
  // Points beyond ScoreHigh are cut off before a series, whereas a direct rise above keeps them.
  score = high;
  state = kLadderChallengeStatus::kPromote;
}

void LadderStanding::lose() {
  ++matches;
  streak = 0;
  if (state == kLadderChallengeStatus::kPromote) return playSeries(false);
  const int64_t low = getConfig()["ScoreLow"].asInt();
  score -= scoreRule("loss");
  if (score > low) return;
  if (isHighestGrade(grade)) {
    // The score isn't stopped in the highest grade. Reaching ScoreLow exactly keeps the grade, and
    // falling below it costs the grade at once.
    if (score < low) --grade;
  } else if (state == kLadderChallengeStatus::kKeepGrade && grade > 1) {
    // With a ScoreLow of 1000 and a loss of 20, a score of 1010 first stops at 1000. The next loss
    // leads here and leaves 980 in the grade below.
    --grade;
    state = kLadderChallengeStatus::kNormal;
  } else {
    // Grade 1 ends up here on every such loss, since there is no grade below it.
    score = low;
    state = kLadderChallengeStatus::kKeepGrade;
  }
}

void LadderStanding::playSeries(bool hasWon) {
  series.add(hasWon ? 1 : 0);
  const int64_t won = std::ranges::count(series.items(), Value(1)), lost = std::ssize(series) - won;
  // The series ends as soon as it is decided. With an UpgradeMatch of 5 and an UpgradeWin of 3,
  // the third win raises the grade, and the third loss ends the series because 3 > 5 - 3.
  const int64_t needed = getConfig()["UpgradeWin"].asInt();
  if (won >= needed)
    ++grade;
  else if (lost > getConfig()["UpgradeMatch"].asInt() - needed)
    score -= scoreRule("lostSeries");
  else
    return;
  series = Value::list();
  state = kLadderChallengeStatus::kNormal;
}

LadderStanding LadderStanding::forNextSeason() const {
  LadderStanding next{.grade = std::max(1, grade - DataReader::getConfigValue("RTPK_SeasonDrop").asInt32())};
  // The new grade must be set first, as getConfig looks up the row by it.
  next.score = next.getConfig()["ScoreLow"].asInt();
  return next;
}

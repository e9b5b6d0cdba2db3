/*
 * Turns a round's synchronized data into answers on its result and its rewards. synchronize()
 * stores the round and the player's share side by side, and the other methods read them, joined
 * with the config record found by the round's id.
 */
#include "qel/gameplay/contests/pageant/model/BeautyPageantRound.h"

#include <algorithm>

#include "foundation/Lots.h"
#include "qel/base/config/ConfigReader.h"

void BeautyPageantRound::synchronize(const Value& data, const Value& share) {
  _id = data["id"].asText();
  _times = {data["startTime"].asInt(), data["voteTime"].asInt(), data["sleepTime"].asInt(), data["overTime"].asInt()};
  for (size_t i = 0; i < _players.size(); ++i) _players[i].synchronize(data["sides"][i]);
  _winner = data["winner"].asInt32();
  _share = share;
}

const Value& BeautyPageantRound::getConfig() const { return ConfigReader::getRecordById("FlowerRound", _id); }

BeautyPageantPKResult BeautyPageantRound::getPlayerResult(std::string_view heroId) const {
  // A winner of 0 means undecided. After that, any heroine but the winner counts as the loser.
  if (_winner == 0 || heroId.empty()) return BeautyPageantPKResult::kDefault;
  return getPlayerBySideId(_winner).getHeroId() == heroId ? BeautyPageantPKResult::kWin : BeautyPageantPKResult::kLose;
}

std::string BeautyPageantRound::getRandomBubbleId() const {
  return Lots::pick(ConfigReader::getConfigValue("Flower101_Bubbles").items()).asText();
}

bool BeautyPageantRound::isStepTaken(int64_t step) const {
  return std::ranges::count(_share["taken"].items(), Value(step)) > 0;
}

bool BeautyPageantRound::hasScoreReward() const {
  int64_t number = 0;
  // Taken steps are passed over. With steps at 100 and 300, a score of 150 and step 1 taken,
  // nothing waits.
  for (const Value& step : getConfig()["Steps"].items())
    if (!isStepTaken(++number) && getScore() >= step["score"].asInt()) return true;
  return false;
}

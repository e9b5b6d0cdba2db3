#include "server/battle/ComputerMood.h"

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/battle/core/players/BattlePlayer.h"

namespace {

constexpr int kHopelessAgainst = 4;
constexpr int kHesitatesMs = 2500;

// Takes a frame off the time that is left. Returns true if the time has run out just now.
bool runsOut(int& leftMs, int frameMs) {
  if (leftMs <= 0) return false;
  leftMs -= frameMs;
  return leftMs <= 0;
}

}  // namespace

void ComputerMood::step(int frameMs) {
  const int own = _own.getFightersInCellsOrder().size(), rival = _rival.getFightersInCellsOrder().size();
  const bool hasLostOne = own < std::exchange(_ownCount, own), hasBeatenOne = rival < std::exchange(_rivalCount, rival);
  if (hasLostOne && isAlone() &&
      _random.random(100) <= DataReader::getConfigValue("RealTimeFight_GiveUpChance").asInt())
    _givesUpInMs = kHesitatesMs;
  if ((hasLostOne || hasBeatenOne) && _random.random(3) == 1) show(hasLostOne ? "sad" : "glad");
  if (runsOut(_answersInMs, frameMs)) show(_ownCount < _rivalCount ? "sad" : "glad");
  if (runsOut(_givesUpInMs, frameMs)) _acts.giveUp();
}

void ComputerMood::answer() { _answersInMs = static_cast<int>(_random.random(1000, 2500)); }

void ComputerMood::show(const char* feeling) {
  _acts.showEmoji(Lots::pick(DataReader::getConfigValue("RealTimeFight_Moods")[feeling].items(), _random));
}

// True if the computer has one fighter left and no substitute, against many.
bool ComputerMood::isAlone() const {
  const HeroCardManager& substitutes = _own.getHeroCardManager();
  for (int slot = 1; slot <= HeroCardManager::getWindowSize(); ++slot)
    if (substitutes.getCardInWindow(slot)) return false;
  return _ownCount == 1 && _rivalCount >= kHopelessAgainst;
}

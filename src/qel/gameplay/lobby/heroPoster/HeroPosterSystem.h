#pragma once

#include <optional>
#include <vector>

#include "engine/Geometry.h"
#include "qel/gameplay/lobby/heroPoster/HeroPoster.h"
#include "vosk/Actor.h"

class HeroLookups;
class HeroPosterService;

// The hero on the home screen: who it is, where he stands and what he says ("MainCharacter").
class HeroPosterSystem : public Actor {
 public:
  const HeroPoster& getHeroPoster() const { return _poster; }
  void synchronize(const Value& data) { _poster.synchronize(data); }
  void syncDiff(std::string_view, const Value& data) override { synchronize(data); }

  // Until the player chooses, the one whose record has no `Condition`, in his own model.
  std::string getCurrentHeroID() const;
  std::string getCurrentBattleModel() const;
  struct Choice {
    std::string heroId;
    bool unlock = false;
  };
  // The heroes that may be shown now, in their order.
  std::vector<Choice> getShowList() const;

  // True until it has been asked with `change`.
  bool checkFirstGetHome(bool change);
  // His voice line for this time of day; empty when there is none.
  static std::string checkTimeInSpace(std::string_view heroId);
  static const Value& getHeroTImerById(std::string_view heroId);
  // Always those of his own model; indexes count from 1.
  int getCurrentHeroWordsCount() const;
  std::string getCurrentHeroCv(int index) const;
  std::string getCurrentHeroWords(int index) const;

  // On the screen of the choice.
  Vec2 getHeroUnlockPosById(std::string_view heroId, std::string_view modelId) const;
  Vec2 getHeroLockPosById(std::string_view heroId, std::string_view modelId) const;
  float getHeroChooseScaleById(std::string_view heroId, std::string_view modelId) const;
  std::optional<Vec2> getHeroLittlePicPosById(std::string_view heroId, std::string_view modelId) const;
  static const Value& getPhotoCfg(std::string_view heroId, std::string_view battleModel);
  // On the home screen; by the skin that he wears, not the chosen one.
  std::pair<Vec2, float> getCurrentHeroPosAndScale(bool isSpine) const;

  void requestSetNewHomePoster(std::string_view heroId, std::string_view skinId = {});

 private:
  const Value& getDisplay(std::string_view heroId, std::string_view modelId) const;

  Inject<HeroPosterService> _service{this};
  Inject<HeroLookups> _heroLookups{this};
  HeroPoster _poster;
  bool _hasBeenHome = false;
};

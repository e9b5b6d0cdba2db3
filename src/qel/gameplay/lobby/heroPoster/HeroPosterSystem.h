#pragma once

#include <optional>
#include <vector>

#include "engine/Geometry.h"
#include "qel/gameplay/lobby/heroPoster/HeroPoster.h"
#include "vosk/Actor.h"

class HeroLookups;
class HeroPosterService;

// The hero on the home screen: which one it is, where they stand and what they say, from the table "MainCharacter".
class HeroPosterSystem : public Actor {
 public:
  const HeroPoster& getHeroPoster() const { return _poster; }
  void synchronize(const Value& data) { _poster.synchronize(data); }
  void syncDiff(std::string_view, const Value& data) override { synchronize(data); }

  // Return the chosen hero and look. Until the player has chosen, that is the first hero in the table without a
  // `Condition`, in the hero's usual look.
  std::string getCurrentHeroID() const;
  std::string getCurrentBattleModel() const;
  struct Choice {
    std::string heroId;
    bool unlock = false;
  };
  // Returns the heroes that the choice shows, sorted by the table's column `Order`. `unlock` tells whether the player
  // may choose them.
  std::vector<Choice> getShowList() const;

  // Returns true until it has been called with `change` set, so that the hero greets the player only once.
  bool checkFirstGetHome(bool change);
  // Returns the voice line that the hero says at this time of day, or "" if there is none.
  static std::string checkTimeInSpace(std::string_view heroId);
  static const Value& getHeroTImerById(std::string_view heroId);
  // The lines that the hero says when tapped. They are the same for all looks. `index` counts from 1.
  int getCurrentHeroWordsCount() const;
  std::string getCurrentHeroCv(int index) const;
  std::string getCurrentHeroWords(int index) const;

  // Where the figure stands and how large it is on the screen of the choice, for unlocked and locked heroes.
  Vec2 getHeroUnlockPosById(std::string_view heroId, std::string_view modelId) const;
  Vec2 getHeroLockPosById(std::string_view heroId, std::string_view modelId) const;
  float getHeroChooseScaleById(std::string_view heroId, std::string_view modelId) const;
  // Returns where the hero's small picture stands, or std::nullopt if the table "MainCharacter" doesn't say.
  std::optional<Vec2> getHeroLittlePicPosById(std::string_view heroId, std::string_view modelId) const;
  // Returns the hero's settings for this look, or the general ones if the table has none for it.
  static const Value& getPhotoCfg(std::string_view heroId, std::string_view battleModel);
  // Returns the place and scale of the hero on the home screen. They are those of the look that the hero wears in
  // battle, not of the look chosen for the home screen.
  std::pair<Vec2, float> getCurrentHeroPosAndScale(bool isSpine) const;

  void requestSetNewHomePoster(std::string_view heroId, std::string_view skinId = {});

 private:
  const Value& getDisplay(std::string_view heroId, std::string_view modelId) const;

  Inject<HeroPosterService> _service{this};
  Inject<HeroLookups> _heroLookups{this};
  HeroPoster _poster;
  bool _hasBeenHome = false;
};

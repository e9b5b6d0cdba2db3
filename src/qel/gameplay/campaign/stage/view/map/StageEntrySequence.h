#pragma once

#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"
#include "vosk/PopupDelegate.h"

class DevelopSystem;
class HeroPresents;
class MapNews;
class RechargePrompts;

// What the player is shown whenever they come to the map, one thing after the other: the passed map, their new level, a
// new feature, the hero present, the new map, an offer, the turn to a map that has opened, and the album of heroines.
class StageEntrySequence : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  // Starts the sequence, unless an earlier one is still under way.
  void setBlockCoroutine(const Value& data);

 protected:
  void userInject() override;

 private:
  // A step of the sequence. It returns true if the sequence has to wait for it.
  using Step = bool (StageEntrySequence::*)();
  bool showAllPass();
  bool showLevelUp();
  bool showNewSystem();
  bool showHeroPresent();
  bool showNewMap();
  bool showOffers();
  bool turnToNewMap();
  bool showBeautyGuide();

  void goOn();
  PopupDelegate goOnAfterwards();

  Inject<HeroPresents> _heroPresents{this};
  Inject<MapNews> _mapNews{this};
  Inject<DevelopSystem> _developSystem{this};
  RechargePrompts* _prompts = nullptr;
  std::optional<size_t> _nextStep;
  Value _data;
};

#pragma once

#include "vosk/Actor.h"

class ArtifactSystem;
class HeroRedPoints;
class SectSystem;

// A red dot on the home screen says: here is something to take now, without paying. These speak there for features
// whose own screens also point at what could be bought or raised.

// Somebody can join.
class HomeHeroGifts : public Actor {
 public:
  bool hasRedPoint() override;

 private:
  Inject<HeroRedPoints> _redPoints{this};
};

class HomeArtifactGifts : public Actor {
 public:
  bool hasRedPoint() override;

 private:
  Inject<ArtifactSystem> _artifactSystem{this};
};

class HomeSectGifts : public Actor {
 public:
  bool hasRedPoint() override;

 private:
  Inject<SectSystem> _sectSystem{this};
};

#include "qel/gameplay/lobby/home/controller/HomeGifts.h"

#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/sect/controller/SectSystem.h"

bool HomeHeroGifts::hasRedPoint() { return _redPoints->getIsCanComposeState(); }

bool HomeArtifactGifts::hasRedPoint() {
  return _artifactSystem->hasLogRedPoint() || _artifactSystem->hasTourRedPoint();
}

bool HomeSectGifts::hasRedPoint() { return _sectSystem->hasBoxReady(); }

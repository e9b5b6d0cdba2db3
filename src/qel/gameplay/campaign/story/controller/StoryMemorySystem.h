#pragma once

#include "vosk/Actor.h"

// Tells the story director who the player is, and keeps in the player's custom data which stories they have seen and
// which guides they have done.
class StoryMemorySystem : public Actor {
 protected:
  void userInject() override;
};

#pragma once

#include "vosk/Actor.h"

// Tells the story director who the player is, and keeps in his custom data which stories he has seen and which
// guides he has done.
class StoryMemorySystem : public Actor {
 protected:
  void userInject() override;
};

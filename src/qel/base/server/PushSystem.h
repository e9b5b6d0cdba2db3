#pragma once

#include "vosk/Actor.h"

class GameContext;

// Lets all Systems that their modules name with `.pushes<X>()` add their push handlers.
class PushSystem : public Actor {
 public:
  // Call it once the Systems have the player's data. Pushes that came earlier are handled now.
  void listen();

 private:
  Inject<GameContext> _context{this};
  bool _isListening = false;
};

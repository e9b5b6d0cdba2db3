#pragma once

#include "vosk/Actor.h"

class GameContext;

// Sets up the push handlers of all Systems that name themselves in their module (`.pushes<X>()`).
class PushSystem : public Actor {
 public:
  // Once the player's data are there. Pushes that came earlier follow now.
  void listen();

 private:
  Inject<GameContext> _context{this};
  bool _isListening = false;
};

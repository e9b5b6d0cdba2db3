#pragma once

#include "vosk/GameContext.h"

// The context of this game: it builds views from layouts, loads the start-up modules and provides the connection to the
// server.
class QelGameContext : public GameContext {
 public:
  using GameContext::GameContext;

  void startup() override;
  void shutdown() override;
};

#pragma once

#include "vosk/GameContext.h"

// Composes this game: its views, its start-up modules and its connection to the server.
class QelGameContext : public GameContext {
 public:
  using GameContext::GameContext;

  void startup() override;
  void shutdown() override;
};

#pragma once

#include "qel/battle/core/guide/GuideBattleBuilder.h"
#include "qel/utils/Guide.h"
#include "vosk/Command.h"

// The battle before the first login: a minute against the hero Tamsel on a bridge. It explains energy and cards, and
// ends with a story.
class Prologue : public GuideProgram {
 public:
  GuideTask main(GuideBattleBuilder& battle) override;
};

class BeginPrologueCommand : public Command {
 public:
  void execute(const Event& event) override;
};

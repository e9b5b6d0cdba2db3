#pragma once

#include <string>

#include "engine/stage/Stage.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "tests/qel/gameplay/events/miniGame/ArcadePlayer.h"
#include "tests/support/PlayingTest.h"
#include "vosk/Mediator.h"

// Plays the arcade's games as the veteran. While `playFor` or `playToTheEnd` runs, the server's clock goes on with the
// game's.
class ArcadeTest : public PlayingTest {
 protected:
  enum Hands { kIdle, kPlaying };

  ArcadeTest() : PlayingTest(kVeteran) {}

  template <class Screen>
  Screen& topScreen() {
    return dynamic_cast<Screen&>(*scene().getViewMediator(scene().getTopView()));
  }
  MiniGameSystem& arcade() { return system<MiniGameSystem>(); }

  void enterGame(const std::string& card) {
    open("miniGameView");
    tapAndWait("cards." + card);
    step(1);
  }

  // Lets the game go on for this many seconds, or until a popup opens. With `kIdle`, nobody touches it meanwhile.
  void playFor(int seconds, Hands hands) {
    playWhile([&, frames = seconds * 30]() mutable { return --frames >= 0; }, hands);
  }
  template <class Condition>
  void playWhile(Condition goesOn, Hands hands = kPlaying) {
    for (int frame = 1; !scene().getPopupViewAtIndex(-1) && goesOn(); ++frame) {
      if (hands == kPlaying) gamer.play(&topScreen<Mediator>());
      Stage::step(1.0 / 30);
      if (frame % 30 == 0) server->shiftClock(1);
    }
  }

  void playToTheEnd(Hands hands) {
    playFor(200, hands);
    waitForServer();
    step(2);
  }

  ArcadePlayer gamer;
};

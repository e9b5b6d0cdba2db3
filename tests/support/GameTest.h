#pragma once

#include <gtest/gtest.h>

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/base/game/QelGame.h"
#include "tests/EveryTest.h"
#include "vosk/Injector.h"

class BaseSceneMediator;

// Plays the game without a window: the whole game, with its own time, in the main scene. A player who is
// logged in at the sample server is in PlayingTest.h.
//
//   TEST_F(GameTest, ClaimingAMailPutsItsItemsIntoTheBag) {
//     open("mailView");
//     tap("main.list.0.btn_claim");
//     EXPECT_EQ(toast(), "Claimed");
//   }
//
// A path names a node of the top view (or any other on the stage) by names and numbers: "main.list.0". A
// test fails when the game logs an error on the way; `expectError` takes one that should come.
class GameTest : public testing::Test {
 protected:
  explicit GameTest(Size window = {1136, 640});
  ~GameTest() override;
  void TearDown() override;

  // Another window: narrow, wide, with a notch. Starts the game anew.
  void restart(Size window, Insets safeInsets = {});

  // A registered view with the data that it would get from whoever opens it; as a popup if it is one.
  void open(std::string_view viewName, const Value& data = {});
  // What the last view that `open` showed as a popup was closed with; nothing while it is open.
  const Value& getCloseData() const { return _closeData; }

  // What opens by itself on the home screen stays away until a test asks for it.
  void allowHomePopups();

  // A view of the test's own.
  template <class Mediator>
  void addView(std::string_view viewName, std::string_view layout = {}) {
    mapView(viewName, layout, [] { return Ref<Object>(make<Mediator>()); });
  }

  // What a player does. Each waits until the screen is at rest again.
  void tap(std::string_view path);
  // As people do it in a window: the second click follows 0.17 s after the first, whatever lies there by then.
  void doubleClick(Vec2 place);
  void type(std::string_view path, std::string_view text);
  void pressBack();
  void step(double seconds);
  void waitUntilAtRest();

  // What a player sees.
  Node& node(std::string_view path) const;
  std::string text(std::string_view path) const;
  bool isShown(std::string_view path) const;
  // The popup or screen on top.
  std::string topView() const;
  // The text of the tip on show; "" when there is none.
  std::string toast() const;
  // All that stands on the stage, for the message of an expectation.
  std::string screen() const;
  // Into the build folder: shots/<test>.png, or with a name of its own.
  void takePicture(std::string_view name = {}) const;

  template <class T>
  T& system() const {
    Ref<T> found = game().getInjector()->template getInstance<T>();
    if (!found) throw std::logic_error("no module brings " + std::string(className<T>()));
    return *found;
  }
  QelGame& game() const { return *_game; }
  BaseSceneMediator& scene() const;
  void dispatch(const Event& event) { game().dispatch(event); }
  // What the game warned of since the last call: missing nodes, texts and pictures, refused requests.
  std::vector<std::string> takeComplaints() { return std::exchange(_complaints, {}); }

 private:
  void mapView(std::string_view viewName, std::string_view layout, Injector::Maker mediator);
  void start(Size window, Insets safeInsets);
  void stop();
  void begin();
  void end();
  void onRequestFailed(const Event& event);

  Ref<QelGame> _game;
  bool _hasHomePopups = false;
  Value _closeData;
  std::string _log;
  std::vector<std::string> _complaints;
};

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

// Runs the whole game without a window, in the main scene. Time passes only as the test steps it. `PlayingTest` adds a
// player who is logged in to the sample server.
//
//   TEST_F(GameTest, ClaimingAMailPutsItsItemsIntoTheBag) {
//     open("mailView");
//     tap("main.list.0.btn_claim");
//     EXPECT_EQ(toast(), "Claimed");
//   }
//
// A path names a node by names and numbers, such as "main.list.0". The view on top is searched first, then the whole
// stage. A test fails if the game logs an error; `expectError` names one that has to come.
class GameTest : public testing::Test {
 protected:
  explicit GameTest(Size window = {1136, 640});
  ~GameTest() override;
  void TearDown() override;

  // Starts the game anew in another window, such as a narrow one, a wide one or one with a notch.
  void restart(Size window, Insets safeInsets = {});

  // Opens a registered view, as a popup if it is one. `data` is what the game would pass to the view.
  void open(std::string_view viewName, const Value& data = {});
  // Returns the data that the popup which `open` showed last was closed with, or `Value()` while it is open.
  const Value& getCloseData() const { return _closeData; }

  // Lets popups open by themselves on the home screen. Tests begin without them.
  void allowHomePopups();

  // Registers a view that only this test has.
  template <class Mediator>
  void addView(std::string_view viewName, std::string_view layout = {}) {
    mapView(viewName, layout, [] { return Ref<Object>(make<Mediator>()); });
  }

  // What a player does, and how time passes. All but `step` return once the screen is at rest.
  void tap(std::string_view path);
  // Clicks twice as people do with a mouse. The second click follows 0.17 s after the first and hits whatever lies
  // there by then.
  void doubleClick(Vec2 place);
  void type(std::string_view path, std::string_view text);
  void pressBack();
  void step(double seconds);
  void waitUntilAtRest();

  // What a player sees.
  Node& node(std::string_view path) const;
  std::string text(std::string_view path) const;
  bool isShown(std::string_view path) const;
  // Returns the name of the last popup, or that of the screen if there is no popup.
  std::string topView() const;
  // Returns the text of the toast on show, or "" if there is none.
  std::string toast() const;
  // Returns a description of all nodes of the scene, also of hidden ones, for the message of an expectation.
  std::string screen() const;
  // Saves a screenshot in the build folder as shots/<name>.png. Without a name it gets that of the test.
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
  // Returns the game's warnings and refused requests since the last call. Warnings tell of missing nodes, texts and
  // pictures.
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

#pragma once

#include <gtest/gtest.h>

#include <string>
#include <string_view>

#include "engine/Node.h"
#include "foundation/Value.h"
#include "qel/base/game/QelGame.h"
#include "tests/support/TestServer.h"
#include "vosk/Injector.h"

class BaseSceneMediator;

// Plays the game without a window: the whole game against the sample server, with its own time, in the
// main scene.
//
//   TEST_F(GameTest, ClaimingAMailPutsItsItemsIntoTheBag) {
//     open("mailView");
//     tap("main.list.0.btn_claim");
//     EXPECT_EQ(toast(), "Claimed");
//     EXPECT_EQ(server.asked(10411)["params"]["mailId"].asText(), "1");
//   }
//
// A path names a node of the top view (or any other on the stage) by names and numbers: "main.list.0". A
// test fails when the game traps an error on the way; `expectError` takes one that should come.
class GameTest : public testing::Test {
 protected:
  GameTest();
  ~GameTest() override;
  void TearDown() override;

  // Before anything else: what the player has beside what every new player has, by path in its record.
  // `havePlayer({{"level", 30}, {"bag.items.IR_Gold.count", 500}})`
  void havePlayer(std::initializer_list<Value::Entry> fields) { _fields = fields; }
  // The same for the window: narrow, wide, with a notch.
  void haveWindow(Size size, Insets safeInsets = {}) { _window = size, _safeInsets = safeInsets; }

  // A registered view with the data that it would get from whoever opens it; as a popup if it is one.
  void open(std::string_view viewName, const Value& data = {});
  // What the last view that `open` showed as a popup was closed with; nothing while it is open.
  const Value& getCloseData() const { return _closeData; }

  // What the server was asked, and how it answers: TestServer.h.
  TestServer server;

  // A view of the test's own.
  template <class Mediator>
  void addView(std::string_view viewName, std::string_view layout = {}) {
    mapView(viewName, layout, [] { return Ref<Object>(make<Mediator>()); });
  }

  // What a player does. Each waits until the screen is at rest again.
  void tap(std::string_view path);
  void type(std::string_view path, std::string_view text);
  void pressBack();
  void step(double seconds);
  void waitUntilAtRest();

  // What a player sees.
  Node& node(std::string_view path);
  std::string text(std::string_view path);
  bool isShown(std::string_view path);
  // The popup or screen on top.
  std::string topView();
  // The text of the tip on show; "" when there is none.
  std::string toast();
  // All that stands on the stage, for the message of an expectation.
  std::string screen();
  // Into the build folder: shots/<test>.png, or with a name of its own.
  void takePicture(std::string_view name = {});

  template <class T>
  T& system() {
    Ref<T> found = game().getInjector()->template getInstance<T>();
    if (!found) throw std::logic_error("no module brings " + std::string(className<T>()));
    return *found;
  }
  // The game starts when it is first needed.
  QelGame& game();
  BaseSceneMediator& scene();
  // The player's record on the server.
  Record& player();
  void dispatch(const Event& event) { game().dispatch(event); }
  // What the game warned of since the last call: missing nodes, texts and pictures, refused requests.
  std::vector<std::string> takeComplaints() { return std::exchange(_complaints, {}); }
  // The game may trap an error that says this.
  void expectError(std::string_view part) { _expectedErrors.emplace_back(part); }

 private:
  void mapView(std::string_view viewName, std::string_view layout, Injector::Maker mediator);
  void start();
  void stop();
  void begin();
  void logIn();
  void end();
  void onRequestFailed(const Event& event);

  std::vector<Value::Entry> _fields;
  Size _window{1136, 640};
  Insets _safeInsets;
  Ref<QelGame> _game;
  Value _access;
  Value _closeData;
  std::vector<std::string> _expectedErrors;
  std::string _log;
  std::vector<std::string> _complaints;
};

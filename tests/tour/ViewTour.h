#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "foundation/Value.h"

class BaseSceneMediator;
class GameServer;
class QelGame;

// The veteran goes through the registered views, with the samples of tests/everything/, on a stage that draws into
// memory and a server of its own. For tools/screens and bench_views; run from the source folder.
class ViewTour {
 public:
  explicit ViewTour(Size window);
  ~ViewTour();

  // Those whose own or whose module's name has one of the words; all without any.
  static std::vector<std::string_view> findViews(const std::vector<std::string>& words);

  // On the home screen, with nothing open.
  void goHome();
  Value makeSample(std::string_view view) const;
  // Until the frame in which it is first drawn.
  void open(std::string_view view, const Value& data);
  // Until the server has answered and all stands.
  void letSettle(double seconds);
  // A screen that greets the veteran with a popup shows itself.
  void closeGreetings();
  // Where the tabs in sight are, from the top.
  static std::vector<Vec2> findTabs();
  // False when no tab is there any more.
  static bool tapTab(Vec2 place);
  // Nobody touches anything for over a minute.
  void rest();

  QelGame& getGame() const { return *_game; }

 private:
  void step();
  Ref<BaseSceneMediator> getScene() const;

  Ref<GameServer> _server;
  Ref<QelGame> _game;
};

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "foundation/Value.h"

class BaseSceneMediator;
class GameServer;
class QelGame;

// Leads the veteran through the registered views, with the samples of tests/everything/, on a stage that draws into
// memory and with a server of its own. For tools/screens and bench_views. Has to run in the source folder.
class ViewTour {
 public:
  explicit ViewTour(Size window);
  ~ViewTour();

  // Returns the views whose names hold one of the words, and all views of a module that is called like one. Returns all
  // views if there are no words.
  static std::vector<std::string_view> findViews(const std::vector<std::string>& words);

  // Goes to the home screen, with nothing open over it.
  void goHome();
  Value makeSample(std::string_view view) const;
  // Opens the view. Returns after the frame in which it was first drawn.
  void open(std::string_view view, const Value& data);
  // Waits until the server has answered and the screen is at rest, and then for this time.
  void letSettle(double seconds);
  // Closes the popups with which a screen greets the veteran, so that the screen itself can be seen.
  void closeGreetings();
  // Returns the places of the tabs in sight, from top to bottom.
  static std::vector<Vec2> findTabs();
  // Taps the tab at this place. Returns false if there is none any more.
  static bool tapTab(Vec2 place);
  // Lets over a minute pass without a touch.
  void rest();

  QelGame& getGame() const { return *_game; }

 private:
  void step();
  Ref<BaseSceneMediator> getScene() const;

  Ref<GameServer> _server;
  Ref<QelGame> _game;
};

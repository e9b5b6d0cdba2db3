#include "tests/tour/ViewTour.h"

#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <optional>

#include "engine/files/Files.h"
#include "engine/net/Network.h"
#include "engine/stage/Stage.h"
#include "foundation/Clock.h"
#include "host/App.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/game/QelGame.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/launch/login/controller/DirectLogin.h"
#include "server/core/Accounts.h"
#include "server/core/GameServer.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"
#include "tests/everything/ViewSamples.h"

namespace {

constexpr double kTourFrameSeconds = 1 / 30.0;
constexpr int kMostFramesToWait = 600;

// Collects the places of the tabs that can be tapped. A tab has a node "dark", its look while another one is chosen.
void collectTabs(Node& node, std::vector<Vec2>& places) {
  if (!node.isVisible()) return;
  if (node.isTouchEnabled() && node.getChildByName("dark")) {
    const Vec2 middle = node.convertToWorldSpace({node.getWidth() / 2, node.getHeight() / 2});
    if (Stage::findTouchTarget(middle) == &node) places.push_back(middle);
  }
  for (const Ref<Node>& child : node.getChildren()) collectTabs(*child, places);
}

}  // namespace

ViewTour::ViewTour(Size window) {
  Files::setRoots("assets",
                  (std::filesystem::temp_directory_path() / ("qel-tour." + std::to_string(getpid()))).string());
  Clock::setManual(true);
  Stage::open({StageBack::kMemory, static_cast<int>(window.width), static_cast<int>(window.height)});
  _server = make<GameServer>(GameServerOptions{.database = ":memory:"});
  Townsfolk::moveIn(*_server);
  _server->start();
  app::setPkgConfig("captainUrl", _server->getWebUrl());
  _game = make<QelGame>(kAllModules);
  _game->startup();
  GameConfigs::set("noHomePopups", true);
  for (const char* module : {"gameplay", "battle"}) _game->getContext()->loadModuleByName(module);

  const Accounts::Access access = Accounts::letIn(*_server, Shares::kVeteranAccount);
  std::optional<bool> isIn;
  logInDirectly(*_game->getInjector(), {_server->getAddress(), _server->getGamePort(), access.rid, access.token},
                [&isIn](bool success) { isIn = success; });
  while (!isIn) Network::wait(1), step();
  if (!*isIn) throw std::runtime_error("the server doesn't let the veteran in");
}

ViewTour::~ViewTour() {
  const std::string writable = Files::getWritablePath();
  GameServerAgent::getInstance()->closeConnect();
  Stage::replaceScene(nullptr);
  Stage::step(0);
  _game->dispose();
  _server->stop();
  Stage::close();
  std::filesystem::remove_all(writable);
}

std::vector<std::string_view> ViewTour::findViews(const std::vector<std::string>& words) {
  std::vector<std::string_view> views;
  for (auto module = kAllModules; *module; ++module)
    for (std::string_view view : listViews(**module)) {
      auto isNamed = [&](const std::string& word) { return view.find(word) != view.npos || (*module)->name == word; };
      if (words.empty() || std::ranges::any_of(words, isNamed)) views.push_back(view);
    }
  return views;
}

void ViewTour::goHome() {
  _game->switchToScene("mainScene");
  letSettle(0.1);
}

Value ViewTour::makeSample(std::string_view view) const { return ViewSample::find(view, *_game); }

void ViewTour::open(std::string_view view, const Value& data) {
  _game->openView(view, data);
  auto isLoading = [this] { return !getScene() || (!getScene()->getPopupViewAtIndex(-1) && !getScene()->isAtRest()); };
  for (int frame = 0; frame < kMostFramesToWait && isLoading(); ++frame) step();
  step();
}

void ViewTour::letSettle(double seconds) {
  step();
  for (int frame = 0; frame < kMostFramesToWait; ++frame) {
    const bool isAsking = GameServerAgent::getInstance()->hasOpenRequests();
    if (!isAsking && getScene() && getScene()->isAtRest()) break;
    Network::wait(isAsking ? 1 : 0);
    step();
  }
  // Each frame is drawn, so there are only ten a second.
  for (; seconds > 0; seconds -= 0.1) Stage::step(0.1);
}

void ViewTour::closeGreetings() {
  constexpr int kMostGreetings = 5;
  for (int i = 0; i < kMostGreetings && getScene()->closeTopPopupView(); ++i) letSettle(0.6);
}

std::vector<Vec2> ViewTour::findTabs() {
  std::vector<Vec2> places;
  collectTabs(*Stage::getRunningScene(), places);
  std::ranges::sort(places, {}, [](Vec2 place) { return std::pair(-place.y, place.x); });
  return places;
}

bool ViewTour::tapTab(Vec2 place) {
  if (std::ranges::count(findTabs(), place) == 0) return false;
  Stage::touch(TouchEventType::kBegan, place);
  Stage::touch(TouchEventType::kEnded, place);
  return true;
}

void ViewTour::rest() {
  for (int second = 0; second < 70; ++second) {
    Stage::step(1);
    Network::wait(0);
  }
}

void ViewTour::step() { Stage::step(kTourFrameSeconds); }

Ref<BaseSceneMediator> ViewTour::getScene() const {
  return _game->getInjector()->getInstance<BaseSceneMediator>("activeScene");
}

#include "tests/support/GameTest.h"

#include <unistd.h>

#include <algorithm>
#include <filesystem>

#include "engine/files/Files.h"
#include "engine/files/UserDefaults.h"
#include "engine/nodes/RichText.h"
#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Clock.h"
#include "foundation/ErrorTrap.h"
#include "foundation/EventDispatcher.h"
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/view/ViewEvents.h"
#include "tests/support/EnglishLeft.h"
#include "vosk/ModuleCheck.h"
#include "vosk/ModuleRecord.h"
#include "vosk/View.h"

namespace {

constexpr double kFrameSeconds = 1 / 30.0;
constexpr double kLongestWaitSeconds = 20;

// Returns the text of a label or input field, or the first visible text inside another node. Returns "" if there is
// none.
std::string textOf(const Node& node) {
  if (auto* text = dynamic_cast<const Text*>(&node)) return text->getString();
  if (auto* text = dynamic_cast<const RichText*>(&node)) return text->getPlainText();
  if (auto* field = dynamic_cast<const TextField*>(&node)) return field->getString();
  for (const Ref<Node>& child : node.getChildren())
    if (std::string text = child->isVisible() ? textOf(*child) : ""; !text.empty()) return text;
  return {};
}

}  // namespace

// From here on, time passes only as the test steps it, also while the game starts anew. So each run goes the same way.
GameTest::GameTest(Size window) {
  Clock::setManual(true);
  start(window, {});
}

// Resets the settings that the game keeps on the device, such as the battle speed, so that later tests don't find them.
// Other files that the game has written stay.
GameTest::~GameTest() {
  stop();
  Clock::setManual(false);
  Files::write("userDefaults.json", "{}");
  UserDefaults::reload();
}

void GameTest::TearDown() {
  if (HasFailure()) std::fprintf(stderr, "The game's log:\n%s\n%s", _log.c_str(), screen().c_str());
}

void GameTest::restart(Size window, Insets safeInsets) {
  stop();
  start(window, safeInsets);
}

void GameTest::start(Size window, Insets safeInsets) {
  // This may throw, so it comes before anything is opened.
  checkModules(kAllModules);
  static const std::string writable = BUILD_DIR "/tests/player." + std::to_string(getpid());
  Files::setRoots(SOURCE_DIR "/assets", writable);
  setLogSink([this](LogLevel level, std::string_view line) {
    _log.append(line).append("\n");
    // An error is no complaint, since it fails the test by itself.
    if (level == LogLevel::kWarning) _complaints.emplace_back(line);
  });
  Stage::open({StageBack::kNone, static_cast<int>(window.width), static_cast<int>(window.height)});
  Stage::setSafeInsets(safeInsets);

  app::launch([this](const std::string&) { begin(); }, [this] { end(); });
  _game->switchToScene("mainScene");
  waitUntilAtRest();
}

// Called at the start, and again whenever the game reboots.
void GameTest::begin() {
  _game = make<QelGame>(kAllModules);
  _game->startup();
  GameConfigs::set("noHomePopups", !_hasHomePopups);
  GameConfigs::set("noGuides", true);
  _game->getContext()->getEventDispatcher()->addEventListener(EVT_REQUEST_FAILED, {this, &GameTest::onRequestFailed});
  // Takes out the game's own handler, which would show a message box and report to the host.
  setTrapHandler({});
  for (const char* module : {"gameplay", "battle"}) _game->getContext()->loadModuleByName(module);
}

void GameTest::end() {
  _game->dispose();
  _game = nullptr;
}

void GameTest::onRequestFailed(const Event& event) {
  _complaints.push_back("a request was refused: " + writeJson(event.getData()));
}

BaseSceneMediator& GameTest::scene() const {
  auto mediator = game().getInjector()->getInstance<BaseSceneMediator>("activeScene");
  if (!mediator) throw std::logic_error("no scene is on the stage");
  return *mediator;
}

void GameTest::stop() {
  Stage::replaceScene(nullptr);
  Stage::step(0);
  end();
  Stage::close();
  setLogSink({});
}

void GameTest::allowHomePopups() {
  _hasHomePopups = true;
  GameConfigs::set("noHomePopups", false);
}

void GameTest::open(std::string_view viewName, const Value& data) {
  _closeData = {};
  game().openView(viewName, data, [this](const Value& closeData) { _closeData = closeData; });
  waitUntilAtRest();
}

void GameTest::mapView(std::string_view viewName, std::string_view layout, Injector::Maker mediator) {
  game().getContext()->mapView(viewName, layout, std::move(mediator));
}

void GameTest::tap(std::string_view path) {
  StageProbe::tap(node(path));
  waitUntilAtRest();
}

void GameTest::doubleClick(Vec2 place) {
  step(1);
  for (int i = 0; i < 2; ++i) {
    Stage::touchByHand(TouchEventType::kBegan, place);
    Stage::touchByHand(TouchEventType::kEnded, place);
    step(0.17);
  }
  waitUntilAtRest();
}

void GameTest::type(std::string_view path, std::string_view text) {
  StageProbe::tap(node(path));
  Stage::type(text);
  waitUntilAtRest();
}

void GameTest::pressBack() {
  waitUntilAtRest();
  Stage::key(kKeyBack, true);
  Stage::key(kKeyBack, false);
  waitUntilAtRest();
}

void GameTest::step(double seconds) {
  for (; seconds > kFrameSeconds; seconds -= kFrameSeconds) Stage::step(kFrameSeconds);
  Stage::step(seconds);
}

void GameTest::waitUntilAtRest() {
  for (double waited = 0; waited < kLongestWaitSeconds; waited += kFrameSeconds) {
    Stage::step(kFrameSeconds);
    // While one scene replaces another, none is active.
    auto here = game().getInjector()->getInstance<BaseSceneMediator>("activeScene");
    if (here && here->isAtRest()) return tellEnglishLeft();
  }
  throw std::runtime_error("the screen isn't at rest after 20 seconds of the game's time");
}

Node& GameTest::node(std::string_view path) const {
  BaseSceneMediator& here = scene();
  Node* popup = here.getPopupViewAtIndex(-1);
  return StageProbe::find(path, popup ? popup : here.getTopView());
}

std::string GameTest::text(std::string_view path) const { return textOf(node(path)); }
bool GameTest::isShown(std::string_view path) const { return node(path).isShown(); }

std::string GameTest::topView() const {
  BaseSceneMediator& here = scene();
  Node* popup = here.getPopupViewAtIndex(-1);
  return std::string(popup ? getViewName(popup) : here.getTopViewName());
}

std::string GameTest::toast() const { return textOf(*scene().getLayer(SceneLayer::kTipToasts)); }
std::string GameTest::screen() const {
  return Stage::getRunningScene() ? StageProbe::describe(*Stage::getRunningScene()) : "";
}

void GameTest::takePicture(std::string_view name) const {
  const auto* test = testing::UnitTest::GetInstance()->current_test_info();
  std::filesystem::create_directories(BUILD_DIR "/shots");
  Stage::saveScreenshot(BUILD_DIR "/shots/" + (name.empty() ? std::string(test->name()) : std::string(name)) + ".png");
}

#include "tests/newcomer/Newcomer.h"

#include <cstdlib>

#include "engine/drawing/PictureLoader.h"
#include "engine/widgets/Widgets.h"
#include "host/App.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "tests/support/Dragging.h"
#include "tests/support/EnglishLeft.h"

namespace {

constexpr double kPatienceSeconds = 12, kGlanceSeconds = 0.4;
constexpr int kMostStepsBack = 60, kMostDrags = 12;

}  // namespace

// ---- Knowing and seeing

int Newcomer::getLevel() { return static_cast<int>(player()["level"].asInt()); }
bool Newcomer::isOpen(std::string_view feature) { return system<SystemKeeper>().isUnlock(Value(feature)).isUnlocked; }
bool Newcomer::hasPopup() const { return findScene() && scene().getPopupViewAtIndex(-1); }
Mediator* Newcomer::getScreen() const { return findScene() ? scene().getViewMediator(scene().getTopView()) : nullptr; }

Node* Newcomer::findTop() const {
  if (!findScene()) return nullptr;
  return hasPopup() ? scene().getPopupViewAtIndex(-1) : scene().getTopView();
}

std::vector<Node*> Newcomer::findAll(std::string_view pattern) const {
  return findTop() ? Sight::findAll(*findTop(), pattern) : std::vector<Node*>();
}

Node* Newcomer::find(std::string_view pattern) const { return findTop() ? Sight::find(*findTop(), pattern) : nullptr; }

Node* Newcomer::findAt(std::string_view path) const {
  Node* found = findTop() ? StageProbe::findBelow(*findTop(), path) : nullptr;
  return found && found->isShown() ? found : nullptr;
}

Node* Newcomer::findWith(std::string_view pattern, std::string_view sign) const {
  for (Node* control : findAll(pattern))
    if (Sight::find(*control, sign)) return control;
  return nullptr;
}

Node* Newcomer::findInviting(std::string_view pattern) const {
  for (Node* control : findAll(pattern))
    if (Sight::isInviting(*control)) return control;
  return nullptr;
}

bool Newcomer::seesMarked(std::string_view pattern) const {
  return std::ranges::any_of(findAll(pattern), [](Node* control) { return Sight::isMarked(*control); });
}

bool Newcomer::isUnderPopup(std::string_view pattern) const {
  return hasPopup() && !find(pattern) && Sight::find(*scene().getView(), pattern);
}

std::string Newcomer::read(std::string_view pattern) const {
  const auto* label = dynamic_cast<const Text*>(find(pattern));
  return label ? label->getString() : "";
}

void Newcomer::noteFight(const std::string& pointId, bool hasWon) {
  _diary.noteFight(pointId, hasWon, _day, system<HeroLookups>().getBestHeroesCombat());
}

bool Newcomer::dares(const std::string& pointId) {
  constexpr double kStronger = 1.01;
  const auto hurdle = _diary.getHurdles().find(pointId);
  return hurdle == _diary.getHurdles().end() || hurdle->second.passedOnDay > 0 ||
         static_cast<double>(system<HeroLookups>().getBestHeroesCombat()) >=
             kStronger * static_cast<double>(hurdle->second.combat);
}

// ---- Touching

// Touches the control. Returns false if something else would take the touch.
bool Newcomer::touch(Node& control) {
  // A tab takes no touches while its highlight moves. The list behind it would take this one.
  if (control.getName().starts_with("tab_") && !control.isTouchEnabled()) return false;
  const std::string path = control.describePath();
  try {
    StageProbe::tap(control);
  } catch (const std::runtime_error&) {
    return false;
  }
  trace("taps " + path);
  return true;
}

bool Newcomer::touchAny(Node& root, std::initializer_list<std::string_view> patterns) {
  for (const std::string_view pattern : patterns)
    for (Node* control : Sight::findAll(root, pattern))
      if (Sight::isInviting(*control) && touch(*control)) return true;
  return false;
}

void Newcomer::uncover(std::string_view pattern) {
  waitUntil([&] {
    if (isUnderPopup(pattern)) leave();
    return find(pattern) != nullptr;
  });
}

void Newcomer::tap(std::string_view pattern) {
  for (double waited = 0; waited < kPatienceSeconds; waited += kGlanceSeconds) {
    if (findTop() && touchAny(*findTop(), {pattern})) return settle();
    isUnderPopup(pattern) ? leave() : wait(kGlanceSeconds);
  }
  giveUp(StringFormat("the newcomer can't tap \"{}\"", pattern));
}

void Newcomer::tap(Node& control) {
  const Ref<Node> kept(&control);
  for (double waited = 0; waited < kPatienceSeconds && control.isRunning(); waited += kGlanceSeconds) {
    if (touch(control)) return settle();
    wait(kGlanceSeconds);
  }
  if (control.isRunning()) giveUp("the newcomer can't tap " + control.describePath());
}

void Newcomer::tapAt(Vec2 point) {
  StageProbe::tapAt(point);
  settle();
}

bool Newcomer::tapIf(std::string_view pattern) {
  if (!sees(pattern)) return false;
  tap(pattern);
  return true;
}

bool Newcomer::act(std::string_view pattern) {
  Node* control = findInviting(pattern);
  return control && act(*control);
}

bool Newcomer::act(Node& control) {
  const int answered = countDone(), refusals = _refusals;
  tap(control);
  // The newcomer says yes to a question, but never pays money.
  if (isOn("alertView") || isOn("CloseNextAlertView") || isOn("AlertUseItemView")) tap("btn_sure");
  if (isOn("rechargeMainView") || isOn("SourceView")) return leave(), false;
  if (countDone() == answered || _refusals != refusals) return false;
  noteDeed();
  return true;
}

bool Newcomer::actOnLast(std::string_view pattern) {
  std::vector<Node*> controls = findAll(pattern);
  std::erase_if(controls, [](const Node* control) { return !Sight::isInviting(*control); });
  return !controls.empty() && act(*controls.back());
}

int Newcomer::actOnAll(std::string_view pattern, int most) {
  int times = 0;
  while (times < most && act(pattern)) ++times;
  return times;
}

void Newcomer::openBoxes() {
  for (int box = 0; box < 10; ++box) {
    const Node* glow = find("box*.glow");
    if (!glow || !act(*glow->getParent())) return;
  }
}

void Newcomer::hold(std::string_view pattern, double seconds) {
  if (!find(pattern)) giveUp(StringFormat("the newcomer doesn't see \"{}\" to hold it", pattern));
  const Vec2 point = Sight::middleOf(*find(pattern));
  trace(StringFormat("holds {}", pattern));
  Stage::touch(TouchEventType::kBegan, point);
  for (; seconds > 0; seconds -= 0.1) Stage::step(0.1);
  Stage::touch(TouchEventType::kEnded, point);
  wait(0.7);
}

void Newcomer::write(std::string_view field, std::string_view words) {
  tap(field);
  Stage::type(words);
  settle();
}

void Newcomer::drag(std::string_view from, Vec2 to) {
  if (!find(from)) giveUp(StringFormat("the newcomer doesn't see \"{}\" to drag it", from));
  trace(StringFormat("drags {}", from));
  StageProbe::drag(gripOf(*find(from)), to);
  settle();
}

bool Newcomer::scrollTo(std::string_view list, std::string_view pattern) {
  for (const float direction : {1.f, -1.f})
    for (int drags = 0; drags < kMostDrags && find(list); ++drags) {
      if (find(pattern)) return true;
      const Rect box = find(list)->getWorldBox();
      const Vec2 middle = Sight::middleOf(*find(list));
      const Vec2 way = (box.width > box.height ? Vec2{-box.width, 0} : Vec2{0, box.height}) * (direction / 4);
      StageProbe::drag(middle - way, middle + way);
      wait(kGlanceSeconds);
    }
  return find(pattern) != nullptr;
}

// ---- Coming and going

void Newcomer::leave() {
  const WeakRef<Node> top(findTop());
  for (int tries = 0; tries < kMostStepsBack; ++tries) {
    tryAWayOut();
    settle();
    if (findTop() != top.get()) return;
    wait(kGlanceSeconds);
  }
  giveUp("the newcomer finds no way out");
}

bool Newcomer::takeAdvice() {
  constexpr std::string_view kDefeat = "NewStageLoseView";
  if (!isOn(kDefeat)) return false;
  tap("ways.way1");
  waitUntil([&] { return !isOn(kDefeat) && !dynamic_cast<BattleMainMediator*>(getScreen()); });
  _advisedView = findTopView();
  trace("is advised " + _advisedView);
  return true;
}

void Newcomer::closePopups() {
  for (int steps = 0; hasPopup(); ++steps) steps < kMostStepsBack ? leave() : giveUp("popups keep opening");
}

void Newcomer::goBackTo(std::string_view view) {
  for (int steps = 0; !isOn(view); ++steps) {
    if (steps == kMostStepsBack || isOn("homeView")) giveUp(StringFormat("the newcomer doesn't get back to {}", view));
    // Questions whether to save or to leave are answered with yes.
    isOn("alertView") && sees("btn_sure") ? tap("btn_sure") : leave();
  }
}

void Newcomer::wait(double seconds) {
  for (; seconds > 0; seconds -= kGlanceSeconds) passAMoment(std::min(seconds, kGlanceSeconds));
  settle();
}

void Newcomer::waitUntil(const Callback<bool()>& condition, double seconds) {
  for (; !condition(); seconds -= kGlanceSeconds)
    seconds > 0 ? wait(kGlanceSeconds) : giveUp("the newcomer waits in vain");
}

void Newcomer::waitFor(std::string_view view, double seconds) {
  waitUntil([&] { return isOn(view); }, seconds);
}

void Newcomer::comeBackAt(int64_t time) {
  server->shiftClock(std::max<int64_t>(0, time - server->now()));
  GameServerAgent::getInstance()->closeConnect();
  app::setPkgConfig("captainUrl", server->getWebUrl());
  restart({1136, 640});
  GameConfigs::set("noGuides", false);
  game().switchToScene("launchScene");
  try {
    logInByHand();
  } catch (const LedAway&) {
    // A guide has led the newcomer into the game.
  }
  _diary.beginHabit("time");
  _diary.watch(player());
}

void Newcomer::logInByHand() {
  waitFor("loginView");
  if (text("main.account.bg.account_input").empty()) write("account_input", kAccount);
  tap("login_btn");
  tapIf("btn_accept");
  // The news cover this button. `tap` closes them first.
  tap("enter_btn");
  waitUntil([this] { return !isOn("loginView") && !isOn("loadingView"); }, 120);
}

// Lets time pass, but not while a message travels or a picture is read. So a busy machine doesn't use up the newcomer's
// patience.
void Newcomer::passAMoment(double seconds) {
  for (int frames = 0; frames < 500 && GameServerAgent::getInstance()->hasOpenRequests(); ++frames) {
    Network::wait(frames < 3 ? 0 : 1);
    Stage::step(0);
  }
  PictureLoader::waitForAll();
  Stage::step(seconds);
  tellEnglishLeft();
  hearComplaints();
}

// Fails the test if the server has refused what the game offers, or if a screen misses something.
void Newcomer::hearComplaints() {
  for (const std::string& complaint : takeComplaints()) {
    ++_refusals;
    const auto isMeant = [&](int code) { return complaint.find(StringFormat("\"code\":{},", code)) != complaint.npos; };
    if (std::ranges::none_of(_fairRefusals, isMeant))
      ADD_FAILURE() << "day " << _day << ", on " << findTopView() << ": " << complaint;
  }
}

void Newcomer::giveUp(const std::string& why) const {
  throw Stuck(StringFormat("{}, on {} with these controls: {}", why, findTopView(),
                           findTop() ? Sight::listControls(*findTop()) : ""));
}

void Newcomer::trace(const std::string& deed) const {
  static const bool isWanted = std::getenv("NEWCOMER_TRACE") != nullptr;
  if (isWanted) std::fprintf(stderr, "%s\n", deed.c_str());
}

int Newcomer::countDone() const { return static_cast<int>(server.getAsked().size()); }

#include "dev/console/DebugBox.h"

#include "dev/console/DebugSheet.h"
#include "dev/console/DistanceRuler.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "foundation/TimeUtil.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/ServerClock.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/ConsoleProtocol.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

constexpr size_t kLogLines = 8;
// Drawn above everything, also above guides and the waiting overlay.
constexpr int kAboveAll = INT32_MAX;

// Sends a request whose refusals the game doesn't show, since the console writes them into its log.
void askQuietly(int operation, const Value& params, ResponseCallback callback) {
  using namespace ConsoleProtocol;
  GameServerAgent::getInstance()->sendRequest(
      {operation, params, std::move(callback), {GS_NOT_ALLOWED, kUnknownOp, kUnknownId, kOutOfBounds, kNotNow}}, false);
}

}  // namespace

Ref<DebugBox> DebugBox::attach(Injector& injector, std::string key) {
  const auto box = make<DebugBox>(std::move(key));
  injector.injectInto(box.get());
  return box;
}

DebugBox::DebugBox(std::string key) : _key(std::move(key)), _root(make<Node>()) {}
DebugBox::~DebugBox() = default;

void DebugBox::userInject() {
  _root->setName("console");
  Stage::getNotificationNode()->addChild(_root, kAboveAll);
  addTab();
  mapEventListener(EVT_KEY_BOARD_PRESSED, &DebugBox::onKey);
}

void DebugBox::onDispose() {
  if (_sheet) std::exchange(_sheet, nullptr)->dispose();
  _root->removeFromParent();
  Injectable::onDispose();
}

// ---- Opening

void DebugBox::addTab() {
  constexpr float kLeastDrag = 8;
  const Ref<Node> tab = Layouts::load("asset/ui/dev/console_tab");
  const auto placeTab = [tab = tab.get()](float y) {
    const float half = tab->getHeight() / 2;
    tab->setPosition(0, std::clamp(y, half, Stage::getWindowSize().height - half));
  };
  placeTab(Stage::getWindowSize().height * 0.3f);  // below the home screen's buttons
  Stage::followShape(*tab, [=, tab = tab.get()] { placeTab(tab->getPosition().y); });
  tab->addTouchEventListener(whileAlive([this, placeTab, hasMoved = false](Node* node, TouchEventType type) mutable {
    if (type == TouchEventType::kBegan) hasMoved = false;
    if (type == TouchEventType::kEnded && !hasMoved) setOpen(!isOpen());
    if (type != TouchEventType::kMoved) return;
    const float y = node->getTouchMovePosition().y;
    hasMoved |= std::abs(y - node->getTouchBeganPosition().y) > kLeastDrag;
    if (hasMoved) placeTab(y);
  }));
  _root->addChild(tab, 1);
}

void DebugBox::onKey(const Event& event) {
  if (event.getData()["keyCode"] == kKeyF12) setOpen(!isOpen());
}

bool DebugBox::isOpen() const { return _sheet && _sheet->isShown(); }

void DebugBox::setOpen(bool isOpen) {
  if (isOpen && !_sheet) _sheet = make<DebugSheet>(*this, *_root);
  if (_sheet) _sheet->show(isOpen);
}

void DebugBox::showInstead(const Ref<Node>& panel) {
  constexpr int kOverTheScene = 999999;
  const bool wasOpen = isOpen();
  setOpen(false);
  panel->addStageHandler(Node::StageEvent::kExit, whileAlive([this, wasOpen] { setOpen(wasOpen || isOpen()); }));
  Stage::getRunningScene()->addChild(panel, kOverTheScene);
}

void DebugBox::setUIDistanceState(bool isOn) {
  if (_ruler) std::exchange(_ruler, nullptr)->removeFromParent();
  if (isOn)
    _root->addChild(_ruler = make<DistanceRuler>(whileAlive([this](const std::string& line) { print(line); })), -1);
}

// ---- Entries

const std::vector<DebugGroup>& DebugBox::getGroups() {
  if (!_groups.empty()) return _groups;
  _groups = makeServerEntries();
  for (const auto makeGroup : {makeGuideEntries, makeToolEntries, makeDatasetEntries, makeInspectorEntries})
    _groups.push_back(makeGroup());
  return _groups;
}

const DebugViewTemplate& DebugBox::getEntry(std::string_view name) {
  for (const DebugGroup& group : getGroups())
    for (const DebugViewTemplate& entry : group.entries)
      if (entry.name == name) return entry;
  throw std::invalid_argument("the console has no entry \"" + std::string(name) + "\"");
}

// Returns the player's id, or "" before the login.
std::string DebugBox::getRid() const {
  if (GameServerAgent::getInstance()->isClosed()) return {};
  const auto develop = getInjector()->getInstance<DevelopSystem>();
  return develop ? develop->getPlayer()->getRid() : "";
}

bool DebugBox::canUse(const DebugViewTemplate& entry) const { return !entry.needsPlayer || !getRid().empty(); }

std::string DebugBox::describeState() const {
  if (getRid().empty()) return "Not logged in";
  return StringFormat("{}   {}   {}", getRid(),
                      TimeUtil::remoteDate("%Y-%m-%d %H:%M:%S", GameServerAgent::remoteTimestamp()),
                      _holdsRight ? "right held" : "right not yet held");
}

std::optional<Value> DebugBox::readValues(const DebugViewTemplate& entry, const Value& typed) {
  Value values = Value::map();
  for (const DebugViewTemplate::Element& field : entry._viewConfig) {
    if (field.name.empty() || !field.isInput) continue;
    const std::string text = (typed.has(field.name) ? typed[field.name] : field.byDefault).asText();
    const Value value = field.byDefault.isNumber() ? parseJson(text) : Value(text);
    if (field.byDefault.isNumber() && !value.isNumber()) {
      toast(field.name + " must be a number");
      return {};
    }
    values.set(field.name, value);
  }
  return values;
}

void DebugBox::use(const DebugViewTemplate& entry, const Value& typed) {
  if (!canUse(entry)) return print(entry.name + ": log in first", true);
  const std::optional<Value> values = readValues(entry, typed);
  if (!values) return;
  if (entry.onClick) return entry.onClick(*this, *values);
  if (_holdsRight) return send(entry, *values, true);
  unlockAndSend(entry, *values);
}

// ---- The server

void DebugBox::unlockAndSend(const DebugViewTemplate& entry, const Value& values) {
  withRight([this, &entry, values] { send(entry, values, false); });
}

void DebugBox::withRight(Callback<void()> then) {
  askQuietly(ConsoleProtocol::kUnlock, Value::map({{"key", _key}}), whileAlive([this, then](const Response& response) {
               _holdsRight = response.isSuccess();
               if (_holdsRight) return then();
               print("The server doesn't take this key from here", true);
             }));
}

// A new login or a restart of the server ends the right to use the console. Then the key is sent again, and after it
// the request.
void DebugBox::send(const DebugViewTemplate& entry, const Value& values, bool mayUnlock) {
  askQuietly(ConsoleProtocol::kCommand, Value::map({{"op", *entry._opType}, {"values", values}}),
             whileAlive([=, this, &entry](const Response& response) {
               if (response.resCode == GS_NOT_ALLOWED && mayUnlock) return unlockAndSend(entry, values);
               onAnswer(entry, response);
             }));
}

void DebugBox::onAnswer(const DebugViewTemplate& entry, const Response& response) {
  const Value& text = response.data["text"];
  if (response.isSuccess()) ServerClock::adjust(response.data["now"].asInt(), 0);
  print(entry.name + ": " + (text ? text.asText() : Strings::find(response.resCode)), !response.isSuccess());
  if (response.isSuccess()) entry._callback(*this);
}

// ---- Messages

void DebugBox::print(std::string text, bool isRefusal) {
  logInfo("{}", text);
  _log.push_back({std::move(text), isRefusal});
  if (_log.size() > kLogLines) _log.pop_front();
  if (_sheet) _sheet->refresh();
}

// Also writes the text into the log, since the open console hides toasts.
void DebugBox::toast(std::string_view text) {
  print(std::string(text));
  dispatch(ShowTipEvent(std::string(text)));
}

BaseSceneMediator* DebugBox::getCurrentScene() const {
  return getInjector()->getInstance<BaseSceneMediator>("activeScene").get();
}

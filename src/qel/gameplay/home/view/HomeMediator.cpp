/*
 * Runs the home screen: the player's card, a poster figure, a chosen background and the entries
 * that lead to other views. The entries come from the table "HomeEntry"; `makeEntries` creates and
 * binds them once, and `arrangeEntries` updates their visibility and places whenever the screen
 * resumes. A tap goes through `enter`, which checks the lock and the view before it opens
 * anything. After launch or resume, newly unlocked systems are announced one popup at a time from
 * the queue `_news`.
 */
#include "qel/gameplay/home/view/HomeMediator.h"

#include <algorithm>

#include "engine/anim/Skeleton.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/develop/DevelopEvents.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/develop/model/Player.h"
#include "qel/gameplay/playerInfo/view/PlayerHeadWidget.h"
#include "qel/gameplay/setting/SettingEvents.h"
#include "qel/gameplay/setting/controller/SettingSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Actor.h"
#include "vosk/GameContext.h"

namespace {

constexpr const char* kPosterHero = "Model_H001";
constexpr int kEntriesInRow = 4;
constexpr float kEntryWidth = 84, kEntryHeight = 92;
constexpr float kNameWidth = 212;

}  // namespace

// Both handlers also run during setup and may run many times, so they replace what they show
// rather than add to it.
void HomeMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &HomeMediator::showPlayer);
  mapEventListener(EVT_CHANGEHEBG_SUCC, &HomeMediator::showBackground);
}

void HomeMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  // Kept for `didFinishLaunching`, which isn't given the data.
  _entryData = data;
}

void HomeMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  auto* top = bindWidget<TopInfoWidget>("topinfo_node",
                                        {.currencyInfo = {"IR_Power", "IR_Gold", "IR_Diamond"}, .hideTitle = true});
  top->getBtnBack()->setVisible(false);
  if (Ref<RoleFigure> hero = RoleFactory::createRoleBehavioralAnim(kPosterHero)) {
    // He only breathes, and the player may look at this screen for long.
    hero->getAnim()->setFramesShown(3);
    child("poster")->addChild(hero);
  }
  showPlayer();
  // His name leads to his card as his head does.
  GameStyle::setBtnClickEffect(child("player.about"), whileAlive([this](Node*, TouchEventType) {
                                 // Looked up at each tap, because `showPlayer` replaces the head
                                 // and an earlier pointer would be stale.
                                 if (auto* head = dynamic_cast<PlayerHeadWidget*>(child("player.head.icon")))
                                   head->openCard();
                               }));
  showBackground();
  makeEntries();
}

std::string HomeMediator::getMusicId() const { return _settingSystem->getCurBGMusicId(); }

void HomeMediator::showBackground() {
  const Value& chosen = ConfigReader::getRecordById("PlayerBackground", _settingSystem->getBackground());
  // Without a record for the chosen background, the picture that is already there stays.
  if (chosen.isNothing()) return;
  auto* picture = child<Image>("bg");
  picture->setPicture(chosen["Picture"].text());
  coverWindow(picture);
}

void HomeMediator::showPlayer() {
  const Player& player = *_developSystem->getPlayer();
  Node* head = child("player.head");
  // The old head must go first, or each synchronization would stack another on top.
  head->removeAllChildren();
  auto icon = make<PlayerHeadWidget>(this);
  icon->refresh(Value::map({{"id", player.getHeadId()},
                            {"frameId", player.getHeadFrame()},
                            {"serverParams", Value::map({{"rid", player.getRid()}})}}));
  icon->setName("icon");
  icon->setScale(0.72f);
  icon->setPosition(head->getWidth() / 2, head->getHeight() / 2);
  head->addChild(icon);
  auto* name = child<Text>("player.txt_name");
  name->setString(player.getNickName());
  // Long names shrink to the width; the maximum of 1 keeps short ones from growing.
  GameStyle::autoScaleWidgetByWidth(name, kNameWidth, {.max = 1});
  setText("player.txt_level", Strings::get("Home_Level", {{"level", player.getLevel()}}));
}

// A record that names a button uses that node of the layout, which keeps its position. The others
// get a copy of "clone_entry" in the grid. The raw pointer to such a copy stays valid because
// "entries" holds the node.
void HomeMediator::makeEntries() {
  for (const auto& [id, record] : ConfigReader::getDataTable("HomeEntry").entries()) {
    const std::string button = record["Button"].asText();
    _entries.push_back({button.empty() ? makeEntry(record).get() : child(button), record, button.empty()});
    bindEntry(_entries.back());
  }
  arrangeEntries();
}

Ref<Node> HomeMediator::makeEntry(const Value& record) {
  Ref<Node> entry = child("clone_entry")->clone();
  entry->setName(record["Id"].text());
  entry->child<Image>("icon")->setPicture(record["Icon"].text());
  entry->setText("txt_name", Strings::get(record["Name"].text()));
  child("entries")->addChild(entry);
  return entry;
}

// Only shown grid entries take up a place, so hidden ones leave no hole. The sixth shown entry has
// place 5, thus column 1 and row 1, and lies at 84, -92.
void HomeMediator::arrangeEntries() {
  int place = 0;
  for (const Entry& entry : _entries) {
    const bool isShown = _systemKeeper->canShow(entry.record["Unlock"]);
    entry.button->setVisible(isShown);
    if (!entry.isInGrid || !isShown) continue;
    const int column = place % kEntriesInRow, row = place / kEntriesInRow;
    entry.button->setPosition(kEntryWidth * static_cast<float>(column), -kEntryHeight * static_cast<float>(row));
    ++place;
  }
}

// The lambdas copy the record, so they don't depend on `_entries`, whose elements may move as it
// grows.
void HomeMediator::bindEntry(const Entry& made) {
  const Value& entry = made.record;
  Node* button = made.button;
  GameStyle::setBtnClickEffect(button, whileAlive([=, this](Node*, TouchEventType) { enter(entry); }));
  if (const std::string id = entry["ClickEnv"].asText(); !id.empty()) setClickEnv(*this, id, button);
  const std::string system = entry["RedPoint"].asText();
  if (system.empty()) return;
  // The condition is worked out anew each time it is asked. A locked entry shows no point, and
  // neither does one whose system isn't found as an `Actor`.
  RedPoint::addTo(button, whileAlive([=, this] {
                    if (!_systemKeeper->isUnlock(entry["Unlock"])) return false;
                    Ref<Object> found = getInjector()->getInstance(system);
                    auto* actor = dynamic_cast<Actor*>(found.get());
                    return actor && actor->hasRedPoint();
                  }));
}

void HomeMediator::enter(const Value& entry) {
  qelAudio::play("Se_Click_Common_1");
  // An entry can be shown and still be locked, as `canShow` and `isUnlock` are separate questions.
  // The tip then tells the player why nothing opens.
  if (auto unlock = _systemKeeper->isUnlock(entry["Unlock"]); !unlock) {
    dispatch(ShowTipEvent(unlock.tip));
    return;
  }
  const std::string view = entry["View"].asText();
  // A view that isn't registered gets a tip with the entry's name instead of an attempt to open
  // it.
  if (!getInjector()->getInstance<GameContext>()->findView(view)) {
    dispatch(ShowTipEvent(Strings::get("Home_NotYet", {{"name", Strings::get(entry["Name"].text())}})));
    return;
  }
  if (entry["IsPopup"].isOn())
    dispatch(PopupEvent(view, entry["Data"]));
  else
    dispatch(ViewEvent(EVT_PUSH_VIEW, view, {}, entry["Data"]));
}

void HomeMediator::didFinishLaunching(ViewTransitionType transition) {
  QelAreaViewMediator::didFinishLaunching(transition);
  if (_entryData.has("showTips")) dispatch(ShowTipEvent(_entryData["showTips"].asText()));
  notifyWaiting(*this, "enter_home_view");
  // A won stage leads straight on to the map; whatever is new waits until the player comes back.
  if (_entryData.has("stageType"))
    dispatch(ViewEvent(EVT_PUSH_VIEW, "stageView", {}, _entryData));
  else
    announceUnlocked();
}

// Things may have changed while another view was on top, so the player's data and the locks are
// read again. The entries are arranged before the announcements, which may point at a button that
// has only now appeared.
void HomeMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  showPlayer();
  arrangeEntries();
  notifyWaiting(*this, "enter_home_view");
  announceUnlocked();
}

void HomeMediator::announceUnlocked() {
  // Replaces what is left of an earlier queue.
  _news = _systemKeeper->getUnlockSystemsByType(UnlockAnimView::kHome);
  announceNext();
}

// Shows the first system and goes on to the next when its popup reports back, so the popups don't
// pile up. With two systems it runs three times, and the last call finds the queue empty.
void HomeMediator::announceNext() {
  if (_news.empty()) return;
  // A copy, since the next line erases the element.
  const Value system = _news.front();
  _news.erase(_news.begin());
  // A system belongs to the entry whose "Unlock" equals its id. If no entry matches, the popup
  // opens without a "targetNode".
  const auto entry = std::find_if(_entries.begin(), _entries.end(), [&](const Entry& candidate) {
    return candidate.record["Unlock"].asText() == system["Id"].asText();
  });
  Value data = Value::map({{"systemData", system}, {"type", UnlockAnimView::kHome}});
  if (entry != _entries.end()) data.set("targetNode", Ref<Node>(entry->button));
  dispatch(PopupEvent("NewSystemView", data, whileAlive([this](const Value&) { announceNext(); })));
}

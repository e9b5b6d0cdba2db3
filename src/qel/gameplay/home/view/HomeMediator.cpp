#include "qel/gameplay/home/view/HomeMediator.h"

#include "engine/Widgets.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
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
#include "qel/utils/Guide.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Actor.h"
#include "vosk/GameContext.h"

namespace {

constexpr const char* kPosterHero = "Model_H001";
constexpr float kEntryDistance = 84;

}  // namespace

void HomeMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &HomeMediator::showPlayer);
}

void HomeMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _entryData = data;
}

void HomeMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  auto* top = bindWidget<TopInfoWidget>("topinfo_node", {.currencyInfo = {"IR_Power", "IR_Gold", "IR_Diamond"}, .hideTitle = true});
  top->getBtnBack()->setVisible(false);
  if (Ref<RoleFigure> hero = RoleFactory::createRoleBehavioralAnim(kPosterHero)) child("poster")->addChild(hero);
  showPlayer();
  showEntries();
}

void HomeMediator::showPlayer() {
  const Player& player = *_developSystem->getPlayer();
  Node* head = child("player.head");
  head->removeAllChildren();
  Ref<IconWidget> icon = IconFactory::createPlayerIcon(Value::map({{"id", player.getHeadId()}}));
  icon->setScale(0.72f);
  head->addChild(icon);
  child<Text>("player.txt_name")->setString(player.getNickName());
  child<Text>("player.txt_level")->setString(Strings::get("Home_Level", {{"level", player.getLevel()}}));
}

void HomeMediator::showEntries() {
  Node *row = child("entries"), *model = child("clone_entry");
  int place = 0;
  for (const auto& [id, entry] : ConfigReader::getDataTable("HomeEntry").entries()) {
    if (!_systemKeeper->canShow(entry["Unlock"])) continue;
    if (const std::string button = entry["Button"].asText(); !button.empty()) {
      bindEntry(child("buttons." + button), entry);
      continue;
    }
    Ref<Node> copy = model->clone();
    copy->setName(id);
    copy->setVisible(true);
    copy->setPosition(kEntryDistance * static_cast<float>(place++), 0);
    copy->child<Image>("icon")->setPicture(entry["Icon"].text());
    copy->child<Text>("txt_name")->setString(Strings::get(entry["Name"].text()));
    row->addChild(copy);
    bindEntry(copy.get(), entry);
  }
}

void HomeMediator::bindEntry(Node* button, const Value& entry) {
  GameStyle::setBtnClickEffect(button, whileAlive([=, this](Node*, TouchEventType) { enter(entry); }));
  if (const std::string id = entry["ClickEnv"].asText(); !id.empty()) setClickEnv(*this, id, button);
  const std::string system = entry["RedPoint"].asText();
  if (system.empty()) return;
  RedPoint::addTo(button, whileAlive([=, this] {
                    Ref<Object> found = getInjector()->getInstance(system);
                    auto* actor = dynamic_cast<Actor*>(found.get());
                    return actor && actor->hasRedPoint();
                  }));
}

void HomeMediator::enter(const Value& entry) {
  qelAudio::play("Se_Click_Common_1");
  if (auto unlock = _systemKeeper->isUnlock(entry["Unlock"]); !unlock) {
    dispatch(ShowTipEvent(unlock.tip));
    return;
  }
  const std::string view = entry["View"].asText();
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
  onShown();
  // A won stage leads back to the map.
  if (_entryData.has("stageType") && getInjector()->getInstance<GameContext>()->findView("stageView"))
    dispatch(ViewEvent(EVT_PUSH_VIEW, "stageView", {}, _entryData));
}

void HomeMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  showPlayer();
  onShown();
}

void HomeMediator::onShown() {
  notifyWaiting(*this, "enter_home_view");
  announceUnlocked();
}

void HomeMediator::announceUnlocked() {
  std::string names;
  for (const Value& system : _systemKeeper->getUnlockSystemsByType(UnlockAnimView::kHome))
    names += (names.empty() ? "" : ", ") + Strings::get(system["Name"].text());
  if (!names.empty()) dispatch(ShowTipEvent(Strings::get("Home_Unlocked", {{"names", names}})));
}

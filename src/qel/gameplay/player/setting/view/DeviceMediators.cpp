#include "qel/gameplay/player/setting/view/DeviceMediators.h"

#include <algorithm>
#include <cmath>

#include "engine/files/UserDefaults.h"
#include "engine/widgets/Widgets.h"
#include "host/App.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/setting/SettingEvents.h"
#include "qel/gameplay/player/setting/controller/SettingSystem.h"
#include "qel/utils/SafeArea.h"

namespace {

constexpr float kMostOffset = 100;
constexpr const char* kSeen = "enter_changeUI";

}  // namespace

void ChangeUIMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Setting_Edge"));
  const Player& player = *_developSystem->getPlayer();
  Node* picture = child("main.screen.picture");
  picture->child("head")->addChild(
      IconFactory::createPlayerIcon(Value::map({{"id", player.getHeadId()}, {"frameId", player.getHeadFrame()}})));
  picture->setText("txt_level", Strings::get("Home_Level", {{"level", player.getLevel()}}));
  _begin = picture->getPosition().x;
  picture->setPosition(_begin + static_cast<float>(getStoredScreenEdge()), picture->getPosition().y);
  picture->setTouchEnabled(true);
  picture->addTouchEventListener(whileAlive([this](Node* node, TouchEventType type) { onDrag(node, type); }));
  bindWidget<TwoLevelViceButton>("main.btn_cancel",
                                 {.text = Strings::get("Common_Cancel"), .onClick = [this] { close(); }});
  bindWidget<TwoLevelMainButton>("main.btn_ok",
                                 {.text = Strings::get("Common_OK"), .onClick = bind(&ChangeUIMediator::onClickOk)});
  UserDefaults::setFlag(kSeen, true);
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void ChangeUIMediator::onDrag(Node* picture, TouchEventType type) {
  const Node* parent = picture->getParent();
  if (type == TouchEventType::kBegan)
    _grip = parent->convertToNodeSpace(picture->getTouchBeganPosition()).x - picture->getPosition().x;
  if (type != TouchEventType::kMoved) return;
  const float x = parent->convertToNodeSpace(picture->getTouchMovePosition()).x - _grip;
  picture->setPosition(std::clamp(x, _begin, _begin + kMostOffset), picture->getPosition().y);
}

void ChangeUIMediator::onClickOk() {
  storeScreenEdge(static_cast<int>(std::lround(child("main.screen.picture")->getPosition().x - _begin)));
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, Value::map({{"viewName", "homeView"}})));
}

void DownloadMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Setting_Downloads"));
  bindRow("main.voices", "Setting_Voices", _settingSystem->getCVPackage());
  bindRow("main.pictures", "Setting_Pictures", _settingSystem->getAssetPackage());
  for (EventType type : {EVT_DOWNLOAD_CV, EVT_DOWNLOAD_CV_ENDED, EVT_DOWNLOAD_ASSET})
    mapEventListener(type, &DownloadMediator::refresh);
  bindWidget<ThreeLevelViceButton>(
      "main.btn_help",
      {.text = "?",
       .onClick = whileAlive([this] {
         dispatch(PopupEvent("SettingDownloadPopup", Value::map({{"tips", Strings::get("Setting_DownloadHelp")}})));
       })});
}

void DownloadMediator::bindRow(const char* row, const char* text, ExtendPackage& package) {
  Node* node = child(row);
  node->setText("txt_name", Strings::get(text));
  auto* box = node->child<CheckBox>("box");
  box->setSelected(package.mayUseMobileData());
  box->setChangeHandler(whileAlive([this, keep = Ref<ExtendPackage>(&package)](bool may) {
    keep->setMayUseMobileData(may);
    refresh();
  }));
  bindWidget<ThreeLevelMainButton>(
      node->child("btn_start"),
      {.text = Strings::get("Setting_Load"), .onClick = whileAlive([this, keep = Ref<ExtendPackage>(&package)] {
                                               keep->beginByPlayer();
                                               refresh();
                                             })});
  showRow(row, package);
}

void DownloadMediator::refresh() {
  showRow("main.voices", _settingSystem->getCVPackage());
  showRow("main.pictures", _settingSystem->getAssetPackage());
}

void DownloadMediator::showRow(const char* row, const ExtendPackage& package) {
  Node* node = child(row);
  const auto received = static_cast<float>(package.getReceivedBytes()),
             expected = static_cast<float>(package.getExpectedBytes());
  const float percent = package.hasEnded() ? 100 : expected > 0 ? received / expected * 100 : 0;
  node->child<Bar>("bar")->setPercent(percent);
  node->setText("txt_state",
                package.hasEnded() ? Strings::get("Setting_Complete") : std::to_string(std::lround(percent)) + "%");
  node->child("btn_start")->setVisible(package.isWaiting());
}

void SettingDownloadPopup::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Setting_Downloads"));
  setText("main.desc", data["tips"].asText());
}

#include "qel/gameplay/clubs/club/view/entry/ClubMediator.h"

#include "engine/nodes/Image.h"
#include "engine/widgets/Widgets.h"
#include "foundation/dunmar/TaskBuilder.h"
#include "qel/assets/rows/Ground.h"
#include "qel/assets/style/TypedText.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/clubs/club/view/ClubPageMediator.h"
#include "qel/gameplay/clubs/club/view/entry/ClubApplyMediator.h"
#include "qel/gameplay/player/bag/model/ItemKinds.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

void closeAnyKeyboard() {
  if (TextField* field = TextField::getActive()) field->closeKeyboard();
}

}  // namespace

void ClubMediator::adjustLayout(const LayoutFrame& frame) {
  _frame = frame;
  if (!getView()->getChildByName("bg")) {
    const auto backdrop = make<Image>("asset/scene/bg_jianianhua_bg.png");
    backdrop->setName("bg");
    getView()->addChild(backdrop, -1);
  }
  child("bg")->setPosition(getView()->getWidth() / 2, getView()->getHeight() / 2);
  QelAreaViewMediator::adjustLayout(frame);
  if (auto* search = dynamic_cast<ClubApplyMediator*>(_page.get())) search->adjustCustom(frame);
  placeChat();
}

// Moves the yard's chat into the corner of the window. The yard itself keeps its size in every window.
void ClubMediator::placeChat() {
  if (Node* chat = _page ? _page->getView()->getChildByName("chat") : nullptr)
    chat->setPosition(child("chat_corner")->getPosition() - child("viewnode")->getPosition());
}

void ClubMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  mapEventListener(EvT_REFRESH_CLUB_ANNOUNCEMENT, &ClubMediator::showAnnouncement);
}

Ref<dunmar::Task> ClubMediator::buildUIAssetsPreloadTask() {
  return dunmar::TaskBuilder::buildParalelTask([](dunmar::TaskBuilder& builder) {
    builder.PARALLEL(30);
    for (const char* picture :
         {"asset/ui/bg/img_common_top_bt.png", "asset/scene/bg_common_bg.png", "asset/ui/club/jiarushetuan_bg.png"})
      builder.ADD_IMAGE(picture);
    builder.END();
  });
}

void ClubMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  _topInfo = bindWidget<TopInfoWidget>("topinfo_node", {.currencyInfo = {"IR_Power", "IR_Diamond", "IR_Gold"},
                                                        .onBack = bind(&ClubMediator::onClickBack),
                                                        .hasAnim = true});
  ClubLook::onTap(child("announcement.btn_edit"), bind(&ClubMediator::onClickEdit));
  ClubLook::onTap(child("announcement.back_btn"), bind(&ClubMediator::onClickBack));
  notifyWaiting(*this, "enter_club_view");
  createMainView();
  refreshSelectView();
  for (const EventType joined : {EVT_CLUB_CREATECLUB_SUCC, EVT_CLUB_APPLYSCUESS_SUCC, EVT_CLUB_CREATE_FREE})
    mapEventListener(joined, &ClubMediator::createMainView);
  mapEventListener(EVT_CLUB_REFRESHCLUBINFO_SUCC, &ClubMediator::reloadClub);
  mapEventListener(EVT_CLUB_SYNCHRONIZED, &ClubMediator::showAnnouncement);
  mapEventListener(EVT_CLUB_QUIT_SUCC, &ClubMediator::onQuit);
  _clubSystem->listenPush();
  _clubSystem->setListenPush(true);
}

void ClubMediator::onDispose() {
  if (_clubSystem) _clubSystem->setListenPush(false);
  _page = {};
  QelAreaViewMediator::onDispose();
}

void ClubMediator::createMainView() {
  const bool isMember = _clubSystem->getHasJoinClub();
  _type = isMember ? ClubViewType::kJoin : ClubViewType::kNotJoin;
  child("announcement")->setVisible(isMember);
  showAnnouncement();
  _page = WeakRef<ClubPageMediator>(
      ClubPageMediator::embed(*this, child("viewnode"), isMember ? "ClubSceneView" : "ClubApplyView"));
  _topInfo->setVisible(isMember);
  if (auto* search = dynamic_cast<ClubApplyMediator*>(_page.get())) search->adjustCustom(_frame);
  _page->enterWithData(Ref<ClubMediator>(this));
  if (Node* back = _page->getView()->child("back_btn")) ClubLook::onTap(back, bind(&ClubMediator::onClickBack));
  placeChat();
  showGroupLine();
  _topInfo->updateTitle(Strings::get(isMember ? "Club_Title" : "Club_Text48"));
  _topInfo->setCurrencyVisible(!isMember);
  if (isMember && getView()->isShown()) qelAudio::play("Mus_Club");
}

void ClubMediator::showGroupLine() {
  const Player* player = getInjector()->getInstance<DevelopSystem>()->getPlayer();
  auto* line = child<Text>("topinfo_node.groupName");
  line->setVisible(_type == ClubViewType::kNotJoin && !player->getGroupId().empty());
  line->setString(Strings::get("Club_Join_Title_New_Text"));
  line->setPosition(280, 31);
  line->setLook({.gradient = TextLook::Gradient{Color::hex(0xffffff), Color::hex(0xffd45c)},
                 .outline = TextLook::Outline{kDarkOutline, 2},
                 .shadow = TextLook::Shadow{Color::hex(0x000000), {0, -2}, 1}});
}

void ClubMediator::refreshSelectView() {
  if (_page) _page->refreshView();
}

void ClubMediator::showAnnouncement() {
  const ClubBasisInfo* club = _clubSystem->getClubInfoOj();
  GameStyle::showTypedText(child("announcement.txt_words"), club->getManifesto());
  child("announcement.new")->setVisible(club->getManifestoM());
  child("announcement.btn_edit")->setVisible(club->may(ClubRight::kRepresent));
}

void ClubMediator::reloadClub() { _clubSystem->requestClubInfo(bind(&ClubMediator::createMainView)); }

void ClubMediator::showAlertPop(const Value& data) {
  dispatch(PopupEvent("alertView", data, whileAlive([this](const Value&) { reloadClub(); })));
}

void ClubMediator::notJoinCallBack() { _topInfo->setVisible(true); }

void ClubMediator::resumeWithData(const Value& data) {
  if (!showsYard()) return;
  qelAudio::play("Mus_Club");
  _page->resumeWithData(data);
}

std::string ClubMediator::getMusicId() const { return showsYard() ? "Mus_Club" : QelAreaViewMediator::getMusicId(); }

void ClubMediator::onClickEdit() {
  if (const auto unlock = _systemKeeper->isUnlock("Club_Announce"); !unlock)
    dispatch(ShowTipEvent(unlock.tip));
  else
    dispatch(PopupEvent("ClubModifiAnnouncementView", Value::map()));
}

void ClubMediator::onClickBack() {
  qelAudio::play("Se_Click_Close_1");
  closeAnyKeyboard();
  // The player has had time to read the announcement.
  _clubSystem->getClubInfoOj()->setManifestoM(false);
  dismiss(Value::map({{"viewFrom", "ClubView"}}));
}

void ClubMediator::onQuit() {
  _clubSystem->setListenPush(false);
  _page = {};
  closeAnyKeyboard();
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {},
                      Value::map({{"viewName", "homeView"}, {"showTips", Strings::get("Club_Text169")}})));
}

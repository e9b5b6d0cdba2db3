#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidMediator.h"

#include "engine/nodes/Image.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/EntryFunction.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/ArtifactEvents.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKidNursery.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidDetailWidget.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/qelAudio.h"

void ArtifactKidMediator::enterWithData(const Value&) {
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Kid_Title"),
                                             .currencyInfo = {"IR_ArtiUp", "IR_Diamond"},
                                             .onBack = whileAlive([this] { dismiss(); })});
  _row = bindWidget<ArtifactKidRowWidget>("main.row", {.onChoose = bind(&ArtifactKidMediator::onChoose)});
  _detail = bindWidget<ArtifactKidDetailWidget>("main.detail");
  bindWidget<TwoLevelViceButton>("main.footer.btn_tutor_all", {.text = Strings::get("Kid_TutorAll"),
                                                               .onClick = bind(&ArtifactKidMediator::onClickTutorAll)});
  for (KidWishKind kind : {KidWishKind::kPublic, KidWishKind::kReceived})
    ui::onTap(*this, child(kind == KidWishKind::kPublic ? "main.wish_tabs.public" : "main.wish_tabs.received"),
              [this, kind] { showWishes(kind); });
  addTabs();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ArtifactKidMediator::onSynchronized);
  mapEventListener(EVT_ARTIFACTKID_WISHES, &ArtifactKidMediator::refreshInPlace);
  mapEventListener(EVT_ARTIFACTKID_ENGAGED, &ArtifactKidMediator::showNewDuos);
}

void ArtifactKidMediator::addTabs() {
  const auto needsCare = whileAlive([this] {
    return _artifactSystem->getNursery().getGrowingKidList().hasRedPoint(GameServerAgent::remoteTimestamp());
  });
  const auto hasReceived = whileAlive([this] { return !_artifactSystem->getWishes(KidWishKind::kReceived).empty(); });
  RedPoint::addTo(child("main.wish_tabs.received"), hasReceived);
  _tabs = bindWidget<TabBtnWidget>("tabs", {});
  _tabs->initTabBtn({.btnDatas = {{.tabText = Strings::get("Kid_TabGrowing"), .redPointFunc = needsCare},
                                  {.tabText = Strings::get("Kid_TabGraduates")},
                                  {.tabText = Strings::get("Kid_TabDuos")},
                                  {.tabText = Strings::get("Kid_TabWishes"), .redPointFunc = hasReceived}},
                     .onClickTab = onTab(bind(&ArtifactKidMediator::showTab))});
}

void ArtifactKidMediator::setupUIViewHierarchy(const Value& data) {
  _tabs->selectTabByTag(std::clamp<int>(data["tab"].asInt32(kGrowing), kGrowing, kWishes));
}

void ArtifactKidMediator::didFinishLaunching(ViewTransitionType) {
  showNewDuos();
  _artifactSystem->refreshKidSocialStatus();
  _artifactSystem->requestWishes(KidWishKind::kReceived);
}

void ArtifactKidMediator::resumeWithData(const Value&) {
  showNewDuos();
  askForNews();
}

void ArtifactKidMediator::onSynchronized() {
  refreshInPlace();
  askForNews();
}

void ArtifactKidMediator::askForNews() {
  if (getView()->isVisible() && _artifactSystem->getNursery().hasNews()) _artifactSystem->refreshKidSocialStatus();
}

void ArtifactKidMediator::showTab(int tab) {
  _tab = tab;
  if (tab != kWishes) return refresh(false);
  showWishes(_artifactSystem->getWishes(KidWishKind::kReceived).empty() ? KidWishKind::kPublic
                                                                        : KidWishKind::kReceived);
}

void ArtifactKidMediator::showWishes(KidWishKind kind) {
  _wishKind = kind;
  child<Image>("main.wish_tabs.public")->setPicture(kind == KidWishKind::kPublic ? "tab_yellow.png" : "tab_dark.png");
  child<Image>("main.wish_tabs.received")->setPicture(kind == KidWishKind::kPublic ? "tab_dark.png" : "tab_yellow.png");
  refresh(false);
  _artifactSystem->requestWishes(kind);
}

const ArtifactKidList& ArtifactKidMediator::getList() const {
  return _artifactSystem->getNursery().getKidList(static_cast<ArtifactKidCategory>(_tab));
}

void ArtifactKidMediator::refresh(bool keepsOffset) {
  if (_tab == kWishes)
    _row->refresh(_artifactSystem->getWishes(_wishKind), {}, keepsOffset);
  else
    _row->refresh(getList().getSortedKidList(GameServerAgent::remoteTimestamp()), listSeats(), keepsOffset);
  const bool isEmpty = _tab == kWishes && !_row->getChosen();
  showEmptyNote(child("main.row"), isEmpty ? Strings::get("Kid_NoWishes") : "", Ground::kDark);
  showDetail();
  showFooter();
  _tabs->refreshAllRedPoint();
}

std::vector<ArtifactKidRowWidget::Seat> ArtifactKidMediator::listSeats() {
  using Seat = ArtifactKidRowWidget::Seat;
  const ArtifactKidList& list = getList();
  std::vector<Seat> seats;
  int reserved = _tab == kDuos ? _artifactSystem->getNursery().getPublishingCount() : 0;
  for (int i = list.getKidCount(); i < list.getSlotCount(); ++i)
    seats.push_back({Seat::kFree, reserved-- > 0 ? Strings::get("Kid_SeatReserved") : Strings::get("Kid_SeatFree")});
  if (list.getSlot().canBuy())
    seats.push_back({Seat::kForSale, Strings::get("Kid_SeatBuy"), list.getSlotBuyCost(),
                     bind(&ArtifactKidMediator::onClickBuySeat)});
  for (int level : list.getSlotUnlockList())
    if (level > _developSystem->getPlayer()->getLevel())
      seats.push_back({Seat::kLocked, Strings::get("Unlock_LEVEL", {{"value", level}})});
  return seats;
}

void ArtifactKidMediator::showDetail() {
  if (_tab == kWishes) return _detail->showWish(_row->getChosen(), _wishKind, Strings::get("Kid_HintWishes"));
  constexpr const char* kHints[] = {"Kid_HintGrowing", "Kid_HintGraduates", "Kid_HintDuos"};
  _detail->showKid(_row->getChosen(), Strings::get(kHints[_tab - 1]));
}

void ArtifactKidMediator::showFooter() {
  child("main.wish_tabs")->setVisible(_tab == kWishes);
  child("main.footer")->setVisible(_tab != kWishes);
  if (_tab == kWishes) return;
  const ArtifactKidList& list = getList();
  setText("main.footer.txt_seats",
          Strings::get("Kid_Seats", {{"num", list.getKidCount()}, {"max", list.getSlotCount()}}));
  child("main.footer.btn_tutor_all")->setVisible(_tab == kGrowing && list.getKidCount() > 0);
}

void ArtifactKidMediator::onChoose(const std::string&) {
  showDetail();
  if (_tab == kGrowing && !_row->getChosen()->hasName()) _detail->openNaming();
}

void ArtifactKidMediator::onClickTutorAll() {
  if (!getList().hasKidCanBeTutored(GameServerAgent::remoteTimestamp())) return ui::toast(*this, "Kid_NobodyToTutor");
  _artifactSystem->requestOneKeyTutoringKids(whileAlive([this] {
    qelAudio::play("Se_Effect_Common_Levelup");
    _developSystem->checkTopHerosCombatChange(getView());
  }));
}

void ArtifactKidMediator::onClickBuySeat() {
  ArtifactParts::askToPay(*this, "Kid_SeatBuy", "Kid_SeatQuestion", getList().getSlotBuyCost(),
                          [this, list = getList().getCategory()] { _artifactSystem->requestBuyKidListSlot(list); });
}

void ArtifactKidMediator::showNewDuos() {
  if (!getView()->isVisible()) return;
  const Value uids = _artifactSystem->takeNewDuos();
  if (uids.empty()) return;
  const auto showDuos = whileAlive([this] { _tabs->selectTabByTag(kDuos); });
  dispatch(PopupEvent("ArtifactKidEngageSuccessView",
                      Value::map({{"kidUid", uids}, {"closeFunc", toFunction(showDuos)}}), {}, 178.5f));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

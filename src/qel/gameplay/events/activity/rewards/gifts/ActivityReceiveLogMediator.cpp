#include "qel/gameplay/events/activity/rewards/gifts/ActivityReceiveLogMediator.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/qelAudio.h"

void ActivityReceiveLogMediator::setupView(const Value&) {
  writeLine("main.title", Strings::get("CollectPhotos_2", {{"fontName", ALI_TTF_FONT}}));
  bindWidget<TwoLevelMainButton>("main.btn_receive", {.text = Strings::get("CollectPhotos_Receive"),
                                                      .onClick = bind(&ActivityReceiveLogMediator::onClickReceive)});
  ui::onTap(
      *this, child("main.btn_left"), [this] { turnTo(_page - 1); }, "Se_Click_Common_1");
  ui::onTap(
      *this, child("main.btn_right"), [this] { turnTo(_page + 1); }, "Se_Click_Common_1");
  ui::onTap(
      *this, child("main.btn_close"), [this] { close(); }, "Se_Click_Picture_Close");
  turnTo(_activity->getReceiveDays());
  ActivityScreens::everySecond(*this, [this] { tickCountdown(); });
}

void ActivityReceiveLogMediator::writeLine(const char* path, const std::string& markup) {
  Node* place = child(path);
  const Ref<RichText> text = GameStyle::createRichText(markup);
  place->removeAllChildren();
  GameStyle::addToWithAnchorPoint(place, text, 0.5f, 0.5f);
  GameStyle::autoShrinkRichText(text.get(), place->getWidth());
}

void ActivityReceiveLogMediator::turnTo(int page) {
  _page = std::clamp(page, 1, _activity->getTotalDay());
  drawPage();
}

void ActivityReceiveLogMediator::drawPage() {
  _isClaiming = false;
  child("main.btn_left")->setVisible(_page > 1);
  child("main.btn_right")->setVisible(_page < std::min(_activity->getReceiveDays(), _activity->getTotalDay()));
  drawPhoto(_activity->getList()[static_cast<size_t>(_page - 1)]);
  setText("main.print.txt_page", std::to_string(_page) + "/" + std::to_string(_activity->getTotalDay()));
  drawStatus();
}

void ActivityReceiveLogMediator::drawPhoto(const PhotoCollectionActivity::Day& day) {
  const Value& photo = ConfigReader::getRecordById("ArtifactLog", day.rewardId);
  const bool isReceived = day.state == ActivityTaskStatus::kGet;
  setText("main.print.txt_name", Strings::get(photo["Name"].text()));
  child("main.print.photo")->setVisible(isReceived);
  child("main.print.locked")->setVisible(!isReceived);
  if (isReceived)
    ArtifactSystem::addPhotoFitToFill(child("main.print.photo"), photo["Pic"].text(), photo["DefaultPic"].text(), true);
  else
    child<Image>("main.print.locked.blurred")->setPicture(_activity->getBlurredPics()[_page - 1].text());
}

void ActivityReceiveLogMediator::drawStatus() {
  const int today = _activity->getReceiveDays();
  const bool isWaiting = _page == today && _activity->isShowCountDown(GameServerAgent::remoteTimeMillis());
  child("main.btn_receive")->setVisible(_page == today && !isWaiting);
  child("main.countdown")->setVisible(isWaiting);
  child("main.txt_status")->setVisible(_page != today);
  setText("main.txt_status", Strings::get(_page < today ? "CollectPhotos_Received" : "CollectPhotos_Coming"));
  if (isWaiting) showCountdown();
}

void ActivityReceiveLogMediator::showCountdown() {
  const int64_t seconds = (_activity->getReceiveTime() - GameServerAgent::remoteTimeMillis()) / 1000;
  const std::string left = TimeUtil::formatTime("${HH}:${MM}:${SS}", seconds);
  writeLine("main.countdown", Strings::get("CollectPhotos_3", {{"fontName", ALI_TTF_FONT}, {"countdown", left}}));
}

void ActivityReceiveLogMediator::tickCountdown() {
  if (!child("main.countdown")->isVisible()) return;
  if (_activity->getReceiveTime() - GameServerAgent::remoteTimeMillis() <= 1000)
    drawPage();
  else
    showCountdown();
}

void ActivityReceiveLogMediator::onClickReceive() {
  if (std::exchange(_isClaiming, true)) return;
  qelAudio::play("Se_Click_Common_1");
  const std::string photo = _activity->getList()[static_cast<size_t>(_page - 1)].rewardId;
  const auto showPhoto = [this] {
    _developSystem->getArtifactSystem()->checkUnlockLogPopup(bind(&ActivityReceiveLogMediator::onReceived));
  };
  _activitySystem->requestDoActivity(_activity->getId(), Value::map({{"doActivityType", 101}, {"photo", photo}}),
                                     onSuccess(showPhoto), whileAlive([this](const Response&) { drawPage(); }));
}

void ActivityReceiveLogMediator::onReceived() {
  if (_page < _activity->getTotalDay()) return drawPage();
  dispatch(Event(EVT_ACTIVITY_CLOSE, Value::map({{"activityId", _activity->getId()}})));
  close();
}

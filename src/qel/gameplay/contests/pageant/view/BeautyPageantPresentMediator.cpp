#include "qel/gameplay/contests/pageant/view/BeautyPageantPresentMediator.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/widgets/AmountWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantRound.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/gameplay/social/rank/model/PageantRankRecords.h"
#include "qel/rules/PageantRules.h"
#include "qel/utils/qelAudio.h"

namespace {

const Value& getPresentRow(const std::string& itemId) { return ConfigReader::getRecordById("FlowerPresent", itemId); }

}  // namespace

void BeautyPageantPresentMediator::setupUIViewHierarchy(const Value& data) {
  using Self = BeautyPageantPresentMediator;
  BeautyPageantScreen::setupUIViewHierarchy(data);
  bindTopBar("Flower101_Title_Present");
  _roundId = data["roundId"].asText();
  _heroId = data["heroId"].asText();
  _sideId = data["sideId"].asInt32(1);
  PageantLook::showHeroine(child<Image>("heroine.role.portrait"), _heroId, _sideId);
  setText("heroine.txt_title", BeautyPageantSystem::getQueenTitle(_heroId));
  _presents = ConfigReader::getKeysOfTable("FlowerPresent");
  std::ranges::sort(_presents, {}, [](const std::string& id) { return getPresentRow(id)["Popularity"].asInt(); });
  for (const std::string& itemId : _presents) bindPresent(itemId);
  _amount = bindWidget<AmountWidget>("main.amount");
  bindWidget<OneLevelMainButton>("main.btn_give",
                                 {.text = Strings::get("Flower101_Btn_Give"), .onClick = bind(&Self::onClickGive)});
  bindWidget<TwoLevelViceButton>("main.btn_roses",
                                 {.text = Strings::get("Flower101_Btn_Roses"), .onClick = bind(&Self::onClickRoses)});
  RedPoint::addTo(child("main.btn_roses"), whileAlive([this] { return _season && _season->hasFreeRoses(); }));
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &Self::refreshView);
  select(_presents.front());
  requestOwnPlace();
}

void BeautyPageantPresentMediator::bindPresent(const std::string& itemId) {
  Node* cards = child("main.cards");
  const Ref<Node> card = ui::copyOf(child("clone_card"), itemId);
  card->setPosition(static_cast<float>(cards->getChildren().size()) * (card->getWidth() + 12), 0);
  cards->addChild(card);
  ui::putInto(card->child("icon"), IconFactory::createSimplePic(itemId, 96));
  card->setText("txt_name", Strings::get(ConfigReader::getRecordById("Item", itemId)["Name"].text()));
  card->setText("txt_worth", Strings::get("Flower101_UI_Worth", {{"count", getPresentRow(itemId)["Popularity"]}}));
  ui::onTap(
      *this, card->child("touch"), [this, itemId] { select(itemId); }, "Se_Click_Common_1");
  ui::onTap(
      *this, card->child("btn_buy"), [this, itemId] { onClickBuy(itemId); }, "Se_Click_Open_2");
}

void BeautyPageantPresentMediator::select(const std::string& itemId) {
  _selected = itemId;
  refreshView();
}

void BeautyPageantPresentMediator::refreshView() {
  const BeautyPageantRound* round = _season ? _season->getContestRound(_roundId) : nullptr;
  if (!round) return;
  setText("heroine.txt_popularity",
          Strings::get("Flower101_UI_Popularity", {{"count", round->getPlayerBySideId(_sideId).getPopularity()}}));
  for (const std::string& itemId : _presents) {
    Node* card = child("main.cards." + itemId);
    card->child("chosen")->setVisible(itemId == _selected);
    card->setText("txt_held", Strings::get("Flower101_UI_Held", {{"count", _bagSystem->getItemCount(itemId)}}));
  }
  _amount->setMost(std::clamp<int64_t>(_bagSystem->getItemCount(_selected), 1, PageantRules::kMostPresents));
  child("main.btn_roses")->setGray(!_season->hasFreeRoses());
}

void BeautyPageantPresentMediator::requestOwnPlace() {
  if (!isSeasonValid()) return;
  const int rankType = _season->getFansRankType();
  const std::string subId = PageantRules::getFansId(_heroId, _roundId);
  _system->sendFansRankRequest(
      rankType, subId, 1, 1, whileAlive([=, this] {
        const auto* own = _rankSystem->getRankModel()
                              ->getRankListByTypeAndSubId(rankType, subId)
                              ->getSelfRecord<BeautyPageantFansRecord>();
        setText("main.txt_own", own && own->getRank() > 0
                                    ? Strings::get("Flower101_UI_Own", {{"score", own->getContribution().value_or(0)},
                                                                        {"rank", own->getRank()}})
                                    : Strings::get("Flower101_UI_OwnNone"));
      }));
}

void BeautyPageantPresentMediator::onClickBack() {
  if (!isSeasonValid() || _season->isContestFinish()) return BeautyPageantScreen::onClickBack();
  qelAudio::play("Se_Click_Close_1");
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "BeautyPageantMainView", {}, Value::map({{"crossId", _crossId}})));
}

void BeautyPageantPresentMediator::onClickGive() {
  if (!isSeasonValid() || _season->getContestRoundPKState(_roundId) != BeautyPageantPKState::kVote)
    return ui::toast(*this, "Flower101_Tips_RoundCannotVote");
  if (_bagSystem->getItemCount(_selected) == 0) return onClickBuy(_selected);
  const Value params =
      Value::map({{"roundId", _roundId}, {"sideId", _sideId}, {"itemId", _selected}, {"count", _amount->getAmount()}});
  _system->requestGive(params, whileAlive([this](const Value&) {
                         throwPresent();
                         requestOwnPlace();
                       }));
}

void BeautyPageantPresentMediator::throwPresent() {
  Node* heart = child("heroine.heart");
  const Ref<Node> present = IconFactory::createSimplePic(_selected, 96);
  const Vec2 from = heart->convertToNodeSpace(child("main.cards." + _selected + ".icon")->convertToWorldSpace({}));
  present->setPosition(from);
  heart->addChild(present);
  present->runAction(act::sequence({act::bezierTo(0.45f, from + Vec2{-80, 140}, {80, 160}, {}),
                                    act::call([heart] { PageantLook::burstHearts(heart); }), act::removeSelf()}));
}

void BeautyPageantPresentMediator::onClickBuy(const std::string& itemId) {
  PageantLook::openPopup(*this, "BeautyPageantBuyPresentView", Value::map({{"itemId", itemId}}));
}

void BeautyPageantPresentMediator::onClickRoses() {
  if (!_season || !_season->hasFreeRoses()) return ui::toast(*this, "Flower101_Tips_RosesTaken");
  _system->requestFreeRoses(whileAlive([this](const Value& data) { _developSystem->showRewards(data["rewards"]); }));
}

#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpPoolMediator.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/view/table/CardGridWidget.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/gameplay/clubs/battleChessPvp/BattleChessPvpEvents.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "qel/gameplay/clubs/battleChessPvp/view/BattleChessLooks.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

void BattleChessPvpPoolMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("AutoChessPVP_Pool"));
  for (const auto& [id, card] : _pvpSystem->getBattleChessPvpModel().getBattleCardPool())
    if (card.getState() == BattleChessPvpCardPool::kIn) _ticked.insert(id);
  _grid = bindWidget<CardGridWidget>(
      "main.grid", {.columns = 6,
                    .rowHeight = 158,
                    .cardScale = 0.6f,
                    .count = [this] { return _cards.size(); },
                    .makeCard = [this](int index) { return makeCard(_cards[static_cast<size_t>(index)]); },
                    .onTap = [this](int index) { onClickCard(_cards[static_cast<size_t>(index)]); }});
  ui::onTap(*this, child("main.btn_save"), [this] { onClickSave(); });
  mapEventListener(EVT_BATTLE_CHESS_STANDING_CHANGED, &BattleChessPvpPoolMediator::refreshView);
  refreshView();
}

bool BattleChessPvpPoolMediator::owns(const std::string& chessId) const {
  return _pvpSystem->getBattleChessPvpModel().getBattleCardPool().contains(chessId);
}

Ref<Node> BattleChessPvpPoolMediator::makeCard(const std::string& chessId) {
  const Ref<Node> marked = Layouts::load("asset/ui/battleChess/pool_card");
  ui::putInto(marked->child("card"), BattleChessLooks::createCard(chessId));
  marked->child("card")->setBrightness(_ticked.contains(chessId) ? 1 : 0.55f);
  marked->child("box")->setVisible(owns(chessId));
  marked->child("tick")->setVisible(_ticked.contains(chessId));
  marked->child("price")->setVisible(!owns(chessId));
  marked->setText("price.txt_price", ConfigReader::getConfigValue("AutoChessPVP_SeasonCardPrice").asText());
  return marked;
}

bool BattleChessPvpPoolMediator::isValid() const {
  return BattleChessRules::isPoolValid({_ticked.begin(), _ticked.end()});
}

void BattleChessPvpPoolMediator::refreshView() {
  _cards.clear();
  for (const std::string& id : ConfigReader::getKeysOfTable("AutoChessPVPLib"))
    if (owns(id) || id == _pvpSystem->getBattleChessPvpModel().getSeasonCard()) _cards.push_back(id);
  _grid->reload(true);
  setText("main.txt_count", Strings::get("AutoChessPVP_PoolCount",
                                         {{"count", _ticked.size()},
                                          {"size", BattleChessRules::getPoolSize()},
                                          {"least", ConfigReader::getConfigValue("AutoChessPVP_PoolEachLevel")}}));
  child("main.txt_count")->setColor(Color::hex(isValid() ? 0x232e3f : 0xc8281e));
  child("main.btn_save")->setGray(!isValid());
}

void BattleChessPvpPoolMediator::onClickCard(const std::string& chessId) {
  if (!owns(chessId)) return askToBuy(chessId);
  if (!_ticked.erase(chessId)) _ticked.insert(chessId);
  refreshView();
}

void BattleChessPvpPoolMediator::askToBuy(const std::string& chessId) {
  const int64_t price = ConfigReader::getConfigValue("AutoChessPVP_SeasonCardPrice").asInt();
  const std::string name =
      getChessHeroName(ConfigReader::getDataByNameIdAndKey("AutoChessPVPLib", chessId, "CardId").text());
  const std::string question = Strings::get("AutoChessPVP_Purchase", {{"name", name}, {"price", price}});
  ui::ask(*this, {"AutoChessPVP_SeasonCard", question}, [this, chessId, price] {
    if (_bagSystem->checkCostEnough(CurrencyIdKind::kDiamond, price, Shortage::kSource))
      _pvpSystem->requestPurchaseSeasonChess(chessId);
  });
}

void BattleChessPvpPoolMediator::onClickSave() {
  if (!tellChessProblem(*this, isValid() ? ChessProblem::kNone : ChessProblem::kWrongPool)) return;
  Value cardInfo;
  for (const std::string& id : _cards)
    if (owns(id)) cardInfo.set(id, _ticked.contains(id) ? BattleChessPvpCardPool::kIn : BattleChessPvpCardPool::kIdle);
  _pvpSystem->requestEditCardPool(cardInfo, onSuccess([this] {
                                    ui::toast(*this, "AutoChessPVP_PoolSaved");
                                    close();
                                  }));
}

#include "qel/gameplay/contests/tournament/view/ZyvFightGuessMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"
#include "qel/gameplay/player/playerInfo/view/PlayerHeadWidget.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/utils/ShortNumber.h"

namespace {

const Value& getBetCost(int bettingType) {
  return ConfigReader::getConfigValue(bettingType == ZyvFightPlayer::kNormalBet ? "ZYV_GambleNormalCost"
                                                                                : "ZYV_GambleSpecialCost");
}

void showBetCost(Node* node, int bettingType) {
  const Value& cost = getBetCost(bettingType);
  node->child("icon")->removeAllChildren();
  node->child("icon")->addChild(IconFactory::createSimplePic(cost["item"].text(), 32));
  node->setText("txt_cost", FormatNumberToKMB(cost["Cost"].asInt()));
}

}  // namespace

void ZyvFightGuessMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_ZYVFIGHT_UPDATEMATCH_SUCC, &ZyvFightGuessMediator::onBettingEnded);
  mapEventListener(EVT_RECONNECTION_SUCC, &ZyvFightGuessMediator::onReconnected);
  mapEventListener(EVT_ZYVFIGHT_RESET, &ZyvFightGuessMediator::onNewDay);
}

void ZyvFightGuessMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node",
                            {.title = Strings::get("ZyvFight_Gamble_Title"),
                             .currencyInfo = {std::string(CurrencyType::kTime), "IR_Diamond", "IR_Gold", "IR_ZYV"},
                             .onBack = [this] { dismiss(); },
                             .hasAnim = true});
  readList();
  _list =
      LuaTableView::placeOn(child("main.list"), {.cellNumFunc = [this] { return _players.size(); },
                                                 .cellTemplate = child("clone_row"),
                                                 .fillCell = [this](Node* row, int index) { fillRow(row, index); }});
  RankSystem::runRankCellEnterAnim(_list);
  if (_players.empty()) showEmptyNote(child("main.list"), Strings::get("ZyvFight_Gamble_Nobody"), Ground::kDark);
  ZyvParts::writeCentred(child("main.heading.words"), "ZyvFight_Gamble_Promote");
  Clip* opening = ui::addClip(child("main.opening"), "opening_zyv");
  opening->putInSlot("heading", Ref<Node>(child("main.heading")));
  opening->playLabel("open");
}

void ZyvFightGuessMediator::readList() {
  _players = _system->getZyvFight().getOddPLayerList().value_or(std::vector<ZyvFightPlayer>());
  _isFinished = _system->isBettingFinished();
}

void ZyvFightGuessMediator::fillRow(Node* row, int index) {
  const ZyvFightPlayer& player = _players[index];
  row->child("medal")->removeAllChildren();
  if (player.getRank() <= 3) ZyvParts::showMedal(row->child("medal"), player.getRank());
  row->setText("txt_rank", player.getRank() > 3 ? std::to_string(player.getRank()) : "");
  GameStyle::textRunHorizontalScrollAction(row->child<Text>("name.txt_name"), player.getNickName());
  row->setText("txt_level", Strings::get("Strenghten_Text107", {{"num", player.getLevel()}}));
  row->setText("txt_combat", std::to_string(player.getCombatSum()));
  row->setText("txt_odds",
               player.getOdd() == 0 ? Strings::get("ZyvFight_NoOdds") : StringFormat("x{:.1f}", player.getOdd()));
  const auto head = make<PlayerHeadWidget>(this);
  head->refresh(Value::map({{"id", player.getHeadId()},
                            {"frameId", player.getFrameId()},
                            {"level", player.getLevel()},
                            {"serverParams", Value::map({{"rid", player.getRid()}})}}));
  row->child("head")->removeAllChildren();
  row->child("head")->addChild(head);

  for (int type : {ZyvFightPlayer::kNormalBet, ZyvFightPlayer::kSpecialBet}) {
    Node* button = row->child(type == ZyvFightPlayer::kNormalBet ? "btn_normal" : "btn_special");
    button->setVisible(!_isFinished);
    showBetCost(button, type);
    ui::onTap(*this, button, [this, index, type] { placeBet(index, type); });
  }
  Node* stamp = row->child("stamp");
  row->child("falling")->removeAllChildren();
  stamp->setVisible(player.getBettingType() != ZyvFightPlayer::kNoBet);
  if (stamp->isVisible()) showBetCost(stamp, player.getBettingType());
}

void ZyvFightGuessMediator::placeBet(int index, int bettingType) {
  const Value& cost = getBetCost(bettingType);
  if (_isBetting || !_bagSystem->checkCostEnough(cost["item"].text(), cost["Cost"].asInt(), Shortage::kTip)) return;
  _isBetting = true;
  _system->requestBets(_players[index].getRid(), bettingType, whileAlive([=, this] { stampRow(index, bettingType); }),
                       whileAlive([this] { _isBetting = false; }));
}

void ZyvFightGuessMediator::stampRow(int index, int bettingType) {
  constexpr float kStampSeconds = 0.75f;
  readList();
  // This doesn't wait for the clip's end, since its row may be scrolled out of sight before that.
  getView()->runAction(act::sequence({act::delay(kStampSeconds), act::call(bind(&ZyvFightGuessMediator::onStamped))}));
  Node* row = _list->cellAtIndex(index);
  if (!row) return;
  for (const char* part : {"btn_normal", "btn_special", "stamp"}) row->child(part)->setVisible(false);
  const Ref<Node> stamp = ui::copyOf(row->child("stamp"));
  showBetCost(stamp.get(), bettingType);
  Clip* falling = ui::addClip(row->child("falling"), "stamp_zyv");
  falling->putInSlot("cost", stamp);
  falling->playLabel("fall");
}

// Loads the rows anew, since none of them has buttons any more.
void ZyvFightGuessMediator::onStamped() {
  _list->reloadData(true);
  _isBetting = false;
}

void ZyvFightGuessMediator::onBettingEnded() {
  ZyvParts::tell(*this, "ZyvFight_Gamble_EndTip");
  dismiss();
}

void ZyvFightGuessMediator::onReconnected() {
  if (_system->getZyvFight().getStatus() != kZyvStatus::kApply) onBettingEnded();
}

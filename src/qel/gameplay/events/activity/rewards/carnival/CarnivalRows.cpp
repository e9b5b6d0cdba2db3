// The table of `CarnivalMediator`: the tasks or the goods of the chosen tab.

#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/model/TaskActivity.h"
#include "qel/gameplay/events/activity/rewards/carnival/CarnivalMediator.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/shared/popups/AdventureConfirmPopupMediator.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/links/LinkResponder.h"
#include "qel/utils/toast/ToastEvent.h"

BaseActivity* CarnivalMediator::getShownChild() const {
  const std::vector<std::string> ids = _activity->getSubactivtyIds(_day);
  return _position <= std::ssize(ids) ? _activity->getSubActivityById(ids[static_cast<size_t>(_position - 1)])
                                      : nullptr;
}

void CarnivalMediator::refreshTable() {
  if (!_table) {
    _table = LuaTableView::placeOn(
        _middle->child("list"),
        {.cellNumFunc = whileAlive([this] { return _tasks.size() + _exchanges.size(); }),
         .cellTemplate = Ref<Node>(child("clone_row")),
         .fillCell = whileAlive([this](Node* row, int index) { fillRow(row, static_cast<size_t>(index)); }),
         .gap = 4,
         .viewStyle = TableViewShowStyle::kOffHeightCell});
    _table->setName("table");
  }
  reloadRows();
}

void CarnivalMediator::reloadRows() {
  _tasks.clear();
  _exchanges.clear();
  if (const auto* list = dynamic_cast<const TaskActivity*>(getShownChild())) _tasks = list->getTaskList();
  if (const auto* stall = dynamic_cast<const ExchangeActivity*>(getShownChild()))
    _exchanges = stall->getSortExchangeList();
  _table->reloadDataWithAnim();
}

void CarnivalMediator::fillRow(Node* row, size_t index) {
  row->child("task")->setVisible(!_tasks.empty());
  row->child("goods")->setVisible(_tasks.empty());
  if (_tasks.empty())
    fillExchangeRow(row, _exchanges[index]);
  else
    fillTaskRow(row, *_tasks[index]);
}

void CarnivalMediator::fillTaskRow(Node* row, const ActivityTask& task) {
  if (!task.getCondition().empty())
    row->setText("txt_title", Conditionkeeper::getConditionDesc(task.getCondition()[0]));
  if (!task.getTaskValueList().empty()) {
    const auto [current, target] = task.getTaskValueList().back();
    row->setText("task.txt_progress", FormatNumberToKMB(current) + "/" + FormatNumberToKMB(target));
  }
  const ActivityTaskStatus status = task.getStatus();
  for (const char* path : {"task.btn_go", "task.txt_progress"})
    row->child(path)->setVisible(status == ActivityTaskStatus::kUnfinish);
  row->child("task.btn_take")->setVisible(status == ActivityTaskStatus::kFinishNotGet);
  row->child("task.img_done")->setVisible(status == ActivityTaskStatus::kGet);

  const auto go = [this, url = task.getDestUrl()] {
    if (url.empty()) return;
    const Value extra = Value::map({{"stopSoundId", _ambience.value_or(0)}});
    dispatch(Event(EVT_OPENURL, Value::map({{"url", url}, {"extParams", extra}})));
    close();
  };
  const auto claim = [this, id = task.getId()] { actInShownChild(Value::map({{"taskId", id}})); };
  ui::onTap(*this, row->child("task.btn_go"), go, "Se_Click_Common_1");
  ui::onTap(*this, row->child("task.btn_take"), claim, "Se_Click_Common_1");
  fillRewardIcons(row, task.getReward()["Content"]);
}

void CarnivalMediator::fillExchangeRow(Node* row, const ActivityExchange& entry) {
  Node* goods = row->child("goods");
  const bool isInStock = entry.amount >= 1;
  row->setText("txt_title", Strings::get(entry.config["Title"].text()));
  goods->setText("txt_left", Strings::get("StageAct_Draw_UI2") + (isInStock ? std::to_string(entry.amount) : ""));
  goods->setText("txt_none", isInStock ? "" : std::to_string(entry.amount));
  GameStyle::arrangeWidgetsHorizontally({goods->child("txt_left"), 5, goods->child("txt_none")});
  const Value& vip = entry.config["ClientCondition"]["VIP"];
  goods->setText("txt_vip", vip ? Strings::get("Carnival_Vip", {{"level", vip}}) : "");

  goods->child("sold_out")->setVisible(!isInStock);
  for (const char* path : {"former", "btn_buy"}) goods->child(path)->setVisible(isInStock);
  goods->setText("former.text",
                 Strings::get("GiftShopItem_Text_Price", {{"price", entry.config["ExCost"][0]["amount"]}}));
  goods->setText("btn_buy.txt_price", entry.config["Cost"][0]["amount"].asText());
  ui::onTap(*this, goods->child("btn_buy"), [this, entry] { onClickExchange(entry); });
  fillRewardIcons(row, entry.config["Target"]);
}

void CarnivalMediator::fillRewardIcons(Node* row, const Value& rewards) {
  if (row->getUserValue("rewards") == rewards) return;
  row->setUserValue("rewards", rewards);
  for (size_t place = 0; Node* slot = row->child("icon_" + std::to_string(place + 1)); ++place) {
    slot->removeAllChildren();
    if (rewards[place]) ui::showReward(*this, slot, rewards[place], 0.6f);
  }
}

void CarnivalMediator::onClickExchange(const ActivityExchange& entry) {
  if (_developSystem->getPlayer()->getVipLevel() < entry.config["ClientCondition"]["VIP"].asInt()) {
    dispatch(PopupEvent("AdventureConfirmView",
                        AdventureConfirmPopupMediator::ask("Adventure_Tips1", bind(&CarnivalMediator::offerRecharge))));
    return;
  }
  const int64_t price = entry.config["Cost"][0]["amount"].asInt();
  if (!_bagSystem->checkCostEnough(CurrencyIdKind::kDiamond, price, Shortage::kAlert)) return;
  qelAudio::play("Se_Click_Common_1");
  actInShownChild(Value::map({{"exchangeAmount", 1}, {"exchangeId", entry.id}}));
}

void CarnivalMediator::offerRecharge() {
  if (const auto unlock = _systemKeeper->isUnlock("Charge_System"); !unlock)
    dispatch(ShowTipEvent(unlock.tip));
  else
    dispatch(ViewEvent(EVT_SHOW_POPUP, "rechargeMainView", {}, Value::map({{"tabType", "rechargeShop"}})));
}

void CarnivalMediator::actInShownChild(const Value& params) {
  if (const BaseActivity* shown = getShownChild())
    ActivityScreens::act(*this, *shown, 101, params, [this](const Value&) { afterClaim(); });
}

void CarnivalMediator::afterClaim() {
  if (_table) reloadRows();
  showScore();
}

#include "qel/gameplay/arena/view/popups/ArenaPopups.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/AmountWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/EditBox.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/gameplay/arena/ArenaEvents.h"
#include "qel/gameplay/arena/controller/ArenaSystem.h"
#include "qel/gameplay/arena/view/ArenaRivalCell.h"
#include "qel/gameplay/bag/controller/BagSystem.h"
#include "qel/gameplay/develop/DevelopEvents.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/develop/model/Player.h"
#include "qel/gameplay/hero/controller/HeroSystem.h"
#include "qel/gameplay/shared/boards/RankRewardWidget.h"

void ArenaPopup::onRegister() {
  QelPopupViewMediator::onRegister();
  mapEventListener(EVT_ARENA_GETDATACLOSEVIEW, &ArenaPopup::closeSilently);
  mapEventListener(EVT_ARENA_REFRESHARENABYERROR, &ArenaPopup::closeSilently);
}

void ArenaPopup::bindConfirm(const char* textKey, Callback<void()> onClick) {
  bindWidget<TwoLevelMainButton>("main.btn_ok", {.text = Strings::get(textKey), .onClick = onClick});
}

void ArenaBuyTimesMediator::enterWithData(const Value& data) {
  ArenaPopup::enterWithData(data);
  _data = data;
  const bool usesTickets = data["useTicket"].isOn();
  const int64_t most =
      usesTickets ? _arenaSystem->getTicketCount() : ConfigReader::getConfigValue("Arena_BuyTimeMax").asInt(15);
  bindFrame(Strings::get("ArenaBuyChallageTime_Text"));
  const char* single = data["battle"].isOn() ? "Arena_ExchangeBattleTimes" : "Arena_ExchangeTimes";
  setText("main.tip", Strings::get(!usesTickets ? "Arena_Tips_BuyMultiTimes"
                                   : most > 1   ? "Arena_Tips_RedeemMultiTimes"
                                                : single));
  child("main.icon")->addChild(IconFactory::createSimplePic(usesTickets ? ArenaSystem::kTicketId : "IR_Diamond", 44));
  bindWidget<AmountWidget>("main.amount", {.most = std::max<int64_t>(1, most), .onChange = [this](int64_t count) {
                                             _count = count;
                                             showCost();
                                           }});
  child("main.amount")->setVisible(most > 1);
  bindConfirm(usesTickets ? "ActivityCommon_UI06" : "Arena_Buy", bind(&ArenaBuyTimesMediator::onClickBuy));
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ArenaBuyTimesMediator::showCost);
  mapEventListener(EVT_RESET_WORKSHIP_DONE, &ArenaBuyTimesMediator::closeSilently);
}

int64_t ArenaBuyTimesMediator::getCost() const {
  return _data["useTicket"].isOn() ? _count : _arenaSystem->getBuyChallengeCost(_data["time"].asInt(), _count);
}

void ArenaBuyTimesMediator::showCost() {
  setText("main.cost", std::to_string(getCost()));
  const bool isShort = !_data["useTicket"].isOn() && getCost() > _bagSystem->getDiamond();
  child<Text>("main.cost")->setTextColor(isShort ? Color{255, 0, 0} : Color{35, 46, 63});
}

void ArenaBuyTimesMediator::onClickBuy() {
  if (_data["useTicket"].isOn() || _bagSystem->checkCostEnough("IR_Diamond", getCost(), Shortage::kSource))
    close(Value::map({{"response", AlertResponse::kOK}, {"buyNum", _count}}));
}

void ArenaWipeMediator::enterWithData(const Value& data) {
  ArenaPopup::enterWithData(data);
  bindFrame(Strings::get("Arean_Sweep_Text_1"));
  bindConfirm("Arean_Sweep_Text_5", [this] { close(); });
  const int64_t rank = _arenaSystem->getArena().getCurRank();
  setText("main.rank", Strings::get("Arean_Sweep_Text_4", {{"rank", ArenaRivalCell::describeRank(rank)}}));
  ArenaRivalCell::showHead(child("main.own_head"), _developSystem->getPlayer()->getHeadId(), 0.6f);
  setText("main.own_name", _developSystem->getPlayer()->getNickName());
  ArenaRivalCell::showHead(child("main.rival_head"), data["defenderRankInfo"]["avatarId"].asText(), 0.6f);
  setText("main.rival_name", data["defenderRankInfo"]["nickname"].asText());
  const std::string club = data["defenderRankInfo"]["clubname"].asText();
  setText("main.rival_club", club.empty() ? Strings::get("ArenaRsetNotClubTitle_Text") : club);
  const int64_t score = ConfigReader::getConfigValue("Arena_WinScore").asInt() *
                        (rank == 1 ? ConfigReader::getConfigValue("Arena_HigherChallenge").asInt(2) : 1);
  const auto fillRow = [score](Node* row, int index) {
    row->setText("title", Strings::get("Arean_Sweep_Text_3", {{"num", index + 1}}));
    row->setText("score", Strings::get("Arean_Sweep_Text_2", {{"num", score}}));
  };
  LuaTableView::placeOn(child("main.list"), {.cellNumFunc = [times = size_t(data["times"].asInt())] { return times; },
                                             .cellTemplate = child("main.clone_row"),
                                             .fillCell = fillRow,
                                             .gap = 4})
      ->reloadData();
}

void ArenaManifestoTipMediator::enterWithData(const Value& data) {
  ArenaPopup::enterWithData(data);
  bindFrame(Strings::get("Arean_Text29"));
  setText("main.hint",
          Strings::get("Arean_Text53", {{"count", ConfigReader::getConfigValue("Arena_Slogan_MaxWords")}}));
  auto* field = bindWidget<EditBox>("main.input");
  field->setText(data["content"].text());
  bindConfirm("Common_OK", [this, field] {
    close(Value::map({{"response", AlertResponse::kOK}, {"content", field->getText()}}));
  });
}

void ArenaWorshipResultMediator::enterWithData(const Value& data) {
  ArenaPopup::enterWithData(data);
  const Value& hero = ConfigReader::getRecordById("HeroBase", data["id"].asText());
  bindFrame(Strings::get("Arena_HelpHero"));
  bindConfirm("Common_OK", [this] { close(); });
  setText("main.note", Strings::get("Arena_HelpHero_Note", {{"name", Strings::get(hero["Name"].text())}}));
  if (const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(hero["BattleModel"].asText()))
    child("main.figure")->addChild(figure);
}

void ArenaChangeImageMediator::enterWithData(const Value& data) {
  ArenaPopup::enterWithData(data);
  bindFrame(Strings::get("Arena_ChangeHead"));
  Value heads = Value::list();
  for (const auto& [id, row] : ConfigReader::getDataTable("PlayerHead").entries())
    if (row["Type"] == 1 && _developSystem->getHeroSystem()->hasHero(row["HeroBelong"].text()))
      heads.add(Value::map({{"id", row["Id"]}}));
  auto* grid = bindWidget<IconGridWidget>(
      "main.grid", {.columns = 5,
                    .creater = [](const Value& head, auto&&...) { return IconFactory::createPlayerIcon(head); },
                    .onSelect = [](int) {}});
  grid->refresh(heads);
  for (int index = 0; index < std::ssize(heads.items()); ++index)
    if (heads[index]["id"].asText() == _arenaSystem->getArena().getHeadImg()) grid->select(index);
  bindConfirm("Common_OK", [=, this] {
    if (grid->getSelected() >= 0) _arenaSystem->requestChangePlayerImage(heads[grid->getSelected()]["id"].asText());
    close();
  });
}

void ArenaOffGameTipMediator::enterWithData(const Value& data) {
  ArenaPopup::enterWithData(data);
  const Arena& arena = _arenaSystem->getArena();
  const Value& season = arena.getSeasonConfig();
  bindFrame(Strings::get(season["Name"].text()));
  bindConfirm("Common_OK", [this] { close(); });
  setText("main.rule", Strings::get(season["Rule"].text()));
  Countdown::start(child<Text>("main.time"),
                   {.endsAt = arena.getCurSleepTime(), .format = Strings::get("Arena_EndsIn", {{"time", "${time}"}})});
  fillRewardRow(*this, child("main.rewards"), readRankBands(season["SeasonRankReward"]).front().rewards);
  child("main.switch.tick")->setVisible(arena.wantsTip());
  ui::onTap(*this, child("main.switch"), [this] {
    const bool wantsTip = !_arenaSystem->getArena().wantsTip();
    child("main.switch.tick")->setVisible(wantsTip);
    _arenaSystem->requestSetTipState(wantsTip);
  });
}

/*
 * Runs the popup of one fort: its seats with the defenders, the buttons to take a seat or attack,
 * and the list of fights. The data that open the popup and the later answers all go through
 * `show`, which rebuilds the seats and reloads the list. A change of the war only renews the text
 * of the mark button, while a change at a fort can make the popup ask the server again. The
 * system's checks decide which buttons are grey, and they are asked once more on a tap.
 */
#include "qel/gameplay/clubs/clubWar/view/ClubWarFortMediator.h"

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/clubs/clubWar/ClubWarEvents.h"
#include "qel/gameplay/clubs/clubWar/controller/ClubWarSystem.h"
#include "qel/utils/ShortNumber.h"

void ClubWarFortMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  // Set before the rest, because the config row, the seats and the mark all go by this id.
  _fortId = data["fortId"].asText();
  const Value& fort = ConfigReader::requireRecordById("ClubBattleFort", _fortId);
  bindFrame(Strings::get(fort["Name"].text()));
  setText("main.txt_worth", Strings::get("ClubWar_FortWorth", {{"points", fort["Points"]}}));
  child("main.btn_mark")->setVisible(_system->mayMark());
  ui::onTap(
      *this, child("main.btn_mark"), [this] { _system->requestFortMark(_fortId); }, "Se_Click_Mark_Pen");
  // Has to be placed before `show`, which reloads it. The callbacks read `_fights` when they are
  // called, so new fights need no new table.
  _table = LuaTableView::placeOn(
      child("main.fights"),
      {.cellNumFunc = [this] { return _fights.size(); },
       .cellTemplate = Ref<Node>(child("clone_fight")),
       .fillCell = [this](Node* row, int index) { fillFight(row, ClubWarFight::fromValue(_fights[index])); }});
  show(data);
  showMark();
  mapEventListener(EVT_CLUBWAR_CHANGED, &ClubWarFortMediator::showMark);
  mapEventListener(EVT_CLUBWAR_FORT_CHANGED, &ClubWarFortMediator::onFortChanged);
}

void ClubWarFortMediator::show(const Value& info) {
  const Value& defenders = info["defenders"];
  std::vector<std::string> rids;
  for (size_t index = 0; index < defenders.size(); ++index) rids.push_back(defenders[index]["rid"].asText());
  // `_seats` decides which defender appears on which seat, so a seat's number needn't match the
  // index in `defenders`.
  _seats.take(rids);
  // Remembers how many defenders are on display, for the comparison in `onFortChanged`.
  _shownDefenders = rids.size();
  Node* seats = child("main.seats");
  seats->removeAllChildren();
  for (size_t index = 0; index < ClubWarRules::kSeats; ++index) {
    const Ref<Node> seat = ui::copyOf(child("clone_seat"), std::to_string(index + 1));
    // Puts each seat in the middle of its share of the width. If there were 3 seats on a width of
    // 600, they would be at 100, 300 and 500.
    seat->setPosition(seats->getWidth() * (static_cast<float>(index) + 0.5f) / ClubWarRules::kSeats,
                      seats->getHeight() / 2);
    const std::optional<size_t> defender = _seats.at(index);
    // A free seat gets an empty value, by which `showSeat` recognizes it.
    showSeat(seat.get(), defender ? defenders[*defender] : Value());
    seats->addChild(seat);
  }
  _fights = info["fights"];
  child("main.txt_no_fights")->setVisible(_fights.empty());
  _table->reloadData();
}

void ClubWarFortMediator::showSeat(Node* seat, const Value& defender) {
  const ClubWarModel& war = _system->getClubWar();
  const std::string& holder = war.getFort(_fortId).side;
  const bool isRivals = holder == ClubWarRules::getRival(war.getOwnSide());
  seat->child("taken")->setVisible(!defender.isNothing());
  seat->child("free")->setVisible(defender.isNothing());
  // Sets up one of the seat's two buttons and returns it for `onTap`. The button shows the price
  // even if the action is refused, except when the player has no team.
  const auto offer = [&](const char* name, bool isOffered, const char* key, const char* costColumn, int refusal) {
    auto* button = seat->child<Button>(name);
    button->setVisible(isOffered);
    button->setTitleText(refusal == ClubWarRules::kNoTeam
                             ? Strings::get("ClubWar_NoTeam")
                             : Strings::get(key, {{"cost", war.getClubBattleCfg()[costColumn]}}));
    button->setGray(refusal != 0);
    return button;
  };
  ui::onTap(
      *this,
      offer("btn_station", !defender && !isRivals && war.getOwn().fortId != _fortId, "ClubWar_Station", "StationCost",
            _system->checkStation(_fortId)),
      [this] {
        // Checked again, since the war may have moved on after the seat was drawn.
        if (isAllowed(_system->checkStation(_fortId))) _system->requestStationed(_fortId);
      },
      "Se_Click_Putdown");
  // The defender is captured by copy: the parameter may refer to a temporary or to an answer that
  // is gone by the time of the tap.
  ui::onTap(
      *this, offer("btn_attack", defender && isRivals, "ClubWar_Attack", "FightCost", _system->checkFight(_fortId)),
      [this, defender] {
        if (isAllowed(_system->checkFight(_fortId)))
          _system->requestBattle(_fortId, defender["rid"].asText(), defender["nickname"].asText());
      },
      "Se_Click_Battle");
  seat->child("txt_holds")->setVisible(defender && !isRivals);
  if (!defender) return;

  // `health` is a fraction: 0.375 gives 37.5 here, and the text reads "37.5%".
  const double percent = defender["health"].asNumber() * 100;
  seat->child<Image>("ground")->setPicture(holder == ClubWarRules::kRed ? "clubwar_card_red.png"
                                                                        : "clubwar_card_blue.png");
  ClubLook::showHead(*this, seat->child("taken.head"), defender["rid"].asText(), defender["headImg"].asText(),
                     defender["headFrame"].asText());
  seat->setText("taken.txt_name", defender["nickname"].text());
  seat->setText("taken.txt_level", ClubLook::getLevelText(defender["level"].asInt32()));
  seat->setText("taken.txt_combat",
                Strings::get("ClubBattle_Main_UI07") + FormatNumberToKMB(defender["combat"].asInt()));
  seat->child<Bar>("taken.bar")->setPercent(static_cast<float>(percent));
  seat->setText("taken.txt_health", ClubWarSystem::getValue(percent, "%"));
}

void ClubWarFortMediator::fillFight(Node* row, const ClubWarFight& fight) {
  auto* line = row->child<Text>("txt");
  line->setString(Strings::get(fight.isWon ? "ClubWar_FightWon" : "ClubWar_FightLost",
                               {{"attacker", fight.attacker}, {"defender", fight.defender}}));
  line->setTextColor(Color::hex(fight.side == ClubWarRules::kRed ? 0xb5342c : 0x2456b0));
  row->setText("txt_time", ClubSystem::getTimeStr(GameServerAgent::remoteTimestamp() - fight.time));
  row->child("btn_replay")->setVisible(!fight.reportId.empty());
  // The report's id is copied, because `fight` is a temporary that ends with the filling of the
  // row.
  ui::onTap(
      *this, row->child("btn_replay"), [this, id = fight.reportId] { _system->replayFight(id, _fortId); },
      "Se_Click_Common_1");
}

void ClubWarFortMediator::showMark() {
  child<Button>("main.btn_mark")
      ->setTitleText(Strings::get(_system->getClubWar().getMark() == _fortId ? "ClubWar_Unmark" : "ClubWar_Mark"));
}

// The event names the fort that a defender has moved to or attacked. If it isn't this one, the defender may have left
// this one.
void ClubWarFortMediator::onFortChanged(const Event& event) {
  // If 3 defenders are on display and the map counts 2, the popup asks again even though the event
  // names another fort. The answer goes through `show`, which stores the new count. The UI isn't
  // blocked, as the player didn't ask for this.
  if (event.getData()["fortId"] == _fortId || _system->getClubWar().getFort(_fortId).defenders != _shownDefenders)
    _system->requestViewFortInfo(_fortId, bind(&ClubWarFortMediator::show), false);
}

bool ClubWarFortMediator::isAllowed(int refusal) {
  if (refusal != 0) ui::toast(*this, std::to_string(refusal));
  return refusal == 0;
}

/*
 * Runs the main screen of the war: the map of forts and roads, the score of the two clubs, and the
 * player's own state. The map's nodes are built once from the config, and `refresh` then repaints
 * them from the model whenever the war changes. Taps send requests through the system or open
 * other views; new data come back by way of the model and its event. The screen enters the war
 * when it is set up, unless that has been done already, enters again after a reconnection, and
 * leaves when it is disposed.
 */
#include "qel/gameplay/clubs/clubWar/view/ClubWarMediator.h"

#include <cmath>
#include <numbers>

#include "engine/anim/Clip.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "foundation/dunmar/TaskBuilder.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/clubs/clubWar/ClubWarEvents.h"
#include "qel/gameplay/clubs/clubWar/controller/ClubWarSystem.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/rules/RankType.h"

namespace {

const Value& getForts() { return ConfigReader::getDataTable("ClubBattleFort"); }

Vec2 getPlaceOf(const Value& fort) {
  return {static_cast<float>(fort["Place"][0].asNumber()), static_cast<float>(fort["Place"][1].asNumber())};
}

// Stretches a road between two forts: it is centred halfway and as wide as the distance, and keeps
// its height. From (0, 0) to (300, 400), it is placed at (150, 200) with a width of 500.
void layRoad(Node* road, Vec2 from, Vec2 to) {
  const Vec2 way = to - from;
  road->setPosition(from + way * 0.5f);
  road->setContentSize({std::hypot(way.x, way.y), road->getHeight()});
  // `atan2` gives radians, and the sign is turned: a way of (100, 100) sets -45 degrees.
  road->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
}

// Any side but red and blue gives the grey picture, so a flag with an empty side is
// "clubwar_flag_gray.png".
std::string getWarPicture(std::string_view thing, std::string_view side) {
  return StringFormat("clubwar_{}_{}.png", thing,
                      side == ClubWarRules::kRed    ? "red"
                      : side == ClubWarRules::kBlue ? "blue"
                                                    : "gray");
}

}  // namespace

void ClubWarMediator::onRegister() {
  ClubRoomMediator::onRegister();
  const auto onTap = [this](const char* path, Callback<void()> action) {
    ui::onTap(*this, child(path), action, "Se_Click_Common_1");
  };
  onTap("bottom.btn_team", [this] { onClickTeam(); });
  onTap("bottom.btn_rank", [this] { onClickRank(); });
  onTap("bottom.btn_rules", [this] { showRules(*this, Strings::get("Club_Boss_UI20"), "ClubWar_Rule"); });
  onTap("bottom.btn_shop", [this] { _shopSystem->tryEnterShop("Shop13"); });
  onTap("bottom.btn_drink", [this] { onClickDrink(); });
  onTap("bottom.dead.btn_revive", [this] { onClickRevive(); });
}

// Also loads the backdrop of the leaderboard's popup, since popups don't wait for their pictures.
Ref<dunmar::Task> ClubWarMediator::buildUIAssetsPreloadTask() {
  return dunmar::TaskBuilder::buildParalelTask([](dunmar::TaskBuilder& builder) {
    builder.PARALLEL(30);
    for (const char* picture : {"asset/ui/clubWar/town.svg", "asset/scene/bg_login.png"})
      builder.ADD_IMAGE_ASYNC(picture);
    builder.END();
  });
}

void ClubWarMediator::setupUIViewHierarchy(const Value& data) {
  ClubRoomMediator::setupUIViewHierarchy(data);
  // Kept for `onClickBack`, where it decides which way leads out of the screen.
  _isBackEntrance = data["isBackEntrance"].isOn();
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Club_Entry_War"),
                                             .currencyInfo = {"IR_ClubBattle", "IR_Diamond"},
                                             .onBack = bind(&ClubWarMediator::onClickBack)});
  const Player* player = _developSystem->getPlayer();
  ClubLook::showHead(*this, child("bottom.head"), "", player->getHeadId(), player->getHeadFrame());
  RedPoint::addTo(child("bottom.btn_team"), [this] { return !_system->getClubWar().getOwn().hasTeam; });
  // The nodes have to exist before `refresh`, which looks them up by the fort's id.
  buildMap();
  refresh();
  mapEventListener(EVT_CLUBWAR_CHANGED, &ClubWarMediator::refresh);
  mapEventListener(EVT_CLUBWAR_FORT_CHANGED, &ClubWarMediator::flashFight);
  // After a broken connection the server may no longer send what happens on the map, so the player enters again.
  mapEventListener(EVT_RECONNECTION_SUCC, &ClubWarMediator::enterAgain);
  // If the war has been entered already, what `refresh` has shown is enough, and a `fortId` in the
  // data is not followed.
  if (data["hasEntered"].isOn()) return;
  // A fort named in the data opens only after the entry has succeeded, because `onClickFort` needs
  // the player's side from the model. Without a matching row nothing opens.
  _system->requestEnterCampaign(whileAlive([this, fort = getForts()[data["fortId"].text()]] {
                                  if (fort) onClickFort(fort);
                                }),
                                bind(&ClubWarMediator::onClickBack));
}

void ClubWarMediator::resumeWithData(const Value&) {
  // The war is left in `onDispose`, not when another view covers this one, so resuming needs fresh
  // data but no new entry.
  _system->requestGetClubBattleInfo(bind(&ClubWarMediator::onClickBack));
}

// Needs no callback for success, since the answer dispatches `EVT_CLUBWAR_CHANGED`, and that
// repaints the screen.
void ClubWarMediator::enterAgain() { _system->requestEnterCampaign({}, bind(&ClubWarMediator::onClickBack)); }

void ClubWarMediator::onDispose() {
  // Counterpart of `requestEnterCampaign`: after this the server needn't send what happens on the
  // map.
  _system->requestLeaveClubWar();
  ClubRoomMediator::onDispose();
}

void ClubWarMediator::buildMap() {
  for (const auto& [id, fort] : getForts().entries()) {
    for (const Value& neighbour : fort["Neighbours"].items()) {
      // Lays a road only from the end with the smaller id, so that two forts naming each other get
      // one road and not two. Ids compare as text, so "F10" would come before "F2". A pair named
      // only by the fort with the greater id would get no road.
      if (neighbour.text() < id) continue;
      const Ref<Node> road = ui::copyOf(child("clone_road"));
      layRoad(road.get(), getPlaceOf(fort), getPlaceOf(getForts()[neighbour.text()]));
      child("map.roads")->addChild(road);
    }
    // The copy is named after the fort's id, by which `refresh` and `flashFight` find it.
    const Ref<Node> node = ui::copyOf(child("clone_fort"), id);
    node->setPosition(getPlaceOf(fort));
    node->setText("txt_name", Strings::get(fort["Name"].text()));
    node->setText("worth.txt", Strings::get("ClubWar_PerHour", {{"points", fort["Points"]}}));
    // Settled here for good: `showFort` paints the seats of a base, too, but never changes whether
    // they are visible.
    for (const char* name : {"worth", "seats"}) node->child(name)->setVisible(!fort["BaseOf"].isOn());
    // The row is copied into the handler, because the loop's `fort` is gone when the player taps.
    ui::onTap(
        *this, node.get(), [this, fort = fort] { onClickFort(fort); }, "Se_Click_Open_1");
    child("map.forts")->addChild(node);
  }
}

void ClubWarMediator::refresh() {
  const bool isKnown = _system->getClubWar().isKnown();
  // Until the player's side is known, there is no score and no state to show, but the map appears
  // all the same.
  for (const char* name : {"score", "bottom"}) child(name)->setVisible(isKnown);
  for (const auto& [id, fort] : getForts().entries()) showFort(child("map.forts." + id), fort);
  if (!isKnown) return;
  showScore();
  showOwn();
}

void ClubWarMediator::showScore() {
  const ClubWarModel& war = _system->getClubWar();
  // The panels under `score` are named after the sides, so a side's name serves as the path.
  for (const std::string_view side : {ClubWarRules::kRed, ClubWarRules::kBlue}) {
    Node* panel = child("score")->child(side);
    ClubLook::showEmblem(panel->child("emblem"), war.getSide(side).icon);
    panel->setText("txt_name", war.getSide(side).name);
    panel->setText("txt_points", std::to_string(war.getSide(side).points));
    panel->child<Text>("txt_name")->setTextColor(Color::hex(side == war.getOwnSide() ? 0xffd45c : 0xffffff));
  }
  // One is added to both sides, so that a war without points shows 50% instead of dividing by
  // zero. With 299 points to 99, the bar stands at 300 of 400, which is 75%.
  const auto red = static_cast<float>(war.getSide(ClubWarRules::kRed).points + 1),
             blue = static_cast<float>(war.getSide(ClubWarRules::kBlue).points + 1);
  child<Bar>("score.bar")->setPercent(100 * red / (red + blue));
  // Started at each refresh, so a changed end time takes effect. When the time is up, the player
  // is told so and the screen is left.
  Countdown::start(child<Text>("score.txt_time"),
                   {.endsAt = war.getEndTime(), .format = Strings::get("ClubWar_EndsIn"), .onEnd = whileAlive([this] {
                                                                                            ui::toast(*this,
                                                                                                      "ClubWar_Over");
                                                                                            onClickBack();
                                                                                          })});
}

void ClubWarMediator::showFort(Node* node, const Value& fort) {
  const ClubWarModel& war = _system->getClubWar();
  const std::string_view id = fort["Id"].text();
  const bool isBase = fort["BaseOf"].isOn();
  // The side of a base is fixed in the config, so bases have their colour even before the war's
  // data arrive. A fort takes its side from the map and is grey until then.
  const std::string_view side = isBase ? fort["BaseOf"].text() : war.getFort(id).side;
  node->child<Image>("house")->setPicture(getWarPicture(isBase ? "base" : "fort", side));
  node->child<Image>("flag")->setPicture(getWarPicture("flag", side));
  node->child("flag")->setVisible(!side.empty());
  // Highlights the possible next targets: what is in reach and not held by the player's own side.
  node->child("glow")->setVisible(war.isInReach(id) && side != war.getOwnSide());
  node->child("mark")->setVisible(id == war.getMark());
  // An empty `fortId` means that the player is in the base, so the badge is on their own base
  // then, and otherwise on the fort where they have a seat.
  node->child("own")->setVisible(
      war.isKnown() && (isBase ? side == war.getOwnSide() && war.getOwn().fortId.empty() : id == war.getOwn().fortId));
  // Only the number of defenders counts here: with 2 of them, the first two seats have the side's
  // colour and the others are grey. Who sits where is left to the fort's popup.
  for (size_t seat = 0; seat < ClubWarRules::kSeats; ++seat)
    node->child<Image>(StringFormat("seats.{}", seat + 1))
        ->setPicture(getWarPicture("seat", seat < war.getFort(id).defenders ? side : ""));
}

void ClubWarMediator::showOwn() {
  const ClubWarOwn& own = _system->getClubWar().getOwn();
  // Shared by the two countdowns below. When one of them ends, the player's state is due to change
  // on the server, so it is asked for, and the answer repaints the screen.
  const Callback<void()> askAgain = whileAlive([this] { _system->requestHp(); });
  child("bottom.head")->setGray(!own.isAlive());
  child("bottom.alive")->setVisible(own.isAlive());
  child("bottom.dead")->setVisible(!own.isAlive());
  child<Bar>("bottom.alive.bar")->setPercent(static_cast<float>(own.health * 100));
  setText("bottom.alive.txt_health", ClubWarSystem::getValue(own.health * 100, "%"));
  // The cases go from the strongest to the weakest: without a team the place doesn't matter, and
  // in the base the health decides. With a team, no fort and a health of 0.6, the player is
  // resting; at 1, simply in the base.
  setText("bottom.alive.txt_place",
          !own.hasTeam ? Strings::get("ClubWar_NoTeam")
          : own.fortId.empty()
              ? Strings::get(own.health < 1 ? "ClubWar_Resting" : "ClubWar_InBase")
              : Strings::get("ClubWar_Holding", {{"fort", Strings::get(getForts()[own.fortId]["Name"].text())}}));
  // Ends one later than the due time, at 1001 for a `deadUntil` of 1000. Asked at the very moment,
  // the server might still report the player as dead. The countdown to the next action does the
  // same.
  Countdown::start(child<Text>("bottom.dead.txt_time"),
                   {.endsAt = own.deadUntil + 1, .format = Strings::get("ClubWar_BackIn"), .onEnd = askAgain});
  setText("bottom.txt_actions", StringFormat("{}/{}", _system->getActionPoints(),
                                             ConfigReader::getRecordById("Count", "ClubWarAction")["Limit"]));
  Countdown::start(child<Text>("bottom.txt_next"), {.endsAt = own.nextActionTime + 1,
                                                    .format = Strings::get("ClubWar_NextAction"),
                                                    .endText = Strings::get("ClubWar_ActionsFull"),
                                                    .onEnd = askAgain});
}

void ClubWarMediator::flashFight(const Event& event) {
  Node* fort = child("map.forts")->getChildByName(event.getData()["fortId"].text());
  // Fort events also report defenders who merely move, so the clip plays only for a fight. An id
  // without a node on the map is passed over. The clip removes itself, so that repeated fights
  // don't pile up nodes.
  if (fort && event.getData()["isFight"].isOn()) ui::addClip(fort, "clash_shetuanzhengba")->removeAtEnd();
}

// Also called when the war is over, and then closes the popups above, too. After a replay there is only the home screen
// beneath, so the club's screen is opened.
void ClubWarMediator::onClickBack() {
  // Also the way out when entering the war or asking for its data fails.
  if (!_isBackEntrance) return ActivityScreens::leave(*this);
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "ClubView"));
}

// A fort opens its popup once the server has answered. A base only serves for the retreat, which
// needs the player's own base, a seat in some fort to leave, and a passed check.
void ClubWarMediator::onClickFort(const Value& fort) {
  const ClubWarModel& war = _system->getClubWar();
  const std::string id = fort["Id"].asText();
  if (!fort["BaseOf"].isOn())
    return _system->requestViewFortInfo(
        id, whileAlive([this](const Value& info) { dispatch(PopupEvent("ClubWarFortView", info)); }));
  if (fort["BaseOf"] != war.getOwnSide()) return ui::toast(*this, "ClubWar_RivalBase");
  if (war.getOwn().fortId.empty()) return ui::toast(*this, "ClubWar_OwnBase");
  // Checked before the question, so that the player isn't asked to confirm a retreat that would be
  // refused. The code itself is the key of the text.
  if (const int code = _system->checkStation(id)) return ui::toast(*this, std::to_string(code));
  // Going home uses the same request as taking a seat, with the base's id, and so it has the same
  // price.
  ui::ask(
      *this,
      {"ClubWar_Retreat", Strings::get("ClubWar_RetreatQuestion", {{"cost", war.getClubBattleCfg()["StationCost"]}})},
      [this, id] { _system->requestStationed(id); });
}

void ClubWarMediator::onClickTeam() {
  // The team can be changed only in the base. The player gets the text of the refusal code at
  // once, without a request.
  if (!_system->getClubWar().getOwn().fortId.empty()) return ui::toast(*this, std::to_string(ClubWarRules::kNotInBase));
  dispatch(ViewEvent(EVT_PUSH_VIEW, "ClubWarTeamView"));
}

void ClubWarMediator::onClickRank() {
  // An owned string, because the callback needs it after this method has returned.
  const std::string type(ClubWarRules::kBusinessType);
  // The popup opens only when the first page, ranks 1 to 20, has arrived, so it has rows to show
  // from the start.
  _system->requestGetRank(type, RankType::kClubWar, 1, ClubWarRankList::getRequestRankCountPerTime(),
                          whileAlive([this, type] {
                            dispatch(ViewEvent(EVT_SHOW_POPUP, "ClubWarRankView", {},
                                               Value::map({{"rankType", RankType::kClubWar}, {"businessType", type}})));
                          }));
}

void ClubWarMediator::onClickDrink() {
  const Value& config = ClubWarModel::getClubBattleCfg();
  const Value offer = Value::map({{"title", Strings::get("Item_ClubBattle_Drink")},
                                  {"tips", Strings::get("ClubWar_DrinkTips", {{"points", config["DrinkPoints"]}})},
                                  {"itemId", config["DrinkCost"]},
                                  {"times", Value::list({1, 5})}});
  dispatch(PopupEvent("redeemTimesView", offer, whileAlive([this](const Value& answer) {
                        // How many to redeem comes from the popup's answer. If the player closes
                        // it without confirming, nothing is sent.
                        if (isConfirmed(answer)) _system->requestExchangeMoveTimes(answer["times"].asInt());
                      })));
}

void ClubWarMediator::onClickRevive() {
  // Read once, so that the price in the question is also the one that is checked after it.
  const int64_t price = ClubWarModel::getClubBattleCfg()["ReviveDiamonds"].asInt();
  ui::ask(*this, {"ClubWar_Revive", Strings::get("ClubWar_ReviveQuestion", {{"cost", price}})}, [this, price] {
    const Value costs = Value::list({Value::map({{"code", "IR_Diamond"}, {"amount", price}})});
    // The diamonds are checked only after the player has agreed, against what the bag holds at
    // that moment. If there are too few, no request is sent. Nothing is deducted here.
    if (_developSystem->getBagSystem()->checkCostsEnough(costs, Shortage::kSource)) _system->requestResurrect();
  });
}

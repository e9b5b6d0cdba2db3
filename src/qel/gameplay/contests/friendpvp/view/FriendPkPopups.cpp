#include "qel/gameplay/contests/friendpvp/view/FriendPkPopups.h"

#include "engine/nodes/Image.h"
#include "engine/stage/Aim.h"
#include "engine/stage/Scheduler.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/scene/SceneNames.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/friendpvp/controller/FriendPkSystem.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/playerInfo/model/PlayerShowInfo.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/utils/qelAudio.h"

namespace {

// One side of a sparring. Its heroes are as `IconFactory::createHeroIcon` takes them, without gaps for empty positions.
struct SparringSide {
  std::string name;
  int64_t combat = 0;
  std::vector<Value> heroes;
};

SparringSide describeOwnSide(Player& player) {
  SparringSide side{player.getNickName(), player.getCombat()};
  for (const Hero* hero : player.getTeamBook()->getTeam(TeamType::kMain)->getMemberHeroes())
    side.heroes.push_back(hero->getIconInfo());
  return side;
}

SparringSide describeOtherSide(const PlayerShowInfo* record) {
  if (!record) return {};
  SparringSide side{record->getBasicInfo().getNickName(), record->getBasicInfo().getCombat()};
  for (int position = 1; position <= TeamRules::kLastPosition; ++position)
    if (const PlayerInfoHero* hero = record->getTeam().getMemberHero(position))
      side.heroes.push_back(Value::map({{"id", hero->getHeroId()},
                                        {"level", hero->getLevel()},
                                        {"star", hero->getStar()},
                                        {"quality", hero->getQuality()}}));
  return side;
}

// Shows one side on its panel. `step` is the distance from hero to hero; if it is negative, the row runs to the left.
void showSide(Node* panel, const SparringSide& side, float scale, float step) {
  panel->setText("Text_name", side.name);
  panel->setText("combatFont", std::to_string(side.combat));
  const Rect number = panel->child("combatFont")->getBoundingBox();
  panel->child("Image_combat")->setPosition(number.x - 20, number.y + number.height / 2);
  for (size_t i = 0; i < side.heroes.size(); ++i) {
    const Ref<IconWidget> icon = IconFactory::createHeroIcon(side.heroes[i]);
    if (!icon) continue;
    icon->setScale(scale);
    icon->setPosition(step * float(i), 0);
    panel->child("team")->addChild(icon);
  }
}

}  // namespace

void FriendPkTeamMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Friend_Battle_UI1"));
  const Ref<PlayerShowInfo> record(data.asObject<PlayerShowInfo>());
  showSide(child("main.myteam"), describeOwnSide(*_developSystem->getPlayer()), 0.58f, 75);
  showSide(child("main.enemyteam"), describeOtherSide(record.get()), 0.58f, -75);
  const auto start = [this, record] {
    qelAudio::play("Se_Click_Battle");
    if (record) _friendPkSystem->requestEnterBattle(record);
  };
  bindWidget<TwoLevelMainButton>("main.btn_start", {.text = Strings::get("FriendPvp_Start"), .onClick = start});
}

void FriendPkResultMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _hasWon = data["result"].isOn();
  const SparringSide rival = describeOtherSide(data["record"].asObject<PlayerShowInfo>());
  _rivalName = rival.name;
  showSide(child("main.myself"), describeOwnSide(*_developSystem->getPlayer()), 0.75f, 94);
  showSide(child("main.enemy"), rival, 0.75f, -94);
  showOutcome(child("main.myself"), _hasWon);
  showOutcome(child("main.enemy"), !_hasWon);
  bindWidget<TwoLevelMainButton>("main.btn_exit", {.text = Strings::get("Result_Continue"),
                                                   .onClick = bind(&FriendPkResultMediator::onClickExit)});
  const ChatChannel* world = _chatSystem->getChat()->getChannel(ChannelId::kWorld);
  bindWidget<TwoLevelViceButton>("main.btn_share", {.text = Strings::get("Friend_Battle_Share"),
                                                    .onClick = bind(&FriendPkResultMediator::onClickShare)})
      ->setVisible(world && world->getRoomTypeAndId());
}

void FriendPkResultMediator::showOutcome(Node* panel, bool hasWon) {
  panel->child<Image>("Image_result")->setPicture(hasWon ? "img_shengli.png" : "img_shibai.png");
  auto* strip = panel->child<Image>("Image_di");
  strip->setPicture(hasWon ? "bg_qiecuo_dt_red.png" : "bg_qiecuo_dt_blue.png");
  strip->setScale(_hasWon ? 1 : -1, 1);
}

void FriendPkResultMediator::close(const Value& data) {
  if (isClosing()) return;
  QelPopupViewMediator::close(data);
  if (isBattleScene(getCurrentSceneMediator()->getViewName()))
    dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, Value::map({{"viewName", "homeView"}})));
}

void FriendPkResultMediator::onClickExit() {
  qelAudio::play("Se_Click_Close_3");
  close();
}

// Shares the result in the world channel. The server puts in the names of the player's last sparring, whatever is sent.
void FriendPkResultMediator::onClickShare() {
  qelAudio::play("Se_Click_Common_1");
  if (std::exchange(_hasShared, true)) {
    ui::toast(*this, "Friend_Battle_TIP1");
    delayCallByTime(500, whileAlive([this] { close(); }));
    return;
  }
  // The next press would close the popup, so it only counts after a pause.
  Aim::changePlace();
  const std::string& ownName = _developSystem->getPlayer()->getNickName();
  const Value names =
      Value::map({{"nickname1", _hasWon ? ownName : _rivalName}, {"nickname2", _hasWon ? _rivalName : ownName}});
  _chatSystem->updateActiveMember();
  _chatSystem->sendContent(ChannelId::kWorld, "Announce_Friend_Battle", names,
                           whileAlive([this](const Value&) { ui::toast(*this, "Share_Succ"); }));
}

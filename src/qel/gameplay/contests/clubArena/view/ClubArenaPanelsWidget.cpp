#include "qel/gameplay/contests/clubArena/view/ClubArenaPanelsWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/contests/clubArena/view/ClubArenaParts.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Mediator.h"

namespace {

// Adds a clip that waits on its first frame, and stays on its last once it has played.
Clip* addWaitingClip(Node* panel, std::string_view name) {
  Clip* clip = ui::addClip(panel, name);
  clip->setName("clip");
  clip->stopAt(1);
  clip->addEndCallback([clip] { clip->stop(); });
  return clip;
}

}  // namespace

void ClubArenaPanelsWidget::userInject() {
  bindWidget<TwoLevelViceButton>(
      "main.top.club.no_club.btn_join",
      {.text = Strings::get("ClubArena_JoinClub"), .onClick = bind(&ClubArenaPanelsWidget::onClickJoinClub)});
  static constexpr ButtonHandler<ClubArenaPanelsWidget> kBtnHandlers[] = {
      {"main.top.club", &ClubArenaPanelsWidget::onClickClubRewardInfo},
      {"ranknode.reward_panel", &ClubArenaPanelsWidget::onClickMyRewardInfo},
  };
  mapButtonHandlers(kBtnHandlers);
  initClubInfoAnim();
}

void ClubArenaPanelsWidget::initClubInfoAnim() {
  constexpr int kClubFollowsAt = 36;
  Node* club = child("main.top.club");
  _clubClip = addWaitingClip(club, "clubinfo2_shetuanPVP");
  const auto take = [&](const char* name, const char* slot) {
    Node* part = club->child(name);
    _clubClip->putInSlot(slot, Ref<Node>(part));
    return part;
  };
  _clubName = take("name", "club_name");
  _clubScore = take("score", "club_score");
  _rewardCaption = take("reward_caption", "reward_text");
  _noClub = take("no_club", "club_bg");
  _noReward = take("no_reward", "club_bg");
  _rewardIcons = take("rewards", "reward_objs");

  _header = child("main.top.theme.header");
  _headerClip = addWaitingClip(child("main.top.theme"), "clubinfo1_shetuanPVP");
  _headerClip->putInSlot("theme_node", Ref<Node>(_header));
  _headerClip->addFrameCallback(kClubFollowsAt, whileAlive([this] { _clubClip->playFrom(1); }));
}

void ClubArenaPanelsWidget::runClubInfoAnim() {
  _clubClip->stopAt(1);
  _headerClip->playFrom(1);
}

void ClubArenaPanelsWidget::finishClubInfoAnim() {
  for (Clip* clip : {_headerClip, _clubClip}) clip->stopAt(static_cast<float>(clip->getTotalFrames()));
}

void ClubArenaPanelsWidget::showTheme(const Ref<ClubArenaThemeEntry>& theme) {
  _theme = theme;
  _header->setText("txt_name", theme->getName());
  _header->setText("txt_desc", Strings::get(theme->getConfig()["Desc"].text()));
  _header->child<Image>("crest")->setPicture(theme->getConfig()["Icon"].text());
  const auto [first, last] = _system->getCanChallengeTime().value_or(std::pair<std::string, std::string>());
  _header->child<RichText>("days")->setString(
      Strings::get("ClubArenaTheme_UI43", {{"fontName", DEFAULT_TTF_FONT}, {"day01", first}, {"day02", last}}));
  updateMyInfoView();
}

void ClubArenaPanelsWidget::updateMyInfoView() {
  showClub();
  showClubRewards();
  showTimeReward();
}

void ClubArenaPanelsWidget::showClub() {
  const ClubArena& arena = _system->getClubArena();
  const bool isInClub = _clubSystem->getHasJoinClub(), isRanked = arena.getClubRank() > 0;
  for (Node* part : {_clubName, _clubScore, _rewardIcons}) part->setVisible(isInClub);
  _rewardCaption->setVisible(isInClub && isRanked);
  _noReward->setVisible(isInClub && !isRanked);
  _noClub->setVisible(!isInClub);
  GameStyle::textRunHorizontalScrollAction(_clubName->child<Text>("box.txt"), _theme->getSelf().getClubName());
  _clubScore->setText("txt_score", std::to_string(arena.getClubScore()));
  _clubScore->setText("txt_rank", ClubArenaParts::describeRank(arena.getClubRank()));
}

void ClubArenaPanelsWidget::showClubRewards() {
  constexpr size_t kMostIcons = 3;
  constexpr float kStep = 60;
  const std::string rewardId = _system->getCurClubRankReward(_system->getClubArena().getClubRank());
  Node* row = _rewardIcons->child("icons");
  // The icons of an unchanged reward stay, since a finger may lie on one of them.
  if (row->getUserValue("rewardId") == rewardId) return;
  row->setUserValue("rewardId", rewardId);
  row->removeAllChildren();
  const Value& rewards = ConfigReader::getRecordById("Reward", rewardId)["Content"];
  for (size_t i = 0; i < std::min(kMostIcons, rewards.size()); ++i) {
    const Ref<IconWidget> icon = IconFactory::createRewardIcon(rewards[i], {.isWidget = true});
    icon->setName(std::to_string(i + 1));
    icon->setScale(0.45f);
    icon->setPosition(kStep * static_cast<float>(i), 0);
    icon->setSwallowTouches(true);
    icon->addTouchEventListener(whileAlive(
        [this, reward = rewards[i]](Node* sender, TouchEventType type) { onClickRewardObj(sender, type, reward); }));
    row->addChild(icon);
  }
}

void ClubArenaPanelsWidget::showTimeReward() {
  const ClubArena& arena = _system->getClubArena();
  Node* panel = child("ranknode.reward_panel");
  const ClubArenaRules::TimeReward amounts = _system->getSelfRewardConfig();
  for (size_t kind = 0; kind < amounts.size(); ++kind)
    ClubArenaParts::showTimeReward(panel->child("amounts")->getChildren().at(kind).get(), amounts, kind);
  panel->setText("txt_score", std::to_string(arena.getTotalScore()));
  panel->child<Image>("chest")->setPicture(ClubArenaParts::getChestPicture(_system->getStageIndex()));
  panel->child("full")->setVisible(arena.getRewardFull());
  panel->child("glow")->setVisible(arena.getCanTakeReward());
  panel->child("bubble")->setVisible(arena.getCanTakeReward());
  panel->child<Image>("bubble.icon")
      ->setPicture(arena.getCanTakeExtraReward() ? "asset/items/icon_diamond_s.png" : "asset/items/icon_gold_s.png");
}

void ClubArenaPanelsWidget::onClickMyRewardInfo() {
  if (_system->getClubArena().getCanTakeReward()) return _system->requestMotorReward();
  dispatch(PopupEvent("ClubArenaSelfRuleView"));
}

void ClubArenaPanelsWidget::onClickClubRewardInfo() {
  if (_clubSystem->getHasJoinClub()) dispatch(PopupEvent("ClubArenaClubRuleView"));
}

void ClubArenaPanelsWidget::onClickJoinClub() {
  qelAudio::play("Se_Click_Open_2");
  if (_clubSystem->getHasJoinClub()) return onClickClubRewardInfo();
  _clubSystem->requestClubInfo(whileAlive([this] { dispatch(QelViewEvent(QEL_EVT_PUSH_VIEW, "ClubView")); }));
}

// A tap opens the club's rewards; a long press tells what the icon is.
void ClubArenaPanelsWidget::onClickRewardObj(Node* icon, TouchEventType type, const Value& reward) {
  constexpr float kLongPressSeconds = 0.3f;
  if (type == TouchEventType::kMoved) return;
  icon->stopAllActions();
  hideItemTips(*getMediator());
  if (type == TouchEventType::kBegan) {
    _isTap = true;
    icon->runAction(act::sequence({act::delay(kLongPressSeconds), act::call(whileAlive([=, this] {
                                     _isTap = false;
                                     showItemTips(*getMediator(), icon, reward);
                                   }))}));
  } else if (type == TouchEventType::kEnded && _isTap) {
    qelAudio::play("Se_Click_Open_2");
    onClickClubRewardInfo();
  }
}

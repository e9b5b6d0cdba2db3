#include "qel/gameplay/campaign/stage/view/map/StageButtons.h"

#include "engine/anim/Clip.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/view/StageEmbattle.h"
#include "qel/gameplay/campaign/stage/view/map/HeroPresentWidget.h"
#include "qel/gameplay/campaign/stage/view/map/StageTabBar.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategySystem.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/lobby/home/controller/HomeGifts.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/task/controller/TaskSystem.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/rules/RankType.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

void StageButtons::userInject() {
  StageScreenPart::userInject();
  setupTopButtons();
  addStageHeroPresents();
  setupBottomButtons();
  wire("bottom_part.btn_onekey", &StageButtons::onClickOneKey);
  wire("top.btn_wipe", &StageButtons::onClickSuperWipe);
  mapEventListener(EVT_STAGE_REFRESH_HEROPRESENT, &StageButtons::refreshView);
}

Node* StageButtons::wire(std::string_view path, void (StageButtons::*onClick)()) {
  Node* button = child(path);
  GameStyle::setBtnClickEffect(button, whileAlive([this, onClick](Node*, TouchEventType) { (this->*onClick)(); }));
  button->setSwallowTouches(true);
  return button;
}

void StageButtons::setupTopButtons() {
  Node* flower = _topButtons.emplace_back(wire("top_right.btn_flower", &StageButtons::onClickFlowerTask));
  flower->setVisible(_systemKeeper->isUnlock("FlowerTask") && !GameConfigs::isOn("closeFlowerTask"));
  RedPoint::addTo(flower, whileAlive([this] { return _taskSystem->hasFlowerRedPoint(); }))->setScale(0.8f);
  make<RedPoint>(Clip::create("new_huhuarenwu"), flower, whileAlive([this] { return _taskSystem->hasFlowerNewMark(); }))
      ->offset(-20, -10);

  Node* beauty = _topButtons.emplace_back(wire("top_right.btn_beautyStrategy", &StageButtons::onClickBeautyStrategy));
  beauty->setVisible(_systemKeeper->isUnlock("GuildFlower") && !GameConfigs::isOn("closeBeautyStrategy"));
  RedPoint::addTo(beauty, whileAlive([this] { return _beautyStrategySystem->hasRedPoint(); }))->setScale(0.8f);
}

void StageButtons::addStageHeroPresents() {
  auto* entry = bindWidget<HeroPresentWidget>("top_right.btn_present");
  if (!entry->canShow()) return;
  _heroPresentWidget = entry;
  _topButtons.push_back(entry->getView());
}

void StageButtons::setupBottomButtons() {
  const auto add = [this](std::string_view path, void (StageButtons::*onClick)(), const char* featureId,
                          std::string_view gift, auto canRaise) {
    Node* button = _bottomButtons.emplace_back(wire(path, onClick));
    RedPoint::addTo(button,
                    whileAlive([=, this] { return _systemKeeper->isUnlock(featureId) && _homeGifts->hasGift(gift); }));
    make<RedPoint>(make<Image>("img_common_arrow_up.png"), button,
                   whileAlive([=, this] { return _systemKeeper->isUnlock(featureId) && canRaise(); }))
        ->offset(0, -24);
  };
  add("bottom_part.buttons.hero_btn", &StageButtons::onClickHero, "Hero_Entrance", "hero",
      [this] { return hasHeroRedPoint(); });
  add("bottom_part.buttons.btn_embattle", &StageButtons::onClickEmbattle, "Formation", "", [this] {
    return (getType() == StageType::kMain || getType() == StageType::kElite) &&
           _developSystem->getTeamBook()->isCanEmbattle(screen().getStage().getTeamType());
  });
  add("bottom_part.buttons.artifact_btn", &StageButtons::onClickArtifact, "Artifact_System", "pellira",
      [this] { return _developSystem->getArtifactSystem()->hasRedPoint(); });
  _bottomButtons.push_back(wire("bottom_part.buttons.btn_rank", &StageButtons::onClickRank));
  _bottomButtons.back()->setVisible(!GameConfigs::isOn("closeRank"));
}

bool StageButtons::hasHeroRedPoint() const {
  const Team& team = *_developSystem->getTeamBook()->activeTeam(TeamType::kMain);
  for (int position = 1; position <= team.getMaxTeamPositions(); ++position)
    if (const std::string heroId = team.getMemberHeroId(position);
        !heroId.empty() && _heroRedPoints->getRedPointByHeroId(heroId))
      return true;
  return false;
}

void StageButtons::refreshView() {
  child("bottom_part.btn_onekey")->setVisible(_boxes->isShowOneKeyButton(getType(), getMapIndex()));
  child("top.btn_wipe")->setVisible(getType() == StageType::kElite && _systemKeeper->canShow("Elite_Raid"));
  if (_heroPresentWidget) _heroPresentWidget->updateView(getType() == StageType::kMain);
}

void StageButtons::pack() {
  constexpr float kTopRight = 1154, kTopStep = 80;
  constexpr float kBottomPlaces[] = {71, 153, 236, 316};
  float x = kTopRight;
  for (Node* button : _topButtons)
    if (button->isVisible()) button->setPosition(x -= kTopStep, button->getPosition().y);
  child("bottom_part.buttons.btn_embattle")->setVisible(getType() != StageType::kHard);
  size_t place = 0;
  for (Node* button : _bottomButtons)
    if (button->isVisible()) button->setPosition(kBottomPlaces[place++], button->getPosition().y);
}

Node* StageButtons::getNewSyatemTarget(std::string_view featureId) {
  if (featureId == "Hero_Quality" || featureId == "Hero_StarUp") return child("bottom_part.buttons.hero_btn");
  return featureId == "Elite_Stage" ? screen().getTabBar().getTab(StageType::kElite) : nullptr;
}

// ---- taps

bool StageButtons::isOpen(std::string_view featureId) {
  const SystemKeeper::Unlock unlock = _systemKeeper->isUnlock(featureId);
  if (!unlock) dispatch(ShowTipEvent(unlock.tip));
  return unlock.isUnlocked;
}

void StageButtons::openHeroes(Value data) {
  qelAudio::play("Se_Click_Open_1");
  if (!isOpen("Hero_Entrance")) return;
  if (!data) {
    data = _heroLookups->getStrengthenLink();
    if (data["tabType"] == StrengthenViewType::kLevel && _heroRedPoints->getIsCanComposeState())
      data = Value::map({{"tabType", StrengthenViewType::kShow}});
  }
  dispatch(ViewEvent(EVT_PUSH_VIEW, "StrengthenView", {}, data));
}

void StageButtons::onClickEmbattle() { openStageEmbattle(*this, screen().getStage()); }

void StageButtons::onClickArtifact() {
  qelAudio::play("Se_Click_Open_1");
  _developSystem->getArtifactSystem()->tryEnter({});
}

void StageButtons::onClickRank() {
  qelAudio::play("Se_Click_Open_1");
  if (isOpen("Rank_Main")) _rankSystem->tryEnter(Value::map({{"tabType", kTabRankIndex::kBlockStar}}));
}

void StageButtons::onClickOneKey() {
  if (getType() == StageType::kHard) return _boxes->requestOneKeyGetHardReward();
  _boxes->requestOneKeyGetReward(screen().getMap().getId());
}

void StageButtons::onClickSuperWipe() {
  qelAudio::play("Se_Click_Open_2");
  if (isOpen("Elite_Raid")) dispatch(PopupEvent("StageSuperWipeView", Value::map({{"stageType", getType()}})));
}

void StageButtons::onClickFlowerTask() {
  qelAudio::play("Se_Click_Open_1");
  _taskSystem->tryEnterTaskView(Value::map({{"tabType", 1}}));
}

void StageButtons::onClickBeautyStrategy() {
  qelAudio::play("Se_Click_Common_1");
  dispatch(ViewEvent(EVT_SHOW_POPUP, "beautyStrategyMainView", {}, Value::map()));
}

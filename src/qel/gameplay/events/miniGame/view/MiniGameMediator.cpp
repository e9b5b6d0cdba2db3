#include "qel/gameplay/events/miniGame/view/MiniGameMediator.h"

#include "engine/nodes/Node.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"
#include "qel/gameplay/campaign/stage/model/StageLock.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/events/activity/ActivityEvents.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/miniGame/controller/JumpSystem.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/controller/PlaneWarSystem.h"
#include "qel/gameplay/events/miniGame/controller/ProposalSystem.h"
#include "qel/gameplay/events/miniGame/model/DeepSeaSwimming.h"
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/BasicClubGame.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/bag/model/ItemKinds.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

std::vector<std::string> listGifts(const BaseActivity& event) {
  std::vector<std::string> ids;
  for (const auto& [id, limit] : event.getActivityConfig()["MaxReward"].entries()) ids.emplace_back(id);
  return ids;
}

}  // namespace

void MiniGameMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Arcade_Title"),
                                             .currencyInfo = {"IR_Power", "IR_Gold", "IR_Diamond"},
                                             .onBack = [this] { dismiss(); }});
  showCards();
  mapEventListener(EVT_ACTIVITY_REFRESH, &MiniGameMediator::showCards);
  mapEventListener(EVT_RESET_DONE, &MiniGameMediator::showCards);
}

void MiniGameMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  showCards();
}

void MiniGameMediator::showCards() {
  PlaneWarSystem* planes = _miniGameSystem->getPlaneWarSystem();
  showCard("plane", describeEvent(MiniGameType::kPlaneWar, [planes] {
             if (planes->getPlaneWarActivity()) planes->tryEnterByActivity();
           }));
  showCard("bubbles", describeEvent(MiniGameType::kProposal,
                                    [this] { _miniGameSystem->getProposalSystem()->tryEnterByActivity(); }));
  showCard("deepSea", describeDeepSea());
  GameCard clubPlane = describeClubGame(MiniGameType::kPlaneWar, [planes] { planes->tryEnterByClub(); });
  clubPlane.hasRedPoint = clubPlane.lock.empty() && planes->hasRedPointByReward();
  showCard("clubPlane", clubPlane);
  showCard("jump",
           describeClubGame(MiniGameType::kJump, [this] { _miniGameSystem->getJumpSystem()->tryEnterByClub(); }));
  showStageGames();
}

MiniGameMediator::GameCard MiniGameMediator::describeEvent(std::string_view type, Callback<void()> enter) const {
  const MiniGameActivity* event = _miniGameSystem->getActivityByGameType(type);
  if (!event) return {.lock = Strings::get("Arcade_Closed")};
  return {"",
          event->getCurTimes(),
          event->getHightScore(),
          event->hasRewardRedPoint(),
          std::move(enter),
          listGifts(*event)};
}

MiniGameMediator::GameCard MiniGameMediator::describeDeepSea() const {
  const auto* event = _activitySystem->getActivityByType<DeepSeaSwimming>("DEEPSEA");
  if (!event) return {.lock = Strings::get("Arcade_Closed")};
  return {"",
          event->getGameTimes(),
          event->getHistoryHighestScore(),
          false,
          [this] { dispatch(ViewEvent(EVT_PUSH_VIEW, "FlappyBirdHomeView")); },
          listGifts(*event)};
}

MiniGameMediator::GameCard MiniGameMediator::describeClubGame(std::string_view type, Callback<void()> enter) const {
  if (!_clubSystem->getHasJoinClub()) return {.lock = Strings::get("Arcade_NeedsClub")};
  const BasicClubGame* game = _miniGameSystem->getGameByType(type);
  std::vector<std::string> items;
  for (const Value& id : game->getShowItem().items()) items.push_back(id.asText());
  return {"", game->getTimes(), game->getHistoryHighScore(), false, std::move(enter), std::move(items)};
}

void MiniGameMediator::showCard(std::string_view name, const GameCard& card) {
  Node* node = child("cards")->child(name);
  const bool isOpen = card.lock.empty();
  node->child("scene")->setGray(!isOpen);
  node->child("red_point")->setVisible(card.hasRedPoint);
  node->setText("txt_status", isOpen ? Strings::get("Arcade_PlaysLeft", {{"num", card.playsLeft}}) : card.lock);
  node->setText("txt_best", card.best > 0 ? Strings::get("Arcade_Best", {{"score", card.best}}) : "");
  constexpr float kItemWidth = 24;
  Node* items = node->child("items");
  items->removeAllChildren();
  for (const std::string& id : card.items) {
    const Ref<Node> picture = IconFactory::createSimplePic(id, kItemWidth);
    picture->setPosition((kItemWidth + 4) * static_cast<float>(items->getChildren().size()), 0);
    items->addChild(picture);
  }
  const auto refuse = [this, lock = card.lock] { dispatch(ShowTipEvent(lock)); };
  ui::onTap(*this, node, isOpen ? card.enter : Callback<void()>(refuse), "Se_Click_Open_1");
}

void MiniGameMediator::showStageGames() {
  constexpr float kRowDistance = 56;
  Node* list = child("cards.stage.points");
  list->removeAllChildren();
  bool isAnyOpen = false;
  for (const std::string& id : ConfigReader::getIdsByIdConditionStr("StagePoint", "PointGameConfig like '{%'")) {
    const BaseStagePoint* point = _stageSystem->getPointById(id);
    if (!point) continue;
    const Ref<Node> row = ui::copyOf(child("clone_point"), id);
    row->setPosition(0, -kRowDistance * static_cast<float>(list->getChildren().size()));
    list->addChild(row);
    row->setText("txt_name", point->getName());
    row->child("done")->setVisible(point->isPass());
    row->child("lock")->setVisible(!point->isUnlock());
    row->setGray(!point->isUnlock());
    isAnyOpen = isAnyOpen || point->isUnlock();
    ui::onTap(
        *this, row.get(), [this, id] { enterStageGame(id); }, "Se_Click_Open_1");
  }
  setText("cards.stage.txt_status", isAnyOpen ? "" : Strings::get("Arcade_StageLocked"));
}

void MiniGameMediator::enterStageGame(const std::string& pointId) {
  const BaseStagePoint* point = _stageSystem->getPointById(pointId);
  if (const StageLock lock = point->isUnlock(); !lock) return void(dispatch(ShowTipEvent(lock.tip)));
  if (point->isPass() || _bagSystem->checkCostEnough(CurrencyIdKind::kPower, point->getCostEnergy(), Shortage::kPopup))
    _miniGameSystem->tryEnterByStage(pointId);
}

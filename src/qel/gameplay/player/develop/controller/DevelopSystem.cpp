#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

#include "engine/nodes/Node.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/CombatChangeWidget.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialSystem.h"
#include "qel/gameplay/heroes/growth/reborn/RebornSystem.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/team/TeamEvents.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/CombatSystem.h"
#include "qel/gameplay/player/develop/controller/ConsumeSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/develop/service/DevelopService.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/rules/ResetUtils.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

constexpr int kCombatChangeTag = 9872;

std::string toGlanceKey(std::string_view tag) { return "glance_" + std::string(tag); }

}  // namespace

DevelopSystem::DevelopSystem() : _player(make<Player>()) {}
DevelopSystem::~DevelopSystem() = default;

ArtifactSystem* DevelopSystem::getArtifactSystem() const { return getInjector()->getInstance<ArtifactSystem>().get(); }
BagSystem* DevelopSystem::getBagSystem() const { return _bagSystem.get(); }
CollectionSystem* DevelopSystem::getCollectionSystem() const {
  return getInjector()->getInstance<CollectionSystem>().get();
}
HeroSystem* DevelopSystem::getHeroSystem() const { return getInjector()->getInstance<HeroSystem>().get(); }
SkillSystem* DevelopSystem::getSkillSystem() const { return getInjector()->getInstance<SkillSystem>().get(); }
CombatSystem* DevelopSystem::getCombatSystem() const { return getInjector()->getInstance<CombatSystem>().get(); }
EnergySystem* DevelopSystem::getEnergySystem() const { return getInjector()->getInstance<EnergySystem>().get(); }
ConsumeSystem* DevelopSystem::getConsumeSystem() const { return getInjector()->getInstance<ConsumeSystem>().get(); }
EquipSystem* DevelopSystem::getEquipSystem() const { return getInjector()->getInstance<EquipSystem>().get(); }
HeroPotentialSystem* DevelopSystem::getHeroPotentialSystem() const {
  return getInjector()->getInstance<HeroPotentialSystem>().get();
}
RebornSystem* DevelopSystem::getRebornSystem() const { return getInjector()->getInstance<RebornSystem>().get(); }
HeritageSystem* DevelopSystem::getHeritageSystem() const { return getInjector()->getInstance<HeritageSystem>().get(); }
HeroSkinBag* DevelopSystem::getSkinSystem() const { return _player->getSkinBag(); }
TeamBook* DevelopSystem::getTeamBook() const { return _player->getTeamBook(); }

void DevelopSystem::userInject() {
  _systemKeeper->registerNumber("LEVEL", [player = _player]() -> int64_t { return player->getLevel(); });
  _systemKeeper->registerNumber("VIP", [player = _player]() -> int64_t { return player->getVipLevel(); });
  _systemKeeper->registerNumber("SERVER", whileAlive([this]() -> int64_t {
                                  return getInjector()->getInstance<LoginSystem>()->getOpenServerDays();
                                }));
}

void DevelopSystem::syncLogin(std::string_view part, const Value& data) {
  _player->resetDevelopment();
  syncDiff(part, data);
}

void DevelopSystem::syncDeleteData(const Value& deleted) { _player->deleteDevelopment(deleted["player"]); }

void DevelopSystem::syncDiff(std::string_view, const Value& data) {
  backupLevelupData(data["player"]["level"]);
  syncPlayer(data);
}

void DevelopSystem::doReset(std::string_view resetId, const Value&, const Value&) {
  if (resetId == ResetId::kBirthdayReset && _systemKeeper->isUnlock("Collect_System"))
    getCollectionSystem()->requestRefreshBirthday();
}

void DevelopSystem::syncPlayer(const Value& data) {
  const Value& player = data["player"];
  _player->synchronizeInfoDiff(player);
  _player->getBag()->synchronize(player["bag"]);
  _player->getBag()->synTimeRecords(player["timeRecords"]);
  _player->synchronizeDevelopment(player);
}

void DevelopSystem::backupLevelupData(const Value& newLevel) {
  // A second rise before the popup belongs to the first; and the login is none.
  const int level = _player->getLevel();
  if (_levelupBackup || level == 0 || newLevel.asInt() <= level) return;
  _levelupBackup = {level, _bagSystem->getPower(), _bagSystem->getRecoveryPowerLimit(level)};
}

void DevelopSystem::popupPlayerLevelup(PopupDelegate delegate) {
  if (!_levelupBackup) return;
  const Value backup = Value::map({{"level", _levelupBackup->level},
                                   {"power", _levelupBackup->power},
                                   {"recoveryPowerLimit", _levelupBackup->recoveryPowerLimit}});
  _levelupBackup.reset();
  dispatch(PopupEvent("PlayerLevelupView", Value::map({{"levelupBackup", backup}}), std::move(delegate)));
}

void DevelopSystem::showRewards(const Value& rewards) {
  if (rewards.empty()) return popupPlayerLevelup();
  dispatch(PopupEvent("getRewardView", Value::map({{"rewards", rewards}}), whileAlive([this](const Value&) {
                        getArtifactSystem()->checkUnlockLogPopup(whileAlive([this] { popupPlayerLevelup(); }));
                      })));
}

void DevelopSystem::requestEmbattle(std::string_view teamType, const Value& team, TeamSaving saving,
                                    Callback<void()> done) {
  const char* toastKey = saving == TeamSaving::kByHand      ? "Team_Saved"
                         : saving == TeamSaving::kOnLeaving ? "Team_TEXT_12"
                                                            : "";
  _service->requestEmbattle(Value::map({{"teamType", teamType}, {"team", team}}), true,
                            onSuccess([this, type = std::string(teamType), toastKey, done](const Value& data) {
                              onTeamSaved(type, data, toastKey);
                              done();
                            }));
}

void DevelopSystem::requestAutoEmbattle(std::string_view teamType, Callback<void()> done) {
  _service->requestAutoEmbattle(Value::map({{"teamType", teamType}}), true,
                                onSuccess([this, type = std::string(teamType), done](const Value& data) {
                                  onTeamSaved(type, data, "Arean_Text84");
                                  done();
                                }));
}

void DevelopSystem::onTeamSaved(const std::string& teamType, const Value& data, std::string_view toastKey) {
  getTeamBook()->sync(data["team"]);
  if (!toastKey.empty()) dispatch(ShowTipEvent(Strings::get(toastKey)));
  dispatch(Event(EVT_EMBATTLE_SUCC, Value::map({{"teamType", teamType}})));
  dispatch(Event(EVT_TEAMCHANGE_SUCC));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

bool DevelopSystem::isCanEmbattle(std::string_view teamType) const {
  const Team* team = getTeamBook()->getTeam(teamType);
  const auto limits = TeamRules::getLimits(teamType);
  if (!team || !limits) return false;
  if (std::ssize(team->getMembers()) >= limits->maxHeroNumber * limits->waves + limits->maxStoolNum) return false;
  return std::ranges::any_of(_player->getHeroList()->getOwnHeroIds(),
                             [&](const std::string& id) { return !team->isInTeam(id) && limits->admits(id); });
}

bool DevelopSystem::hasRedPoint() { return isCanEmbattle(TeamType::kMain); }

void DevelopSystem::removeCombatChange(Node* view) {
  if (Node* old = view->getChildByTag(kCombatChangeTag)) old->removeFromParent();
}

Node* DevelopSystem::runCombatChangeAction(int64_t newCombat, int64_t oldCombat, Node* view) {
  constexpr int kAboveAll = 9999999;
  removeCombatChange(view);
  const Ref<Node> node = CombatChangeWidget::createWidgetNode();
  node->setTag(kCombatChangeTag);
  node->setAnchorPoint({0.5f, 0.5f});
  node->setPosition(view->getWidth() / 2, view->getHeight() / 2);
  view->addChild(node, kAboveAll);
  _combatChange = getInjector()->instantiate<CombatChangeWidget>(node.get());
  // The widget holds its node, which must go with the screen.
  node->addStageHandler(Node::StageEvent::kExit, whileAlive([this, shown = node.get()] {
                          if (_combatChange && _combatChange->getView() == shown) _combatChange = nullptr;
                        }));
  _combatChange->runAnim(oldCombat, newCombat);
  return node.get();
}

void DevelopSystem::saveTopHerosCombat() { _topHeroesCombat = _player->getStrength().getBestHeroesCombat(); }

Node* DevelopSystem::checkTopHerosCombatChange(Node* view) {
  const std::optional<int64_t> before = _topHeroesCombat;
  saveTopHerosCombat();
  return before && before != _topHeroesCombat ? runCombatChangeAction(*_topHeroesCombat, *before, view) : nullptr;
}

void DevelopSystem::markGameGlanceByTag(std::string_view tag) {
  getInjector()->getInstance<CustomDataSystem>()->setValue(PrefixType::kGlobal, toGlanceKey(tag), true, true);
}

bool DevelopSystem::getGameGlanceByTag(std::string_view tag) const {
  return getInjector()->getInstance<CustomDataSystem>()->getValue(PrefixType::kGlobal, toGlanceKey(tag)).isOn();
}

bool DevelopSystem::getDateGlanceByTag(std::string_view tag) {
  const DateTime date = TimeUtil::remoteDate(ResetUtils::toPlayerDay(GameServerAgent::remoteTimestamp()));
  const int today = (date.year * 100 + date.month) * 100 + date.day;
  const Ref<CustomDataSystem> flags = getInjector()->getInstance<CustomDataSystem>();
  if (flags->getValue(PrefixType::kGlobal, toGlanceKey(tag)).asInt() == today) return true;
  flags->setValue(PrefixType::kGlobal, toGlanceKey(tag), today, true);
  return false;
}

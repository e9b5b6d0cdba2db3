#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"

#include <algorithm>
#include <tuple>

#include "engine/nodes/Text.h"
#include "foundation/Lots.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/tower/TowerEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/rules/ResetUtils.h"

void TowerSystem::userInject() {
  Actor::userInject();
  ChallengeHub::link(*this, "TowerMainView");
}

bool TowerSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (!ChallengeHub::checkUnlocked(*this, "Tower_System")) return false;
  requestTowerInfo([this, data, gotoView] { ChallengeHub::open(*this, "TowerMainView", data, gotoView); });
  _clubSystem->requestClubSimpleInfo();
  return true;
}

void TowerSystem::describeEntry(std::string_view, EntryState& state) {
  if (const TowerFloor* floor = getCurFloor()) {
    state.status =
        Strings::get("Tower_Entry_Floor", {{"floor", floor->getIndex()}, {"top", getCurStage()->getMaxFloor()}});
    return;
  }
  state.status = Strings::get("Tower_Entry_Rest");
  state.endsAt = getCurStage()->getEndTime();
  state.isResting = true;
}

int64_t TowerSystem::findNextResetTime() {
  const Value& reset = ConfigReader::getDataByNameIdAndKey("Reset", "Tower_System", "ResetSystem");
  return ResetUtils::getNextRefreshTime(GameServerAgent::remoteTimestamp(), reset).value_or(INT64_MAX);
}

void TowerSystem::doReset(std::string_view resetId, const Value&, const Value&) {
  // The server tells of the reset some seconds late, and the player may be in the new day's tower by then.
  if (!resetId.empty() && _hasUpdateData && GameServerAgent::remoteTimestamp() < _nextResetTime) return;
  _hasUpdateData = false;
  dispatch(Event(EVT_TOWER_DAILY_RESET));
}

void TowerSystem::syncPlayerTowerData(const Value& data) {
  _towerModel.syncPlayerTower(data);
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

// ---- Where the player stands

bool TowerSystem::isTodayFinishTower() const {
  const TowerFloor* floor = getCurFloor();
  if (!floor || floor->getIndex() != getCurStage()->getMaxFloor()) return false;
  return floor->getType() != KFloorType::kBox || _towerModel.getBoxRewardStatus() != 0;
}

bool TowerSystem::isNeedFloorUp() const {
  const TowerFloor* floor = getCurFloor();
  if (!floor) return false;
  if (floor->getType() == KFloorType::kEnemy) return floor->getStar() > 0;
  if (floor->getType() == KFloorType::kBuff) return !_towerModel.hasBuffCanBuy();
  return floor->getType() == KFloorType::kBox && _towerModel.getCanBuyBoxTimes() == 0;
}

bool TowerSystem::isCanOneKeyFloorUp() const {
  return _towerModel.getCanOneKeyFloorUp() &&
         _towerModel.getOneKeyFloor() > ConfigReader::getConfigValue("Tower_QuickShow").asInt();
}

bool TowerSystem::isOneKeyFloorUpOpen() const {
  return isCanOneKeyFloorUp() || isContinueOneKeyFloorUp() ||
         std::ranges::any_of(_towerModel.getOneKeyBuyBoxTimes().entries(), [](const Value::Entry& floor) {
           return floor.value.asInt() < TowerRules::getMostBoxes();
         });
}

// ---- Scores and prices

double TowerSystem::getTotalBaseScore(int difficulty) const {
  const TowerFloor* floor = getCurFloor();
  const auto base = static_cast<double>(floor ? floor->getBaseScore(difficulty) : 0);
  return base * getLevelAddPercent() * (1 + getVipAddPercent());
}

double TowerSystem::getLevelAddPercent() const {
  return TowerRules::getLevelAddPercent(_developSystem->getPlayer()->getLevel());
}

double TowerSystem::getVipAddPercent() const {
  return TowerRules::getVipAddPercent(_developSystem->getPlayer()->getVipLevel());
}

TowerRules::BoxPrice TowerSystem::getBoxPrice(int times, int bought) const {
  return TowerRules::getBoxPrice(getCurStage()->getChestDiscount(), bought, times);
}

// ---- Buffs

void TowerSystem::addAttrMap(AttrSum& totals, const Value& buff) {
  const Value& config = ConfigReader::getRecordById("TowerBuff", buff["buffId"].text());
  if (config["IsDisplay"] == 1 && config["Type"] == TowerBuffKind::kAttr) totals.add(config["Factor"].text());
}

AttrSum TowerSystem::getCanShowTadayBuffs() const {
  AttrSum totals;
  for (const Value& buff : _towerModel.getHasBuffs().items()) addAttrMap(totals, buff);
  return totals;
}

AttrSum TowerSystem::getCanShowSystemBuffs() const {
  AttrSum totals;
  for (const Value& buff : _towerModel.getSystemBuffs().items())
    if (buff["endTime"].asInt() > GameServerAgent::remoteTimestamp()) addAttrMap(totals, buff);
  return totals;
}

void TowerSystem::setBuffNameTextEffect(Text* text, std::string_view buffType) {
  const auto [outline, colour] = buffType == "Atk"   ? std::pair(0x8d0000u, 0xfd5252u)
                                 : buffType == "Def" ? std::pair(0x273962u, 0x1cccffu)
                                                     : std::pair(0x164d2fu, 0x33ff76u);
  text->setLook({.gradient = TextLook::Gradient{Color::hex(0xffffff), Color::hex(colour)},
                 .outline = TextLook::Outline{Color::hex(outline), 2}});
}

// ---- Heroes

std::vector<Hero*> TowerSystem::getHerosForAvartar() const {
  std::vector<Hero*> heroes;
  for (const std::string& id : _heroLookups->getEmbattleSortHeroList()) heroes.push_back(_heroLookups->getHeroById(id));
  return heroes;
}

std::vector<Hero*> TowerSystem::getHerosForTeam() const {
  std::vector<Hero*> heroes = getHerosForAvartar();
  std::ranges::stable_sort(heroes, std::greater(), [this](const Hero* hero) {
    const std::optional<TowerHero> record = _towerModel.getHeroById(hero->getId());
    return std::tuple(record.has_value(), record ? record->getIsInTeam() : 0, record && record->getHp() > 0,
                      hero->getCombat());
  });
  return heroes;
}

std::vector<Hero*> TowerSystem::getHerosForBuff(const Value& buffData) const {
  std::vector<Hero*> heroes = getHerosForTeam();
  std::erase_if(heroes, [&](const Hero* hero) {
    return !TowerRules::canReceive(buffData["config"]["Type"].text(), _towerModel.getHealth(hero->getId()));
  });
  return heroes;
}

Value TowerSystem::getLineUp() const {
  Value lineUp = Value::map();
  for (const TeamRules::Member& member : _developSystem->getTeamBook()->getTeam(TeamType::kTower)->getMembers())
    if (member.wave == 1 && member.position <= getBattleField())
      lineUp.set(std::to_string(member.position), member.heroId);
  return lineUp;
}

Value TowerSystem::getLivingLineUp() const {
  const Value all = getLineUp();
  Value living = Value::map();
  for (const auto& [position, heroId] : all.entries())
    if (_towerModel.getHealth(heroId.text()) > 0) living.set(position, heroId);
  return living;
}

int TowerSystem::getBattleField() const {
  const Value& matrixId = getCurStage()->getConfig()["BattleMatrix"];
  return ConfigReader::getRecordById("BattleMatrix", matrixId.text())["BattleField"].asInt32(6);
}

std::string TowerSystem::getAvatarModelId() const {
  const Hero* hero = _heroLookups->getHeroById(_towerModel.getImgId());
  if (!hero && _heroLookups->getHeroCount() > 0) hero = _heroLookups->getHeros().begin()->second.get();
  return hero ? hero->getCfgModel() : "Model_H001";
}

Value TowerSystem::getBubbleList(std::string_view myModel, std::string_view enemyModel) {
  const Value& profile = ConfigReader::getRecordById("HeroProfile", myModel);
  const double percent = ConfigReader::getConfigValue("Tower_SpecialDialogue").asNumber() * 100;
  for (const Value& special : profile["TowerSpecialTalk"].items())
    if (special["ModelId"] == enemyModel && static_cast<double>(Random::shared().random(100)) <= percent)
      return special["TalkSeries"];
  return profile["TowerNormalTalk"].empty() ? Value() : Lots::pick(profile["TowerNormalTalk"].items());
}

// ---- Rewards

std::map<int, TowerModel::Achievements> TowerSystem::getOldAchievementRewards() const {
  std::map<int, TowerModel::Achievements> seasons;
  for (int season = _towerModel.getSeasonId() - 1; season >= 1; --season)
    for (const TowerAchievement& record : _towerModel.getAchievementList(season))
      if (record.canClaim() && record.getRewards()) seasons[season].push_back(record);
  return seasons;
}

std::vector<Value> TowerSystem::getStageInfoBySeasonIndex(int seasonId) const {
  const std::string prefix = std::to_string(seasonId) + '_';
  const TowerModel::Achievements records = _towerModel.getAchievementList(seasonId);
  std::vector<Value> phases;
  for (const auto& [id, phase] : ConfigReader::getDataTable("TowerPhase").entries())
    if (id.starts_with(prefix)) phases.push_back(phase);
  std::ranges::sort(phases, {}, [&](const Value& phase) {
    const auto record = std::ranges::find(records, phase["Id"].text(), &TowerAchievement::getId);
    return std::pair(record == records.end() || !record->canClaim(),
                     Value(phase["Id"].text().substr(prefix.size())).asInt());
  });
  return phases;
}

bool TowerSystem::hasScoreRewardToGet() const {
  const std::vector<TowerScoreReward> steps = _towerModel.getScoreRewardList();
  return std::ranges::count(steps, TowerRewardState::kFinishNotGet, &TowerScoreReward::status) > 0;
}

bool TowerSystem::hasAchievementBtnRewardToGet() const {
  return !getOldAchievementRewards().empty() ||
         std::ranges::any_of(_towerModel.getAchievementList(_towerModel.getSeasonId()), &TowerAchievement::canClaim);
}

std::string TowerSystem::getFormatTime(int64_t seconds) {
  constexpr int64_t kDay = 86400, kHour = 3600;
  if (seconds >= kDay) return Strings::get("Tower_Text22", {{"day", seconds / kDay}});
  return TimeUtil::formatTime(Strings::get(seconds >= kHour ? "Tower_Text23" : "Tower_Text52"), seconds);
}

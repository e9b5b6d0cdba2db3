#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"

#include <algorithm>
#include <tuple>

#include "engine/drawing/Picture.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Floor.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/imprint/ImprintEvents.h"
#include "qel/gameplay/heroes/imprint/service/NewSchoolImprintService.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/gameplay/trade/recruit/controller/SignetDrawSystem.h"
#include "qel/rules/attributes/HeroAttributeType.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

int findColorOfLevel(int level) {
  constexpr const char* kColors[] = {"white", "green", "blue", "purple", "orange"};
  const Value& ranges = ConfigReader::getConfigValue("Signet_NameColor");
  for (int color = 1; const char* name : kColors) {
    if (ranges[name][0].asInt() <= level && level <= ranges[name][1].asInt()) return color;
    ++color;
  }
  return std::size(kColors);
}

std::vector<SignetRecord> listPieces(const SchoolImprint::Pieces& pieces) {
  std::vector<SignetRecord> list;
  for (const auto& [uid, piece] : pieces) list.push_back(piece);
  return list;
}

void sortLeastFirst(std::vector<SignetRecord>& pieces) {
  std::ranges::stable_sort(
      pieces, {}, [](const SignetRecord& piece) { return std::pair(piece.level, ImprintRules::getYield(piece)); });
}

Value nameSlot(std::string_view schoolId, std::string_view slotId) {
  return Value::map({{"schoolId", schoolId}, {"slotId", slotId}});
}

}  // namespace

bool NewSchoolImprintSystem::tryEnter(const Value& data, const Callback<void(Value)>&) {
  dispatch(ViewEvent(EVT_PUSH_VIEW, "NewSchoolImprintView", {}, data));
  return true;
}

void NewSchoolImprintSystem::tryEnterStrong(const Value& data) {
  dispatch(ViewEvent(EVT_PUSH_VIEW, "SchoolImprintStrengView", {}, data));
}

void NewSchoolImprintSystem::openViewByState(ImprintPointState state, int schoolIndex, int slotIndex) {
  const ImprintPoint& slot = getSlotInfo(schoolIndex, slotIndex);
  Value data = nameSlot(getSchoolIdByIndex(schoolIndex), slot.getSlotId());
  data.set("type", slot.getType()).set("posIndex", slotIndex);
  if (state == ImprintPointState::kLock) {
    dispatch(ShowTipEvent(std::to_string(slot.getNeedLevel()) + Strings::get("Signet_Add_Text17")));
  } else if (state == ImprintPointState::kCanInlay) {
    dispatch(PopupEvent("ImprintAddView", data));
  } else {
    data.set("uid", slot.getUid()).set("pieceId", slot.getPieceId()).set("level", slot.getLevel());
    dispatch(PopupEvent("ImprintHandlingView", data.set("schoolIndex", schoolIndex)));
  }
}

SchoolImprint& NewSchoolImprintSystem::getSchoolImprintOj() const {
  return *_developSystem->getPlayer()->getSchoolImprint();
}

void NewSchoolImprintSystem::syncDiff(std::string_view, const Value&) {
  syncData(_developSystem->getPlayer()->getDevelopment("schoolImprint"));
}

int NewSchoolImprintSystem::findSchoolIndex(std::string_view schoolId) const {
  const auto found = std::ranges::find(getSchoolList(), schoolId, &NewSchoolImprintItemModel::getId);
  return found != getSchoolList().end() ? static_cast<int>(found - getSchoolList().begin()) + 1 : 0;
}

int NewSchoolImprintSystem::getJumpSlotIndex(int schoolIndex) const {
  for (const ImprintPoint& slot : getSchoolInfo(schoolIndex).getPointList())
    if (slot.hasPiece()) return slot.getPos();
  return 0;
}

std::vector<SignetRecord> NewSchoolImprintSystem::getBagArr() const { return listPieces(getBagList()); }

std::vector<SignetRecord> NewSchoolImprintSystem::getBagListByType(std::string_view type, bool isBig) const {
  std::vector<SignetRecord> pieces = getBagArr();
  std::erase_if(pieces, [&](const SignetRecord& piece) { return piece.signetPieceType != type; });
  sortLeastFirst(pieces);
  if (isBig) std::ranges::reverse(pieces);
  return pieces;
}

std::vector<SignetRecord> NewSchoolImprintSystem::getSortExpBagList() const {
  std::vector<SignetRecord> pieces = listPieces(getExpBagList());
  sortLeastFirst(pieces);
  return pieces;
}

int64_t NewSchoolImprintSystem::getBagExp() const {
  int64_t exp = 0;
  for (const auto& [uid, piece] : getExpBagList()) exp += ImprintRules::getProducedExp(piece.id, piece.level);
  return exp;
}

int64_t NewSchoolImprintSystem::getCountByIdAndLevel(std::string_view id, int level) const {
  const std::string_view type = getConfigByImprintId(id)["Type"].text();
  return std::ranges::count_if(type == SignetRecord::kExpType ? getExpBagList() : getBagList(), [&](const auto& entry) {
    return entry.second.signetPieceType == type && entry.second.level == level;
  });
}

std::string NewSchoolImprintSystem::getImprintPic(std::string_view id) {
  const std::string path = "asset/items/" + getConfigByImprintId(id)["Pic"].asText();
  return getConfigByImprintId(id) && Pictures::exists(path) ? path : "asset/items/Signet_1.png";
}

std::array<std::string_view, 3> NewSchoolImprintSystem::getArrType() {
  return {HeroAttributeType::kAttack, HeroAttributeType::kHp, HeroAttributeType::kDefense};
}

std::string NewSchoolImprintSystem::getArrNameByType(std::string_view type) {
  return Strings::get(ConfigReader::getConfigValue("SigneTypeName")[type].text());
}

void NewSchoolImprintSystem::setTextColorByLevel(Text* label, int level) {
  GameStyle::setQualityTextEffect(label, findColorOfLevel(level));
}

void NewSchoolImprintSystem::setStrengthBgByLevel(Image* imageView, int level) {
  imageView->setPicture(GameStyle::getSchoolLmprintStrengthBg(findColorOfLevel(level)));
}

bool NewSchoolImprintSystem::nextGoldEnough(int schoolIndex, int slotIndex) const {
  const ImprintPoint& slot = getSlotInfo(schoolIndex, slotIndex);
  return _bagSystem->getGold() >= getNextGold(slot.getPieceId(), slot.getLevel());
}

bool NewSchoolImprintSystem::isMaxLevel(int schoolIndex, int slotIndex) const {
  const ImprintPoint& slot = getSlotInfo(schoolIndex, slotIndex);
  return slot.hasPiece() && slot.getLevel() >= ImprintRules::getMaxLevel(slot.getPieceId());
}

// Returns roughly how much experience the slot's piece could gain from the idle pieces in the bag. Of each idle piece
// only the level counts: it is worth as much as a copy of the slot's piece at that level.
int64_t NewSchoolImprintSystem::estimateFood(const ImprintPoint& slot) const {
  int64_t exp = getBagExp();
  for (const auto& [uid, piece] : getBagList())
    if (piece.signetPieceType == slot.getType()) exp += ImprintRules::getProducedExp(slot.getPieceId(), piece.level);
  return exp;
}

bool NewSchoolImprintSystem::getSlotCanLevelUp(int schoolIdx, int slotIndex) const {
  const ImprintPoint& slot = getSlotInfo(schoolIdx, slotIndex);
  return estimateFood(slot) >= getNextExp(slot.getPieceId(), slot.getLevel());
}

int NewSchoolImprintSystem::canStrengthBySchoolIndex(int schoolIndex) const {
  for (const ImprintPoint& slot : getSchoolInfo(schoolIndex).getPointList())
    if (slot.hasPiece() && !isMaxLevel(schoolIndex, slot.getPos()) &&
        estimateFood(slot) + slot.getCurrExp() >= getNextExp(slot.getPieceId(), slot.getLevel()))
      return slot.getPos();
  return -1;
}

ImprintRules::Preview NewSchoolImprintSystem::getExpGlodUpLevel(const std::vector<SignetRecord>& bagArr,
                                                                const std::vector<bool>& selectIds, int level,
                                                                int64_t curExp, std::string_view pid) {
  std::vector<SignetRecord> eaten;
  for (size_t i = 0; i < std::min(bagArr.size(), selectIds.size()); ++i)
    if (selectIds[i]) eaten.push_back(bagArr[i]);
  return ImprintRules::previewStrengthening(pid, level, curExp, eaten);
}

NewSchoolImprintSystem::Choice NewSchoolImprintSystem::getSelectIndexByImprintUids(std::vector<SignetRecord> bagArr,
                                                                                   const Value& uids) {
  std::set<std::string_view> named;
  for (const Value& uid : uids.items()) named.insert(uid.text());
  std::ranges::stable_sort(bagArr, {}, [&](const SignetRecord& piece) {
    return std::tuple(!named.contains(piece.uid), piece.level, !piece.isExp());
  });
  Choice choice{.bagArr = std::move(bagArr)};
  for (const SignetRecord& piece : choice.bagArr) choice.selectIds.push_back(named.contains(piece.uid));
  return choice;
}

AttrSum NewSchoolImprintSystem::refreshSchoolArr(int schoolIndex) const {
  AttrSum sum;
  for (const ImprintPoint& slot : getSchoolInfo(schoolIndex).getPointList())
    sum.add(getPieceAttributes(slot.getPieceId(), slot.getLevel()));
  return sum;
}

int64_t NewSchoolImprintSystem::getAttrCombat(const AttrSum& attrInfo) {
  const Value& factors = ConfigReader::getConfigValue("BV_AttrF");
  double combat = 0;
  for (const std::string_view type : getArrType()) combat += attrInfo.get(type) * factors[type].asNumber();
  return static_cast<int64_t>(tolerantFloor(combat));
}

bool NewSchoolImprintSystem::hasRedPointBySlotIndex(int schoolIndex, int slotIndex) const {
  const ImprintPoint& slot = getSlotInfo(schoolIndex, slotIndex);
  if (_developSystem->getPlayer()->getLevel() < getSchoolInfo(schoolIndex).getUnlockLevel()) return false;
  if (slot.getLockState() == ImprintPointState::kCanInlay)
    return getSchoolImprintOj().getSignetBag().hasPieceByType(slot.getType());
  return slot.getLockState() == ImprintPointState::kHasInlay &&
         std::ranges::any_of(getBagList(), [&](const auto& entry) {
           return entry.second.level > slot.getLevel() && entry.second.signetPieceType == slot.getType();
         });
}

bool NewSchoolImprintSystem::hasRedPointBySchoolIndex(int schoolIndex) const {
  for (int slotIndex = 1; slotIndex <= kSLOTMAXNUM; ++slotIndex)
    if (hasRedPointBySlotIndex(schoolIndex, slotIndex)) return true;
  return hasRedPointAwakeBySchoolIndex(schoolIndex);
}

bool NewSchoolImprintSystem::hasRedPointAwakeBySchoolIndex(int schoolIndex) const {
  const NewSchoolImprintItemModel& school = getSchoolInfo(schoolIndex);
  return school.checkShowNeedAwake() &&
         _bagSystem->checkCostsEnough(ImprintRules::getAwakeCosts(school.getConfig(), school.getAwakeLevel()));
}

const SignetDrawSystem& NewSchoolImprintSystem::getSignetDraw() const {
  return *getInjector()->getInstance<RecruitSystem>()->getSignetDrawSystem();
}

bool NewSchoolImprintSystem::hasRedPointMainIncludeSignetDraw() const {
  return hasRedPointMain() || getSignetDraw().hasRedPoint();
}

bool NewSchoolImprintSystem::hasRedPointMain() const {
  if (GameConfigs::isOn("closeSchoolImprint") ||
      !_systemKeeper->isUnlock("SchoolLab_System", {.hidePointName = true}) ||
      !_systemKeeper->canShow("SchoolLab_System"))
    return false;
  for (int index = 1; index <= std::ssize(getSchoolList()); ++index)
    if (hasRedPointBySchoolIndex(index)) return true;
  return false;
}

auto NewSchoolImprintSystem::applyAnswer(Done callback, std::optional<int> slotIndex) {
  return onSuccess([=, this](const Value& data) {
    syncData(data);
    if (slotIndex) dispatch(Event(EVT_SCHOOL_IMPRINT_ADD_SUCC, Value::map({{"slotIndex", *slotIndex}})));
    dispatch(Event(EVT_REDPOINT_REFRESH));
    callback();
  });
}

void NewSchoolImprintSystem::requestImprintAdd(std::string_view schoolId, std::string_view slotId,
                                               std::string_view signetUid, int slotIndex, Done callback) {
  _newSchoolImprintService->requestImprintAdd(nameSlot(schoolId, slotId).set("signetUid", signetUid), true,
                                              applyAnswer(callback, slotIndex));
}

void NewSchoolImprintSystem::requestImprintDown(std::string_view schoolId, std::string_view slotId,
                                                std::string_view signetUid, int slotIndex, Done callback) {
  _newSchoolImprintService->requestImprintDown(nameSlot(schoolId, slotId).set("signetUid", signetUid), true,
                                               applyAnswer(callback, slotIndex));
}

void NewSchoolImprintSystem::requestImprintChange(std::string_view schoolId, std::string_view slotId,
                                                  std::string_view oldSignetUid, std::string_view newSignetUid,
                                                  int slotIndex, Done callback) {
  const Value params = nameSlot(schoolId, slotId).set("oldSignetUid", oldSignetUid).set("newSignetUid", newSignetUid);
  _newSchoolImprintService->requestImprintChange(params, true, applyAnswer(callback, slotIndex));
}

void NewSchoolImprintSystem::requestImprintOneKey(std::string_view schoolId, std::string_view slotId,
                                                  std::string_view signetUid, Callback<void(const Value&)> callback) {
  _newSchoolImprintService->requestImprintOneKey(nameSlot(schoolId, slotId).set("signetUid", signetUid), true,
                                                 onSuccess([callback](const Value& data) { callback(data); }));
}

void NewSchoolImprintSystem::requestImprintStrong(std::string_view schoolId, std::string_view slotId,
                                                  std::string_view signetUid, const Value& signetUids, Done callback) {
  const Value params = nameSlot(schoolId, slotId).set("signetUid", signetUid).set("signetUids", signetUids);
  _newSchoolImprintService->requestImprintStrong(params, true, applyAnswer(callback));
}

void NewSchoolImprintSystem::requestImprintAwake(std::string_view schoolId, Done callback) {
  _newSchoolImprintService->requestImprintAwake(Value::map({{"schoolId", schoolId}}), true, applyAnswer(callback));
}

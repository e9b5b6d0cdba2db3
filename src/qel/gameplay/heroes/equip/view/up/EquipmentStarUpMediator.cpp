#include "qel/gameplay/heroes/equip/view/up/EquipmentStarUpMediator.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/EntryFunction.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/gameplay/heroes/equip/view/up/EquipmentStarUpSelectMediator.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/rules/LeastMissed.h"

namespace {

constexpr float kStarCostScale = 0.65f, kForeshownStarScale = 0.8f;

}  // namespace

void EquipmentStarUpMediator::onSetup() {
  bindWidget<OneLevelMainButton>(part("btn_up"), {.text = Strings::get("Equipment_Title_StarUp"),
                                                  .onClick = bind(&EquipmentStarUpMediator::onClickStarUp)});
  ui::onTap(*this, part("state.material"), [this] { onClickMaterial(); });
}

void EquipmentStarUpMediator::showAll() {
  const EquipItem& piece = getPiece();
  showAttributes(piece.getAttrList(),
                 piece.isMaxStar() ? std::vector<EquipAttr>() : piece.getAttrList({}, piece.getNextStarId()));
  showForeshow();
  showState();
}

void EquipmentStarUpMediator::showForeshow() {
  const EquipItem& piece = getPiece();
  part("node_foreshow.node_nor")->setVisible(!piece.isMaxStar());
  part("node_foreshow.node_max")->setVisible(piece.isMaxStar());
  Node* panel = part(piece.isMaxStar() ? "node_foreshow.node_max" : "node_foreshow.node_nor");
  panel->setText("txt_level", EquipItem::getLevelStr(piece.getLevel(), piece.getMaxLevelByStar()));
  EquipParts::showStars(panel->child("stars"), piece.getStar(), kForeshownStarScale);
  if (piece.isMaxStar()) return;
  const Value& next = piece.getNextStarConfig();
  panel->setText("txt_next", EquipItem::getLevelStr(piece.getLevel(), "") + next["LevelLimit"].asText());
  EquipParts::showStars(panel->child("stars_next"), next["StarLevel"].asInt32(), kForeshownStarScale);
}

void EquipmentStarUpMediator::showState() {
  const EquipItem& piece = getPiece();
  part("limit")->setVisible(piece.isMaxStar());
  for (const char* name : {"state", "btn_up"}) part(name)->setVisible(!piece.isMaxStar());
  part("red_point")->setVisible(_equipSystem->hasSingleEquipCanUpStar(_equipUid));
  if (piece.isMaxStar()) return;
  showCostItems();
  showCurrency();
  _material = piece.isMaxLevelByStar() ? _equipSystem->getEquipUpStarMaterial(_equipUid, piece.getId()) : Value();
  showMaterial();
  part("state")->setText("txt_hint", piece.isMaxLevelByStar() ? Strings::get("Equipment_Tips_Material")
                                                              : Strings::get("Equipment_Tips_NeedsLevel",
                                                                             {{"level", piece.getMaxLevelByStar()}}));
}

void EquipmentStarUpMediator::showCostItems() {
  constexpr float kStep = 78;
  Node* place = part("state.items");
  place->removeAllChildren();
  const Value costs = getPiece().getUpStarCostItem();
  for (size_t i = 0; i < costs.size(); ++i) {
    const std::string id = costs[i]["id"].asText();
    const int64_t needed = costs[i]["amount"].asInt(), held = _bagSystem->getItemCount(id);
    const Ref<IconWidget> icon = IconFactory::createIcon(Value::map({{"id", id}}));
    icon->setName(id);
    icon->setScale(kStarCostScale);
    icon->setAmountScale(kStarCostScale);
    icon->setPosition(kStep * static_cast<float>(i), 0);
    icon->setAmount(held, needed);
    icon->setMaskVisible(held < needed);
    icon->setBreatheAnimVisible(held < needed);
    if (held < needed)
      RedPoint::addTo(icon.get(), whileAlive([this, id] { return _equipSystem->canGetEquipMaterial(id); }));
    ui::onTap(*this, icon.get(), [this, id, needed] { HeroParts::showSources(*this, id, needed); });
    place->addChild(icon);
  }
}

void EquipmentStarUpMediator::showCurrency() {
  const Value cost = getPiece().getUpStarCostGold();
  ui::putInto(part("state.currency"), IconFactory::createPic(cost), 0.7f);
  auto* amount = part("state")->child<Text>("txt_currency");
  amount->setString(cost["amount"].asText());
  const bool isHeld = _bagSystem->checkCostEnough(cost["id"].text(), cost["amount"].asInt());
  amount->setTextColor(isHeld ? Color{0, 0, 0} : GameStyle::getColor(ColorType::kRed));
}

void EquipmentStarUpMediator::showMaterial() {
  const EquipItem& piece = getPiece();
  const Ref<IconWidget> icon =
      IconFactory::createIcon(_material ? EquipmentStarUpSelectMediator::toIconInfo(*_equipSystem, _material)
                                        : Value::map({{"id", piece.getId()}, {"rarity", piece.getRarity()}}));
  icon->setAmountScale(kStarCostScale);
  if (!_material) icon->addMaterialMask();
  if (_material.has("hasCount")) icon->setAmount(_material["hasCount"].asInt(), _material["amount"].asInt());
  ui::putInto(part("state.material"), icon, kStarCostScale);
}

Value EquipmentStarUpMediator::takeSnapshot() const {
  const EquipItem& piece = getPiece();
  Value attrList = Value::list();
  for (const auto& [attrType, attrNum] : piece.getAttrList())
    attrList.add(Value::map({{"attrType", attrType}, {"attrNum", attrNum}}));
  return piece.getIconInfo()
      .set("uid", _equipUid)
      .set("maxLevel", piece.getMaxLevelByStar())
      .set("attrList", attrList)
      .set("heroId", _heroId);
}

void EquipmentStarUpMediator::onClickMaterial() {
  const std::string& equipId = getPiece().getId();
  if (!_equipSystem->hasSingleEquipUpStarMaterial(_equipUid)) return HeroParts::showSources(*this, equipId, 1);
  dispatch(PopupEvent("EquipmentStarUpSelectView",
                      Value::map({{"equipUid", _equipUid}, {"equipId", equipId}, {"selected", _material}}),
                      whileAlive([this](const Value& answer) {
                        if (!answer["selected"]) return;
                        _material = answer["selected"];
                        showMaterial();
                      })));
}

void EquipmentStarUpMediator::onClickStarUp() {
  const EquipItem& piece = getPiece();
  // The player can choose a material even while the piece is below its level limit.
  if (!_material || !piece.isMaxLevelByStar()) return ui::toast(*this, "Equipment_Tips_StarUp_Unassigned");
  if (!_bagSystem->checkCostsEnough(piece.getUpStarCost(piece.getNextStarId()), Shortage::kTip)) return;
  _snapshot = takeSnapshot();
  const Value& id = _material["id"];
  const Value consumed =
      Value::map({{"costType", _material["category"]}, {"costItemId", id}, {"amount", _material["amount"]}});
  const auto send = [this, consumed] { _equipSystem->requestUpEquipStar(_equipUid, Value::list({consumed})); };
  if (const EquipItem* spare = _equipSystem->getEquipByUid(id.text());
      spare && !LeastMissed::mayPick(spare->getGrowth()))
    return EquipParts::confirm(*this, Strings::get("Equipment_Tips_UseMagic"), send);
  if (std::ranges::count(ConfigReader::getConfigValue("Equip_StarUpSure_1").items(), id) == 0) return send();

  const std::string tips = Strings::get(
      "Equip_StarUpSure_1", {{"fontName", DEFAULT_TTF_FONT}, {"item", RewardSystem::getNameById(id.text())}});
  dispatch(PopupEvent("AlertUseItemView",
                      Value::map({{"itemId", id}, {"title", Strings::get("Equipment_Title_StarUp")}, {"tips", tips}}),
                      whileAlive([send](const Value& answer) {
                        if (isConfirmed(answer)) send();
                      })));
}

void EquipmentStarUpMediator::refreshPanelByUp(const Callback<void()>& func, const Event& event) {
  if (!_snapshot) return;
  showAll();
  const auto showReturned = [this, func, rewards = event.getData()["rewards"]](const Value&) {
    if (rewards.empty()) return func();
    dispatch(PopupEvent("getRewardView", Value::map({{"rewards", rewards},
                                                     {"tips", Strings::get("Equip_StarUp_ReturnTip")},
                                                     {"closeCallback", toFunction(func)}})));
  };
  const Value rise = Value::map(
      {{"oldData", _snapshot}, {"newData", takeSnapshot()}, {"heroId", _heroId}, {"viewType", EquipViewType::kStar}});
  dispatch(ViewEvent(EVT_SHOW_POPUP, "EquipmentUpSuccessView", {.maskOpacity = 210}, rise, whileAlive(showReturned)));
  setBtnTouchEnable(true);
}

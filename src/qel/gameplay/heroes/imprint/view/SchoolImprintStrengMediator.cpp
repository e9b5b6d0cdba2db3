#include "qel/gameplay/heroes/imprint/view/SchoolImprintStrengMediator.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TextFloatWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/imprint/ImprintEvents.h"
#include "qel/gameplay/heroes/imprint/view/ImprintParts.h"
#include "qel/gameplay/heroes/imprint/view/ImprintSlotWidget.h"
#include "qel/gameplay/heroes/imprint/view/ImprintUpMediator.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/shared/popups/AttrLines.h"
#include "qel/utils/qelAudio.h"

void SchoolImprintStrengMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  _schoolIndex = data["schoolIndex"].asInt32();
  _slotIndex = data["slotIndex"].asInt32();
  bindWidget<TopInfoWidget>("topinfo_node", {.title = _imprintSystem->getSchoolInfo(_schoolIndex).getLongName(),
                                             .currencyInfo = {"IR_Diamond", "IR_Gold"},
                                             .onBack = [this] { dismiss(); }});
  child("main")->setVisible(getSlot().hasPiece());
  if (!getSlot().hasPiece()) return ui::toast(*this, "Signet_Tips_1");
  const auto bindIcon = [this](BaseIconWidget* icon, int index, const Value&) {
    showTick(icon, index);
    ui::onTap(*this, icon, [=, this] { onClickFood(icon, index); });
  };
  _grid = bindWidget<IconGridWidget>("main.grid", {.columns = 5, .gap = 8, .update = bindIcon});
  _cost = bindWidget<CostLineWidget>("main.cost", {.style = {.align = TextAlign::kLeft, .fontSize = 24}});
  bindWidget<TwoLevelViceButton>("main.btn_fill",
                                 {.text = Strings::get("Signet_Fill"), .onClick = [this] { onClickFill(); }});
  bindWidget<TwoLevelMainButton>("main.btn_strengthen",
                                 {.text = Strings::get("Signet_UI_2"), .onClick = [this] { onClickStrengthen(); }});
  _floats = bindWidget<TextFloatWidget>("main.floats");
  mapEventListener(EVT_SCHOOL_IMPRINT_STRENG_SUCC, &SchoolImprintStrengMediator::onRiseShown);
  setupSlots();
  showSlot();
}

ImprintRules::Preview SchoolImprintStrengMediator::makePreview() const {
  const ImprintPoint& slot = getSlot();
  return NewSchoolImprintSystem::getExpGlodUpLevel(_food.bagArr, _food.selectIds, slot.getLevel(), slot.getCurrExp(),
                                                   slot.getPieceId());
}

void SchoolImprintStrengMediator::setupSlots() {
  constexpr float kPitch = 76;
  for (int slotIndex = 1; slotIndex <= kSLOTMAXNUM; ++slotIndex) {
    const Ref<Node> cell = ImprintSlotWidget::createWidgetNode();
    cell->setName(StringFormat("slot{}", slotIndex));
    cell->setAnchorPoint({0.5f, 0.5f});
    cell->setPosition(kPitch * static_cast<float>(slotIndex - 1), 0);
    cell->setScale(0.66f);
    child("main.slots")->addChild(cell);
    _slots.push_back(
        bindWidget<ImprintSlotWidget>(cell.get(), {.onClick = [this, slotIndex] { onClickSlot(slotIndex); }}));
  }
}

void SchoolImprintStrengMediator::onClickSlot(int slotIndex) {
  if (!_imprintSystem->getSlotInfo(_schoolIndex, slotIndex).hasPiece()) return ui::toast(*this, "Signet_Tips_1");
  qelAudio::play("Se_Click_Common_1");
  _slotIndex = slotIndex;
  showSlot();
}

void SchoolImprintStrengMediator::showSlot() {
  for (int slotIndex = 1; ImprintSlotWidget * cell : _slots) {
    cell->refreshView(_imprintSystem->getSlotInfo(_schoolIndex, slotIndex), _schoolIndex, slotIndex);
    cell->getView()->setBrightness(slotIndex++ == _slotIndex ? 1 : 0.6f);
  }
  const ImprintPoint& slot = getSlot();
  child<Image>("main.piece")->setPicture(NewSchoolImprintSystem::getImprintPic(slot.getPieceId()));
  NewSchoolImprintSystem::setStrengthBgByLevel(child<Image>("main.frame"), slot.getLevel());
  setText("main.txt_name", ImprintParts::getPieceName(slot.getPieceId()));
  NewSchoolImprintSystem::setTextColorByLevel(child<Text>("main.txt_name"), slot.getLevel());
  setText("main.txt_level", ImprintParts::getLevelText(slot.getLevel()));
  showFood();
}

void SchoolImprintStrengMediator::showFood(const Value& chosenUids) {
  std::vector<SignetRecord> food = _imprintSystem->getSortExpBagList();
  std::ranges::move(_imprintSystem->getBagListByType(getSlot().getType(), false), std::back_inserter(food));
  _food = NewSchoolImprintSystem::getSelectIndexByImprintUids(std::move(food), chosenUids);
  Value icons = Value::list();
  for (const SignetRecord& piece : _food.bagArr) icons.add(ImprintParts::describeIcon(piece));
  _grid->refresh(icons);
  showEmptyNote(_grid->getView(), icons.empty() ? Strings::get("Signet_NoFood") : "", Ground::kDark);
  showPreview();
}

void SchoolImprintStrengMediator::showTick(Node* icon, int index) const {
  const bool isChosen = _food.selectIds.at(static_cast<size_t>(index));
  IconGridWidget::showMark(icon, "edge", "asset/ui/common/img_icon_chosen.png", {0, 0, 104, 104}, isChosen);
  IconGridWidget::showMark(icon, "tick", "sign_tick.png", {52, 52, 50, 50}, isChosen);
}

void SchoolImprintStrengMediator::onClickFood(Node* icon, int index) {
  auto isChosen = _food.selectIds.at(static_cast<size_t>(index));
  if (!checkCanGrow()) return;
  if (!isChosen && makePreview().level >= ImprintRules::getMaxLevel(getSlot().getPieceId()))
    return ui::toast(*this, "Signet_EnoughChosen");
  qelAudio::play("Se_Click_Common_1");
  isChosen.flip();
  showTick(icon, index);
  showPreview();
}

void SchoolImprintStrengMediator::showPreview() {
  constexpr AttrLines::Style kLines{.fontSize = 23, .lineHeight = 38};
  const SignetRecord now = getSlot().getSchoolSignetPiece().value();
  const ImprintRules::Preview preview = makePreview();
  SignetRecord then = now;
  then.level = preview.level;
  then.currExp = preview.expLeft;
  const bool rises = then.level > now.level;

  setText("main.txt_gain", preview.chosenExp > 0 ? Strings::get("Signet_ExpGained", {{"exp", preview.chosenExp}}) : "");
  setText("main.txt_next", rises ? ImprintParts::getLevelText(then.level) : "");
  setText("main.txt_exp", ImprintParts::getExpText(then));
  child<Bar>("main.bar")->setPercent(rises ? 0 : ImprintParts::getExpPercent(now));
  child<Bar>("main.bar_then")->setPercent(ImprintParts::getExpPercent(then));
  _cost->setCosts(makeCost("IR_Gold", preview.gold));

  // Until the chosen food is enough for a rise, the attributes of the next level are shown in grey.
  const bool isAtTop = _imprintSystem->isMaxLevel(_schoolIndex, _slotIndex);
  AttrLines::fill(child("main.attrs"), getPieceAttributes(now.id, now.level), kLines);
  AttrLines::fillValues(child("main.attrs_then"), getPieceAttributes(now.id, std::max(then.level, now.level + 1)),
                        kLines);
  for (const char* path : {"main.arrow", "main.attrs_then"}) {
    child(path)->setVisible(!isAtTop);
    child(path)->setGray(!rises);
  }
}

bool SchoolImprintStrengMediator::checkCanGrow() {
  const bool canGrow = getSlot().hasPiece() && !_imprintSystem->isMaxLevel(_schoolIndex, _slotIndex);
  if (!canGrow) ui::toast(*this, getSlot().hasPiece() ? "Signet_AtTop" : "Signet_Tips_1");
  return canGrow;
}

void SchoolImprintStrengMediator::onClickFill() {
  if (!checkCanGrow()) return;
  _imprintSystem->requestImprintOneKey(_imprintSystem->getSchoolIdByIndex(_schoolIndex), getSlot().getSlotId(),
                                       getSlot().getUid(), whileAlive([this](const Value& data) {
                                         if (data["signetUids"].empty()) ui::toast(*this, "Signet_NothingToFill");
                                         showFood(data["signetUids"]);
                                       }));
}

void SchoolImprintStrengMediator::onClickStrengthen() {
  if (!checkCanGrow()) return;
  const ImprintRules::Preview preview = makePreview();
  if (preview.chosenExp == 0) return ui::toast(*this, "Signet_ChooseFirst");
  if (!_bagSystem->checkCostEnough("IR_Gold", preview.gold, Shortage::kSource)) return;
  const std::vector<SignetRecord> eaten = listChosen();
  const auto rare = std::ranges::find_if(eaten, ImprintRules::isRare);
  if (rare != eaten.end()) {
    const std::string question = Strings::get("Signet_AskEatRare", {{"name", ImprintParts::getPieceName(rare->id)}});
    return ui::ask(*this, {.title = "Signet_UI_2", .content = question}, [this] { strengthen(); });
  }
  const bool hasHigh = std::ranges::any_of(eaten, ImprintRules::isAlert, &SignetRecord::level);
  if (hasHigh && !_imprintSystem->isAlertSilenced()) return askBeforeEating();
  strengthen();
}

std::vector<SignetRecord> SchoolImprintStrengMediator::listChosen() const {
  std::vector<SignetRecord> chosen;
  for (size_t i = 0; i < _food.bagArr.size(); ++i)
    if (_food.selectIds[i]) chosen.push_back(_food.bagArr[i]);
  return chosen;
}

void SchoolImprintStrengMediator::askBeforeEating() {
  const std::string question =
      Strings::get("Signet_AskEat", {{"level", ConfigReader::getConfigValue("Signet_TipsLevel")}});
  const auto silence = whileAlive([this] { _imprintSystem->silenceAlert(); });
  ui::ask(*this, {.title = "Signet_UI_2", .content = question, .silence = silence}, [this] { strengthen(); });
}

void SchoolImprintStrengMediator::strengthen() {
  Value uids = Value::list();
  for (const SignetRecord& piece : listChosen()) uids.add(piece.uid);
  const NewSchoolImprintItemModel& school = _imprintSystem->getSchoolInfo(_schoolIndex);
  const SignetRecord before = getSlot().getSchoolSignetPiece().value();
  _developSystem->saveTopHerosCombat();
  _imprintSystem->requestImprintStrong(
      school.getId(), getSlot().getSlotId(), before.uid, uids,
      whileAlive([=, this, chord = school.getChord()] { onStrengthened(before, chord); }));
}

void SchoolImprintStrengMediator::onStrengthened(const SignetRecord& before, int chordBefore) {
  showSlot();
  if (_imprintSystem->getSchoolInfo(_schoolIndex).getChord() > chordBefore) dispatch(Event(EVT_SCHOOL_CHORD__SUCC));
  if (getSlot().getLevel() == before.level) return void(qelAudio::play("Se_Effect_Tech_Up"));
  const Value slots =
      Value::map({{"oldSlotInfo", before.toServer()}, {"newSlotInfo", getSlot().getSchoolSignetPiece()->toServer()}});
  dispatch(PopupEvent("ImprintUpView", slots,
                      whileAlive([this](const Value&) { _developSystem->checkTopHerosCombatChange(getView()); }),
                      BeforeAfter::kMaskOpacity));
}

void SchoolImprintStrengMediator::onRiseShown(const Event& event) {
  ImprintParts::floatRises(*_floats, event.getData()["oldData"], event.getData()["newData"]);
}

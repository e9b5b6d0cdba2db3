/*
 * Runs the popup in which one slot of a club gets a hero, swaps heroes or is emptied.
 * enterWithData resolves the club and the slot, buildRows turns the current member and the
 * candidates into `_rows`, and the table view draws from those rows through getRowSize and
 * createRow. A tap passes lock(), may need a yes from the player, and ends in request(), which
 * hands the change to the system. A refusal unlocks the buttons, while success arrives as an event
 * that closes the popup.
 */
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubAddFansMediator.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/pageant/PageantEvents.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubSystem.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/utils/qelAudio.h"

void BeautyFansClubAddFansMediator::enterWithData(const Value& data) {
  using Self = BeautyFansClubAddFansMediator;
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("FanClub_Member_UI01"));
  _club = Ref<BeautyFansClub>(data["clubData"].asObject<BeautyFansClub>());
  if (!_club) return close();
  // The id counts from 1 and `_slot` from 0, so id 3 becomes 2. The clamp turns an id of 0 into
  // the first slot and one that is too large into the last.
  _slot = std::clamp(data["id"].asInt32(), 1, FansClubSlotCount) - 1;
  _member = _club->getMembers()[static_cast<size_t>(_slot)].getHeroId();
  _memberAssistance = _system->getAssistance(_member);
  // The rows must exist before the table is placed, since its callbacks read `_rows` for the
  // count, the sizes and the cells.
  buildRows();
  LuaTableView::placeOn(
      child("main.list"),
      {.cellNumFunc = whileAlive([this] { return _rows.size(); }),
       .cellSizeFunc = bind(&Self::getRowSize),
       .cellAtIndexFunc = whileAlive([this](const Ref<Node>&, int index) { return createRow(index); })});
  if (_rows.empty()) showEmptyNote(child("main.list"), Strings::get("FanClub_Member_None"));
  mapEventListener(EVT_BEAUTY_FANS_CLUB_ADDORCUT_SUCC, &Self::onClickClose);
}

void BeautyFansClubAddFansMediator::onDispose() {
  dispatch(Event(EVT_BEAUTYFANSCLUBADDCLOSE_SUCC));
  QelPopupViewMediator::onDispose();
}

void BeautyFansClubAddFansMediator::buildRows() {
  // With a member and 5 candidates the list gets six rows: a title, the member alone, a title,
  // then candidates by 2, 2 and 1. An empty slot leaves out the first two.
  if (!_member.empty()) _rows = {{.titleId = "FanClub_Member_UI12"}, {.heroIds = {_member}}};
  const std::vector<std::string> offered = _system->listCandidates(_club->getId());
  if (!offered.empty()) _rows.push_back({.titleId = "FanClub_Member_UI13"});
  for (size_t i = 0; i < offered.size(); ++i) {
    // Each even index opens a new row, so the first candidate doesn't land in the title row pushed
    // just before.
    if (i % kCount == 0) _rows.emplace_back();
    _rows.back().heroIds.push_back(offered[i]);
  }
}

Size BeautyFansClubAddFansMediator::getRowSize(int index) {
  // An empty titleId marks a row of heroes. createRow makes the same test, so the two must change
  // together.
  return _rows[static_cast<size_t>(index)].titleId.empty() ? Size{990, 125}
                                                           : child("main.Panel_title")->getContentSize();
}

Ref<Node> BeautyFansClubAddFansMediator::createRow(int index) {
  const Row& row = _rows[static_cast<size_t>(index)];
  if (!row.titleId.empty()) {
    const Ref<Node> title = ui::copyOf(child("main.Panel_title"));
    title->setText("Text_desc", Strings::get(row.titleId));
    return title;
  }
  const Ref<Node> line = make<Node>();
  line->setContentSize(getRowSize(index));
  for (const std::string& heroId : row.heroIds) {
    // fillHero uses the hero without a null check, so one that the lookup doesn't have is skipped
    // here and his place stays blank.
    if (!_heroLookups->hasHero(heroId)) continue;
    const Ref<Node> cell = ui::copyOf(child("main.hero"), heroId == row.heroIds.front() ? "left" : "right");
    cell->setPosition(heroId == row.heroIds.front() ? 0 : line->getWidth() - cell->getWidth(), 4);
    line->addChild(cell);
    fillHero(cell.get(), heroId);
  }
  return line;
}

void BeautyFansClubAddFansMediator::fillHero(Node* cell, const std::string& heroId) {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  Value look = hero->getIconInfo();
  look.erase("level");
  look.set("rarity", ConfigReader::getRecordById("HeroBase", heroId)["Rarity"]);
  ui::putInto(cell->child("icon"), IconFactory::createHeroIcon(look), 0.85f);
  cell->setText("Text_name", HeroArt::getHeroName(heroId, hero->getQuality()).name);
  showComparison(cell->child<Text>("descText"), heroId);
  const std::optional<std::string> heroine = _system->getPutClubByHeroId(heroId);
  ui::writeInto(cell->child("placement"),
                heroine ? Strings::get("FanClub_Member_UI15",
                                       {{"fontName", DEFAULT_TTF_FONT}, {"name", PageantLook::getHeroName(*heroine)}})
                        : Strings::get("FanClub_Member_UI10", {{"fontName", DEFAULT_TTF_FONT}}));
  cell->child("addBtn")->setVisible(heroId != _member);
  cell->child("cutBtn")->setVisible(heroId == _member);
  // The dot marks a hero who is in no club and earns more than the current member. If the member
  // earns 30, a free hero with 45 gets it, but one with 45 from another club doesn't.
  if (!heroine && _memberAssistance < _system->getAssistance(heroId))
    ui::putInto(cell->child("addBtn.redPointImg"), RedPoint::createDefaultNode(), 0.8f);
  ui::onTap(*this, cell->child("addBtn"), [this, heroId] { onClickAddBtn(heroId); });
  ui::onTap(*this, cell->child("cutBtn"), [this] { onClickCutBtn(); });
}

void BeautyFansClubAddFansMediator::showComparison(Text* label, const std::string& heroId) {
  const auto show = [label](const char* textId, int64_t number, Color color) {
    label->setString(Strings::get(textId, {{"num", number}}));
    label->setTextColor(color);
  };
  const int64_t assistance = _system->getAssistance(heroId), gain = assistance - _memberAssistance;
  // The member is tested first because his gain is 0, and he should show his own total. Against a
  // member with 30, a hero with 45 shows 15 in the color for a gain, and one with 20 shows 10 in
  // the color for a loss.
  if (heroId == _member) return show("FanClub_Member_UI03", assistance, Color::hex(0x79f84d));
  if (gain > 0) return show("FanClub_Member_UI08", gain, Color::hex(0x79f84d));
  if (gain < 0) return show("FanClub_Member_UI09", -gain, Color::hex(0xff6666));
  show("FanClub_Member_UI16", 0, Color::hex(0xffffff));
}

bool BeautyFansClubAddFansMediator::lock() {
  // The exchange returns the old value, so the first tap passes and further taps stop here,
  // without a sound, until the lock is released.
  if (std::exchange(_isLocked, true)) return false;
  qelAudio::play("Se_Click_Common_1");
  return true;
}

void BeautyFansClubAddFansMediator::onClickAddBtn(const std::string& heroId) {
  if (!lock()) return;
  const std::optional<std::string> heroine = _system->getPutClubByHeroId(heroId);
  // A hero who is in no club is added at once. One from another club would leave it, so the player
  // is asked first.
  if (!heroine) return request(kAdd, heroId);
  const std::string question =
      Strings::get("FanClub_ReplaceTip", {{"fontName", DEFAULT_TTF_FONT},
                                          {"heroName", PageantLook::getHeroName(heroId)},
                                          {"fanClub1", PageantLook::getHeroName(*heroine)},
                                          {"fanClub2", PageantLook::getHeroName(_club->getFlowerId())}});
  // While the question is open, it covers the buttons. Only a yes locks them again.
  _isLocked = false;
  ui::ask(*this, {"FanClub_Title", question}, [this, heroId] { request(kAdd, heroId); });
}

void BeautyFansClubAddFansMediator::onClickCutBtn() {
  if (lock()) request(kRemove, _member);
}

void BeautyFansClubAddFansMediator::request(Change change, const std::string& heroId) {
  // After a yes the lock is open again, so it is set here for that path too. It stays set on
  // success, because the popup then closes; only a refusal releases it.
  _isLocked = true;
  _system->requestAddOrRemoveMembers(
      Value::map({{"type", int{change}}, {"flowerFanClubId", _club->getId()}, {"heroId", heroId}, {"index", _slot}}),
      whileAlive([this] { _isLocked = false; }));
}

/*
 * Draws the screen for one chosen club, `_club`, and the reward shared by all clubs. The setup
 * adds a head for each club, chooses the first club to show and binds the controls once. From then
 * on a tap on a head or a synchronized event leads to refreshView, which redraws everything from
 * `_club` and the system. Taps on posts, slots and the collect button send requests, open the
 * member popup or explain in a toast why nothing can be done.
 */
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubInfoShowMediator.h"

#include <algorithm>
#include <cmath>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/pageant/PageantEvents.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubList.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "vosk/Injector.h"

namespace {

// The enum values 0 and 1 are also part of the node names, `post_0` and `post_1`, so reordering
// the enum would swap the places on the screen.
constexpr BeautyFansClubSystem::Post kClubPosts[] = {BeautyFansClubSystem::kPresident,
                                                     BeautyFansClubSystem::kVicePresident};

}  // namespace

void BeautyFansClubInfoShowMediator::setupUIViewHierarchy(const Value& data) {
  constexpr float kGainsSeconds = 60;
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("FanClub_Title"),
                                             .currencyInfo = {"IM_Flower", "IR_Diamond", "IR_Gold"},
                                             .onBack = [this] { dismiss(); }});
  for (const Ref<BeautyFansClub>& club : _system->getClubs().getBeautyFansClubList()) {
    addHead(club);
    // Chooses the first open club in list order, or the first club if none is open. With A closed
    // and B and C open, A is taken first, B replaces it, and C changes nothing because B is
    // already open.
    if (!_club || (club->isOpen() && !_club->isOpen())) _club = club;
  }
  bindControls();
  // The listener is in place before the request goes out, so the reply redraws the screen. Until
  // then refreshView shows what the last sync left.
  mapEventListener(EVT_BEAUTY_FANS_CLUB_SYNCHRONIZED, &BeautyFansClubInfoShowMediator::refreshView);
  refreshView();
  _system->requestPlayerFansClubGains();
  getView()->schedule(whileAlive([this](float) { _system->requestPlayerFansClubGains(); }), kGainsSeconds);
}

void BeautyFansClubInfoShowMediator::addHead(const Ref<BeautyFansClub>& club) {
  constexpr float kStep = 104;
  Node* heads = child("heads");
  const Ref<Node> head = ui::copyOf(child("clone_head"), club->getId());
  // The children are counted before this head is added, so the heads stand at 0, -104, -208 and so
  // on. Adding the head first would shift them all down by one step.
  head->setPosition(0, -kStep * static_cast<float>(heads->getChildren().size()));
  heads->addChild(head);
  ui::putInto(head->child("icon"), IconFactory::createHeroIcon(Value::map({{"id", club->getFlowerId()}})), 0.8f);
  ui::onTap(
      *this, head.get(),
      [this, club] {
        // Choosing a club only changes what is drawn. No request is needed, since the list already
        // holds the data of all clubs.
        _club = club;
        refreshView();
      },
      "Se_Click_Common_Tab");
  RedPoint::addTo(head.get(), whileAlive([this, club] { return _system->hasPostToActivate(*club); }))->setScale(0.8f);
}

void BeautyFansClubInfoShowMediator::bindControls() {
  for (const auto post : kClubPosts)
    ui::onTap(
        *this, child(StringFormat("main.club.post_{}.btn_activate", int{post})), [this, post] { onClickPost(post); },
        "Se_Click_Common_1");
  // Locked slots are bound too, as onClickSlot decides at the time of the tap whether to open the
  // popup or name the level needed.
  for (size_t index = 0; index < FansClubSlotCount; ++index)
    ui::onTap(*this, child(StringFormat("main.club.slot_{}", index)), [this, index] { onClickSlot(index); });
  bindWidget<TwoLevelMainButton>(
      "main.output.btn_collect",
      {.text = Strings::get("FanClub_Collect"), .onClick = bind(&BeautyFansClubInfoShowMediator::onClickCollect)});
  ui::onTap(
      *this, child("main.btn_rule"), [this] { showRules(*this, Strings::get("FanClub_Title"), "FanClub_Rule"); },
      "Se_Click_Open_2");
  ui::onTap(
      *this, child("main.btn_shop"), [this] { getInjector()->getInstance<ShopSystem>()->tryEnterShop("Shop15"); },
      "Se_Click_Open_1");
}

void BeautyFansClubInfoShowMediator::refreshView() {
  for (const Ref<BeautyFansClub>& club : _system->getClubs().getBeautyFansClubList()) {
    // addHead named each copy after its club's id, which is how the head is found again here.
    Node* head = child("heads." + club->getId());
    head->child("icon")->setGray(!club->isOpen());
    head->child("chosen")->setVisible(club.get() == _club.get());
  }
  showHeroine();
  for (const auto post : kClubPosts) showPost(post);
  for (size_t index = 0; index < FansClubSlotCount; ++index) showSlot(index);
  showOutput();
}

void BeautyFansClubInfoShowMediator::showHeroine() {
  child<Image>("bg")->setPicture(_club->getBigBg());
  auto* portrait = child<Image>("main.portrait");
  portrait->setPicture(
      RoleFactory::createRolePicPath(_club->getHeroShowData()["model"].text(), RolePicType::kPortrait));
  portrait->setGray(!_club->isOpen());
  Node* card = child("main.card");
  card->setText("txt_name", Strings::get("FanClub_Name", {{"name", PageantLook::getHeroName(_club->getFlowerId())}}));
  card->child("growth")->setVisible(_club->isOpen());
  // The same nodes serve every club, so the text must be emptied for an open club, or the one of a
  // closed club shown before would remain.
  card->setText("txt_locked",
                _club->isOpen()
                    ? ""
                    : Strings::get("FanClub_Locked",
                                   {{"name", PageantLook::getHeroName(_club->getUnlockCondition()["hero"].asText())}}));
  const int64_t needed = BeautyFansClub::getFansClubExpByLv(_club->getLevel());
  card->setText("growth.txt_level", Strings::get("FanClub_Level", {{"level", _club->getLevel()}}));
  card->setText("growth.txt_exp",
                _club->isTopLevel() ? Strings::get("FanClub_Max") : StringFormat("{}/{}", _club->getExp(), needed));
  // With 150 of 600 the bar stands at 25. The casts keep the division from dropping the fraction,
  // and at the top level the bar is simply full and `needed` isn't used.
  card->child<Bar>("growth.bar")
      ->setPercent(_club->isTopLevel() ? 100 : 100 * static_cast<float>(_club->getExp()) / static_cast<float>(needed));
  const Value& effect = ConfigReader::getRecordById("SkillAttrEffect", _club->getSkill().asText());
  // Without an effect record there is no number to show, and the text of the club shown before has
  // to go.
  if (!effect) return card->setText("txt_skill", "");
  // The first level gives the base value and each further level adds the growth. With a base of 50
  // and a growth of 10, level 1 gives 50 and level 4 gives 80. The max keeps level 0 at the base
  // instead of one step below it.
  const int64_t bonus = effect["Value"][0].asInt() + effect["Grow"][0].asInt() * std::max(0, _club->getLevel() - 1);
  card->setText("txt_skill", Strings::get(ConfigReader::getRecordById("Skill", _club->getSkillId())["Desc"].text(),
                                          {{"num", bonus}}));
}

void BeautyFansClubInfoShowMediator::showPost(BeautyFansClubSystem::Post post) {
  const bool isFirst = post == BeautyFansClubSystem::kPresident;
  const bool isActive = isFirst ? _club->getLeaderActive() : _club->getViceLeaderActive();
  const double factor = isFirst ? _club->getPresidentFactor() : _club->getVicePresidentFactor();
  Node* place = child(StringFormat("main.club.post_{}", int{post}));
  const Ref<IconWidget> icon = IconFactory::createHeroIcon(
      Value::map({{"id", isFirst ? _club->getPresidentId() : _club->getVicePresidentId()}}));
  icon->setGray(!isActive);
  ui::putInto(place->child("icon"), icon, 0.8f);
  // Rounds to the nearest whole percent. A factor of 0.29 times 100 is slightly below 29 in
  // floating point, and a plain cast would show 28.
  place->setText("txt_factor",
                 Strings::get("FanClub_Factor", {{"percent", static_cast<int>(std::floor(factor * 100 + 0.5))}}));
  place->child("txt_active")->setVisible(isActive);
  place->child("btn_activate")->setVisible(!isActive);
  // A gray button still takes taps: onClickPost then tells the player which hero is needed.
  place->child("btn_activate")->setGray(!_system->canActivate(*_club, post));
}

void BeautyFansClubInfoShowMediator::showSlot(size_t index) {
  const FansClubSlot& slot = _club->getMembers()[index];
  const Hero* hero = _heroLookups->getHeroById(slot.getHeroId());
  Node* place = child(StringFormat("main.club.slot_{}", index));
  place->child("lock")->setVisible(!slot.getUnlock());
  place->child("plus")->setVisible(slot.getUnlock() && !hero);
  // Removed even if no hero follows, so that an empty slot doesn't keep the icon from the last
  // drawing.
  place->child("icon")->removeAllChildren();
  if (hero) ui::putInto(place->child("icon"), IconFactory::createHeroIcon(hero->getIconInfo()), 0.8f);
  // A hero in the slot comes first and shows what he earns. Without one, an unlocked slot has no
  // text and a locked one names the level that opens it.
  place->setText("txt", hero ? Strings::get("FanClub_SlotExp", {{"num", _system->getAssistance(slot.getHeroId())}})
                        : slot.getUnlock()
                            ? ""
                            : Strings::get("FanClub_SlotLocked", {{"level", _club->getMemberUnlock()[index]}}));
}

void BeautyFansClubInfoShowMediator::showOutput() {
  int number = 0;
  for (const Value& itemId : _club->getShowItem().items()) {
    // The number is raised before use, so the places start at `hourly_1`, unlike the posts and
    // slots, which start at 0.
    Node* place = child(StringFormat("main.club.hourly_{}", ++number));
    // An open club shows what it produces now, a closed one the output from getOutputItem. Four
    // significant digits are kept, so 0.123456 appears as 0.1235.
    const Value& amounts = _club->isOpen() ? _club->getHangUpProduce() : _club->getOutputItem();
    ui::putInto(place->child("icon"), IconFactory::createSimplePic(itemId.text(), 34));
    place->setText("txt", StringFormat("{:.4g}", amounts[itemId.text()].asNumber()));
  }
  const BeautyFansClubList& clubs = _system->getClubs();
  child<Image>("main.output.pane")->setPicture(_club->getSmallIncomeBg());
  // The reward comes from the whole list, so it stays the same whichever club is chosen. Only the
  // picture behind it changes.
  fillRewardRow(*this, child("main.output.rewards"), clubs.getHungUpReward(), TextAlign::kLeft);
  child("main.output.txt_nothing")->setVisible(clubs.getHungUpReward().size() == 0);
  child("main.output.btn_collect")->setGray(clubs.getHungUpReward().size() == 0);
  // Without a last receive time the end of the countdown would have no real start to count from,
  // so the text is hidden.
  child("main.output.txt_time")->setVisible(clubs.getLastReceiveTime() > 0);
  Countdown::start(child<Text>("main.output.txt_time"), {.endsAt = _system->getFullTime(),
                                                         .format = Strings::get("FanClub_FullIn"),
                                                         .endText = Strings::get("FanClub_Full")});
}

void BeautyFansClubInfoShowMediator::onClickPost(BeautyFansClubSystem::Post post) {
  if (_system->canActivate(*_club, post)) return _system->requestActivatePresidentOrVicePresident(_club->getId(), post);
  const std::string holder =
      post == BeautyFansClubSystem::kPresident ? _club->getPresidentId() : _club->getVicePresidentId();
  // A closed club needs its own heroine before any post matters, so she is named. In an open club
  // it is the hero for the post who is lacking.
  ui::toast(*this, "FanClub_NeedHero",
            Value::map({{"name", PageantLook::getHeroName(_club->isOpen() ? holder : _club->getFlowerId())}}));
}

void BeautyFansClubInfoShowMediator::onClickSlot(size_t index) {
  if (!_club->getMembers()[index].getUnlock())
    return ui::toast(*this, "FanClub_SlotTip", Value::map({{"level", _club->getMemberUnlock()[index]}}));
  // The popup counts slots from 1 and subtracts the 1 again, so index 2 travels as id 3.
  PageantLook::openPopup(*this, "beautyFansClubAddFansView",
                         Value::map({{"id", static_cast<int>(index) + 1}, {"clubData", _club}}));
}

void BeautyFansClubInfoShowMediator::onClickCollect() {
  if (_system->getClubs().getHungUpReward().size() == 0) return ui::toast(*this, "FanClub_Nothing");
  _system->requestGetAllHangUpRewards();
}

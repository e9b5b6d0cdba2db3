#include "qel/gameplay/trade/recharge/view/tabs/RechargeVipMediator.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/artifact/view/HeroArtifactUpShowWidget.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/trade/recharge/controller/RechargeAndVipSystem.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"
#include "qel/gameplay/trade/recharge/view/RechargeMainMediator.h"
#include "qel/gameplay/trade/recharge/view/RechargeVipExpBar.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

// Returns a text with the number in the place of its "%d" or "%s". The text isn't used as a format, so a mistake in it
// does no harm.
std::string withNumber(std::string_view key, const Value& number) {
  std::string text = Strings::get(key, {{"fontName", DEFAULT_TTF_FONT}});
  if (const size_t at = std::min(text.find("%d"), text.find("%s")); at != text.npos)
    text.replace(at, 2, number.asText());
  return text;
}

// Pictures that change their colours with the page's hero.
constexpr std::pair<const char*, const char*> kHeroTextures[] = {
    {"backdrop", "vip"},    {"stage.bg", "vipHero"}, {"desc.bg", "vipDesc"},
    {"free.bg", "vipGift"}, {"paid.bg", "vipGift"},  {"desc.tip", "vipTip"},
};

struct TipColors {
  Color font, outline;
};
constexpr TipColors kRosyTip{{255, 232, 238}, {110, 20, 48}}, kTealTip{{224, 255, 250}, {10, 70, 84}};

std::string entranceOf(const std::string& hero) { return "enter" + hero + "_vip"; }

}  // namespace

void RechargeVipMediator::setupView(RechargeMainMediator* host, const Value& data) {
  RechargeTab::setupView(host, data);
  _vipBar = bindWidget<RechargeVipExpBar>("vip_bar");
  RechargeLook::onTap(
      *this, child("btn_left"), [this] { showPage(_page - 1); }, "Se_Click_Common_Tab");
  RechargeLook::onTap(
      *this, child("btn_right"), [this] { showPage(_page + 1); }, "Se_Click_Common_Tab");
  RechargeLook::onTap(*this, child("free.btn"), [this] { onClickClaim(); });
  RechargeLook::onTap(*this, child("paid.btn"), [this] { onClickBuy(); });
  ui::onTap(
      *this, child("portrait_area"), [this] { onClickShowWrtifactEffectWidget(); }, "Se_Click_Common_1");
  for (const std::string hero : {"H004", "H002"})
    RechargeLook::addEntrance(getView(), entranceOf(hero),
                              {{"descBg", child("backdrop")},
                               {"heroNode", child("stage.hero")},
                               {"vipNode", child("badge")},
                               {"descNode", child("desc")},
                               {"freeRewardNode", child("free")},
                               {"buyRewardNode", child("paid")}});
  refreshToPointLv(data["subIndex"].asInt32(_recharge->getVipLevel()));
  RedPoint::addTo(child("btn_left"), whileAlive([this] { return _recharge->showLeftVipRewardRedPoint(_page); }));
  RedPoint::addTo(child("btn_right"), whileAlive([this] { return _recharge->showRightVipRewardRedPoint(_page); }));
  RedPoint::addTo(child("free.btn"), whileAlive([this] { return _page <= _recharge->getVipLevel(); }));
}

const Value& RechargeVipMediator::getRow() const { return ConfigReader::requireRecordById("Vip", _page); }

void RechargeVipMediator::refreshToPointLv(int level) {
  const int target = std::clamp(level, 1, RechargeAndVipSystem::getMaxVipLevel());
  int open = target;
  while (open >= 1 && _recharge->getVipFreeRewardInfo(open)) --open;
  showPage(open >= 1 ? open : target);
}

void RechargeVipMediator::showPage(int page) {
  _page = page;
  _recharge->refreshVipRewardRedPoint(_page);
  child("btn_left")->setVisible(_page > 1);
  child("btn_right")->setVisible(_page < RechargeAndVipSystem::getMaxVipLevel());
  setText("txt_title", Strings::get("VIP_UI1", {{"level", _page}, {"num", getRow()["NeedDiamond"]}}));
  setText("badge.txt_level", Strings::get("VIP_UI2", {{"level", _page}}));
  child("badge.crown")->runAction(ScaleAction(child("badge.crown")));
  ui::addClip(child("badge"), "crown_vip")->removeAtEnd();
  showHero();
  showDescription();
  ui::addClip(child("desc.line1"), "highlight_vip")->removeAtEnd();
  refreshView();
  _host->refreshRedPoint();
}

// The hero's entrance isn't played again if the last page showed the same hero.
void RechargeVipMediator::showHero() {
  const std::string hero = getRow()["Hero"].asText();
  if (_shownHero == hero) return;
  if (Clip* before = getView()->child<Clip>(entranceOf(_shownHero))) before->stop();
  _shownHero = hero;
  for (const auto& [path, picture] : kHeroTextures)
    child<Image>(path)->setPicture(StringFormat("img_recharge_{}_{}.png", picture, hero));
  const TipColors& colors = hero == "H002" ? kRosyTip : kTealTip;
  auto* tip = child<Text>("desc.tip.txt");
  TextLook look = tip->getLook();
  look.outline = TextLook::Outline{colors.outline, 2};
  tip->setLook(look);
  tip->setTextColor(colors.font);
  Node* place = child("stage.hero");
  RechargeLook::showPortrait(place, ConfigReader::getDataByNameIdAndKey("HeroBase", hero, "BattleModel").text());
  if (Clip* entrance = getView()->child<Clip>(entranceOf(hero))) entrance->playFrom(1);
}

void RechargeVipMediator::onClickShowWrtifactEffectWidget() {
  if (!_artifactCard) {
    const Ref<Node> card = HeroArtifactUpShowWidget::createWidgetNode();
    card->setPosition(getView()->getWidth() / 2, getView()->getHeight() / 2);
    getView()->addChild(card, 10);
    _artifactCard = bindWidget<HeroArtifactUpShowWidget>(card.get());
  }
  const Value& model = ConfigReader::getDataByNameIdAndKey("HeroBase", _shownHero, "BattleModel");
  _artifactCard->refreshView(Value::map({{"heroId", _shownHero}, {"modelId", model}}));
}

void RechargeVipMediator::showDescription() {
  const Value& desc = getRow()["VipContentDesc"];
  buildLine(child("desc.line1"), desc["line1"], 220);
  buildLine(child("desc.line2"), desc["line2"], 340);
  buildLine(child("desc.line3"), desc["line3"], 340);
  const Value shown = desc.has("picSevrina") ? RechargeLook::getContent(desc["picSevrina"]) : listPaidGift();
  child("desc.icon")->removeAllChildren();
  child("desc.icon")->addChild(IconFactory::createRewardIcon(shown[0]));
}

void RechargeVipMediator::buildLine(Node* line, const Value& pieces, float widest) {
  constexpr float kBadgeWidths[] = {135, 97.5f, 105, 90};
  line->removeAllChildren();
  float x = 0;
  const bool hasHero = !_recharge->getVipRewardInfo(_page) && _heroLookups->hasHero(_shownHero);
  for (const Value& piece : pieces.items()) {
    if (piece.has("content")) {
      const Value& key = piece[hasHero && piece.has("contentForOwner") ? "contentForOwner" : "content"];
      const Ref<RichText> text =
          GameStyle::createRichText(Strings::get(key.text(), {{"fontName", FZDHJIAN_TTF_FONT}}), 0, 22);
      text->setAnchorPoint({0, 0.5f});
      text->setScale(std::min(1.f, widest / text->getWidth()));
      text->setPosition(std::exchange(x, x + text->getWidth()), 0);
      line->addChild(text);
    } else if (const int badge = piece["shine"].asInt32(); badge >= 1 && badge <= 4) {
      const Ref<Image> mark = make<Image>("img_recharge_badge" + std::to_string(badge) + ".png");
      mark->setPosition(x + kBadgeWidths[badge - 1] / 2, 0);
      x += kBadgeWidths[badge - 1];
      line->addChild(mark);
      ui::addClip(mark.get(), "badge_vip");
    }
  }
}

void RechargeVipMediator::refreshView() {
  _vipBar->update(_recharge->getVipLevel(), _recharge->getRechargeDiamond());
  showGift(child("free"), RechargeLook::getContent(getRow()["VipFreeReward"]), _recharge->getVipFreeRewardInfo(_page));
  showGift(child("paid"), listPaidGift(), _recharge->getVipRewardInfo(_page));
  child("paid.txt_old")->setVisible(!_recharge->getVipRewardInfo(_page));
  setText("paid.txt_old", withNumber("VIP_BEST_GIFT_DES4", getRow()["VipInitPrice"]));
  child<Button>("paid.btn")->setTitleText(withNumber("VIP_BEST_GIFT_DES3", getRow()["VipPrice"]));
}

Value RechargeVipMediator::listPaidGift() const {
  Value rewards = RechargeLook::getContent(getRow()["VipReward"]);
  if (_recharge->getVipRewardInfo(_page)) return rewards;
  for (size_t i = 0; i < rewards.size(); ++i)
    if (const HeroPrototype* hero = HeroPrototype::find(rewards[i]["code"].text());
        hero && _heroLookups->hasHero(hero->getId()))
      rewards.edit(i) = Value::map({{"code", hero->getFragmentId()}, {"amount", hero->getFragmentsOfSpare()}});
  return rewards;
}

void RechargeVipMediator::showGift(Node* panel, const Value& rewards, bool isDone) {
  fillRewardRow(*this, panel->child("rewards"), rewards);
  panel->child("btn")->setVisible(!isDone);
  panel->child("done")->setVisible(isDone);
}

void RechargeVipMediator::onClickClaim() {
  if (_recharge->getVipLevel() < _page) return void(dispatch(ShowTipEvent(withNumber("VIP_BEST_GIFT_DES6", _page))));
  _recharge->requestFreeVipReward(_page, bind(&RechargeVipMediator::showRewards));
}

void RechargeVipMediator::onClickBuy() {
  if (_recharge->getVipLevel() < _page) return void(dispatch(ShowTipEvent(withNumber("VIP_BEST_GIFT_DES5", _page))));
  if (_bagSystem->getDiamond() < getRow()["VipPrice"].asInt())
    return ui::ask(*this,
                   {"Tower_Text48", Strings::get("VIP_BEST_GIFT_DES8"), "VIP_BEST_GIFT_DES12", "VIP_BEST_GIFT_DES11"},
                   [this] { _host->onClickRechagre(); });
  const std::string question =
      Strings::get("VIP_BEST_GIFT_DES7", {{"price1", getRow()["VipPrice"]}, {"price2", getRow()["VipInitPrice"]}});
  ui::ask(*this, {"Tower_Text48", question, "VIP_BEST_GIFT_DES10", "VIP_BEST_GIFT_DES9"},
          [this] { _recharge->requestBuyVipReward(_page, bind(&RechargeVipMediator::showRewards)); });
}

void RechargeVipMediator::showRewards(const Value& rewards) { RechargeLook::showRewards(*this, rewards); }

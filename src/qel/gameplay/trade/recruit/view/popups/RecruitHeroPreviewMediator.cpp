/*
 * Builds a popup with one to three tabs: the prizes, the heroes and the rates. `enterWithData`
 * first collects the pages for which there are data, then gives each a button by its position and
 * hands the switching to a `TabController`. A page is filled when its tab is first chosen, not
 * when the popup opens. `showDrawPreview` is the short way in for callers that have just a pool
 * and perhaps its rates.
 */
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroPreviewMediator.h"

#include <set>

#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/trade/recruit/model/RecruitPool.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"
#include "qel/gameplay/trade/recruit/view/popups/RatePopups.h"

void RecruitHeroPreviewMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Recruit_Preview"));
  struct Page {
    std::string name;
    const char* path;
    Callback<void()> fill;
  };
  // The lambdas copy the values that they use, because a page may be filled long after this method
  // has returned and its reference to the data has ended.
  std::vector<Page> pages{
      {Strings::get("Recruit_Preview"), "main.prizes", [=, this] { showPrizes(data["rewardConfig"]); }}};
  if (const Value& tab = data["newTab"])
    pages.push_back({tab["tabName"].asText(), "main.heroes", [=, this] { showHeroes(tab["list"]); }});
  // The rates are the third tab if there is a `newTab`, and the second otherwise.
  if (data["proShowData"])
    pages.push_back({Strings::get("Recruit_Rates"), "main.rates", [=, this] { showRates(data["proShowData"]); }});

  std::vector<Node*> buttons;
  for (const Page& page : pages) {
    // The number of buttons so far gives the next name, so the pages take `tab_1`, `tab_2` and so
    // on without gaps. Only buttons that have a page are made visible here.
    buttons.push_back(child(StringFormat("main.tab_{}", buttons.size() + 1)));
    buttons.back()->setVisible(true);
    setTabText(buttons.back(), page.name);
  }
  // The lambda owns its copy of the pages and is `mutable` because it uses up their `fill`
  // callbacks.
  auto show = [this, pages](int tab) mutable {
    Page& chosen = pages[static_cast<size_t>(tab - 1)];
    for (const Page& page : pages) child(page.path)->setVisible(&page == &chosen);
    // Takes the callback out of the page before running it. When the player comes back to a tab,
    // an empty one is left, so the lists don't get their rows a second time.
    std::exchange(chosen.fill, {})();
  };
  // Without a `tabType` the first tab opens. A number that is too high is lowered to the last
  // page, so 3 opens the second of two.
  autoManageObject(make<TabController>(buttons, onTab(show)))
      ->selectTabByTag(std::clamp(data["tabType"].asInt32(1), 1, static_cast<int>(pages.size())));
}

// Shows each prize once. Heroes who are listed by their ids come first.
void RecruitHeroPreviewMediator::showPrizes(const Value& config) {
  Value prizes = Value::list();
  std::set<std::string> seen;
  auto add = [&](const Value& code) {
    // `insert` reports whether the code is new, so a prize that occurs in several rows or parts is
    // added at its first place only.
    if (seen.insert(code.asText()).second) prizes.add(Value::map({{"code", code}}));
  };
  // A separate pass over all parts puts the listed heroes first, even if their part comes after
  // one with content. The `type` of a part isn't looked at, only its `list` and `content`.
  for (const Value& part : config.items())
    for (const Value& heroId : part["list"].items()) add(heroId);
  for (const Value& part : config.items())
    for (const Value& row : DrawRules::getContent(part["content"].text()))
      for (const Value& prize : DrawRules::listPrizes(row).items()) add(prize["code"]);
  auto bindTip = [this](BaseIconWidget* icon, int, const Value& prize) {
    IconFactory::bindTouchHander(icon, this, prize, {.needDelay = true, .stopActionWhenMove = true});
  };
  bindWidget<IconGridWidget>("main.prizes", {.columns = 7, .gap = 10, .icon = {.isWidget = true}, .update = bindTip})
      ->refresh(prizes);
}

void RecruitHeroPreviewMediator::showHeroes(const Value& heroIds) {
  auto* list = child<ListView>("main.heroes");
  for (const Value& id : heroIds.items()) {
    const Value& hero = RecruitLook::getHero(id.text());
    // The quality that belongs to the rarity picks both card pictures, so files must exist for
    // each quality that can occur.
    const int quality = RewardSystem::getQualityOfRarity(hero["Rarity"].asInt());
    const Ref<Node> card = ui::copyOf(child("main.clone_hero"), id.text());
    card->child<Image>("ground")->setPicture(StringFormat("recruit_card_ground{}.png", quality));
    card->child<Image>("frame")->setPicture(StringFormat("recruit_card_frame{}.png", quality));
    ui::putInto(card->child("window.portrait"), RoleFactory::createRolePic(hero["BattleModel"].text()), 0.92f);
    RecruitLook::showHeroName(card->child("name"), id.text(), 24);
    RecruitLook::showStars(card->child("stars"), hero["BaseStar"].asInt32());
    card->setText("txt_role", Strings::get(hero["ShortDesc"].text()));
    list->pushItem(card);
  }
}

void RecruitHeroPreviewMediator::showRates(const Value& tables) {
  auto* list = child<ListView>("main.rates");
  for (const Value& table : tables.items()) {
    const Ref<Node> headline = ui::copyOf(child("main.clone_headline"));
    headline->setText("txt_title", table["title"].text());
    // Headlines are items of the same list and count in the colouring of `addRateRow`. The first
    // row under the first headline finds one item and is therefore blue.
    list->pushItem(headline);
    // A line with a `hero` gets the hero's name and can show the "up" mark. The other lines have
    // their own text key and go to the overload that reads `desc` and `num`.
    for (const Value& line : table["list"].items())
      if (line.has("hero"))
        addRateRow(list, RewardSystem::getNameById(line["hero"].text()),
                   RecruitLook::toPercent(line["rate"].asNumber()))
            ->child("up")
            ->setVisible(line["isShowUp"].isOn());
      else
        addRateRow(list, line);
  }
}

void showDrawPreview(const Injectable& opener, const RecruitPool& pool, const Value& rates) {
  Value data = Value::map(
      {{"rewardConfig", Value::list({Value::map({{"type", "CONTENT"}, {"content", pool.getContentId()}})})}});
  if (rates) {
    const Value table = Value::map({{"title", Strings::get("DrawCard_ProShow_UI1")}, {"list", rates}});
    // There is no `newTab` here, so the rates are the second page. A `newTab` added to these data
    // would move them to the third.
    data.set("proShowData", Value::list({table})).set("tabType", 2);
  }
  opener.dispatch(PopupEvent("recruitHeroPreviewView", data));
}

/*
 * Shows the collection room as shelves of items, one page for each tab, with the sum of what the
 * held items give. Choosing a tab rebuilds `_items`, from which both the shelves and the totals
 * are drawn. The counts aren't stored but read from the bag at each drawing, so a synchronization
 * of the player needs only a redraw. The item named on opening gets a shine and is scrolled into
 * view.
 */
#include "qel/gameplay/heroes/collection/room/ExhibitionMediator.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/rules/collection/CollectRules.h"
#include "qel/utils/qelAudio.h"

namespace {

// The items' page for each `ExhibitionTabType`.
constexpr std::string_view kRoomPages[] = {BagTabType::kHonourProp, BagTabType::kFlowerProp,
                                           BagTabType::kAutoChessItem};
// Both are `size_t` like `_items.size()`, which `std::max` needs in order to compare them.
constexpr size_t kThingsOnShelf = 6, kFewestShelves = 3;

}  // namespace

void ExhibitionMediator::setupUIViewHierarchy(const Value& data) {
  bindWidget<TopInfoWidget>("topinfo_node",
                            {.title = Strings::get("CollectionRoom_Title"), .onBack = [this] { dismiss(); }});
  const auto countShelves = [this] {
    // Rounds up, so a partly filled shelf counts: 20 items give 25 / 6 = 4 shelves. An empty page
    // still shows 3.
    return std::max(kFewestShelves, (_items.size() + kThingsOnShelf - 1) / kThingsOnShelf);
  };
  _shelves = LuaTableView::placeOn(child("main.shelves"),
                                   {.cellNumFunc = countShelves,
                                    .cellTemplate = child("clone_shelf"),
                                    .fillCell = [this](Node* shelf, int index) { fillShelf(shelf, index); }});
  TabBarData bar{.onClickTab = onTab([this](int tab) { showTab(tab); })};
  // Tabs are numbered from 1, in the order of `kRoomPages`. `showTab` subtracts 1 to find the
  // page.
  for (size_t tab = 1; tab <= std::size(kRoomPages); ++tab)
    bar.btnDatas.push_back({Strings::get(StringFormat("CollectionRoom_Tab_{}", tab))});
  // Must be set before a tab is selected, because `showTab` and `showThing` compare items with it.
  _shiningId = data["itemId"].asText();
  auto* tabs = bindWidget<TabBtnWidget>("main.tabs", {});
  tabs->initTabBtn(std::move(bar), {.hideBg = true});
  // A type out of range goes to the nearest tab: 0 opens tab 1, and 9 opens tab 3.
  tabs->selectTabByTag(std::clamp<int>(data["tabType"].asInt32(), 1, std::size(kRoomPages)));
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ExhibitionMediator::refresh);
}

void ExhibitionMediator::showTab(int tab) {
  _items.clear();
  for (const auto& [id, item] : CollectRules::getRoomItems(kRoomPages[tab - 1]).entries()) _items.push_back(item);
  // Being stable, the sort leaves items with equal `Sort` in the order in which the rules list
  // them.
  std::ranges::stable_sort(_items, {}, [](const Value& item) { return item["Sort"].asInt(); });
  _shelves->reloadData();
  const auto shining = std::ranges::find(_items, _shiningId, [](const Value& item) { return item["Id"].text(); });
  // If the item isn't on this page, nothing scrolls. Otherwise its index gives the shelf, from 0:
  // item 13 is on shelf 13 / 6 = 2.
  if (shining != _items.end())
    _shelves->scrollToCell(static_cast<int>((shining - _items.begin()) / int{kThingsOnShelf}));
  showGains();
}

void ExhibitionMediator::refresh() {
  // `_items` stays as `showTab` left it, since only the counts are read anew.
  _shelves->reloadData(true);
  showGains();
}

void ExhibitionMediator::fillShelf(Node* shelf, int index) {
  Node* place = shelf->child("things");
  // A shelf can be filled more than once, and without this the new things would lie over the old
  // ones.
  place->removeAllChildren();
  const size_t first = static_cast<size_t>(index) * kThingsOnShelf;
  // The last shelf stops at the end of the list: with 15 items, shelf 2 shows items 12 to 14. A
  // shelf that is there only to reach the minimum starts past the end and stays empty.
  for (size_t i = first; i < std::min(first + kThingsOnShelf, _items.size()); ++i) {
    const Ref<Node> thing = ui::copyOf(child("clone_thing"));
    // Counts from the start of the shelf, so the six things stand at 0.5 to 5.5 widths.
    thing->setPosition(thing->getWidth() * (static_cast<float>(i - first) + 0.5f), thing->getHeight() / 2);
    place->addChild(thing);
    showThing(thing.get(), _items[i]);
  }
}

void ExhibitionMediator::showThing(Node* thing, const Value& item) {
  const std::string itemId = item["Id"].asText();
  const int64_t count = _bagSystem->getItemCount(itemId);
  const Ref<Node> picture = IconFactory::createSimplePic(itemId, 100);
  // Things that the player lacks keep their place on the shelf, but with a tinted picture and no
  // glow.
  if (count == 0) picture->setColorTransform({0.12f, 0.06f, 0.02f, 0.55f});
  thing->setName(itemId);
  ui::putInto(thing->child("picture"), picture);
  thing->child("glow")->setVisible(count > 0);
  thing->setText("txt_name", Strings::get(item["Name"].text()));
  // A single piece shows no number; two show "x2".
  thing->setText("txt_count", count > 1 ? StringFormat("x{}", count) : "");
  if (itemId == _shiningId) thing->child("shine")->addChild(Clip::create("shine_shoucangshi"));
  // The id is captured by value, because the tap comes after this method's locals are gone.
  ui::onTap(*this, thing, [this, itemId] {
    qelAudio::play("Se_Click_Trophy");
    dispatch(PopupEvent("ExhibitionDetailsView", Value::map({{"itemId", itemId}})));
  });
}

// What an item gives grows with the number that the player has of it.
void ExhibitionMediator::showGains() {
  Value sums = Value::map();
  int held = 0;
  for (const Value& item : _items) {
    const int count = Value(_bagSystem->getItemCount(item["Id"].text())).asInt32();
    if (count == 0) continue;
    // Counts kinds, not pieces: five of one item add 1 here, while `count` carries the five into
    // the effects.
    ++held;
    const Value byRange = SkillSystem::parseAttrEffectBySkill(item["Skill"].text(), count);
    // The ranges are merged: 10 of a type in one range and 5 in another show as 15.
    for (const auto& [range, attributes] : byRange.entries())
      for (const auto& [type, value] : attributes.entries()) sums.set(type, sums[type].asNumber() + value.asNumber());
  }
  std::string names, values;
  // Names and values go to two separate texts, so each attribute must add exactly one line to
  // both, or the rows would no longer match.
  for (const auto& [type, name, value] : HeroAttrTypeConfig::listForShow(sums)) {
    names += name + '\n';
    values += '+' + value + '\n';
  }
  child("main.gains.txt_nothing")->setVisible(sums.empty());
  setText("main.gains.txt_names", names);
  setText("main.gains.txt_values", values);
  setText("main.gains.txt_progress", Strings::get("CollectionRoom_Progress", {{"held", held}, {"all", _items.size()}}));
  const auto isHeld = [this](std::string_view itemId) { return _bagSystem->getItemCount(itemId) > 0; };
  // `isHeld` asks the bag and not `_items`, so its answers don't depend on the open tab.
  setText("main.gains.txt_points", std::to_string(CollectRules::getHonourPoints(isHeld)));
}

/*
 * Runs the popup for one piece: it builds the tabs, makes a page when its tab is first chosen and
 * keeps it for later visits. `showPiece` fills `_card`, and `bindTabs` ends by showing a page, so
 * both `_card` and `_page` are set before `onPlayerChanged` uses them. A success event goes
 * through `onRaised` to the page it belongs to, and that page calls `celebrate` back when it is
 * ready.
 */
#include "qel/gameplay/heroes/equip/view/up/EquipmentUpMediator.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/EquipEvents.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicMediator.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipmentInfoWidget.h"
#include "qel/gameplay/heroes/equip/view/up/EquipmentLevelUpMediator.h"
#include "qel/gameplay/heroes/equip/view/up/EquipmentStarUpMediator.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

// Ties a page's type to its tab, its unlock id and its layout. The order of the rows in `kUpPages`
// is the order of the tabs from top to bottom.
struct UpPageKind {
  EquipViewType type;
  const char *tabName, *caption, *unlockId, *layout;
};
constexpr UpPageKind kUpPages[] = {
    {EquipViewType::kLevel, "tab_level", "Equipment_UI_Tab_Level", "Equip_LevelUp", "asset/ui/equip/level_page.csb"},
    {EquipViewType::kStar, "tab_star", "Equipment_UI_Tab_Star", "Equip_StarUp", "asset/ui/equip/star_page.csb"},
    {EquipViewType::kMagic, "tab_magic", "MagicPage_1", "Unlock_Enchant", "asset/ui/equip/magic_page.csb"},
};

// `type` must have a row in `kUpPages`, since the result of the search is dereferenced without a
// look at the end. The tabs keep to this, as their tags are taken from the same table.
const UpPageKind& findUpPage(EquipViewType type) { return *std::ranges::find(kUpPages, type, &UpPageKind::type); }

}  // namespace

void EquipmentUpMediator::showPiece(const Value& data) {
  bindFrame(Strings::get("Equipment_Title_Raise"));
  _card = bindWidget<EquipmentInfoWidget>("main.card");
  _card->updateInfo(*_piece);
  ui::onTap(*this, child("main.btn_decompose"), [this] { onClickDecompose(); });
  // The hero's combat value has to be stored before anything is raised, because `celebrate` later
  // has it compared with the new one. A piece that nobody wears changes no hero, so both places
  // ask for an owner first.
  if (_piece->hasOwner()) _combatRise->saveHeroCombat(_piece->getOwner());
  bindTabs(static_cast<EquipViewType>(data["viewType"].asInt32()));
  mapEventListener(EVT_EQUIP_UPLEVEL_SUCC, &EquipmentUpMediator::onLeveled);
  mapEventListener(EVT_EQUIP_UPSTAR_SUCC, &EquipmentUpMediator::onStarred);
  mapEventListener(EVT_EQUIP_ATTACHMAGIC_SUCC, &EquipmentUpMediator::onEnchanted);
}

// Adds a tab for each page, but none for stars if the piece is below SSR. The tab of a locked feature is grey, and a
// tap on it says why.
void EquipmentUpMediator::bindTabs(EquipViewType wanted) {
  std::vector<Node*> buttons;
  Node* first = nullptr;
  for (const UpPageKind& kind : kUpPages) {
    // Skipping here, before the button is made, also leaves no gap in the column, since positions
    // count the buttons made so far and not the rows of the table.
    if (kind.type == EquipViewType::kStar && _piece->getRarity() < EquipRarityType::SSR) continue;
    const Ref<Node> button = ui::copyOf(child("clone_tab"));
    const bool isOpen = _systemKeeper->isUnlock(kind.unlockId).isUnlocked;
    button->setName(kind.tabName);
    // The tag carries the page's type. The touch handler and the last line of this method cast it
    // back, so it must stay a plain `EquipViewType` number.
    button->setTag(static_cast<int>(kind.type));
    // With a height of 60, the tabs lie at 0, -68 and -136. Without the star tab, magic moves up
    // to -68.
    button->setPosition(0, -(button->getHeight() + 8) * static_cast<float>(buttons.size()));
    button->setGray(!isOpen);
    button->child("lock")->setVisible(!isOpen);
    setTabText(button.get(), Strings::get(kind.caption));
    child("main.tabs")->addChild(button);
    // The red point asks a different question for each type: levels and stars have their own
    // check, and for magic the answer is always false.
    RedPoint::addTo(button.get(), whileAlive([this, type = kind.type] {
                      if (type == EquipViewType::kLevel)
                        return _equipSystem->hasSingleEquipCanUpLevel(_piece->getUid());
                      return type == EquipViewType::kStar && _equipSystem->hasSingleEquipCanUpStar(_piece->getUid());
                    }));
    buttons.push_back(button.get());
    // The first button made is the fallback, and a later one replaces it only if it is both open
    // and wanted. A call that wants stars for a piece below SSR therefore ends on the level tab.
    // The level row is never skipped, so `first` isn't null after the loop.
    if (!first || (isOpen && kind.type == wanted)) first = button.get();
  }
  // Earlier phases of a touch only answer `kSelect`; the page changes, or the tip appears, when
  // the touch ends.
  const auto onTouchTab = [this](Node*, TouchEventType touch, int tab) {
    if (touch != TouchEventType::kEnded) return TabAnswer::kSelect;
    const auto type = static_cast<EquipViewType>(tab);
    // The lock is asked about again on each tap instead of reusing `isOpen`, which holds the state
    // from when the tabs were built.
    const SystemKeeper::Unlock unlock = _systemKeeper->isUnlock(findUpPage(type).unlockId);
    if (unlock)
      showPage(type);
    else
      dispatch(ShowTipEvent(unlock.tip));
    return unlock ? TabAnswer::kSelect : TabAnswer::kRefuse;
  };
  autoManageObject(make<TabController>(buttons, onTouchTab))->refreshSelectBtn(first);
  showPage(static_cast<EquipViewType>(first->getTag()));
}

// Hides the old page, then shows and refreshes the new one. Choosing the present tab again takes
// the same path, so its content is rebuilt and its entrance plays once more. The refresh also
// brings a kept page up to date with changes that came while it was hidden.
void EquipmentUpMediator::showPage(EquipViewType type) {
  if (_page) _page->setVisible(false);
  if (!_pages.contains(type)) _pages[type] = addPage(type);
  _page = _pages[type];
  _page->setVisible(true);
  _page->refreshView();
}

// Loads the layout, binds the widget class that belongs to the type and wraps the page's panel in
// an animated clip. The types in `kUpPages` and the branches here must match: a type without a
// branch would leave `page` null.
EquipmentUpPage* EquipmentUpMediator::addPage(EquipViewType type) {
  const Ref<Node> node = Layouts::load(findUpPage(type).layout);
  child("main.pages")->addChild(node);
  EquipmentUpPage* page = nullptr;
  if (type == EquipViewType::kLevel) page = bindWidget<EquipmentLevelUpMediator>(node.get());
  if (type == EquipViewType::kStar) page = bindWidget<EquipmentStarUpMediator>(node.get());
  if (type == EquipViewType::kMagic) page = bindWidget<EquipmentMagicMediator>(node.get());
  // This has to come before the clip is filled, because `setupView` finds the main panel that
  // `getMainPanel` and `getArrowNodes` rely on.
  page->setupView(this, _piece->getOwner(), _piece->getUid());

  Clip* clip = ui::addClip(node.get(), "page_zhuangbeishengji");
  // Stops the clip when it reaches its end; `playMainAnim` starts it again from 0 on the next
  // `refreshView`.
  clip->addEndCallback([clip] { clip->stop(); });
  clip->putInSlot("content", Ref<Node>(page->getMainPanel()));
  page->setMainAnim(clip);
  for (Node* place : page->getArrowNodes()) ui::addClip(place, "attrArrow_newshengpinshengxing");
  return page;
}

// Redraws only if the bag or the pieces are among the changes; one that holds nothing but
// `develop.level`, say, is passed over. Hidden pages are left alone, since `showPage` refreshes
// them when they return.
void EquipmentUpMediator::onPlayerChanged(const Value& changes) {
  if (!changes.has("bag") && !changes["develop"].has("equips")) return;
  _card->updateInfo(*_piece);
  _page->refreshViewByResChange();
}

// The event goes to the page of its own type and not to `_page`, so a reply that arrives after the
// player has switched tabs still reaches the page that asked. Events about other pieces, or during
// closing, are dropped. The `contains` check also keeps `[]` from adding a null page.
void EquipmentUpMediator::onRaised(EquipViewType type, const Event& event) {
  if (!isClosing() && isAboutPiece(event) && _pages.contains(type))
    _pages[type]->refreshPanelByUp(bind(&EquipmentUpMediator::celebrate), event);
}

// Handed to the page as a callback, so the page decides when the sound and sparks start. The
// combat value is compared with the one that `showPiece` had stored.
void EquipmentUpMediator::celebrate() {
  qelAudio::play("Se_Effect_Tech_Up");
  _card->playSparks();
  if (_piece->hasOwner()) _combatRise->checkCombatChange(_piece->getOwner(), child("main.rise"));
}
